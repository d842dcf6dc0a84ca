#pragma once

#include <array>

#include "battle/BattleCharacter.h"
#include "core/Ref.h"
#include "engine/Component.h"
#include "engine/Weak.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"

namespace game {

// One of the five buttons of the battle's screen, a slot of the player's party: who stands there, how he fares, and a
// tap for his manual skill when it is ready.
class UICharacterStatusButton : public engine::Component {
 public:
  static constexpr float kFullGaugeSize = 110;
  static constexpr float kActivePosY = 17;

  void Bind(engine::Binder& b) override;
  void OnDestroy() override { Cleanup(); }

  // Empty ones hide the button.
  void SetCharacter(Ref<const battle::BattleCharacter> character);
  void Cleanup() { SetCharacter({}); }
  const Ref<const battle::BattleCharacter>& CharacterForDisplay() const { return m_character; }

 private:
  void ShowWho();
  void ShowGrade(int grade);
  void UpdateCharacterStatus();
  void ShowReady();
  void ShowDead();
  void SetGauges(float hp, float rage);
  void SetState(bool isLifted, bool isUsable);
  void OnClickUICharacterStatusButton();

  Ref<const battle::BattleCharacter> m_character;
  engine::Weak<engine::Node> m_hpBarRect;
  engine::Weak<engine::Node> m_rageBarRect;
  engine::Weak<engine::Image> m_gradeBg;
  engine::Weak<engine::Image> m_profileImage;
  engine::Weak<engine::Node> m_BaseTransform;  // lifted when the skill is ready
  engine::Weak<engine::Node> m_ActiveRoundGo;  // the ring around it
  engine::Weak<engine::Label> m_textName;
  std::array<engine::Weak<engine::Node>, 2> m_roundGos;  // of ordinary and of strengthened grades
  engine::Weak<engine::Node> m_strengthenEdgeGo;
  engine::Weak<engine::Image> m_strengthenStar;
  engine::Weak<engine::Button> Button;
};

}  // namespace game
