#pragma once

#include "engine/controls/Parts.h"
#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"

namespace game {

// The card of a character who was drawn. Its colours tell the grade while the figure is still a shadow.
class UIGachaCardItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const protocol::GameCharacterInfo& character);
  // Lights the effect of the card's grade. Ten cards each wait a moment of their own, so that they are out of step.
  void ShowEffect(bool isTen);

 private:
  // 0 for grade 1, which has no effect; then one more for every two grades, up to the last effect.
  int GradeBand() const;
  Task PlayIdleAfter(Weak<Animator> effect, float seconds);

  Weak<engine::Parts> m_card;
  Weak<Image> m_imagePortrait;
  Weak<Image> m_imageRealm;
  Weak<Label> m_textName;
  List<Weak<Animator>> m_effects;
  int m_currentGrade = 0;
};

}  // namespace game
