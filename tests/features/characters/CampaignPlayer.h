#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <iostream>
#include <random>
#include <set>
#include <stdexcept>

#include "battle/BattleManager.h"
#include "core/Records.h"
#include "features/characters/equipment/Equipment.h"
#include "features/characters/sheet/LevelUp.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/MissionData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "net/LocalGame.h"
#include "ui/TutorialHooks.h"

namespace game {

// Heroes by the slots in which they stand.
using Fighters = List<Ref<TempCharacterInfo>>;

// One fight for a stage. The manual skills are used as soon as they are ready, or never.
class StageFight : battle::BattleServices {
 public:
  StageFight(int stage, const Fighters& party, int seed, bool usesSkills, int partyIndex = 0)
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
    setUp.Left.Bonuses = {.Encyclopedia = Player().EncyclopediaBuffValueDict, .Facilities = Player().FacilityList};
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

inline Ref<TempCharacterInfo> NewHero(int id) {
  const auto hero = MakeRef<TempCharacterInfo>();
  hero->SetDataID(id);
  hero->SetGrade(Data().CharacterDataStorage()->GetCharacterData(id)->Grade);
  return hero;
}

inline int JobOf(const Ref<TempCharacterInfo>& hero) {
  return static_cast<int>(Data().CharacterDataStorage()->GetCharacterData(hero->DataID())->Job);
}

// Whether a hero that a stage pays is meant for the party. Stage 1-4 pays copies to be used up by the first promotion.
inline bool IsNewcomer(int stage, int hero) {
  if (NewHero(hero)->Grade() == GradeEnum::kNormal) return false;  // common heroes come to be dismissed
  return stage != 10104 || hero != kStrengthenChracterID;
}

// A guest takes the slot of its own kind, or else the first.
inline Fighters WithGuest(Fighters party, int stage) {
  const int guestID = Data().StageInfoDataStorage()->GetStageInfoData(stage)->FixCharacterID_01;
  const auto row = Data().StageMonsterDataStorage()->GetStageMonsterData(guestID);
  if (!row) return party;
  const auto guest = NewHero(row->CharacterID);
  guest->SetGrade(row->Grade);
  guest->SetLevel(row->Level);
  const auto twin = std::ranges::find(party, guest->DataID(), [](const auto& hero) { return hero->DataID(); });
  (twin == party.end() ? party[0] : *twin) = guest;
  return party;
}

// From here on time stands still, unless a test moves it.
struct Noon {
  Noon() { Clock::Hold(DateTime::From(2030, 5, 1, 12)); }
  ~Noon() { Clock::Release(); }
};

// Draws for a server that gives the same things each time.
inline RandomUtility::IntRandomSourceDelegate Luck(int seed) {
  return [luck = std::mt19937(static_cast<unsigned>(seed))](int from, int to) mutable {
    return std::uniform_int_distribution(from, to - 1)(luck);
  };
}

// A new player with the sample data, who has the whole evening.
class CampaignPlayer : Noon, public LocalGame {
 protected:
  explicit CampaignPlayer(RandomUtility::IntRandomSourceDelegate draws = RandomUtility::DefaultSource)
      : LocalGame(std::move(draws)) {
    Do([](const Call<bool>& done) { Api().initNetwork(done); });
    Do([](const Call<bool>& done) { Api().InitLogin(done, 0); });
    for (const auto& place : Deck()->Deck) Mine.push_back(Player().GetCharacterInfo(place->UID));
    std::swap(Mine[1], Mine[3]);
  }

  // Asks the server, and waits for the answer.
  template <class Request>
  void Do(Request request) {
    bool isDone = false;
    request([&isDone](const auto&...) { isDone = true; });
    constexpr int kPatience = 3600;  // frames
    for (int frame = 0; !isDone && Popup.message.empty() && frame < kPatience; ++frame) Frame();
    if (!isDone) throw std::runtime_error("refused: " + Popup.message);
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
  Fighters Reserve(int number) const {
    Fighters party;
    std::set<int> taken;
    for (const auto& hero : Player().TempCharacterInfos) {
      if (Mine.Contains(hero) || hero->Grade() == GradeEnum::kNormal || !taken.insert(hero->DataID()).second) continue;
      if ((std::ssize(taken) - 1) / StageManager::kPartySize == number) party.push_back(hero);
    }
    return party;
  }
  static Call<RewardResult> TakeReward(const Call<>& done) {
    return [done](const RewardResult& reward) {
      EditPlayer().GiveReward(reward, false, true);
      done();
    };
  }
  void Collect() {
    Do([](const Call<>& done) { Api().SendChapterAutoBattleReward(false, [done](const auto&...) { done(); }); });
    for (const auto& mission : Player().GetGuideMissionInfos()) {
      const auto data = Data().MissionDataStorage()->GetMissionData(mission->MissionID);
      if (mission->IsClear || mission->Count < data->ClearIndex) continue;
      Do([&mission](const Call<RewardResult>& done) { Api().SendMissionReward({mission->MissionID}, done); });
      EditPlayer().ClearMissionList(protocol::MissionType::Achievement, {mission->MissionID});
    }
  }
  // Always the one who is furthest behind.
  void Grow() {
    for (;;) {
      const auto& hero = *std::ranges::min_element(Mine, {}, [](const auto& one) { return one->Level(); });
      const LevelUpNeed need = Data().CharacterLevelDataStorage()->GetLevelUpNeed(hero->Level(), hero->Level() + 1);
      if (Player().CharacterEXP() < need.Exp || Player().Gold() < need.Coin) return;
      if (Player().GetItemCount(ItemID::GrowthPill) < need.Pill) return;
      Do([&hero](const Call<>& done) { Api().SendCharacterLevelUp(hero->UID(), 1, done); });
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

  // Plays up to this stage, with a minute between two fights for rewards and levels.
  void Play(int lastStage) {
    for (int fight = 1; Player().LastClearedStage < lastStage && fight < 100; ++fight) {
      Fight(fight * 7919, true);
      Clock::Advance(TimeSpan::FromMinutes(1));
      Collect();
      Grow();
      if (WearsEquipment) PutOnTheBest();
    }
  }

  Fighters Mine;  // as the lesson before 1-2 leaves them
  bool WearsEquipment = false;
};

}  // namespace game
