#include <gmock/gmock.h>

#include <algorithm>
#include <iostream>
#include <set>

#include "battle/BattleManager.h"
#include "core/Format.h"
#include "core/Records.h"
#include "features/characters/equipment/Equipment.h"
#include "features/characters/inventory/Inventory.h"
#include "features/characters/sheet/LevelUp.h"
#include "gamedata/Data.h"
#include "gamedata/Towers.h"
#include "gamedata/tables/BountyData.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/GuildHuntData.h"
#include "gamedata/tables/GuildHuntRewardData.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/ItemStrengthenData.h"
#include "gamedata/tables/MissionData.h"
#include "gamedata/tables/PackageData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "gamedata/tables/SubCampaignChapterData.h"
#include "net/LocalGame.h"
#include "ui/TutorialHooks.h"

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

// Heroes by the slots in which they stand.
using Party = List<Ref<TempCharacterInfo>>;

// One fight for a stage. The manual skills are used as soon as they are ready, or never.
class StageFight : battle::BattleServices {
 public:
  StageFight(int stage, const Party& party, int seed, bool usesSkills, int partyIndex = 0)
      : m_stage(stage), m_partyIndex(partyIndex) {
    m_manager.CurrentRandomSeed = seed;
    m_manager.Initialize();
    m_manager.ForSimulate = true;
    m_manager.UseManualSkillAuto = usesSkills;
    battle::BattleSetUp setUp{.IsStage = true};
    for (int slot = 0; slot < static_cast<int>(party.size()); ++slot) {
      const auto participant = MakeRef<battle::BattleParticipant>();
      participant->CharacterInfo = party[static_cast<std::size_t>(slot)];
      participant->EquipItemInfos = Player().GetEquipItemInfos(participant->CharacterInfo->UID());
      setUp.Left.Participants.Add(slot, participant);
    }
    m_manager.InitializeBattle(setUp);
    while (m_manager.Process()) {
    }
  }
  bool IsWon() const { return m_manager.WinSide == 1; }
  int Survivors() const {
    const auto isSurvivor = [](const auto* one) {
      return one->Side == 1 && !one->IsSummoned() && one->CurrentHP() > 0;
    };
    return static_cast<int>(std::ranges::count_if(m_manager.TotalCharacters, isSurvivor));
  }
  int Seconds() const { return m_manager.ActualBattleFrame / 60; }
  // In a guild hunt nobody takes more damage than the boss.
  int BossDamage() const {
    m_manager.BattleLogger->AnalysisBattleLog();
    return static_cast<int>(m_manager.BattleLogger->MaxDamageTaken);
  }

 private:
  game::StageType StageType() const override {
    return StageInfo()->StageType == game::StageType::kGuildHunt ? game::StageType::kGuildHunt
                                                                 : game::StageType::kChapter;
  }
  Row<StageInfoData> StageInfo() const override { return Data().StageInfoDataStorage()->GetStageInfoData(m_stage); }
  int CurrentPartyStageIndex() const override { return m_partyIndex; }

  int m_stage;
  int m_partyIndex;
  battle::BattleManager m_manager{Data(), *this};
};

// How often the party wins, in percent.
int Chance(int stage, const Party& party) {
  constexpr int kFights = 50;
  int won = 0;
  for (int seed = 1; seed <= kFights; ++seed) won += StageFight(stage, party, seed * 7919, true).IsWon();
  return won * 100 / kFights;
}
// The same when all are of this level.
int Chance(int stage, const Party& party, int level) {
  for (const auto& hero : party) hero->SetLevel(level);
  return Chance(stage, party);
}

Ref<TempCharacterInfo> NewHero(int id) {
  const auto hero = MakeRef<TempCharacterInfo>();
  hero->SetDataID(id);
  hero->SetGrade(Data().CharacterDataStorage()->GetCharacterData(id)->Grade);
  return hero;
}

int JobOf(const Ref<TempCharacterInfo>& hero) {
  return static_cast<int>(Data().CharacterDataStorage()->GetCharacterData(hero->DataID())->Job);
}

// Whether a hero that a stage pays is meant for the party. Stage 1-4 pays copies to be used up by the first promotion.
bool IsNewcomer(int stage, int hero) {
  if (NewHero(hero)->Grade() == GradeEnum::kNormal) return false;  // common heroes come to be dismissed
  return stage != 10104 || hero != kStrengthenChracterID;
}

