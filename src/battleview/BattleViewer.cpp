/*
 * Takes a battle from the check of the party to the reward. StartBattle prepares sound and options
 * and hands over to Play, which clears the last battle, sets up the manager, binds the status
 * buttons and lets the stage begin. When the stage reports the end, a task waits for the cheer,
 * and Finish writes the play log and either asks the stage's content for the reward or shows an
 * empty one. The battle itself belongs to the BattleStage on the same node, which OnCreate must
 * have found before anything else is called.
 */
#include "battleview/BattleViewer.h"

#include "battleview/EffectManager.h"
#include "battleview/StageContent.h"
#include "battleview/UIBattle.h"
#include "battleview/UIBattlePlace.h"
#include "battleview/UIBattleResult.h"
#include "battleview/ViewerOfScene.h"
#include "core/Log.h"
#include "core/Numbers.h"
#include "engine/look/Binder.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "player/StageManager.h"
#include "player/answers/Battles.h"
#include "shell/SoundManager.h"
#include "shell/UserManager.h"
#include "ui/UIManager.h"

namespace game {
namespace {

const engine::RegisterClass<BattleViewer> kClass;

// Looked up at each use instead of being kept, because the screen may open and close during the
// viewer's life. Null when there is no UI manager.
Checked<UIBattle> Overlay() {
  const auto ui = UIManager::Instance();
  return ui ? ui->Get<UIBattle>() : nullptr;
}

}  // namespace

BattleViewer& Battles() { return ViewerOfScene<BattleViewer>("BattleViewer"); }

void BattleViewer::Bind(engine::Binder& b) { b("m_ground", m_ground)("m_background", m_background); }

void BattleViewer::OnCreate() {
  m_stage = GetNode().Get<BattleStage>().Get();
  // These callbacks capture nothing and ask for the overlay when they fire, so a battle can run on
  // without its screen.
  m_stage->OnBossDamage = [](double totalDamage, int stack) {
    if (const auto overlay = Overlay()) overlay->HuntProgressBar().SetProgress(Truncate(totalDamage), stack);
  };
  m_stage->OnManualSkill = [](int battleId) {
    if (const auto overlay = Overlay()) overlay->PlayCutscene(battleId);
  };
}

// --- The beginning

bool BattleViewer::CanStart() const {
  if (LeftSideParticipants.IsEmpty()) {
    Ui().ShowToastMessage("mn_chr_forming_22");
    return false;
  }
  // A slot may exist and still hold nothing, so an entry in the map is not enough; at least one
  // real participant must be found.
  const auto isFilled = [](const battle::BattleParticipants& side) {
    for (const auto& [slot, participant] : side) {
      if (participant) return true;
    }
    return false;
  };
  return isFilled(LeftSideParticipants) || isFilled(RightSideParticipants);
}

void BattleViewer::StartBattle(int seed, const battle::SideBonuses& left, bool withMaxHP) {
  // Without participants on the right the battle counts as a stage's, which brings its own
  // enemies. The bonuses passed in go to the left side alone.
  const battle::BattleSetUp setUp{.Left = {.Participants = LeftSideParticipants, .Bonuses = left},
                                  .Right = {.Participants = RightSideParticipants},
                                  .WithMaxHP = withMaxHP,
                                  .IsStage = RightSideParticipants.IsEmpty()};
  PrepareScene();
  Play(seed, setUp, [this] { return FinishAfterAWhile(); });
}

void BattleViewer::PrepareScene() const {
  // Without a user manager the options keep the values they had. The cut-in option is stored the
  // other way round, as a wish to skip.
  if (const auto user = UserManager::Instance()) {
    Manager().SkipCutscene = !user->GetOptionActive(OptionType::CombatCutIn);
    m_stage->Options.ShowsNumbers = user->GetOptionActive(OptionType::CombatText);
    m_stage->Options.ShowsBars = user->GetOptionActive(OptionType::CombatHP);
  }
  SoundManager::Instance()->ChangeBattleFXVolume(SoundVolumeStandard::Normal);
  SoundManager::Instance()->PlayBGM(SoundType::bgm_battle_campaign);
}

void BattleViewer::Play(int seed, const battle::BattleSetUp& setUp, std::function<engine::Task()> afterwards) {
  // Forced, since the previous battle may still be undecided. This also stops a pending finish
  // task, which would otherwise close the new battle.
  CleanUp(true);
  battle::BattleManager& manager = Manager();
  manager.CurrentRandomSeed = seed;
  manager.Initialize();
  manager.InitializeBattle(setUp);
  // Searches the characters waiting in the manager's AddListBeforeProcess, so it comes after
  // InitializeBattle and before Begin lets the battle run.
  BindStatusButtons(setUp.Left.Participants);
  ShowGround();
  // Set before Begin, so that the end of the battle cannot be missed. The task is created when the
  // battle is decided, not here.
  m_stage->OnFinished = [this, afterwards] { m_finish = Start(afterwards()); };
  m_stage->Begin();
}

void BattleViewer::ShowGround() const {
  m_background->SetPicture(PlaceOfBattle());
  m_ground->Show();
}

void BattleViewer::BindStatusButtons(const battle::BattleParticipants& party) const {
  const auto overlay = Overlay();
  if (!overlay) return;
  for (int slot = 0; slot < UIBattle::kSlots; ++slot) {
    // Done for empty slots too, or a button would keep the character of an earlier battle.
    overlay->StatusButton(slot).Cleanup();
    const auto* participant = party.Find(slot);
    if (!participant || !*participant) continue;
    for (battle::BattleCharacter* character : Manager().AddListBeforeProcess) {
      // The party's entry and the fighting character are matched by their battle id.
      if (character->BattleID == (*participant)->BattleID) {
        overlay->StatusButton(slot).SetCharacter(Ref<const battle::BattleCharacter>(character->shared_from_this()));
      }
    }
  }
}

void BattleViewer::CleanUp(bool force) {
  if (!force && Manager().State != battle::BattleManagerState::AfterBattle) return;
  // Stopped before the stage is reset, because the task would go on to read the result of a battle
  // that is gone.
  m_finish.Stop();
  m_stage->CleanUp();
  m_ground->Hide();
}

// --- The end

engine::Task BattleViewer::FinishAfterAWhile() {
  const auto overlay = Overlay();
  for (int slot = 0; overlay && slot < UIBattle::kSlots; ++slot) overlay->StatusButton(slot).EndBattle();
  co_await engine::Seconds(kCheerSeconds);
  // The interface may have been torn down during the wait. Finish closes and opens screens, so
  // nothing is reported in that case.
  if (UIManager::Instance()) Finish();
}

void BattleViewer::Finish() {
  Effects().TurnOffAllEffects();
  Ui().Close(UIType::kBattle);
  const ClientDataManager& player = Player();
  battle::BattleManager& manager = Manager();
  // The update below dereferences the play log, so an empty record is put in place if the player
  // has none.
  if (!player.PlayLog) SetPlayLog(MakeRef<protocol::PlayLogInfo>());
  manager.BattleLogger->UpdatePlayLogInfo(manager, *player.PlayLog, manager.WinSide == 1, player.Level, player.Nickname,
                                          player.ProfileImage);
  // WinSide is read again after the update instead of reusing the value passed to it, so that a
  // changed verdict reaches the content.
  const bool isWin = manager.WinSide == 1;  // the play log may overrule it
  // With nobody to ask for a reward, the result opens at once with an empty one.
  if (!IsReported) return ShowResult(MakeRef<protocol::RewardResultInfo>());
  const auto content = ContentOf(game::Stage().StageType);
  if (!content) return LogWarning("Nobody is told of the end of this battle: its stage has no content.");
  content->Finish(isWin, Alive(this, [this](const RewardResult& reward) { ShowResult(reward); }));
}

void BattleViewer::ShowResult(const Ref<protocol::RewardResultInfo>& reward) {
  // Fetched before CleanUp resets the battle, as the result screen is filled from it.
  const auto log = Manager().BattleLogger;
  CleanUp(false);  // before the result opens, since it uses the same figures
  const auto result = Ui().Open<UIBattleResult>();
  if (!result) return;
  if (game::Stage().StageType == StageType::kGuildHunt) {
    result->SetGuildHuntResult(Overlay()->HuntProgressBar(), log, reward);
  } else {
    result->SetResult(log, reward);
  }
  GiveBattleReward(reward);
}

}  // namespace game
