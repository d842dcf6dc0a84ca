/*
 * Plays whole dungeon runs without a screen to check that the difficulty suits the party's level,
 * and tests two small rules beside that. Chance repeats BattlesWon for many seeds, which fights
 * stage after stage through Fight with the party that BestParty picks from the living. All of them
 * work on the one run held by the shared dungeon object, so BattlesWon has to clear that run's
 * lists before it starts.
 */
#include "features/campaign/party/DungeonParty.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <functional>
#include <iostream>

#include "battle/BattleManager.h"
#include "gamedata/Data.h"
#include "net/LocalGame.h"
#include "player/PlayerBattleServices.h"
#include "support/LogLines.h"

using namespace game;
using namespace protocol;

namespace {

class DungeonParty : public LocalGame {
 protected:
  DungeonParty() {
    // The login is sent from the callback of the connection. Frames must run until the network is
    // idle before the dungeon is used.
    Api().initNetwork([](bool) { Api().InitLogin([](bool) {}, 0); });
    while (!Network().IsIdle()) Frame();
    Dungeon().UpdateInstanceDungeonList();
    Stage().SetCurrentStage(StageType::kInstance, 1, 0, false);
  }
  static InstanceDungeonInfo& Run() { return *Dungeon().InstanceDungeonInfo; }

  // The five strongest of the living fight, and the defenders stand in front.
  static Party BestParty() {
    auto members = Dungeon().Members();
    std::erase_if(members, [](const auto& member) { return Dungeon().IsDeadCharacter(member->UID()); });
    // Both orderings are stable, so members of equal power keep their places and a seed repeats
    // the same fight. The five are chosen before the defenders move forward, so a weak defender
    // cannot push out a stronger member.
    std::ranges::stable_sort(members, std::greater(), [](const auto& member) { return member->CombatPower(); });
    if (members.size() > Party::kSize) members.resize(Party::kSize);
    std::ranges::stable_partition(members, [](const auto& member) { return member->JobType() == JobType::Defender; });
    Party party;
    for (const auto& member : members) party.Place(party.FirstFree(), member);
    return party;
  }

  static bool Fight(int seed) {
    // The enemies, the seed and the switches for simulation are set before the battle is set up,
    // since it starts from them.
    Dungeon().SetCurrentMonsterDatas(LivingDungeonEnemies());
    battle::BattleManager manager(Data(), BattleServicesOfPlayer());
    manager.CurrentRandomSeed = seed;
    manager.Initialize();
    manager.ForSimulate = manager.UseManualSkillAuto = true;
    manager.InitializeBattle(
        {.Left = {.Participants = BestParty().ToParticipants()}, .WithMaxHP = false, .IsStage = true});
    while (manager.Process()) {
    }
    PlayLogInfo log;
    manager.BattleLogger->UpdatePlayLogInfo(manager, log, manager.WinSide == 1, 1, "", "");
    return log.IsPlayerWin;
  }

  // Plays a run with a modest item after each win and no revive, and returns the battles won before the first defeat.
  static int BattlesWon(int seed) {
    // There is one item for each win, taken by the count of wins, so a run may have at most six
    // battles.
    constexpr int kItems[] = {1, 2, 4, 3, 2, 1};
    Run().InstanceChracterPlayList.clear();
    Run().InstanceItemList.clear();
    Run().CampCharacterList.clear();
    int won = 0;
    for (const auto& battle : Run().InstanceStageList) {
      // The recruit joins once, before the third battle. The list is updated afterwards, so that
      // the party is chosen with the recruit and the items in place.
      if (won == 2) Run().CampCharacterList = {MakeRef(InstanceCharacterInfo{"recruit", 12, 50153})};
      Dungeon().UpdateInstanceDungeonList();
      Dungeon().SetCurrentStage(battle->Stage);
      // Runs lie 7919 apart and battles 1 apart, so no two fights share a seed: the third battle
      // of run 2 uses 15838 + 2 = 15840.
      if (!Fight(seed * 7919 + won)) break;
      // The increment inside takes the item for the battle just won and counts the win: after the
      // first, item 1 is added and won becomes 1.
      Run().InstanceItemList.push_back(
          MakeRef(InstanceItemnInfo{.InstanceItemID = kItems[won++], .TargetType = InstanceItemTargetType::kAllLive}));
    }
    return won;
  }
  // In how many runs of a hundred the first five characters at this level win at least so many battles.
  static int Chance(int level, int battles) {
    constexpr int kRuns = 50;
    // The level is set anew on each call, so the calls do not depend on their order.
    for (const auto& hero : Player().TempCharacterInfos) hero->SetLevel(level);
    int good = 0;
    for (int seed = 1; seed <= kRuns; ++seed) good += BattlesWon(seed) >= battles;
    std::cout << "level " << level << ", " << battles << " battles: " << good * 100 / kRuns << "%\n";
    // The division is in whole numbers, so 35 good runs of 50 give 70.
    return good * 100 / kRuns;
  }
};

TEST_F(DungeonParty, AnEnemyWithoutItsRowIsLeftOutAndTheOthersKeepTheirSlots) {
  Dungeon().SetCurrentStage(1);
  Dungeon().InstanceStageInfo->EnemyList[1]->Pos = 7;
  LogLines log;
  std::vector<int> slots;
  for (const auto& [slot, enemy] : LivingDungeonEnemies()) slots.push_back(slot);
  // The second enemy is dropped, but the ones behind it do not move up into slot 1.
  EXPECT_THAT(slots, testing::ElementsAre(0, 2, 3));
  EXPECT_EQ(log.Take("The dungeon's character").size(), 1U);
}

TEST_F(DungeonParty, TheBonusIsAShareOfTheDungeonPower) {
  // The lead of 250 is divided by the dungeon power of 1250, which gives 20%, not by the 1000 it
  // is compared with.
  EXPECT_EQ(DungeonBonusText(1250, 1000), "+20.0%");
  EXPECT_EQ(DungeonBonusText(1000, 1000.4F), "");
  // Two zeros give an empty text instead of a division by zero.
  EXPECT_EQ(DungeonBonusText(0, 0), "");
}

// A party has about level 6 when the dungeon opens, and level 12 at the end of the second chapter.
TEST_F(DungeonParty, ANewPartyReachesTheFirstChestAndAGrownOneTheLast) {
  // The seeds are fixed, so the shares are repeatable. At level 6 at least 35 of 50 runs must win
  // four battles, and at most 30 may win six.
  EXPECT_GE(Chance(6, 4), 70);
  EXPECT_LE(Chance(6, 6), 60);
  EXPECT_GE(Chance(12, 6), 70);
}

}  // namespace
