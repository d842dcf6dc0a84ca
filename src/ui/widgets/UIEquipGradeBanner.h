#pragma once

#include "ui/kit/Kit.h"

namespace game {

// The name of a grade on a banner. Every two grades share one picture.
class UIEquipGradeBanner : public Component {
 public:
  void Bind(Binder& b) override;
  // A grade beyond the pictures gets the last one.
  void SetInfo(int grade);

 private:
  List<Weak<Node>> m_sprites;
  Weak<Label> m_textName;
};

}  // namespace game
