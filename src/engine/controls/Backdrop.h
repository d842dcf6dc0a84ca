#pragma once

#include "engine/controls/Visual.h"
#include "engine/draw/Pictures.h"

namespace engine {

// What lies below, out of focus and darkened, over the whole screen: the ground on which a popup stands. It takes all
// touches that miss the popup.
//
//   <backdrop tint="#909090" click="OnClickOutside"/>
class Backdrop : public Visual {
 public:
  void Read(Attributes& in) override;
  void OnShow(bool first) override;
  void OnDraw(Painter& painter) override;
  bool Covers(Vec2) const override { return true; }

 private:
  Picture m_picture;
  double m_takenAt = 0;
};

}  // namespace engine
