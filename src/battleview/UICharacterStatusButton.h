#pragma once

#include <array>

#include "battle/BattleCharacter.h"
#include "ui/kit/Kit.h"

namespace game {

// One of the five buttons of the battle's screen, a slot of the player's party. It shows the character with its HP and
// rage, and a tap fires the manual skill when it is ready.
class UICharacterStatusButton : public Component {
 public:
  static constexpr float kFullGaugeSize = 110;
  static constexpr float kActivePosY = 17;

  void Bind(Binder& b) override;
  void OnUpdate(float seconds) override;
  void OnDestroy() override { Cleanup(); }

  // An empty reference hides the button.
  void SetCharacter(Ref<const battle::BattleCharacter> character);
  void Cleanup() { SetCharacter({}); }
  // Once the battle is over, no skill waits for a tap.
  void EndBattle() { SetState(false, false); }
  const Ref<const battle::BattleCharacter>& CharacterForDisplay() const { return m_character; }

 private:
  void ShowWho();
  void ShowGrade(int grade);
  void UpdateCharacterStatus();
  void ShowReady();
  void CheckTutorial();
  void EndTutorialPause();
  void ShowDead();
  void SetGauges(float hp, float rage);
  void SetState(bool isLifted, bool isUsable);
  void OnClickUICharacterStatusButton();

  Ref<const battle::BattleCharacter> m_character;
  bool m_isTutorialPause = false;
  Weak<Node> m_hpBarRect;
  Weak<Node> m_rageBarRect;
  Weak<Image> m_gradeBg;
  Weak<Image> m_profileImage;
  Weak<Node> m_BaseTransform;  // lifted when the skill is ready
  Weak<Node> m_ActiveRoundGo;  // the ring around it
  Weak<Animator> m_glow;
  Weak<Animator> m_tapHint;
  Weak<Label> m_textName;
  std::array<Weak<Node>, 2> m_roundGos;  // for ordinary and for strengthened grades
  Weak<Node> m_strengthenEdgeGo;
  Weak<Image> m_strengthenStar;
  Weak<Button> m_button;
};

}  // namespace game
