#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Artwork.h"
#include "engine/Color.h"

namespace engine {

// One drawn figure: part of a picture of the skin, or a character's arm.
struct Shape {
  enum class Kind { kBox, kOval, kGlow, kPolygon, kIcon };

  Kind Figure = Kind::kBox;
  Color Fill;
  std::optional<Color> FillEnd;  // at the bottom, when the colour changes on the way down; of a glow, at its edge
  Color Stroke;
  float StrokeWidth = 0;
  float Radius = 0;
  float Inset = 0;            // room left free at each edge
  Rect Area{{0, 0}, {1, 1}};  // the part of the picture that it lies in: (0, 0) is the lower left corner
  float Turn = 0;             // degrees, against the clock
  std::vector<Vec2> Points;   // of a polygon: (0, 0) is the lower left corner, (1, 1) the upper right one
  std::string Icon;

  // "box" (also "round", with soft corners), "oval", "glow", "polygon" or "icon".
  bool SetKind(std::string_view kind);
  // One attribute of a file; false when the value makes no sense. color="#FFFFFF" or "#FFFFFF #CCCCCC" from top to
  // bottom, stroke="#000000 2", radius, inset, points="0 0 1 0 0.5 1", icon="sword",
  // area="0.1 0.5 0.9 1" (left bottom right top), turn="45".
  bool Set(std::string_view attribute, std::string_view value);
  static constexpr std::string_view kAttributes[] = {"color",  "stroke", "radius", "inset",
                                                     "points", "icon",   "area",   "turn"};

  void Paint(_cairo* target, Vec2 size) const;
  bool operator==(const Shape&) const = default;
};

// Shapes on top of each other. A frame keeps its radii and strokes at any size, a drawing is scaled as a whole.
class ShapePicture : public Artwork {
 public:
  enum class Kind { kFrame, kDrawing };
  ShapePicture(std::vector<Shape> shapes, Vec2 size, Kind kind = Kind::kFrame)
      : m_shapes(std::move(shapes)), m_size(size), m_kind(kind) {}
  Vec2 NaturalSize() const override { return m_size; }
  void Paint(_cairo* target, Vec2 size) const override;

 private:
  std::vector<Shape> m_shapes;
  Vec2 m_size;
  Kind m_kind;
};

}  // namespace engine
