#pragma once

#include <array>

#include "battleview/UICharacterStatusButton.h"
#include "core/Signal.h"
#include "engine/Weak.h"
#include "engine/animation/Animator.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "engine/controls/Toggle.h"
#include "ui/UIBase.h"

namespace game {

// What lies over every battle: the party's buttons, the clock, automatic skills, double speed, the pause. Its lever on
// the battle is the game's time scale: 1 or 1.5, and 0 for a pause.
class UIBattle : public Screen<UIType::kBattle> {
 public:
  static constexpr int kSlots = 5;

  void Bind(engine::Binder& b) override;
  void Initialize() override;
  void OnUpdate(float seconds) override;
  void Close() override;
  bool OnBackPressed() override;  // never leaves the battle

  UICharacterStatusButton& StatusButton(int slot) { return *m_statusButtons.at(static_cast<std::size_t>(slot)); }
  // The player's character of this battle id announces his manual skill.
  void PlayCutscene(int characterBattleID);

 private:
  void OnOpen() override;
  void OnChangeAuto(bool isOn);
  void OnChangeDoubleSpeed(bool isOn);
  void OnClickPause();
  void OnClickResume();
  void OnClickRetry();
  void OnClickExit();
  void Resume();
  void Leave();  // the battle is given up; nobody is told

  std::array<engine::Weak<UICharacterStatusButton>, kSlots> m_statusButtons;
  engine::Weak<engine::Animator> CutsceneAnimator;
  engine::Weak<engine::Image> CutsceneCharacterImage;
  engine::Weak<engine::Image> m_portraitImage;
  engine::Weak<engine::Node> m_portraitFrame;
  engine::Weak<engine::Label> m_textSkillName;
  engine::Weak<engine::Label> m_timerText;
  engine::Weak<engine::Toggle> m_autoBattleToggle;
  engine::Weak<engine::Toggle> m_doubleSpeedToggle;
  engine::Weak<engine::Node> PausePanel;
  engine::Weak<engine::Node> PausePanelReplayButton;
  engine::Weak<engine::Node> PausePanelExitButton;
  Connection m_applicationPause;
};

}  // namespace game
