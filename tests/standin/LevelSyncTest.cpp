/*
 * Checks how a server built from the sample content answers requests about level sync, reverts and
 * realm tokens, and what the growth tables must keep to. The fixture joins a guest, keeps the
 * first login's answer as the source of hero UIDs, and then works in two ways: requests go through
 * the guest, while Change edits the stored account directly to set up a case. Requests in a test
 * build on the state left by the earlier ones, so their order matters. The last two tests use no
 * player and read the tables alone.
 */
#include <gmock/gmock.h>

#include <limits>
#include <map>

#include "core/Records.h"
#include "gamedata/RevertRules.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "protocol/Growth.h"
#include "standin/Guest.h"
#include "standin/server/Account.h"
#include "standin/server/ServerTables.h"

using namespace game;
using namespace protocol;
using enum protocol::RequestErrorType;

namespace {

// The player of the resonance scenario: five beginners, five leaders of level 260, a hero of level 90, a spare copy.
class SyncCentre : public testing::Test {
 protected:
  // Places in the CharacterInfos of the first login. The beginners are at 0 to 4 and the leaders
  // at 5 to 9, so the scenario has to keep this order.
  static constexpr std::size_t kLeader = 5;
  static constexpr std::size_t kGrown = 10;
  static constexpr std::size_t kSpare = 11;

  SyncCentre() {
    Player.Join();
    First = Player.Login();
  }
  // Looks in the first login's answer rather than a later one, so a place keeps its meaning after
  // a test has changed the account.
  Text Hero(std::size_t place) const { return First->CharacterInfos[place]->UID; }
  // An empty uid asks for the slot to be cleared.
  RequestErrorType Place(std::int32_t slot, const Text& uid) { return Player.Ask(SyncCenterSyncRequest{slot, uid}); }
  void Change(const std::function<void(UserLoginResultMessage&)>& change) {
    Server.Change("guest", [&](server::Account& account) { change(*account.Player); });
  }

