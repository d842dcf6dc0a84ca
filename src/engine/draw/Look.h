#pragma once

#include "engine/Color.h"

namespace engine {

// How a picture is shown. Each way has a texture of its own, since tinting at every drawing is what costs.
struct Look {
  Color Tint;                             // its alpha is applied while drawing, so it needs no texture of its own
  bool Grey = false;                      // without its colours: locked, used up, not owned
  float Corner = 0;                       // radius of the corners to which the picture is cut
  static constexpr float kRound = 10000;  // as Corner: cuts the picture to an oval

  bool operator==(const Look&) const = default;
};

}  // namespace engine
