/*
 * Undoes an affine map and finds the box around a mapped rectangle.
 */
#include "engine/Geometry.h"

namespace engine {

Affine Affine::Inverse() const {
  const float determinant = XAxis.X * YAxis.Y - XAxis.Y * YAxis.X;
  if (determinant == 0) return {{0, 0}, {0, 0}, {0, 0}};
  Affine result{{YAxis.Y / determinant, -XAxis.Y / determinant}, {-YAxis.X / determinant, XAxis.X / determinant}, {}};
  // The inverse must take Origin back to zero: with scale 2 and origin 10 it has scale 0.5 and
  // origin -5.
  result.Origin = -result.Turn(Origin);
  return result;
}

Rect Affine::Bounds(const Rect& rect) const {
  const Vec2 first = (*this)(rect.Min);
  Rect bounds{first, first};
  // All four corners are needed, since after a turn any of them may be the outermost.
  for (const Vec2 corner : {rect.Max, Vec2{rect.Min.X, rect.Max.Y}, Vec2{rect.Max.X, rect.Min.Y}}) {
    const Vec2 p = (*this)(corner);
    bounds.Min = {std::min(bounds.Min.X, p.X), std::min(bounds.Min.Y, p.Y)};
    bounds.Max = {std::max(bounds.Max.X, p.X), std::max(bounds.Max.Y, p.Y)};
  }
  return bounds;
}

}  // namespace engine