// From here on time stands still, unless a test moves it.
struct Noon {
  Noon() { Clock::Hold(DateTime::From(2030, 5, 1, 12)); }
  ~Noon() { Clock::Release(); }
};

// A new player with the sample data, who has the whole evening.
class CampaignBalance : Noon, public LocalGame {
 protected:
  CampaignBalance() {
    Do([](const Call<bool>& done) { Api().initNetwork(done); });
    Do([](const Call<bool>& done) { Api().InitLogin(done, 0); });
    for (const auto& place : Deck()->Deck) Mine.push_back(Player().GetCharacterInfo(place->UID));
  }

  // Asks the server, and waits for the answer.
  template <class Request>
  void Do(Request request) {
    bool isDone = false;
    request([&isDone](const auto&...) { isDone = true; });
    while (!isDone && Popup.message.empty()) Frame();
    EXPECT_TRUE(isDone) << Popup.message;
  }
  static Ref<protocol::DeckInfo> Deck() { return Player().GetDeckInfo(protocol::DeckType::Chapter); }

  // --- What a player does again and again
  bool Fight(int seed, bool usesSkills) {
    const int stage = Player().GetCurrentStageID();
    if (Stage().StageID != stage) Stage().SetCurrentStage(StageType::kChapter, stage, 0, false);
    if (Stage().isPartyStage) return FightAsOneOfSeveral(seed, usesSkills);
    Do([](const Call<int>& done) { Api().SendChapterStartReqeust(Deck(), done); });
    const StageFight fight(stage, Mine, seed, usesSkills);
    Clock::Advance(TimeSpan::FromSeconds(fight.Seconds()));
    Do([&fight](const Call<>& done) { Api().SendChapterFinishReqeust(fight.IsWon(), TakeReward(done)); });
    return fight.IsWon();
  }
  bool FightAsOneOfSeveral(int seed, bool usesSkills) {
    const int index = Stage().CurrentPartyStageIndex;
    const auto type =
        static_cast<protocol::DeckType>(static_cast<int>(protocol::DeckType::ChapterMultiParty01) + index);
    Do([type](const Call<int>& done) { Api().SendChapterStartReqeust(Player().GetDeckInfo(type), done); });
    const StageFight fight(Stage().StageID, index == 0 ? Mine : Reserve(index - 1), seed, usesSkills, index);
    Clock::Advance(TimeSpan::FromSeconds(fight.Seconds()));
    if (fight.IsWon() && Stage().SetClearPartyStage(Player().PlayLog)) {
      Do([](const Call<>& done) { Api().SendChapterMultiPartyFinishReqeust(TakeReward(done)); });
    }
    return fight.IsWon();
  }
  // The heroes outside the first party form further parties in the order in which they joined. Nobody trains them.
  // Common heroes and second copies stay out.
  Party Reserve(int number) const {
    Party party;
    std::set<int> taken;
    for (const auto& hero : Player().TempCharacterInfos) {
      if (Mine.Contains(hero) || hero->Grade() == GradeEnum::kNormal || !taken.insert(hero->DataID()).second) continue;
      if ((std::ssize(taken) - 1) / StageManager::kPartySize == number) party.push_back(hero);
    }
    return party;
  }
  static Call<RewardResult> TakeReward(const Call<>& done) {
    return [done](const RewardResult& reward) {
      Player().GiveReward(reward, false, true);
      done();
    };
  }
  void Collect() {
    Do([](const Call<>& done) { Api().SendChapterAutoBattleReward(false, [done](const auto&...) { done(); }); });
    for (const auto& mission : Player().GetGuideMissionInfos()) {
      const auto data = Data().MissionDataStorage()->GetMissionData(mission->MissionID);
      if (mission->IsClear || mission->Count < data->ClearIndex) continue;
      Do([&mission](const Call<RewardResult>& done) { Api().SendMissionReward({mission->MissionID}, done); });
      Player().ClearMissionList(protocol::MissionType::Achievement, {mission->MissionID});
    }
  }
  // Always the one who is furthest behind.
  void Grow() {
    for (;;) {
      const auto& hero = *std::ranges::min_element(Mine, {}, [](const auto& one) { return one->Level(); });
      const LevelUpNeed need = Data().CharacterLevelDataStorage()->GetLevelUpNeed(hero->Level(), hero->Level() + 1);
      if (Player().CharacterEXP() < need.Exp || Player().Gold() < need.Coin) return;
      if (Player().GetItemCount(ItemID::GrowthPill) < need.Pill) return;
      Do([&hero](const Call<>& done) { RequestLevels(hero, 1, done); });
    }
  }

