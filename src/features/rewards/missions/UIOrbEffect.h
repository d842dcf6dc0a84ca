#pragma once

#include <string_view>

#include "ui/kit/Kit.h"

namespace game {

// One mission point on its way from a claimed mission to the track. It destroys itself when it has arrived.
class UIOrbEffect : public Component {
 public:
  void Bind(Binder& b) override;
  void OnHide() override { Destroy(); }

  void SetSprite(std::string_view picture) { m_image->SetPicture(picture); }
  // Flies between two places of the world in a bow, to the left for a `direction` of 1 and to the right for -1.
  void Fly(Vec2 from, Vec2 to, float direction);

 private:
  Task Flight(Vec2 from, Vec2 to, float direction);

  Weak<Image> m_image;
  Weak<Animator> m_animator;
};

}  // namespace game
