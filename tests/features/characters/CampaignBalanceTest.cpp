#include <gmock/gmock.h>

#include <algorithm>
#include <iostream>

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

// The levels at which a party comes to a chapter, and leaves it.
struct Chapter {
  int Number;
  int FirstLevel;
  int LastLevel;
};
constexpr Chapter kLaterChapters[] = {{2, 6, 12}, {3, 11, 17}};

// How often the party wins, in percent.
int Chance(int stage, const Fighters& party) {
  constexpr int kFights = 50;
  int won = 0;
  for (int seed = 1; seed <= kFights; ++seed) won += StageFight(stage, party, seed * 7919, true).IsWon();
  return won * 100 / kFights;
}
// The same when all are of this level.
int Chance(int stage, const Fighters& party, int level) {
  for (const auto& hero : party) hero->SetLevel(level);
  return Chance(stage, party);
}

class CampaignBalance : public CampaignPlayer {};

TEST_F(CampaignBalance, TheFirstChapterTakesLessThanAnHour) { EXPECT_LT(Play(kLastStage, true, false).Minutes, 60); }
TEST_F(CampaignBalance, TheFirstChapterIsWonEvenWithoutATouchOfTheSkills) {
  EXPECT_LT(Play(kLastStage, false, false).Minutes, 180);
}

TEST_F(CampaignBalance, AllIsFinishedInAnEveningWithTheFirstFive) {
  const Evening evening = Play(Player().GameConstants().CampaignStageLimit, true, false);
  EXPECT_LT(evening.Minutes, 180);
  EXPECT_LE(evening.MostDefeats, 12);
}
TEST_F(CampaignBalance, AllIsFinishedSoonerWithNewHeroes) {
  const Evening evening = Play(Player().GameConstants().CampaignStageLimit, true, true);
  EXPECT_LT(evening.Minutes, 90);
  EXPECT_LE(evening.MostDefeats, 6);
}

TEST_F(CampaignBalance, AllIsFinishedSoonerWithTheEquipmentThatIsFound) {
  WearsEquipment = true;
  EXPECT_LT(Play(Player().GameConstants().CampaignStageLimit, true, false).Minutes, 80);

  for (const auto& hero : Mine) EXPECT_EQ(Player().GetEquipItem(hero->UID()).size(), kEquipmentSlots.size());
  EXPECT_GE(InventoryItems(InventoryTab::kEquipment).size(), 10U) << "spare pieces to dismantle";
  EXPECT_GE(InventoryItems(InventoryTab::kUsable).size(), 4U) << "two hourglasses, the parcel and a character piece";
  const auto firstLevel = Data().ItemStrengthenDataStorage()->GetItemStrengthenData(GradeEnum::kHeroic, 1);
  EXPECT_GE(Player().EquipmentEXP(), firstLevel->MaterialNum01 * 10);
}

TEST_F(CampaignBalance, NoPackageGivesASecondAccessory) {
  for (const auto& [id, rows] : Data().PackageDataStorage()->PackageDataDict()) {
    for (const auto& row : rows) {
      const auto item = Data().ItemDataStorage()->GetItemData(row->ReceiveID);
      if (!item || item->MainCategory != ItemData::MainCategoryType::Equipment) continue;
      EXPECT_NE(SlotOf(*item), EquipmentType::kAccessory2) << "package " << id;
    }
  }
}

TEST_F(CampaignBalance, TheFirstChapterIsWonByStandingWellOrByGrowing) {
  for (int stage = kFirstStage; stage < kFirstStage + 3; ++stage) EXPECT_EQ(Chance(stage, Mine, 1), 100) << stage;
  Fighters asGiven = Mine;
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
  for (int stage = kFirstStage; stage <= kLastStage; ++stage) {
    EXPECT_GE(std::max(Chance(stage, oneWay, 1), Chance(stage, theOther, 1)), 40) << stage;
  }

  // As the lesson leaves them they need levels, and each is felt in the next fight.
  int before = Chance(kLastStage, Mine, 1);
  EXPECT_LT(before, 40);
  for (int level = 2; level <= 6; ++level) {
    const int now = Chance(kLastStage, Mine, level);
    EXPECT_TRUE(now > before || now == 100) << "level " << level << ": " << now;
    before = now;
  }
  EXPECT_GE(before, 90);
}

