/*
 * Runs the controls around a battle: clock, speed, automatic skills, pause panel, stars and the
 * cut-in of a skill. OnUpdate reads the battle manager each frame, while the toggles write to the
 * manager or the frame loop and save the choice, which OnOpen reads back. A pause sets the time
 * scale of the whole frame loop to 0, so the ways out of it pass through Resume or Close, which
 * set it again.
 */
#include "battleview/UIBattle.h"

#include <algorithm>

#include "battle/Skill.h"
#include "battleview/BattleViewer.h"
#include "battleview/EffectManager.h"
#include "battleview/StageContent.h"
#include "battleview/arena/UIArenaRounds.h"
#include "core/Format.h"
#include "engine/FrameLoop.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/SkillData.h"
#include "player/ClientDataManager.h"
#include "player/SideStoryStars.h"
#include "player/StageManager.h"
#include "shell/SpriteManager.h"
#include "shell/SystemManager.h"
#include "ui/Story.h"

namespace game {
namespace {

const RegisterClass<UIBattle> kClass;

constexpr int kFramesASecond = 60;

// The time scale belongs to the frame loop and not to this screen, so it outlasts the screen
// unless Close resets it.
void SetSpeed(bool isDouble) {
  engine::Frames().SetTimeScale(isDouble ? ClientDataManager::kFastSpeedTimescale
                                         : ClientDataManager::kNormalTimescale);
}

// An arena match is decided before it is shown, so the player can neither steer it nor give it up.
bool IsReplay() { return Stage().StageType == StageType::kArena; }

// Answers false and switches the toggle off while the content is locked.
bool AcceptToggle(Toggle& toggle, ContentLimitDataType content) {
  const bool isOpen = Gated(content, SoundType::sfx_UI_toggle_onoff);
  // Set silently, since an ordinary switch would call the change handler again from within itself.
  if (!isOpen) toggle.SetSilently(false);
  return isOpen;
}

}  // namespace

void UIBattle::Bind(Binder& b) {
  b("m_statusButtons", m_statusButtons)("m_cutsceneAnimator", m_cutsceneAnimator);
  b("m_cutsceneCharacterImage", m_cutsceneCharacterImage)("m_portraitImage", m_portraitImage);
  b("m_portraitFrame", m_portraitFrame)("m_textSkillName", m_textSkillName)("m_timerText", m_timerText);
  b("m_autoBattleToggle", m_autoBattleToggle)("m_doubleSpeedToggle", m_doubleSpeedToggle);
  b("m_autoBattleLock", m_autoBattleLock)("m_doubleSpeedLock", m_doubleSpeedLock);
  b("m_huntProgressBar", m_huntProgressBar);
  b("m_subCampaignGoalGo", m_subCampaignGoalGo)("m_starMarks", m_starMarks, kStarMax);
  b("m_pausePanel", m_pausePanel)("m_pausePanelReplayButton", m_pausePanelReplayButton);
  b("m_pausePanelExitButton", m_pausePanelExitButton)("m_pauseButton", m_pauseButton)("m_arenaRounds", m_arenaRounds);
  b.On("OnChangeAuto", &UIBattle::OnChangeAuto).On("OnChangeDoubleSpeed", &UIBattle::OnChangeDoubleSpeed);
  b.On("OnClickPause", &UIBattle::OnClickPause).On("OnClickResume", &UIBattle::OnClickResume);
  b.On("OnClickRetry", &UIBattle::OnClickRetry).On("OnClickExit", &UIBattle::OnClickExit);
}

void UIBattle::Initialize() {
  const auto system = SystemManager::Instance();
  if (!system) return;
  m_applicationPause = system->OnApplicationPauseCallback.Connect([this](bool isPaused) {
    // The connection outlasts a single battle, so the handler has to check that the screen is
    // open.
    if (isPaused && IsActive()) OnClickPause();
  });
}

void UIBattle::OnOpen() {
  m_cutsceneAnimator->Hide();
  m_pausePanel->Hide();
  m_pauseButton->SetActive(!IsReplay());
  m_autoBattleToggle->SetActive(!IsReplay());
  m_arenaRounds->ActivateArenaRoundOX(0);
  const bool isAuto = ClientDataManager::IsOnAutoBattle();
  const bool isDouble = ClientDataManager::IsOnDoubleSpeed();
  // Both toggles are set silently, because their handlers would check the locks and save the
  // settings again. The speed and the manager's flag are therefore set by hand below.
  m_autoBattleToggle->SetSilently(isAuto);
  m_doubleSpeedToggle->SetSilently(isDouble);
  m_autoBattleLock->SetActive(IsLocked(ContentLimitDataType::kAutoSkill));
  m_doubleSpeedLock->SetActive(IsLocked(ContentLimitDataType::kDoubleSpeed));
  SetSpeed(isDouble);
  Battles().Manager().UseManualSkillAuto = isAuto;
  m_timerText->SetText("00:00");
  m_huntProgressBar->SetActive(Stage().StageType == StageType::kGuildHunt);
  if (m_huntProgressBar->IsActive()) m_huntProgressBar->InitializeProgressBar();
  m_subCampaignGoalGo->SetActive(Stage().StageType == StageType::kSubCampaignChapter);
  // All stars are lit at first; in a side story OnUpdate then lowers them to the real number.
  ShowFirst(m_starMarks, kStarMax);
}

UIArenaRounds& UIBattle::ArenaRounds() const { return *m_arenaRounds; }

void UIBattle::Close() {
  // Without this, the next screen would run at double speed, or stand still after a pause.
  SetSpeed(false);
  m_pausePanel->Hide();
  Screen::Close();
}

void UIBattle::OnUpdate(float) {
  const battle::BattleManager& manager = Battles().Manager();
  // Past the time limit the rest stays at 0 instead of turning negative. With 5430 frames left,
  // 5430 / 60 gives 90 whole seconds, shown as 01:30; the last 59 frames show 00:00.
  const int rest = std::max(battle::BattleManager::kNonAutoBattleTimeoutFrame - manager.ActualBattleFrame, 0);
  const int seconds = rest / kFramesASecond;
  m_timerText->SetText(Format("{0:D2}:{1:D2}", seconds / 60, seconds % 60));
  // The cut-in runs by the game's speed, since the battle waits for it.
  m_cutsceneAnimator->SetSpeed(engine::Frames().TimeScale());
  if (m_subCampaignGoalGo->IsActive()) UpdateSubCampaignChapterStar();
}

void UIBattle::UpdateSubCampaignChapterStar() {
  // A button without a character counts like a fallen one, so empty slots earn no star.
  const auto isStanding = [](const auto& button) {
    return button->CharacterForDisplay() && !button->CharacterForDisplay()->IsDead();
  };
  ShowFirst(m_starMarks, StarsFor(static_cast<int>(std::ranges::count_if(m_statusButtons, isStanding))));
}

// --- Speed and automatic skills

void UIBattle::OnChangeDoubleSpeed(bool isOn) {
  // A locked toggle returns here, before the speed or the saved setting is touched.
  if (!AcceptToggle(*m_doubleSpeedToggle, ContentLimitDataType::kDoubleSpeed)) return;
  SetSpeed(isOn);
  ClientDataManager::SaveDoubleSpeed(isOn);
}

void UIBattle::OnChangeAuto(bool isOn) {
  if (!AcceptToggle(*m_autoBattleToggle, ContentLimitDataType::kAutoSkill)) return;
  Battles().Manager().UseManualSkillAuto = isOn;
  ClientDataManager::SaveAutoBattle(isOn);
}

// --- The pause and the ways out of it

void UIBattle::OnClickPause() {
  if (IsTutorialShowing()) return;
  // The panel opens in any case, but in an arena match, under a lock or when CanBeLeft is false it
  // offers neither retry nor exit.
  const bool canLeave = CanBeLeft && !IsReplay() && !IsLocked(ContentLimitDataType::kBattlePause);
  m_pausePanelReplayButton->SetActive(canLeave);
  m_pausePanelExitButton->SetActive(canLeave);
  Accept();
  m_pausePanel->Show();
  engine::Frames().SetTimeScale(0);
}

void UIBattle::Resume() {
  // The pause has overwritten the time scale with 0, so the player's speed is taken from the saved
  // setting.
  SetSpeed(ClientDataManager::IsOnDoubleSpeed());
  m_pausePanel->Hide();
}

void UIBattle::OnClickResume() {
  Resume();
  Accept();
}

bool UIBattle::OnBackPressed() {
  if (!IsActive()) return false;
  const auto state = Battles().Manager().State;
  // During a cut-in or the showing of the characters the key is used up without effect: true keeps
  // it from being passed on, and no pause begins.
  if (state == battle::BattleManagerState::Cutscene || state == battle::BattleManagerState::CharacterShow) return true;
  if (m_pausePanel->IsActive()) {
    Resume();
  } else {
    OnClickPause();
  }
  return true;
}

void UIBattle::Leave() {
  // Resumes first, so that the clean-up and the closing do not happen with time standing still.
  Resume();
  Battles().CleanUp(true);
  Ui().Close(UIType::kBattle);
  Effects().TurnOffAllEffects();
}

void UIBattle::OnClickRetry() {
  Accept();
  // TryStageAgain calls Leave at once or not at all, so a plain `this` is enough. When a new day
  // has begun it does not call it, and the battle stays paused behind the panel.
  TryStageAgain([this] { Leave(); });
}

void UIBattle::OnClickExit() {
  Accept();
  // The answer to the question may come after this screen is gone, hence Alive. Leave has to come
  // before OpenStageScreen: the screen opened there may start the next battle from OnStageEnd, and
  // a later CleanUp would clear that one.
  ConfirmLeavingStage(Alive(this, [this] {
    Leave();
    OpenStageScreen();
  }));
}

// --- The cut-in

void UIBattle::PlayCutscene(int characterBattleID) {
  // The caster is looked up among the status buttons, so a fighter without a button gets no
  // cut-in.
  for (const auto& button : m_statusButtons) {
    const auto& character = button->CharacterForDisplay();
    if (!character || character->BattleID != characterBattleID) continue;
    const CharacterData& row = *character->CharacterLogicData;
    const std::string art = Sprites().GetCutsceneCharacterImage(row);
    // Without art nothing is shown or played, and the previous picture and name stay hidden or
    // unchanged.
    if (art.empty()) return;
    m_cutsceneCharacterImage->SetPicture(art);
    m_textSkillName->SetText(Texts().GetString(character->ManualSkill->LogicData.SkillName));
    m_portraitImage->SetPicture(Sprites().GetCharacterPortrait(row.ID));
    // The frame moves sideways to stand in line with the caster's button and keeps its own height.
    m_portraitFrame->SetWorldPosition({button->GetNode().WorldPosition().X, m_portraitFrame->WorldPosition().Y});
    // OnOpen has hidden the animator's node, so it is shown before the animation is played.
    m_cutsceneAnimator->Show();
    m_cutsceneAnimator->Play("Cutscene");
    Accept(SoundType::sfx_battle_mainskill_initiation);
    return;
  }
}

}  // namespace game