  // Has to be declared before Player, which is built from it; members are initialised in the order
  // of their declaration.
  GameServer Server{
      {.DesignData = ProjectPath("content/LogicData"), .Scenario = ProjectPath("content/scenarios/resonance.plist")}};
  Guest Player{Server};
  Ref<UserLoginResultMessage> First;
};

TEST_F(SyncCentre, SlotsRefuseWhatTheirRulesForbid) {
  // Just slot 1 is open at the start. Slot 2 is unknown until the unlock below.
  EXPECT_EQ(Place(2, Hero(0)), kSyncCenterInvalidID);
  EXPECT_EQ(Place(1, "nobody"), kSyncCenterInvalidCharacter);
  // Clearing a slot that holds nobody is an error, while the same request succeeds further down,
  // once a hero sits there.
  EXPECT_EQ(Place(1, {}), kSyncCenterInvalidCharacter);
  EXPECT_EQ(Place(1, Hero(kLeader)), kSyncCenterIsLeader);
  EXPECT_EQ(Player.Ask(SyncCenterSlotDelayRemoveRequest{1}), kSyncCenterSlotNotDelayed);
  // Slots open in order: 3 is refused as long as 2 is closed.
  EXPECT_EQ(Player.Ask(SyncCenterSlotUnlockRequest{.Slot = 3}), kSyncCenterSlotUnlockInvalidSlot);
  Player.Get(SyncCenterSlotUnlockRequest{.Slot = 2});

  EXPECT_EQ(Place(1, Hero(kGrown)), kNoError);
  // The same error covers a slot that is taken and, on the next line, a hero who already sits in
  // another slot.
  EXPECT_EQ(Place(1, Hero(0)), kSyncCenterAlreadySynced);
  EXPECT_EQ(Place(2, Hero(kGrown)), kSyncCenterAlreadySynced);
  EXPECT_EQ(Player.Ask(CharacterLevelUpReqeust{.TargetUID = Hero(kGrown), .LevelUpCount = 1}), kCharacterLevelSynced);
  EXPECT_EQ(Player.Ask(CharacterResetReqeust{{Hero(kGrown)}}), kCharacterLevelSynced);

  // Taking a hero out starts a wait. Until it is removed, the empty slot refuses the next hero.
  EXPECT_EQ(Place(1, {}), kNoError);
  EXPECT_EQ(Place(1, Hero(0)), kSyncCenterSlotDelayed);
  Player.Get(SyncCenterSlotDelayRemoveRequest{1});
  EXPECT_EQ(Place(1, Hero(0)), kNoError);
}

TEST_F(SyncCentre, ASlotIsFreedWithoutWaitingWhenItsHeroLeadsOrLeaves) {
  EXPECT_EQ(Place(1, Hero(kGrown)), kNoError);
  // The reset leaves four heroes at level 260, so the one at 90 becomes the fifth leader and drops
  // out of his slot with no wait.
  Player.Get(CharacterResetReqeust{{Hero(kLeader)}});
  EXPECT_EQ(Place(1, Hero(0)), kNoError) << "the hero of level 90 leads now";

  // Level 100 beats the 90 of the fifth leader, so the beginner in the slot now leads, and the
  // login shows the slot empty.
  Change([](auto& player) { player.CharacterInfos[0]->Level = 100; });
  EXPECT_TRUE(Player.Login()->LevelSyncList[0]->CharacterUID.IsEmpty());

  Change([](auto& player) { player.CharacterInfos[1]->Grade = GradeEnum::kNormal; });
  EXPECT_EQ(Place(1, Hero(1)), kNoError);
  Player.Get(CharacterDismantleReqeust{{Hero(1)}});
  EXPECT_EQ(Place(1, Hero(2)), kNoError);
}

TEST_F(SyncCentre, AnyOfTheEqualsWhoFillUpAnIncompleteGroupMayTakeASlot) {
  const auto gain = [this](const char* uid) {
    Change([uid](auto& player) {
      player.CharacterInfos.push_back(MakeRef(GameCharacterInfo{.UID = uid, .DataID = 8, .Grade = 4, .Level = 1}));
    });
  };
  // Leaves the leaders and the hero of level 90. The cut to four then makes a group that lacks its
  // fifth leader.
  Change([](auto& player) { std::erase_if(player.CharacterInfos, [](const auto& hero) { return hero->Level < 90; }); });
  Change([](auto& player) { player.CharacterInfos.resize(4); });
  Player.Login();
  gain("b");
  EXPECT_EQ(Place(1, "b"), kSyncCenterIsLeader);
  // Now a and b are equal and either could be the fifth leader. The four heroes above them lead
  // whichever is chosen, so they are still refused.
  gain("a");
  EXPECT_EQ(Place(1, Hero(kLeader)), kSyncCenterIsLeader);
  EXPECT_EQ(Place(1, "a"), kNoError) << "a client that opened the centre before a came has b as its fifth leader";
}

TEST_F(SyncCentre, TheUnlockSeatsTheLeadersAndPaysTheOthersBack) {
  EXPECT_EQ(Player.Ask(SyncCenterLevelUpRequest{1}), kSyncCenterInfoNotExist);
  // One level short of 260, which is enough to refuse the unlock.
  Change([](auto& player) { player.CharacterInfos[kLeader]->Level = 259; });
  EXPECT_EQ(Player.Ask(SyncCenterUnlockLevelLimitRequest{}), kSyncCenterLevelLimitNotReached);
  Player.Get(CharacterLevelUpReqeust{.TargetUID = Hero(kLeader), .LevelUpCount = 1});

  const auto answer = Player.Get(SyncCenterUnlockLevelLimitRequest{});
  // Five seats for the leaders and the one slot that was open before.
  ASSERT_EQ(answer->SyncCenterSlotList.size(), 6U);
  for (std::size_t leader = kLeader; leader < kGrown; ++leader) {
    EXPECT_TRUE(FindBy(answer->SyncCenterSlotList, &SyncCenterSlotInfo::CharacterUID, Hero(leader)));
  }
  EXPECT_EQ(answer->SyncCenterSlotList.back()->Slot, 6);
  const server::ServerTables data(ProjectPath("content/LogicData"));
  // The hero of level 90 is the one outside the leaders with levels to pay back, so the reward
  // equals the price from 1 to 90.
  EXPECT_EQ(answer->RewardResult->ItemInfos[0]->Count, data.CharacterLevelDataStorage()->GetLevelUpNeed(1, 90).Exp);
  EXPECT_EQ(Player.Ask(SyncCenterUnlockLevelLimitRequest{}), kSyncCenterLevelLimitAlreadyUnlocked);
  EXPECT_EQ(Player.Ask(CharacterLevelUpReqeust{.TargetUID = Hero(0), .LevelUpCount = 1}), kCharacterLevelSynced);
  EXPECT_EQ(Place(1, Hero(0)), kNoError) << "nobody leads any more";

  // One point completes level 284 and reaches the cap of 285. Two would pass it, and that refused
  // request adds nothing, or the single point after it would fail too.
  Change([](auto& player) { *player.ResonatingLevelInfo = {.Level = 284, .EXP = 3}; });
  EXPECT_EQ(Player.Ask(SyncCenterLevelUpRequest{2}), KSyncCenterLevelLimitOverflow);
  Player.Get(SyncCenterLevelUpRequest{1});
  EXPECT_EQ(Player.Login()->ResonatingLevelInfo->Level, 285);
}

TEST_F(SyncCentre, TheLevelsOfTheResonanceCountForMissionsUntilNoneIsLeft) {
  const auto gained = [this] {
    const auto weekly = FindBy(Player.Login()->MissionGroupInfoList, &MissionGroupInfo::Type, MissionType::Weekly);
    return FindBy(weekly->MissionList, &MissionInfo::MissionID, 203)->Count;
  };
  Player.Get(SyncCenterUnlockLevelLimitRequest{});
  // A level here takes four points, so three leave the mission's count at 0 and the next one moves
  // it.
  Player.Get(SyncCenterLevelUpRequest{3});
  EXPECT_EQ(gained(), 0);
  Player.Get(SyncCenterLevelUpRequest{1});
  EXPECT_EQ(gained(), 5) << "one for each hero in the choir";
  Change([](auto& player) { *player.ResonatingLevelInfo = {.Level = 284, .EXP = 3}; });
  // One more level for five heroes would give 5 + 5 = 10. At the cap the count goes to 20 instead.
  Player.Get(SyncCenterLevelUpRequest{1});
  EXPECT_EQ(gained(), 20) << "the resonance is at its cap";
}

TEST_F(SyncCentre, OnlyASpareCopyWithoutLevelsIsReverted) {
  const auto revert = [this](std::size_t hero) { return Player.Ask(CharacterRevertReqeust{{Hero(hero)}}); };
  EXPECT_EQ(revert(kGrown), kCharacterMaterialGradeInvalid);
  EXPECT_EQ(revert(kLeader + 1), kCharacterLevelInvalid);
  Player.Get(CharacterResetReqeust{{Hero(kLeader + 1)}});
  EXPECT_EQ(revert(kLeader + 1), kCharacterMaterialCharacterInvalid) << "the best copy stays";
  EXPECT_EQ(revert(kSpare), kNoError);
  // The first revert already brought the spare to a grade that cannot be reverted.
  EXPECT_EQ(revert(kSpare), kCharacterMaterialGradeInvalid);
}

TEST_F(SyncCentre, EachRealmsTokenBringsAMaterialOfThatRealm) {
  const server::ServerTables data(ProjectPath("content/LogicData"));
  for (std::int32_t realm = 1; realm <= 4; ++realm) {
    // The tokens of the four realms have consecutive IDs, so realm 3 has the first ID plus 2.
    const std::int32_t token =
        data.GameConstantsDataStorage()->GameConstantsData().RevertCharacterReturnItem1 + realm - 1;
    Change([token](auto& player) { FindOrAdd(player.ItemInfos, &ItemInfo::ItemID, token)->Count = 20; });
    const auto heroes = Player.Get(ItemUseRequest{.ItemID = token, .Count = 20})->RewardResult->CharacterInfos;
    EXPECT_EQ(heroes.size(), 20U);
    for (const auto& hero : heroes) {
      const auto born = data.CharacterDataStorage()->GetCharacterData(hero->DataID);
      EXPECT_EQ(hero->Grade, kRevertedGrade);
      EXPECT_EQ(static_cast<std::int32_t>(born->Realm), realm);
      EXPECT_EQ(born->Grade, GradeEnum::kRare) << "or a revert would turn Rare heroes into Heroic ones";
    }
  }
}

// --- What the sample data must keep to

// Counted in heroes of grade 5.
struct Worth {
  // Copies counts heroes of the same kind, All counts these together with the other heroes used as
  // material.
  int Copies = 1;
  int All = 1;
};

TEST(GrowthData, NoRevertReturnsMoreThanWentIn) {
  const server::ServerTables data(ProjectPath("content/LogicData"));
  std::map<int, Worth> withRealm{{kRevertedGrade, {}}};
  std::map<int, int> withoutRealm{{kRevertedGrade, 1}};
  for (const auto& [grade, row] : data.CharacterStrengthenDataStorage()->CharacterStrengthenDataDict()) {
    if (grade < kRevertedGrade) continue;
    // Each turn fills in the next grade, so the rows have to come in ascending order without gaps;
    // otherwise at() throws.
    const Worth worth = withRealm.at(grade);
    // The 1 is the hero himself, who remains after the revert.
    EXPECT_LE(1 + row.ReturnCharacterNum1, worth.Copies) << grade;
    EXPECT_LE(1 + row.ReturnCharacterNum1 + row.ReturnFactionNum1, worth.All) << grade;
    EXPECT_LE(1 + row.ReturnCharacterNum2, withoutRealm.at(grade)) << grade;

    const Worth material = withRealm.at(row.MaterialGrade);
    // With two materials worth 1 each, a hero worth 1 becomes worth 3 in All. Copies also becomes
    // 3 if the materials must be the same kind, and stays 1 if not.
    withRealm[grade + 1] = {worth.Copies + (row.MaterialSameness1 ? row.MaterialNum1 * material.Copies : 0),
                            worth.All + row.MaterialNum1 * material.All};
    withoutRealm[grade + 1] = withoutRealm.at(grade) + row.MaterialNum2 * withoutRealm.at(row.MaterialGrade2);
  }
}

TEST(GrowthData, LevelsGoOnPastTheHighestResonanceAndTheirPriceFitsThirtyTwoBits) {
  const server::ServerTables data(ProjectPath("content/LogicData"));
  int cap = 260;
  for (const auto& [id, character] : data.CharacterDataStorage()->CharacterDataDict()) {
    // The highest resonance the tables allow: 260 plus 5 for each visible character who is not
    // Rare.
    if (!character.isHide && character.Grade != GradeEnum::kRare) cap += 5;
  }
  const auto levels = data.CharacterLevelDataStorage();
  for (int level = 260; level <= cap + 1; ++level) EXPECT_GT(levels->GetCharacterLevelData(level)->ConsumeCount, 0);
  const LevelUpNeed all = levels->GetLevelUpNeed(1, static_cast<int>(levels->CharacterLevelDataDict().Size()) + 1);
  EXPECT_LT(std::max(all.Exp, all.Coin), std::numeric_limits<std::int32_t>::max());
}

}  // namespace
