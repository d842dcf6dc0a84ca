/*
 * Checks the two things the logger makes of a battle: damage and healing totals from its events,
 * and the play log that tells who fought and how it ended. The play log tests start a battle with
 * one participant on each side, change HP by hand and then finish it with a claimed winner. The
 * logger may overrule that claim, and in a dungeon it hands the states of the survivors to the
 * services.
 */
#include "Battlefield.h"
#include "gamedata/tables/CharacterData.h"
#include "protocol/battle/InstanceDungeon.h"

namespace {

// Value1 holds the other character's battle ID and Value5 the amount that the totals add up.
BattleLog Log(Event type, int owner, int other, double counted) {
  return {.Type = type, .OwnerID = owner, .Value1 = static_cast<double>(other), .Value5 = counted};
}

}  // namespace

TEST(BattleLogger, CountsASummonsWorkForItsSummoner) {
  BattleLogger logger;
  logger.NewEvent(Log(Event::SummonCharacter, 3, 9, 0));
  // Character 15 was summoned by 9, itself a summon of 3, so the search goes up two steps: 500 +
  // 300 = 800 count for 3.
  logger.NewEvent(Log(Event::SummonCharacter, 9, 15, 0));
  logger.NewEvent(Log(Event::Attack, 9, 12, 500));
  logger.NewEvent(Log(Event::AttackCri, 15, 12, 300));
  logger.NewEvent(Log(Event::AttackMiss, 15, 12, 0));
  // For damage over time the roles are swapped: the owner 12 suffers and 4 gets the credit. So 12
  // has taken 800 + 40 = 840. Healing over time is credited the same way, its 25 going to 4.
  logger.NewEvent(Log(Event::AttackDoT, 12, 4, 40));
  logger.NewEvent(Log(Event::Heal, 9, 3, 10));
  logger.NewEvent(Log(Event::HealHoT, 3, 4, 25));
  // The second run must give the same totals, so the analysis starts from nothing instead of
  // adding to its last result.
  for (int run = 0; run < 2; ++run) {
    logger.AnalysisBattleLog();
    EXPECT_EQ(logger.DamageDealtByCharacter, (BattleLogger::Totals{{3, 800}, {4, 40}}));
    EXPECT_EQ(logger.DamageTakenByCharacter, (BattleLogger::Totals{{12, 840}}));
    EXPECT_EQ(logger.BuffByCharacter, (BattleLogger::Totals{{3, 10}, {4, 25}}));
    EXPECT_EQ(logger.MaxDamageDealt, 800);
  }
}

class PlayLogTest : public Battlefield {
 protected:
  // Stands in for the game around the battle. The stage type can be changed during a test, and the
  // last states handed over are kept for inspection.
  struct DungeonServices : BattleServices {
    game::StageType StageType() const override { return Type; }
    int SyncLevel(std::string_view uid) const override { return uid == "synced" ? 120 : 0; }
    std::string CharacterName(const CharacterData& row) const override { return "Character " + std::to_string(row.ID); }
    void KeepCarriedStates(const List<Ref<protocol::InstanceCharacterPlayInfo>>& states) override { Kept = states; }
    game::StageType Type = game::StageType::kChapter;
    List<Ref<protocol::InstanceCharacterPlayInfo>> Kept;
  };

  PlayLogTest() {
    // Ownership moves to Services, and Dungeon keeps a plain pointer to the same object. It stays
    // valid only while Services is not replaced.
    auto services = std::make_unique<DungeonServices>();
    Dungeon = services.get();
    Services = std::move(services);
  }

  void StartBattle() {
    BattleSetUp setUp{.SpawnPositions = List<Vector2>(5)};
    for (const char* uid : {"synced", "other"}) {
      auto participant = MakeRef<BattleParticipant>();
      participant->CharacterInfo->SetUID(uid);
      participant->CharacterInfo->SetDataID(kPlain);
      participant->CharacterInfo->SetGrade(1);
      participant->CharacterInfo->SetLevel(10);
      BattleSide& side = std::string(uid) == "synced" ? setUp.Left : setUp.Right;
      side.Participants.Add(2, participant);
    }
    Manager().InitializeBattle(setUp);
    // One frame brings the waiting characters into TotalCharacters, where the tests find the left
    // one at 0 and the right one at 1.
    Step();
  }
  void Finish(bool isLeftSideWin) {
    // Both the manager's winner and the argument carry the claim, since the logger can correct the
    // manager's side as well.
    Manager().WinSide = isLeftSideWin ? 1 : 2;
    Manager().BattleLogger->UpdatePlayLogInfo(Manager(), PlayLog, isLeftSideWin, 33, "Ann", "1");
  }

