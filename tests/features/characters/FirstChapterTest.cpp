#include <gmock/gmock.h>

#include <algorithm>
#include <iostream>
#include <set>

#include "battle/BattleManager.h"
#include "core/Format.h"
#include "features/characters/LevelUp.h"
#include "gamedata/CharacterLevelData.h"
#include "gamedata/Data.h"
#include "gamedata/MissionData.h"
#include "gamedata/StageInfoData.h"
#include "net/LocalGame.h"

using namespace game;

namespace {

constexpr int kFirstStage = 10101;
constexpr int kLastStage = 10110;

// Heroes by the slots in which they stand.
using Party = List<Ref<TempCharacterInfo>>;

// One fight for a stage. The manual skills are used as soon as they are ready, or never.
class StageFight : battle::BattleServices {
 public:
  StageFight(int stage, const Party& party, int seed, bool usesSkills) : m_stage(stage) {
    m_manager.CurrentRandomSeed = seed;
    m_manager.Initialize();
    m_manager.ForSimulate = true;
    m_manager.UseManualSkillAuto = usesSkills;
    battle::BattleSetUp setUp{.IsStage = true};
    for (int slot = 0; slot < static_cast<int>(party.size()); ++slot) {
      const auto participant = MakeRef<battle::BattleParticipant>();
      participant->CharacterInfo = party[static_cast<std::size_t>(slot)];
      setUp.Left.Participants.Add(slot, participant);
    }
    m_manager.InitializeBattle(setUp);
    while (m_manager.Process()) {
    }
  }
  bool IsWon() const { return m_manager.WinSide == 1; }
  int Seconds() const { return m_manager.ActualBattleFrame / 60; }

 private:
  game::StageType StageType() const override { return game::StageType::kChapter; }
  Row<StageInfoData> StageInfo() const override { return Data().StageInfoDataStorage()->GetStageInfoData(m_stage); }

  int m_stage;
  battle::BattleManager m_manager{Data(), *this};
};

// How often the party wins when all are of this level, in percent.
int Chance(int stage, const Party& party, int level) {
  constexpr int kFights = 50;
  for (const auto& hero : party) hero->SetLevel(level);
  int won = 0;
  for (int seed = 1; seed <= kFights; ++seed) won += StageFight(stage, party, seed * 7919, true).IsWon();
  return won * 100 / kFights;
}

// From here on time stands still, unless a test moves it.
struct Noon {
  Noon() { Clock::Hold(DateTime::From(2030, 5, 1, 12)); }
  ~Noon() { Clock::Release(); }
};

// A new player with the sample data, who has the whole evening.
class FirstChapter : Noon, public LocalGame {
 protected:
  FirstChapter() {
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
    Stage().SetCurrentStage(StageType::kChapter, stage, 0, false);
    Do([](const Call<int>& done) { Api().SendChapterStartReqeust(Deck(), done); });
    const StageFight fight(stage, Mine, seed, usesSkills);
    Clock::Advance(TimeSpan::FromSeconds(fight.Seconds()));
    Do([&fight](const Call<>& done) {
      Api().SendChapterFinishReqeust(fight.IsWon(), [done](const RewardResult& reward) {
        Player().GiveReward(reward, false, true);
        done();
      });
    });
    return fight.IsWon();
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
      Do([&hero](const Call<>& done) { RequestLevels(hero, 1, done); });
    }
  }

  // Plays to the end and answers how many minutes that took, with one between two fights for rewards, levels and
  // looking around.
  std::int64_t Play(bool usesSkills) {
    const DateTime start = Clock::UtcNow();
    const auto minutes = [start] { return (Clock::UtcNow() - start).TotalMinutes(); };
    for (int fight = 1; Player().LastClearedStage < kLastStage && minutes() < 600; ++fight) {
      std::cout << Player().GetCurrentStageID() << ", levels";
      for (const auto& hero : Mine) std::cout << " " << hero->Level();
      std::cout << (Fight(fight * 7919, usesSkills) ? ": won" : ": lost");
      Clock::Advance(TimeSpan::FromMinutes(1));
      std::cout << " after " << minutes() << " minutes\n";
      Collect();
      Grow();
    }
    return minutes();
  }

  Party Mine;  // as the server has placed them
};

TEST_F(FirstChapter, IsFinishedInAnEvening) { EXPECT_LT(Play(true), 60); }
TEST_F(FirstChapter, IsFinishedInAnEveningEvenWithoutATouchOfTheSkills) { EXPECT_LT(Play(false), 180); }

TEST_F(FirstChapter, IsWonByStandingWellOrByGrowing) {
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

}  // namespace
