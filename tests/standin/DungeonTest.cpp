/*
 * Plays runs of one sample dungeon against a server that the test itself starts, through the same
 * requests that a client sends. A login hands out the current run; battles are then started and
 * finished slot by slot, and the offers between them are taken. Where a state would need many
 * battles, a test edits the stored account and goes on with ordinary requests. The clock stands
 * still until a test advances it, so the expiry can be checked to the day.
 */
#include <set>

#include "core/Format.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/InstanceItemData.h"
#include "standin/GuestsTest.h"

using namespace game;
using namespace protocol;
using Reason = RequestErrorType;

namespace {

// The slots of the sample dungeon: two battles, a camp, two battles, a chest, two battles, a chest.
class DungeonServer : public GuestsTest {
 protected:
  using States = List<Ref<InstanceCharacterPlayInfo>>;
  static constexpr std::int32_t kDungeon = 1;

  // Me has already joined when this body runs, because members are initialized first. The tests
  // use Heroes[0] to Heroes[2], so a new account must start with at least three characters.
  DungeonServer() {
    const auto player = Me.Login();
    for (const auto& character : player->CharacterInfos) Heroes.push_back(character->UID);
  }

  // Logs in anew, so the result shows the server's present state and not an earlier answer. Login
  // also replaces Me.Session. The account must have a run, because the first entry is taken
  // unchecked.
  Ref<InstanceDungeonInfo> Run() { return Me.Login()->InstanceDungeonList[0]; }
  void Change(const std::function<void(InstanceDungeonInfo&)>& change) {
    Server.Change("me", [&](server::Account& account) { change(*account.Player->InstanceDungeonList[0]); });
  }
  void SetCash(std::int64_t count) {
    Server.Change("me", [count](server::Account& account) {
      FindBy(account.Player->ItemInfos, &ItemInfo::ItemID, ItemID::Cash)->Count = count;
    });
  }
  // Health is a share of the full amount, with 1 as full. Exactly 0 marks the character as dead,
  // so 0.5 makes a living one. The rage keeps its default.
  static Ref<InstanceCharacterPlayInfo> State(const Text& uid, float health) {
    return MakeRef(InstanceCharacterPlayInfo{.UID = uid, .RemianHP = health, .IsDead = health == 0});
  }
  // A character's position is the size of the deck before it is added: a party of two stands at
  // positions 0 and 1.
  static InstanceDungeonStartReqeust StartOf(std::int32_t slot, const List<Text>& party) {
    InstanceDungeonStartReqeust request{.InstanceDungeonID = kDungeon, .Stage = slot};
    for (const Text& uid : party) {
      request.Deck.push_back(MakeRef(DeckGameCharacterInfo{static_cast<std::int32_t>(request.Deck.size()), uid}));
    }
    return request;
  }
  // Starts the slot with the first two heroes and sends the server's own log back with just the
  // outcome changed. Both heroes must be alive, since a start with a dead one is refused and Get
  // would then fail the test.
  Ref<InstanceDungeonFinishResult> Fight(std::int32_t slot, bool isWin, const States& states = {}) {
    const auto log = Me.Get(StartOf(slot, {Heroes[0], Heroes[1]}))->PlayLog;
    log->IsPlayerWin = isWin;
    return Me.Get(InstanceDungeonFinishRequest{log, states});
  }
  // The run's carried states as "health/rage", in the order in which they were first reported.
  std::vector<std::string> Carried() {
    std::vector<std::string> states;
    // The local keeps the login result alive while the loop walks a list inside it.
    const auto run = Run();
    for (const auto& state : run->InstanceChracterPlayList) {
      states.push_back(state->IsDead ? "dead" : Format("{0:F1}/{1:F1}", state->RemianHP, state->SkillGuage));
    }
    return states;
  }
  void TakeItem(std::int32_t itemID) {
    // Puts the item on offer by hand, because a won battle offers a random choice. The request
    // names slot 0, the last cleared slot of a run without a victory, so this helper fits only
    // such a run.
    Change([itemID](InstanceDungeonInfo& run) { run.InstanceItemSelectList = {MakeRef(InstanceItemnInfo{itemID})}; });
    Me.Get(InstanceDungeonSelectItemRequest{kDungeon, 0, itemID});
  }

