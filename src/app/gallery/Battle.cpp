#include "app/gallery/GallerySamples.h"
#include "battle/BattleLogger.h"
#include "battleview/BattleViewer.h"
#include "battleview/OpenBattle.h"
#include "battleview/UIBattle.h"
#include "battleview/UIBattleResult.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GuildHuntData.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "player/StageManager.h"

namespace game {
namespace {

void SkipFirstFrames() {
  battle::BattleManager& manager = Battles().Manager();
  while (manager.ActualBattleFrame < 400 && manager.Process()) {
  }
  manager.BattleLogger->lastCheckIndex = static_cast<int>(manager.BattleLogger->battleLogs.size());
}

void ShowFight() {
  LeaveHome();
  OpenBattle(2);
  SkipFirstFrames();
}

// The party of the sample battle meets the boss of the guild hunt.
void ShowHunt() {
  constexpr int kHunt = GuildManager::kBaseHuntID;
  ShowFight();
  const int stage = Data().GuildHuntDataStorage()->GetGuildHuntData(kHunt)->StageInfoDataID;
  Stage().SetCurrentStage(StageType::kGuildHunt, stage, kHunt, false);
  Ui().Close(UIType::kBattle);
  Ui().Open(UIType::kBattle);
  Battles().StartBattle(2, {});
  SkipFirstFrames();
}

// The first hero of the party uses the main skill.
void ShowCutIn() {
  ShowFight();
  Ui().Get<UIBattle>()->PlayCutscene(Battles().LeftSideParticipants.At(0)->BattleID);
}

void ShowVictory() {
  Stage().SetCurrentStage(StageType::kChapter, StageManager::kFirstStageID, 0, false);
  const auto battle = MakeRef<battle::BattleLogger>();
  battle->IsLeftSideWin = true;
  for (int slot = 0; slot < 5; ++slot) {
    const auto hero = MakeRef<battle::BattleParticipant>();
    hero->CharacterInfo = Player().TempCharacterInfos[static_cast<std::size_t>(slot)];
    battle->AddParticipant(true, slot, hero);
  }
  Ui().Open<UIBattleResult>()->SetResult(battle, SampleReward());
}

void ShowAccountLevelUp() {
  WhenClosed(UIType::kAccountLevelup, [level = Player().Level] {
    Player().LevelUpRewards.clear();
    Player().Level = level;
  });
  Player().LevelUpRewards = {SampleReward()};
  Ui().Open(UIType::kAccountLevelup);
}

const RegisterSamples kSamples{
    {.Screen = UIType::kBattle, .Open = ShowFight},
    {.Screen = UIType::kBattle, .Variant = "cut-in", .Open = ShowCutIn},
    {.Screen = UIType::kBattle, .Variant = "hunt", .Open = ShowHunt},
    {.Screen = UIType::kBattleResult, .Open = ShowVictory},
    {.Screen = UIType::kAccountLevelup, .Open = ShowAccountLevelUp},
};

}  // namespace
}  // namespace game
