#pragma once

#include <string_view>

#include "engine/Color.h"
#include "engine/Geometry.h"

namespace engine {

class Picture;

// How a component draws itself, from OnDraw(). Everything is given in the node's own space; its place on the screen,
// its alpha and the clipping of those above it are added here.
class Painter {
 public:
  virtual ~Painter() = default;

  // The part is in shares of the picture, (0,0) its lower left corner.
  virtual void Draw(const Picture& picture, const Rect& where, Color tint, const Rect& part = {{0, 0}, {1, 1}}) = 0;
  virtual void Fill(const Rect& where, Color color) = 0;
  // From one colour at the top to another at the bottom.
  virtual void DrawGradient(const Picture& picture, const Rect& where, Color top, Color bottom) = 0;
};

}  // namespace engine
