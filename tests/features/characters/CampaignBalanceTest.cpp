/*
 * Plays many simulated fights to check that the game's data keeps its promises about difficulty
 * and rewards. ComeTo brings the first five to a stage with its rewards and a fitting level, and
 * Chance counts how many of 50 seeded fights they win. The seeds are fixed, so a result changes
 * only with the data or the rules. Levels are set on the shared heroes themselves, so each step of
 * a test starts from those the last one left. Some tests also print their figures, which helps
 * when tuning the data.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <iostream>
#include <map>

#include "features/characters/CampaignPlayer.h"
#include "features/characters/equipment/Equipment.h"
#include "features/characters/inventory/Inventory.h"
#include "gamedata/Data.h"
#include "gamedata/Towers.h"
#include "gamedata/tables/BountyData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/GuildHuntData.h"
#include "gamedata/tables/GuildHuntRewardData.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/ItemStrengthenData.h"
#include "gamedata/tables/PackageData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "gamedata/tables/SubCampaignChapterData.h"
#include "protocol/core/NotSent.h"

using namespace game;

namespace {

constexpr int kFirstStage = 10101;
constexpr int kLastStage = 10110;  // of the first chapter

// The levels at which a player who uses what he is offered comes to a chapter, and leaves it.
struct Chapter {
  int FirstLevel;
  int LastLevel;
};
// Each chapter begins at the level at which the one before ends. ComeTo picks the row by the
// chapter in the stage ID, so a new chapter needs a row here.
constexpr Chapter kChapters[] = {{1, 13}, {13, 18}, {18, 22}};

// How often the party wins, in percent.
int Chance(int stage, const Fighters& party) {
  constexpr int kFights = 50;
  int won = 0;
  // The same 50 seeds serve every party, so two parties are compared under equal luck. One fight
  // is worth 2 percent.
  for (int seed = 1; seed <= kFights; ++seed) won += StageFight(stage, party, seed * 7919, true).IsWon();
  return won * 100 / kFights;
}
// The same when all are of this level.
int Chance(int stage, const Fighters& party, int level) {
  // The heroes keep this level after the call, also in other parties that hold them.
  for (const auto& hero : party) hero->SetLevel(level);
  return Chance(stage, party);
}

class CampaignBalance : public CampaignPlayer {
 protected:
  CampaignBalance() : CampaignPlayer(Luck(1)) {}

  // With all that the stages up to this one pay, and as grown as players who come so far.
  void ComeTo(int stage) {
    constexpr int kLevelForAnyStage = 60;
    // At this level no stage on the way is lost, so Play collects all rewards; the real level is
    // set only afterwards.
    for (const auto& hero : Mine) hero->SetLevel(kLevelForAnyStage);
    Play(stage);
    const Chapter& chapter = kChapters[stage / 100 % 100 - 1];
    // For 10107 this is 1 + 12 * 6 / 10 = 8, for 10110 it is 1 + 12 * 9 / 10 = 11. The division
    // drops the fraction, and LastLevel is not quite reached at the tenth stage.
    const int level = chapter.FirstLevel + (chapter.LastLevel - chapter.FirstLevel) * (stage % 100 - 1) / 10;
    for (const auto& hero : Mine) hero->SetLevel(level);
  }
};

TEST_F(CampaignBalance, TheCampaignPaysEquipmentForTheFirstFiveAndSomeToSpare) {
  WearsEquipment = true;
  ComeTo(Player().GameConstants().CampaignStageLimit);

  for (const auto& hero : Mine) EXPECT_EQ(Player().GetEquipItem(hero->UID()).size(), kEquipmentSlots.size());
  EXPECT_GE(InventoryItems(InventoryTab::kEquipment).size(), 10U) << "spare pieces to dismantle";
  EXPECT_GE(InventoryItems(InventoryTab::kUsable).size(), 4U) << "two hourglasses, the parcel and a character piece";
  const auto firstLevel = Data().ItemStrengthenDataStorage()->GetItemStrengthenData(GradeEnum::kHeroic, 1);
  // Enough material for ten first steps of strengthening a heroic piece.
  EXPECT_GE(Player().EquipmentEXP(), firstLevel->MaterialNum01 * 10);
}

TEST_F(CampaignBalance, NoPackageGivesASecondAccessory) {
  for (const auto& [id, rows] : Data().PackageDataStorage()->PackageDataDict()) {
    for (const auto& row : rows) {
      const auto item = Data().ItemDataStorage()->GetItemData(row->ReceiveID);
      // A package may also give things that are not items; those have no record here and are
      // skipped.
      if (!item || item->MainCategory != ItemData::MainCategoryType::Equipment) continue;
      EXPECT_NE(SlotOf(*item), EquipmentType::kAccessory2) << "package " << id;
    }
  }
}

TEST_F(CampaignBalance, TheFirstStagesAreWonByStandingWellAndTheBossByGrowing) {
  for (int stage = kFirstStage; stage < kFirstStage + 3; ++stage) EXPECT_EQ(Chance(stage, Mine, 1), 100) << stage;
  Fighters asGiven = Mine;
  // Only the order changes, by swapping two slots. The first stage must forgive that, while the
  // later ones are not asked to.
  std::swap(asGiven[1], asGiven[3]);
  EXPECT_EQ(Chance(kFirstStage, asGiven, 1), 100);

  // Odo and Tock in front, and the healer between the others.
  const auto place = [this](std::initializer_list<std::size_t> heroes) {
    Fighters party;
    for (const std::size_t hero : heroes) party.push_back(Mine[hero]);
    return party;
  };
  const Fighters oneWay = place({2, 1, 3, 4, 0});
  const Fighters theOther = place({1, 2, 4, 3, 0});
  for (int stage = kFirstStage; stage < kFirstStage + 4; ++stage) {
    // One of the two line-ups is enough, since a player may try both.
    EXPECT_GE(std::max(Chance(stage, oneWay, 1), Chance(stage, theOther, 1)), 40) << stage;
  }

  // As the lesson leaves them they need levels, and each is felt in the next fight.
  int before = Chance(kLastStage, Mine, 1);
  EXPECT_LT(before, 40);
  for (int level = 14; level <= 16; ++level) {
    const int now = Chance(kLastStage, Mine, level);
    // A level must bring more wins than the one before, unless all 50 fights are won already.
    EXPECT_TRUE(now > before || now == 100) << "level " << level << ": " << now;
    before = now;
  }
  EXPECT_GE(before, 90);
}

// The party screen shows both powers, and players read them as a promise. The first four stages are won anyway.
TEST_F(CampaignBalance, APartyNeedsAboutThePowerThatTheStageShows) {
  const auto chanceWith = [this](int stage, float power) {
    // Raises all five level by level until their powers add up to the wanted sum. Levels are
    // whole, so the party may end a little above it. The loop has no upper limit and relies on
    // power growing with level.
    for (int level = 1;; ++level) {
      float reached = 0;
      for (const auto& hero : Mine) {
        hero->SetLevel(level);
        reached += hero->CombatPower();
      }
      if (reached >= power) return Chance(stage, Mine);
    }
  };
  const auto stages = Data().StageInfoDataStorage();
  for (int stage = kFirstStage + 4; stage != 0; stage = stages->GetNextStageID(stage)) {
    float shown = 0;
    // The shown power is the sum over the stage's monsters; an ID of 0 is an empty slot.
    for (std::size_t slot = 0; slot < StageManager::kPartySize; ++slot) {
      const int monster = stages->GetStageInfoData(stage)->MonsterIDs[slot];
      if (monster != 0)
        shown += static_cast<float>(Data().StageMonsterDataStorage()->GetStageMonsterData(monster)->CombatPower);
    }
    // The turning point must lie within 12 percent of the shown power: for 1000, fewer than half
    // are won from 880 and more than half from 1120.
    const int weak = chanceWith(stage, shown * 0.88F);
    const int strong = chanceWith(stage, shown * 1.12F);
    std::cout << stage << ": " << weak << " % of the fights with less than " << shown << ", " << strong
              << " % with more\n";
    EXPECT_LT(weak, 50) << stage;
    EXPECT_GT(strong, 50) << stage;
  }
}

// The first five try as soon as a story opens. A guest takes the slot of its own kind, or else the first.
TEST_F(CampaignBalance, EachStageOfASideStoryCanBeWonWithAllStarsWhenItOpens) {
  constexpr int kFights = 50;
  for (const auto& [id, story] : Data().SubCampaignChapterDataStorage()->SubCampaignChapterDataDict()) {
    ComeTo(story.LimitStage);
    for (const int stage : story.StageList) {
      const Fighters party = WithGuest(Mine, stage);
      int flawless = 0;
      for (int seed = 1; seed <= kFights; ++seed) {
        const StageFight fight(stage, party, seed * 7919, true);
        // All stars need a victory in which nobody of the five falls.
        flawless += fight.IsWon() && fight.Survivors() == StageManager::kPartySize;
      }
      std::cout << stage << ": all stars in " << flawless << " of " << kFights << " fights\n";
      // 50 / 5 = 10 flawless fights are enough, as a player can try again.
      EXPECT_GE(flawless, kFights / 5) << stage;
    }
  }
}

TEST_F(CampaignBalance, BountiesAndTowersBeginWithAWinAndLastBeyondTheCampaign) {
  const auto& bounties = Data().BountyDataStorage()->BountyDataDict();
  const auto floorsOf = [](RealmType realm) { return Data().StageInfoDataStorage()->GetTypeStages(TowerOf(realm)); };
  WearsEquipment = true;
  // Level 1 + 12 * 2 / 10 = 3. The first bounty level is nearly sure, the third still out of
  // reach.
  ComeTo(10103);
  for (const auto& [id, bounty] : bounties) {
    EXPECT_GE(Chance(bounty.LevelStages[0], Mine), 90) << id;
    EXPECT_LT(Chance(bounty.LevelStages[2], Mine), 50) << id;
  }
  ComeTo(10107);
  EXPECT_GE(Chance(floorsOf(RealmType::None)[0]->ID, Mine), 90);

  ComeTo(kLastStage);
  for (const RealmType realm : {RealmType::Halvenor, RealmType::Voziv, RealmType::Daruzed, RealmType::Outlaw}) {
    const auto& all = Player().TempCharacterInfos;
    // One hero goes alone, the first of that realm. The player must own one of each realm by now,
    // or find has nothing to return.
    const Fighters alone{*std::ranges::find(all, realm, [](const auto& hero) { return hero->RealmType(); })};
    EXPECT_GE(Chance(floorsOf(realm)[0]->ID, alone), 80) << "the first hero of realm " << static_cast<int>(realm);
  }

  ComeTo(Player().GameConstants().CampaignStageLimit);
  for (const auto& [id, bounty] : bounties) EXPECT_GE(Chance(bounty.LevelStages[3], Mine), 50) << id;
  for (const auto& floor : floorsOf(RealmType::None)) {
    const int chance = Chance(floor->ID, Mine);
    std::cout << "floor " << floor->StageSubType << ": " << chance << " %\n";
    // Up to floor 15 at least half of the fights must be won; the last floor below has to stay
    // harder than that, so that the tower outlasts the campaign.
    EXPECT_TRUE(floor->StageSubType > 15 || chance >= 50) << floor->ID;
  }
  EXPECT_LT(Chance(floorsOf(RealmType::None).back()->ID, Mine), 50);
}

// The first five wear no equipment here, so they are about the weakest party that gets so far.
TEST_F(CampaignBalance, TheGuildHuntPaysItsSecondStepWhenItOpensAndItsLastAfterTheCampaign) {
  constexpr int kHunt = 1;
  const auto& steps = *Data().GuildHuntRewardDataStorage();
  const auto expectStep = [&](int step) {
    const int stage = Data().GuildHuntDataStorage()->GetGuildHuntData(kHunt)->StageInfoDataID;
    for (int seed = 1; seed <= 10; ++seed) {
      const int damage = StageFight(stage, Mine, seed * 7919, true).BossDamage();
      std::cout << "guild hunt: " << damage << " damage\n";
      // Steps count from 1, the index from 0. Each of the ten fights must reach exactly this step,
      // so one lucky or weak fight is enough to fail.
      EXPECT_EQ(steps.GetIndexOf(steps.CalculateGuildHuntRewardData(kHunt, damage)) + 1, step);
    }
  };
  ComeTo(10107);
  expectStep(2);
  ComeTo(Player().GameConstants().CampaignStageLimit);
  expectStep(static_cast<int>(steps.Size()));
}

// Somewhere in the party, against the next boss, at the level at which the first five begin to win there.
TEST_F(CampaignBalance, EachNewHeroIsWorthTrying) {
  const auto stages = Data().StageInfoDataStorage();
  std::map<int, int> levels;  // by boss
  for (const auto& [before, id] : stages->NextStageIDDict()) {
    // The hero is tried where he is first of use, in the chapter of the stage after his reward. If
    // that stage opens a new chapter, its boss is taken; after the last stage there is nothing to
    // try.
    const auto next = stages->GetStageInfoData(stages->GetNextStageID(id));
    if (!next) continue;
    const int boss = stages->GetChapterMaxStage(next->ChapterNumber);
    for (const auto& reward : Data().PackageDataStorage()->GetPackageDataList(id)) {
      if (reward->ReceiveType != static_cast<int>(protocol::PackageReceiveType::Character)) continue;
      if (!IsNewcomer(id, reward->ReceiveID)) continue;
      // Starts at 0 for a new boss and rises until the first five win 20 percent. The reference
      // keeps the result in the map, so later heroes for the same boss start from it.
      int& level = levels[boss];
      while (Chance(boss, Mine, level) < 20) ++level;
      int best = 0;
      for (std::size_t place = 0; place < Mine.size(); ++place) {
        Fighters party = Mine;
        // He takes each place in turn, and only his best one counts, so a hero who suits a single
        // slot still passes.
        party[place] = NewHero(reward->ReceiveID);
        best = std::max(best, Chance(boss, party, level));
      }
      // Compared with the first five at the same level and with the same seeds; an equal chance is
      // not enough.
      EXPECT_GT(best, Chance(boss, Mine, level)) << "hero " << reward->ReceiveID;
    }
  }
}

}  // namespace