  DungeonServices* Dungeon;
  protocol::PlayLogInfo PlayLog;
};

TEST_F(PlayLogTest, TellsWhoFoughtAndHowItEnded) {
  StartBattle();
  // A fallen fighter may stand below zero; the record shows 0 and marks it as dead.
  Manager().TotalCharacters[1]->SetCurrentHP(-15);
  Finish(true);
  EXPECT_TRUE(PlayLog.IsPlayerWin);
  EXPECT_EQ(PlayLog.Player->BasicInfo->Nickname, "Ann");
  EXPECT_EQ(PlayLog.Player->Deck[0]->Position, 2);
  // The left fighter has level 10 itself, and the 120 comes from the services by its UID.
  EXPECT_EQ(PlayLog.Player->GameCharacterLogInfoList[0]->GameCharacter->SyncLevel, 120);
  EXPECT_EQ(PlayLog.Player->GameCharacterLogInfoList[0]->RemainHP, 1000);
  EXPECT_EQ(PlayLog.Enemy->BasicInfo->Nickname, "Character 1");
  EXPECT_EQ(PlayLog.Enemy->BasicInfo->Level, 10);
  EXPECT_EQ(PlayLog.Enemy->GameCharacterLogInfoList[0]->RemainHP, 0);
  EXPECT_TRUE(PlayLog.Enemy->GameCharacterLogInfoList[0]->IsDead);
}

// Foreign rows may name a place that does not exist, or one where nobody stands.
TEST_F(PlayLogTest, ShowsTheBossOfTheStageOrElseTheFirstEnemy) {
  // The numbers count from 1, so 5 means place 4, where the boss of level 77 is put below. Number
  // 4 means an empty place, 9 lies beyond the places, stage 1 names none and stage 999 has no row:
  // these four fall back to the first enemy with level 10.
  Add("StageInfoDataModified", "1\n 2 BossCharacterNumber=5\n 3 BossCharacterNumber=4\n 4 BossCharacterNumber=9");
  StartBattle();
  auto boss = MakeRef<BattleParticipant>();
  boss->CharacterInfo->SetLevel(77);
  // Told to the logger alone; this boss has no character in the battle.
  Manager().BattleLogger->AddParticipant(false, 4, boss);
  for (const auto& [stage, level] : {std::pair{1, 10}, {2, 77}, {3, 10}, {4, 10}, {999, 10}}) {
    PlayLog.Stage = stage;
    Finish(true);
    EXPECT_EQ(PlayLog.Enemy->BasicInfo->Level, level) << stage;
  }
}

TEST_F(PlayLogTest, IsLostWhenOnlyASummonHasSurvived) {
  StartBattle();
  // The left side is said to have won, but its only participant has no HP left. The record turns
  // into a defeat, and the manager's winner is changed along with it.
  Manager().TotalCharacters[0]->SetCurrentHP(0);
  Finish(true);
  EXPECT_FALSE(PlayLog.IsPlayerWin);
  EXPECT_EQ(Manager().WinSide, 2);
}

TEST_F(PlayLogTest, CarriesTheStatesOfADungeonOn) {
  Dungeon->Type = StageType::kInstance;
  StartBattle();
  Manager().TotalCharacters[0]->SetCurrentHP(250);
  Manager().TotalCharacters[0]->MaxRage = 0;  // must not put a quotient by nothing into the record
  Finish(true);
  ASSERT_EQ(Dungeon->Kept.size(), 1U);
  EXPECT_EQ(Dungeon->Kept[0]->UID, "synced");
  // 250 of 1000 HP; the record carries a share and not points.
  EXPECT_EQ(Dungeon->Kept[0]->RemianHP, 0.25F);
  EXPECT_EQ(Dungeon->Kept[0]->SkillGuage, 0);
  Finish(false);
  // Each call replaces the kept list, so these two are both sides of this one defeat and not the
  // sum of two calls.
  EXPECT_EQ(Dungeon->Kept.size(), 2U);  // after a defeat the enemies keep their damage
}
