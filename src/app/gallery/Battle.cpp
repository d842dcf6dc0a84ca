/*
 * Stages a sample battle, its interruptions and its endings for the gallery. ShowFight opens a
 * battle and runs it ahead, and the hunt, the cut-in and the pause build on that running fight.
 * The result samples need no played battle for their outcome: ShowResult hands the screen a new
 * logger that holds just the winner, with a made-up play log in the player's data. Some samples
 * also change the player's album, missions or level for a moment and put them back, either right
 * after the screen is filled or when it closes.
 */
#include <utility>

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
#include "protocol/growth/Encyclopedia.h"
#include "protocol/growth/Mission.h"

namespace game {
namespace {

// Runs the simulation in one go up to frame 400, so that the picture shows a fight under way. It
// stops sooner if Process returns false, so a short battle can't hold the loop.
void SkipFirstFrames() {
  battle::BattleManager& manager = Battles().Manager();
  while (manager.ActualBattleFrame < 400 && manager.Process()) {
  }
  // Moves the check index past the logs of the skipped frames. With 120 logs it becomes 120, and
  // whoever reads on from there starts with what happens next.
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
  // The hunt's own table row names its stage, so both IDs passed below belong together.
  const int stage = Data().GuildHuntDataStorage()->GetGuildHuntData(kHunt)->StageInfoDataID;
  Stage().SetCurrentStage(StageType::kGuildHunt, stage, kHunt, false);
  // ShowFight has opened the screen for another stage. Opening it again after SetCurrentStage lets
  // it start out as a hunt. The battle is then started anew as well, which is why the frames must
  // be skipped a second time.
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

void ShowPause() {
  ShowFight();
  // The pause comes from the handler of the back button, the same way a player gets there.
  Ui().Get<UIBattle>()->OnBackPressed();
}

// Shared end of the result samples. The stage and the play log are set before the screen opens,
// and fallen says how many of the party SampleBattle lets fall.
void ShowResult(bool isWin, int fallen, const Ref<protocol::RewardResultInfo>& reward) {
  Stage().SetCurrentStage(StageType::kChapter, StageManager::kFirstStageID, 0, false);
  EditPlayer().PlayLog = SampleBattle(fallen);
  const auto battle = MakeRef<battle::BattleLogger>();
  battle->IsLeftSideWin = isWin;
  Ui().Open<UIBattleResult>()->SetResult(battle, reward);
}

void ShowVictory() {
  const auto reward = SampleReward();
  // Drops the characters that ShowNewHeroes keeps, so this result is about the items.
  reward->CharacterInfos.clear();
  ShowResult(true, 1, reward);
}
void ShowNewHeroes() {
  const auto reward = SampleReward();
  const auto album = std::exchange(EditPlayer().EncyclopediaInfo->CharacterEncInfoList, {});  // or no hero is new
  ShowResult(true, 0, reward);
  // SetResult has run with the empty album by now, so the real one can return at once.
  EditPlayer().EncyclopediaInfo->CharacterEncInfoList = album;
}
// A stage of the campaign brings this much: seven rewards, and a mission comes nearer to its end.
void ShowFullVictory() {
  const auto reward = SampleReward();
  reward->CharacterInfos.clear();
  // Four entries of 40 join those that SampleReward brings; three from there make the seven.
  for (const int id : {ItemID::CharacterEXP, ItemID::AccountEXP, ItemID::ResearchMaterial, ItemID::FarmMaterial}) {
    reward->ItemInfos.push_back(MakeRef(protocol::ItemInfo{.ItemID = id, .Count = 40}));
  }
  EditPlayer().UpdateMissionList(Player().GetMissionGroupInfo(protocol::MissionType::Daily)->MissionList);
  ShowResult(true, 0, reward);
  // Takes the mission progress away again once the screen is filled, or it could turn up in a
  // later result.
  EditPlayer().ClearBattleResultMission();
}
// A defeat has the whole party fallen and an empty reward.
void ShowDefeat() { ShowResult(false, StageManager::kPartySize, {}); }

void ShowHuntResult() {
  ShowHunt();
  EditPlayer().PlayLog = SampleBattle(3);
  const auto reward = SampleReward();
  reward->CharacterInfos.clear();
  UIBattle& overlay = *Ui().Get<UIBattle>();
  // The result screen is handed this very bar, so its progress is set before SetGuildHuntResult.
  overlay.HuntProgressBar().SetProgress(48200, 3);
  Ui().Close(UIType::kBattle);
  Ui().Open<UIBattleResult>()->SetGuildHuntResult(overlay.HuntProgressBar(), MakeRef<battle::BattleLogger>(), reward);
}

void ShowAccountLevelUp() {
  // The level is copied now, before the screen opens, so closing it brings back the level from
  // before the sample. The rewards are emptied at the same moment.
  WhenClosed(UIType::kAccountLevelup, [level = Player().Level] {
    EditPlayer().LevelUpRewards.clear();
    EditPlayer().Level = level;
  });
  EditPlayer().LevelUpRewards = {SampleReward()};
  Ui().Open(UIType::kAccountLevelup);
}

const RegisterSamples kSamples{
    {.Screen = UIType::kBattle, .Open = ShowFight},
    {.Screen = UIType::kBattle, .Variant = "cut-in", .Open = ShowCutIn},
    {.Screen = UIType::kBattle, .Variant = "hunt", .Open = ShowHunt},
    {.Screen = UIType::kBattle, .Variant = "pause", .Open = ShowPause},
    {.Screen = UIType::kBattleResult, .Open = ShowVictory, .Seconds = 2},
    {.Screen = UIType::kBattleResult, .Variant = "seven-rewards", .Open = ShowFullVictory, .Seconds = 3},
    {.Screen = UIType::kBattleResult, .Variant = "new-heroes", .Open = ShowNewHeroes, .Seconds = 1.7f},
    {.Screen = UIType::kBattleResult, .Variant = "defeat", .Open = ShowDefeat},
    {.Screen = UIType::kBattleResult, .Variant = "hunt", .Open = ShowHuntResult, .Seconds = 2},
    {.Screen = UIType::kAccountLevelup, .Open = ShowAccountLevelUp, .Seconds = 2},
};

}  // namespace
}  // namespace game