TEST_F(CampaignBalance, EachLaterStageAsksForGrowthAndNoneIsAWall) {
  for (const Chapter& chapter : kLaterChapters) {
    for (const auto& stage : Data().StageInfoDataStorage()->GetChapterStages(chapter.Number)) {
      EXPECT_LT(Chance(stage->ID, Mine, chapter.FirstLevel), 100) << stage->ID;
      EXPECT_GE(Chance(stage->ID, Mine, chapter.LastLevel), 50) << stage->ID;
    }
  }
}

// The first five try as soon as a story opens. A guest takes the slot of its own kind, or else the first.
TEST_F(CampaignBalance, EachStageOfASideStoryCanBeWonWithAllStarsWhenItOpens) {
  constexpr int kFights = 50;
  for (const auto& [id, story] : Data().SubCampaignChapterDataStorage()->SubCampaignChapterDataDict()) {
    Play(story.LimitStage, true, false);
    for (const int stage : story.StageList) {
      const Fighters party = WithGuest(Mine, stage);
      int flawless = 0;
      for (int seed = 1; seed <= kFights; ++seed) {
        const StageFight fight(stage, party, seed * 7919, true);
        flawless += fight.IsWon() && fight.Survivors() == StageManager::kPartySize;
      }
      std::cout << stage << ": all stars in " << flawless << " of " << kFights << " fights\n";
      EXPECT_GE(flawless, kFights / 5) << stage;
    }
  }
}

TEST_F(CampaignBalance, BountiesAndTowersBeginWithAWinAndLastBeyondTheCampaign) {
  const auto& bounties = Data().BountyDataStorage()->BountyDataDict();
  const auto floorsOf = [](RealmType realm) { return Data().StageInfoDataStorage()->GetTypeStages(TowerOf(realm)); };
  WearsEquipment = true;
  Play(10103, true, false);
  for (const auto& [id, bounty] : bounties) {
    EXPECT_GE(Chance(bounty.LevelStages[0], Mine), 90) << id;
    EXPECT_LT(Chance(bounty.LevelStages[2], Mine), 50) << id;
  }
  Play(10107, true, false);
  EXPECT_GE(Chance(floorsOf(RealmType::None)[0]->ID, Mine), 90);

  Play(kLastStage, true, false);
  for (const RealmType realm : {RealmType::Halvenor, RealmType::Voziv, RealmType::Daruzed, RealmType::Outlaw}) {
    const auto& all = Player().TempCharacterInfos;
    const Fighters alone{*std::ranges::find(all, realm, [](const auto& hero) { return hero->RealmType(); })};
    EXPECT_GE(Chance(floorsOf(realm)[0]->ID, alone), 80) << "the first hero of realm " << static_cast<int>(realm);
  }

  Play(Player().GameConstants().CampaignStageLimit, true, false);
  for (const auto& [id, bounty] : bounties) EXPECT_GE(Chance(bounty.LevelStages[3], Mine), 50) << id;
  for (const auto& floor : floorsOf(RealmType::None)) {
    const int chance = Chance(floor->ID, Mine);
    std::cout << "floor " << floor->StageSubType << ": " << chance << " %\n";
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
      EXPECT_EQ(steps.GetIndexOf(steps.CalculateGuildHuntRewardData(kHunt, damage)) + 1, step);
    }
  };
  Play(10107, true, false);
  expectStep(2);
  Play(Player().GameConstants().CampaignStageLimit, true, false);
  expectStep(static_cast<int>(steps.Size()));
}

// Somewhere in the party, against the next boss and without more levels.
TEST_F(CampaignBalance, EachNewHeroIsWorthTrying) {
  const auto stages = Data().StageInfoDataStorage();
  for (const auto& [before, id] : stages->NextStageIDDict()) {
    const auto next = stages->GetStageInfoData(stages->GetNextStageID(id));
    if (!next) continue;
    const int boss = stages->GetChapterMaxStage(next->ChapterNumber);
    const int level = next->ChapterNumber == 1 ? 1 : kLaterChapters[next->ChapterNumber - 2].LastLevel - 2;
    for (const auto& reward : Data().PackageDataStorage()->GetPackageDataList(id)) {
      if (reward->ReceiveType != static_cast<int>(protocol::PackageReceiveType::Character)) continue;
      if (!IsNewcomer(id, reward->ReceiveID)) continue;
      int best = 0;
      for (std::size_t place = 0; place < Mine.size(); ++place) {
        Fighters party = Mine;
        party[place] = NewHero(reward->ReceiveID);
        best = std::max(best, Chance(boss, party, level));
      }
      EXPECT_GT(best, Chance(boss, Mine, level)) << "hero " << reward->ReceiveID;
    }
  }
}

}  // namespace
