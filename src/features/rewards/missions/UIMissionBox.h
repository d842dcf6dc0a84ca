#pragma once

#include <functional>

#include "features/rewards/missions/MissionRules.h"
#include "ui/kit/Kit.h"

namespace game {

// A reward box on the point track. It glows and wobbles while it can be opened.
class UIMissionBox : public Component {
 public:
  void Bind(Binder& b) override;

  // `number` counts the boxes from 1 and chooses the picture.
  void Setup(const MissionBox& box, int number);
  // Shows with a burst of light that the points have just reached it.
  void PlayReached();
  const MissionBox& Box() const { return m_box; }

  std::function<void(const UIMissionBox&)> Clicked;

 private:
  void ShowState();
  void OnClick() { Clicked(*this); }

  MissionBox m_box;
  Weak<Image> m_image;
  Weak<Animator> m_animator;
  Weak<Node> m_glow;
  Weak<Node> m_effect;
  Weak<Node> m_check;
  Weak<Label> m_textThreshold;
};

}  // namespace game
