#pragma once

#include <array>

#include "battleview/UICharacterStatusButton.h"
#include "battleview/UIGuildHuntProgressBar.h"
#include "core/Signal.h"
#include "ui/kit/Kit.h"

namespace game {

class UIArenaRounds;

// The buttons over every battle: the party's skills, the clock, automatic skills, double speed, the pause. It steers
// the battle by the game's time scale: 1 or 1.5, and 0 for a pause.
class UIBattle : public Screen<UIType::kBattle> {
 public:
  static constexpr int kSlots = 5;

  // False in a program that has no other screen: the pause then only offers to fight on.
  bool CanBeLeft = true;

  void Bind(Binder& b) override;
  void Initialize() override;
  void OnUpdate(float seconds) override;
  void Close() override;
  bool OnBackPressed() override;  // never leaves the battle

  UICharacterStatusButton& StatusButton(int slot) { return *m_statusButtons.at(static_cast<std::size_t>(slot)); }
  UIGuildHuntProgressBar& HuntProgressBar() const { return *m_huntProgressBar; }
  // Plays the cut-in of a manual skill of the player's character with this battle id.
  void PlayCutscene(int characterBattleID);
  UIArenaRounds& ArenaRounds() const;

 private:
  void OnOpen() override;
  void UpdateSubCampaignChapterStar();
  void OnChangeAuto(bool isOn);
  void OnChangeDoubleSpeed(bool isOn);
  void OnClickPause();
  void OnClickResume();
  void OnClickRetry();
  void OnClickExit();
  void Resume();
  void Leave();  // gives the battle up without telling the server

  std::array<Weak<UICharacterStatusButton>, kSlots> m_statusButtons;
  Weak<Animator> m_cutsceneAnimator;
  Weak<Image> m_cutsceneCharacterImage;
  Weak<Image> m_portraitImage;
  Weak<Node> m_portraitFrame;
  Weak<Label> m_textSkillName;
  Weak<Label> m_timerText;
  Weak<Toggle> m_autoBattleToggle;
  Weak<Toggle> m_doubleSpeedToggle;
  Weak<Node> m_autoBattleLock;
  Weak<Node> m_doubleSpeedLock;
  Weak<UIGuildHuntProgressBar> m_huntProgressBar;
  Weak<Node> m_subCampaignGoalGo;
  List<Weak<Node>> m_starMarks;  // the stars that a win would bring now
  Weak<Node> m_pauseButton;
  Weak<UIArenaRounds> m_arenaRounds;
  Weak<Node> m_pausePanel;
  Weak<Node> m_pausePanelReplayButton;
  Weak<Node> m_pausePanelExitButton;
  Connection m_applicationPause;
};

}  // namespace game
