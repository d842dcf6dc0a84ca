/*
 * Checks what the player's data holds after a login and how rewards, spending, decks, equipment
 * and the collection change it. A test usually logs in with a made-up answer, changes the account
 * through EditPlayer() and reads the result through Player(). Many objects are shared by reference
 * between the test and the account, so a change on one side shows on the other. Combat power is a
 * derived value: tests call UpdateTotalPower after a change to get the new sum.
 */
#include "core/Log.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "player/PlayerTest.h"
#include "support/TempFolder.h"

using namespace game;
using protocol::DeckType;

namespace {

class AccountTest : public PlayerTest {};

// No call comes before the checks, so these values are what the fixture's login leaves when the
// answer gives no details.
TEST_F(AccountTest, ABareAnswerGivesACompleteAccount) {
  EXPECT_EQ(Player().ProfileImage, "101");
  EXPECT_EQ(Player().LifeSendInfo->LastSendTime, kNoon);
  EXPECT_EQ(Player().BountyInfo->Ticket, 3);
  EXPECT_EQ(Player().InfiniteDungeonInfo->Ticket, 2);
  EXPECT_EQ(Player().CurrentChapter, 1);
  EXPECT_EQ(Player().CurrentStageNum, 1);
  EXPECT_EQ(Player().MyPlayerInfo()->UID, "me");
  EXPECT_TRUE(Player().GuildUserInfo);
}

TEST_F(AccountTest, AnotherAccountFindsNothingOfTheFormerOne) {
  Login({.UID = "me",
         .CharacterInfos = {Character("a", 50), Character("b", 45), Character("c", 45), Character("d", 40),
                            Character("e", 38)}});
  LevelSyncManager::Instance()->InitCharacterSyncLevel();
  GuildManager::Instance()->GuildInfo = MakeRef<protocol::GuildInfo>();
  EditPlayer().AddFriend({MakeRef(protocol::PlayerInfo{.UID = "friend"})});
  // The fifth highest of 50, 45, 45, 40 and 38 is the common level. It is asserted here so that
  // the 0 further down proves a reset.
  ASSERT_EQ(LevelSyncManager::Instance()->SyncLevel, 38);

  EditPlayer().LevelUpRewards = {MakeRef<protocol::RewardResultInfo>()};
  // The UID decides what survives. The same UID keeps the friends, while guild info and pending
  // level-up rewards are dropped even then.
  Login({.UID = "me"});
  EXPECT_EQ(Player().FriendPlayerInfos.size(), 1U) << "the same account goes on";
  EXPECT_FALSE(GuildManager::Instance()->GuildInfo) << "much may have happened there since";
  EXPECT_TRUE(Player().LevelUpRewards.empty()) << "the server has given them";

  Login({.UID = "you", .CharacterInfos = {Character("x", 1)}});
  LevelSyncManager::Instance()->InitCharacterSyncLevel();
  // One character is too few for a common level, so the 38 of the former account must not linger.
  EXPECT_EQ(LevelSyncManager::Instance()->SyncLevel, 0);
  EXPECT_TRUE(Player().FriendPlayerInfos.empty());
  EXPECT_TRUE(Player().FriendRelationshipInfos.empty());
  EXPECT_EQ(Player().MyPlayerInfo()->UID, "you");
}

TEST_F(AccountTest, ARewardAddsWhatWasNotDismantled) {
  Login({.UID = "me", .ItemInfos = {Stack(ItemID::Gold, 100)}});
  // Equipment marked AutoDismantled never reaches the inventory. What it was turned into comes
  // separately, in AutoDismantleRewardInfos.
  const auto piece = MakeRef(protocol::ItemInfo{
      .ItemID = 501, .Count = 1, .Equipment = MakeRef(protocol::EquipmentInfo{.AutoDismantled = true})});
  auto dismantled = Character("n", 1);
  dismantled->AutoDismantled = true;
  const auto reward = MakeRef(protocol::RewardResultInfo{.ItemInfos = {Stack(ItemID::Gold, 50), piece},
                                                         .CharacterInfos = {dismantled},
                                                         .AutoDismantleRewardInfos = {Stack(ItemID::Gold, 30)}});

  EXPECT_TRUE(EditPlayer().GiveReward(reward, false, false));
  // 100 owned + 50 as a reward + 30 from dismantling = 180.
  EXPECT_EQ(Player().Gold(), 180);
  EXPECT_EQ(Player().Items.size(), 1U);
  EXPECT_TRUE(Player().TempCharacterInfos.empty());
  // A dismantled character still counts for the collection, though it does not join the roster.
  EXPECT_EQ(Player().GetEncyclopediaInfo(1203)->Count, 1);
  EXPECT_EQ(reward->ItemInfos[0]->Count, 50) << "whoever shows the reward reads it afterwards";
  EXPECT_FALSE(EditPlayer().GiveReward({}, true, true));
}

TEST_F(AccountTest, EachBadgeFollowsOnceForAWholeReward) {
  List<BottomToggleType> told;
  const auto connection = Player().GoodsChanged.Connect([&](BottomToggleType tab) { told.push_back(tab); });
  const auto piece = MakeRef(
      protocol::ItemInfo{.ItemID = 501, .Count = 1, .Equipment = MakeRef(protocol::EquipmentInfo{.DataID = 501})});
  const auto reward = [](const List<Ref<protocol::ItemInfo>>& items,
                         const List<Ref<protocol::GameCharacterInfo>>& heroes) {
    return MakeRef(protocol::RewardResultInfo{.ItemInfos = items, .CharacterInfos = heroes});
  };
  EditPlayer().GiveReward(reward({piece, Stack(ItemID::Gold, 5), piece, piece}, {Character("n", 1)}), false, false);
  // Three pieces and a character all belong to the same tab, and the tab is told once, not four
  // times.
  EXPECT_EQ(told, List<BottomToggleType>{BottomToggleType::kCharacter});
  // Equipment does not stack: three pieces and one stack of gold make 4 entries, even though the
  // same piece was given three times.
  EXPECT_EQ(Player().Items.size(), 4U);

  told.clear();
  EditPlayer().GiveReward(reward({piece}, {}), false, false);
  EXPECT_EQ(told, List<BottomToggleType>{BottomToggleType::kCharacter});
  told.clear();
  EditPlayer().GiveReward(reward({Stack(ItemID::Gold, 5)}, {}), false, false);
  // Currency alone changes no badge.
  EXPECT_TRUE(told.empty());
}

TEST_F(AccountTest, ACharacterThatTheTablesLackIsLoggedAndLeftOut) {
  std::string log;
  // The new sink writes to the local log, so the former one has to be put back before this test
  // ends.
  const auto before = SetLogSink([&](LogLevel, std::string_view line) { log += std::string(line) + "\n"; });
  // The last argument is the data id, and 199 has no row in the character tables.
  const auto stranger = [](const char* uid) { return Character(uid, 50, 1, 199); };
  Login({.UID = "me",
         .CharacterInfos = {stranger("a"), Character("b", 1)},
         .DeckList = {Deck(DeckType::Chapter, {"a", "b"})}});
  const auto reward = MakeRef(protocol::RewardResultInfo{.CharacterInfos = {Character("c", 1), stranger("d")}});
  EditPlayer().GiveReward(reward, false, false);
  SetLogSink(before);

  // One line for the login and one for the reward. The deck that names "a" adds none.
  EXPECT_EQ(std::ranges::count(log, '\n'), 2) << log;
  EXPECT_EQ(Player().TempCharacterInfos.size(), 2U);
  EXPECT_TRUE(Owned("b") && Owned("c"));
  EXPECT_EQ(std::ranges::count_if(reward->CharacterInfos, IsKnownCharacter), 1);
}

TEST_F(AccountTest, CurrenciesAreMadeOnFirstUseAndMayGoBelowZero) {
  int spent = 0;
  const auto connection = Player().CurrencySpent.Connect([&] { ++spent; });
  EditPlayer().DecreaseItem(ItemID::Cash, 5, true);
  // There was no cash to take from, so this call does not count as spending.
  EXPECT_EQ(spent, 0);
  EditPlayer().SetPrimaryCount(ItemID::Cash, 7);
  EXPECT_EQ(Player().Items.back()->ItemID(), ItemID::Cash);
  EditPlayer().GiveItemInfos(Stack(ItemID::Cash, 3));
  EditPlayer().DecreaseItem(ItemID::Cash, 30, true);
  // 7 set + 3 given - 30 spent = -20. The balance is not held at zero, and a single entry serves
  // all these steps.
  EXPECT_EQ(Player().Cash(), -20);
  EXPECT_EQ(Player().Items.size(), 1U);
  EXPECT_EQ(spent, 1);
}

TEST_F(AccountTest, RewardsAreDrawnAsWhatTheyAre) {
  using protocol::RewardType;
  const auto grade = [](int param) {
    return ClientDataManager::GetRewardToCharacterInfo({.TypeID = 1203, .TypeParam1 = param})->Grade();
  };
  // TypeParam1 is not simply taken over as the grade: 3 comes out as 5, while 7 stays 7.
  EXPECT_EQ(grade(3), 5);
  EXPECT_EQ(grade(7), 7);
  const auto piece = ClientDataManager::GetRewardToItemInfo(
      {.RewardType = RewardType::Item, .TypeID = 501, .Amount = 1, .TypeParam2 = 4});
  // The reward names no grade, so the 3 does not come from it; TypeParam2 gives the strengthening.
  EXPECT_EQ(piece->Equipment->Grade, 3);
  EXPECT_EQ(piece->Equipment->Strengthen, 4);
  const auto unknown = ClientDataManager::GetRewardToItemInfo({.RewardType = RewardType::Item, .TypeID = 999});
  // An id without a row still gives an item, just without equipment. A reward that is no item
  // gives an empty reference.
  EXPECT_FALSE(unknown->Equipment);
  EXPECT_FALSE(ClientDataManager::GetRewardToItemInfo({.RewardType = RewardType::Character}));
}

TEST_F(AccountTest, PowerFollowsGradeCollectionAndRoster) {
  Login({.UID = "me",
         .CharacterInfos = {Character("a", 1), Character("b", 2)},
         .DeckList = {Deck(DeckType::Bounty, {"a"}), Deck(DeckType::Chapter, {"a", "b"})},
         .EncyclopediaInfo = MakeRef(protocol::EncyclopediaInfo{.Level = 1})});
  // The answer lists the Bounty deck first, but the Chapter deck has to lead after the login.
  EXPECT_EQ(Player().DeckList.front()->Type, DeckType::Chapter);
  // Level 1 gives 100 and level 2 gives 200. Strengthening "a" adds another 100 below.
  EXPECT_EQ(Player().MyPlayerInfo()->CombatPower, 300);

  EditPlayer().StrengthenCharacter("a", 1);
  EXPECT_EQ(Player().UpdateTotalPower(), 400);

  const auto deck = Deck(DeckType::Chapter, {"a", "nobody"});
  EditPlayer().SetDeckInfo(deck, true);
  // A uid that is not in the roster adds no power: "a" alone makes the 200. It does keep its place
  // in the deck, which is why one entry is left once "a" is removed.
  EXPECT_EQ(deck->CombatPower, 200);
  EXPECT_EQ(Player().MyPlayerInfo()->DeckList.front(), deck);
  EditPlayer().SetDeckInfo(Deck(DeckType::GuildHunt, {}), false);
  EXPECT_FALSE(Player().GetDeckInfo(DeckType::GuildHunt));

  EditPlayer().RemoveCharacter("a");
  EXPECT_EQ(Player().UpdateTotalPower(), 200);
  EXPECT_EQ(deck->Deck.size(), 1U);
  EXPECT_TRUE(Player().GetDeckInfo(DeckType::Bounty)->Deck.empty());
}

TEST_F(AccountTest, PowerFollowsEquipmentAndResearch) {
  const auto piece =
      MakeRef(protocol::EquipmentInfo{.UID = "sword", .DataID = 600, .EquipedCharacterUID = "a", .Grade = 1});
  const auto perk = MakeRef(protocol::FacilityPerkInfo{.PerkType = 1, .Level = 1});
  Login({.UID = "me",
         .ItemInfos = {MakeRef(protocol::ItemInfo{.ItemID = 600, .Count = 1, .Equipment = piece})},
         .CharacterInfos = {Character("a", 1), Character("b", 1, 1, 1204)},
         .FacilityList = {
             MakeRef(protocol::FacilityInfo{.FacilityType = protocol::FacilityType::Research, .PerkList = {perk}})}});
  // Two characters at 100 and 20 for the sword that "a" wears.
  EXPECT_EQ(Player().UpdateTotalPower(), 220);
  EditPlayer().StrengthenEquipment("sword");
  EXPECT_EQ(Player().UpdateTotalPower(), 230);
  perk->Level = 2;
  // The perk's level was changed directly in the shared object, so the power of the job it serves
  // has to be worked out again before the total is read.
  EditPlayer().UpdateCharacterCombatPowerByJob(JobType::Attacker);
  EXPECT_EQ(Player().UpdateTotalPower(), 237);

  Player().GetItem("sword")->SetEquipCharacterUID("b");
  // The 7 points of research stay with "a", while the sword's 30 move to "b": 107 + 130 = 237, the
  // same total as before.
  EXPECT_EQ(Owned("a")->CombatPower(), 107);
  EXPECT_EQ(Owned("b")->CombatPower(), 130);
  EditPlayer().RemoveItem("sword");
  EXPECT_TRUE(Player().Items.empty());
}

TEST_F(AccountTest, OptionsAndSwitchesAreKept) {
  const TempFolder folder;
  engine::SetDataFolder(folder.Path());
  // Reopening after the change of folder makes the preferences start from the empty one. The
  // second reopening shows that the values come from storage and not from memory.
  engine::ReopenPrefs();
  EXPECT_FALSE(ClientDataManager::IsOnAutoBattle());
  ClientDataManager::SaveAutoBattle(true);
  engine::Prefs().SetInt("DoubleSpeed", 2);
  engine::ReopenPrefs();
  EXPECT_TRUE(ClientDataManager::IsOnAutoBattle());
  EXPECT_FALSE(ClientDataManager::IsOnDoubleSpeed()) << "only 1 is on";

  const auto option = protocol::OptionType{1};
  EXPECT_EQ(Player().GetOptionSetting(option), 0);
  for (const int value : {4, 5}) EditPlayer().SetOptionSetting(option, value);
  EXPECT_EQ(Player().GetOptionSetting(option), 5);
  // Setting an option again replaces its value and adds no second entry.
  EXPECT_EQ(Player().OptionInfos.size(), 1U);
}

TEST_F(AccountTest, ACollectionLevelRaisesEverybodysPower) {
  auto collected = MakeRef(protocol::EncyclopediaCharacterInfo{.CharacterDataID = 1203, .Count = 7});
  Login({.UID = "me",
         .CharacterInfos = {Character("a", 1)},
         .EncyclopediaInfo = MakeRef(protocol::EncyclopediaInfo{.Level = 1, .CharacterEncInfoList = {collected}})});
  const float before = Player().UpdateTotalPower();

  // The argument 0 claims all steps that the copies allow, whereas an id takes one step for that
  // character.
  EditPlayer().UpdateEncyclopediaCharacterInfo(0);  // the steps for 1 and 5 copies, not that for 10
  EXPECT_EQ(collected->LastRewardedLevel, 2);
  EXPECT_EQ(Player().ExpEncyclopedia, 13);
  // 13 points were gained and 3 are left after the level-up, so the first level took 10.
  EXPECT_EQ(Player().EncyclopediaInfo->Exp, 3);
  EXPECT_TRUE(Player().IsEncyclopediaLevelUp);
  // The bonuses are refreshed before the total, which then includes the 50 of the new collection
  // level.
  EditPlayer().UpdateEncyclopediaBuffValueDict();
  EXPECT_EQ(Player().UpdateTotalPower(), before + 50);

  EditPlayer().UpdateEncyclopediaCharacterInfo(1203);  // the server granted this one
  EditPlayer().UpdateEncyclopediaCharacterInfo(1203);
  // The third step is given although 7 copies are fewer than 10. The second call finds no further
  // step and leaves the count at 3.
  EXPECT_EQ(collected->LastRewardedLevel, 3);
  EXPECT_EQ(Player().EncyclopediaInfo->Level, 3);
  EXPECT_EQ(Player().ExpEncyclopedia, 0) << "nothing is left to claim";
}

}  // namespace