  void PutOnTheBest() {
    for (const auto& hero : Mine) {
      const auto better = BetterItems(*hero);
      if (!better.empty()) Do([&](const Call<>& done) { RequestEquip(*hero, better, done); });
    }
  }

  // A new hero takes the place of the one who has the same job.
  void Welcome(const Ref<TempCharacterInfo>& newcomer) {
    const auto place = std::ranges::find(Mine, JobOf(newcomer), JobOf);
    FindBy(Deck()->Deck, &protocol::DeckGameCharacterInfo::UID, (*place)->UID())->UID = newcomer->UID();
    *place = newcomer;
  }

  struct Evening {
    std::int64_t Minutes = 0;
    int MostDefeats = 0;  // at one stage
  };
  // Plays up to this stage, with a minute between two fights for rewards, levels and looking around.
  Evening Play(int lastStage, bool usesSkills, bool welcomesNewHeroes) {
    Evening evening;
    const DateTime start = Clock::UtcNow();
    int defeats = 0;
    for (int fight = 1; Player().LastClearedStage < lastStage && evening.Minutes < 600; ++fight) {
      std::cout << Player().GetCurrentStageID() << ", levels";
      for (const auto& hero : Mine) std::cout << " " << hero->Level();
      const int stage = Player().GetCurrentStageID();
      const std::size_t heroes = Player().TempCharacterInfos.size();
      const bool isWon = Fight(fight * 7919, usesSkills);
      defeats = isWon ? 0 : defeats + 1;
      evening.MostDefeats = std::max(evening.MostDefeats, defeats);
      for (std::size_t i = heroes; welcomesNewHeroes && i < Player().TempCharacterInfos.size(); ++i) {
        if (IsNewcomer(stage, Player().TempCharacterInfos[i]->DataID())) Welcome(Player().TempCharacterInfos[i]);
      }
      Clock::Advance(TimeSpan::FromMinutes(1));
      evening.Minutes = (Clock::UtcNow() - start).TotalMinutes();
      std::cout << (isWon ? ": won" : ": lost") << " after " << evening.Minutes << " minutes\n";
      Collect();
      Grow();
      if (WearsEquipment) PutOnTheBest();
    }
    return evening;
  }

  Party Mine;  // as the server has placed them
  bool WearsEquipment = false;
};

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

  // Odo and Tock in front, and the healer between the others.
  const auto place = [this](std::initializer_list<std::size_t> heroes) {
    Party party;
    for (const std::size_t hero : heroes) party.push_back(Mine[hero]);
    return party;
  };
  const Party oneWay = place({2, 1, 3, 4, 0});
  const Party theOther = place({1, 2, 4, 3, 0});
  for (int stage = kFirstStage; stage <= kLastStage; ++stage) {
    EXPECT_GE(std::max(Chance(stage, oneWay, 1), Chance(stage, theOther, 1)), 40) << stage;
  }

  // As they were given they need levels, and each is felt in the next fight.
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
      Party party = Mine;
      const int guestID = Data().StageInfoDataStorage()->GetStageInfoData(stage)->FixCharacterID_01;
      if (const auto row = Data().StageMonsterDataStorage()->GetStageMonsterData(guestID)) {
        const auto guest = NewHero(row->CharacterID);
        guest->SetGrade(row->Grade);
        guest->SetLevel(row->Level);
        const auto twin = std::ranges::find(party, guest->DataID(), [](const auto& hero) { return hero->DataID(); });
        (twin == party.end() ? party[0] : *twin) = guest;
      }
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
    const Party alone{*std::ranges::find(all, realm, [](const auto& hero) { return hero->RealmType(); })};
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
        Party party = Mine;
        party[place] = NewHero(reward->ReceiveID);
        best = std::max(best, Chance(boss, party, level));
      }
      EXPECT_GT(best, Chance(boss, Mine, level)) << "hero " << reward->ReceiveID;
    }
  }
}

}  // namespace