  // Must stand before Me, whose initializer already sends requests to it.
  GameServer Server{SampleGame()};
  Guest Me = Newcomer(Server, "me");
  List<Text> Heroes;
};

TEST_F(DungeonServer, ARunLastsItsPeriodAndTheNextOneStartsAfresh) {
  const auto first = Run();
  EXPECT_EQ(first->ExpireTime, DateTime::From(2030, 5, 4, Constants.DailyRefreshTime));
  EXPECT_EQ(first->StartHP, 1);
  std::vector<int> battles;
  for (const auto& battle : first->InstanceStageList) {
    // The slots left out are 3, 6 and 9, the camp and the two chests.
    if (battle->EnemyList.size() >= 3) battles.push_back(battle->Stage);
  }
  EXPECT_THAT(battles, testing::ElementsAre(1, 2, 4, 5, 7, 8));

  Fight(1, true);
  const Text recruit = Fight(2, true)->CampCharacterSelectList[0]->UID;
  Me.Get(InstanceDungeonSelectCharacterRequest{kDungeon, 3, recruit});
  // It is now 3 May, 12:00, and the run lasts until the refresh time of 4 May.
  Clock::Advance(TimeSpan::FromDays(2));
  EXPECT_EQ(Run()->LastClearedStage, 3);
  const auto begunInTime = Me.Get(StartOf(4, {recruit}))->PlayLog;
  // A second start of the same slot is allowed while the first is open. Its party also becomes the
  // stored deck that is checked below.
  const auto neverEnded = Me.Get(StartOf(4, {recruit, Heroes[0]}))->PlayLog;

  // Now the run is over. A battle begun in time may still be finished, but no new one can be
  // started.
  Clock::Advance(TimeSpan::FromDays(1));
  Me.Get(InstanceDungeonFinishRequest{begunInTime});
  EXPECT_EQ(Me.Ask(StartOf(4, {recruit})), Reason::kInstanceDungeonInvalid);
  const auto player = Me.Login();
  ASSERT_EQ(player->InstanceDungeonList.size(), 1U);
  EXPECT_EQ(player->InstanceDungeonList[0]->LastClearedStage, 0);
  // The recruit belonged to the old run and drops out of the stored deck; the player's own hero
  // stays in it.
  EXPECT_THAT(UidsOf(FindBy(player->DeckList, &DeckInfo::Type, DeckType::InstanceDungeon)->Deck),
              testing::ElementsAre(Heroes[0].Str()));
  EXPECT_EQ(Me.Ask(InstanceDungeonFinishRequest{neverEnded}), Reason::kPlayLogNotExists);
}

TEST_F(DungeonServer, OnlyTheNextSlotCanBePlayed) {
  const List<Text> party{Heroes[0]};
  EXPECT_EQ(Me.Ask(InstanceDungeonStartReqeust{.InstanceDungeonID = 2, .Stage = 1}), Reason::kInstanceDungeonInvalid);
  EXPECT_EQ(Me.Ask(StartOf(2, party)), Reason::kInstanceDungeonStageNotOpened);
  // Slot 3 is the camp and is not open yet either. The answer shows that the kind of the slot is
  // checked before the order, and the two reward requests below follow the same rule.
  EXPECT_EQ(Me.Ask(StartOf(3, party)), Reason::kInstanceDungeonStageInvalid);
  EXPECT_EQ(Me.Ask(InstanceDungeonRewardRequest{kDungeon, 1}), Reason::kInstanceDungeonStageInvalid);
  EXPECT_EQ(Me.Ask(InstanceDungeonRewardRequest{kDungeon, 6}), Reason::kInstanceDungeonStageNotOpened);

  // Started before the victory and finished after it, so that two open battles cannot both win the
  // same slot.
  const auto secondTry = Me.Get(StartOf(1, party))->PlayLog;
  secondTry->IsPlayerWin = true;
  Fight(1, true);
  EXPECT_EQ(Me.Ask(InstanceDungeonFinishRequest{secondTry}), Reason::kInstanceDungeonAlreadyCleared);
  EXPECT_EQ(Me.Ask(StartOf(1, party)), Reason::kInstanceDungeonAlreadyCleared);

  // Clearing slot 5 opens the chest in slot 6 without playing the camp and four battles.
  Change([](InstanceDungeonInfo& run) { run.LastClearedStage = 5; });
  EXPECT_FALSE(Me.Get(InstanceDungeonRewardRequest{kDungeon, 6})->RewardResult->ItemInfos.empty());
  EXPECT_EQ(Me.Ask(InstanceDungeonRewardRequest{kDungeon, 6}), Reason::kInstanceDungeonRewardAlreadyReceived);
}

TEST_F(DungeonServer, OnlyWhatIsOnOfferCanBeTaken) {
  // A lost battle offers nothing and leaves the slot open, so the next line can play it again.
  EXPECT_TRUE(Fight(1, false)->InstanceItemSelectList.empty());
  const auto first = Fight(1, true);
  EXPECT_TRUE(first->CampCharacterSelectList.empty());
  ASSERT_EQ(first->InstanceItemSelectList.size(), 3U);
  const std::int32_t item = first->InstanceItemSelectList[2]->InstanceItemID;
  // An item is taken under the slot that was just won, here 1. The two refused requests leave the
  // offer in place, and the valid choice then uses it up.
  EXPECT_EQ(Me.Ask(InstanceDungeonSelectItemRequest{kDungeon, 2, item}), Reason::kInstanceDungeonStageInvalid);
  EXPECT_EQ(Me.Ask(InstanceDungeonSelectItemRequest{kDungeon, 1, 999}), Reason::kInstanceDungeonItemSelectListEmpty);
  Me.Get(InstanceDungeonSelectItemRequest{kDungeon, 1, item});
  EXPECT_EQ(Me.Ask(InstanceDungeonSelectItemRequest{kDungeon, 1, item}), Reason::kInstanceDungeonItemSelectListEmpty);

  const auto recruits = Fight(2, true)->CampCharacterSelectList;
  ASSERT_EQ(recruits.size(), 3U);
  // A recruit is taken under the camp's own slot 3, not under slot 2, whose victory brought the
  // offer.
  EXPECT_EQ(Me.Ask(InstanceDungeonSelectCharacterRequest{kDungeon, 3, Heroes[0]}),
            Reason::kInstanceDungeonCharacterSelectListEmpty);
  Me.Get(InstanceDungeonSelectCharacterRequest{kDungeon, 3, recruits[0]->UID});
  // A recruit who was not chosen does not count as a character of the player.
  EXPECT_EQ(Me.Ask(StartOf(4, {recruits[1]->UID})), Reason::kCharacterNotExists);
  Me.Get(StartOf(4, {recruits[0]->UID}));
}

TEST_F(DungeonServer, OffersHoldEveryKindOfItemButNoneBeyondItsLimit) {
  constexpr std::int32_t kPickle = 5;  // a run holds one at most
  Change([](InstanceDungeonInfo& run) { run.InstanceItemList = {MakeRef(InstanceItemnInfo{kPickle})}; });
  std::set<std::int32_t> items;
  std::set<InstanceItemTargetType> targets;
  // The offers are drawn at random. 400 wins with three items each give 1200 draws, enough for
  // each item to turn up in practice.
  for (int win = 0; win < 400; ++win) {
    // Without this reset the second win would be refused, because slot 1 would already be cleared.
    Change([](InstanceDungeonInfo& run) { run.LastClearedStage = 0; });
    const auto result = Fight(1, true);
    for (const auto& item : result->InstanceItemSelectList) {
      items.insert(item->InstanceItemID);
      targets.insert(item->TargetType);
    }
  }
  EXPECT_FALSE(items.contains(kPickle));
  EXPECT_EQ(items.size(), Data.InstanceItemDataStorage()->InstanceItemDataDict().Size() - 1);
  // 1 + 4 + 5 + 2 + 2 = 14.
  EXPECT_EQ(targets.size(), 14U) << "everybody, four realms, five jobs, two kinds of blow and two rows";
}

TEST_F(DungeonServer, WoundsLastUntilAnItemOrAReviveHealsThem) {
  using testing::ElementsAre;
  const Text enemy = Run()->InstanceStageList[0]->EnemyList[0]->UID;
  // Five states are reported and three are kept: two heroes and an enemy of this battle. Heroes[2]
  // did not take part, and the last state names nobody.
  Fight(1, false, {State(Heroes[0], 0), State(Heroes[1], 0.5F), State(enemy, 0.3F), State(Heroes[2], 0), State({}, 1)});
  EXPECT_THAT(Carried(), ElementsAre("dead", "0.5/0.0", "0.3/0.0")) << "only those who fought";
  EXPECT_EQ(Me.Ask(StartOf(1, {Heroes[0], Heroes[1]})), Reason::kDeckInvalid);
  EXPECT_EQ(Me.Ask(StartOf(1, {})), Reason::kDeckInvalid);

  // The item lifts Heroes[1] from 0.5 to 1.0. It neither wakes the dead hero nor heals the enemy.
  TakeItem(InstanceItemData::kHpChargeItemID);
  EXPECT_THAT(Carried(), ElementsAre("dead", "1.0/0.0", "0.3/0.0"));
  TakeItem(InstanceItemData::kRageChargeItemID);
  EXPECT_THAT(Carried(), ElementsAre("dead", "1.0/1.0", "0.3/0.0"));

  const InstanceDungeonReviveCharacterRequest revive{kDungeon};
  // 149 is enough for the first revive, but what is left is too little for the second. With 1000
  // the second passes, and the third is refused for the count, not for the cash.
  SetCash(149);
  Me.Get(revive);
  // Carried prints a dead hero without the rage, so the full rage seen here may come from the item
  // or from the revive.
  EXPECT_THAT(Carried(), ElementsAre("1.0/1.0", "1.0/1.0", "0.3/0.0"));
  EXPECT_EQ(Me.Ask(revive), Reason::kUserCashNotEnough);
  SetCash(1000);
  Me.Get(revive);
  EXPECT_EQ(Me.Ask(revive), Reason::kInstanceDungeonReviveCountInvalid);
}

// The item's buff goes by AtkType, but the list of those whom it helps goes by EquipType.
TEST_F(DungeonServer, TheTablesAgreeOnWhoStrikesBlows) {
  for (const auto& [id, character] : Data.CharacterDataStorage()->CharacterDataDict()) {
    // Fails in both directions: for a blow with an even EquipType, and for an odd EquipType
    // without a blow.
    EXPECT_EQ(character.AtkType == AttackType::Blow, character.EquipType % 2 == 1) << id;
  }
}

}  // namespace
