#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Color.h"
#include "engine/Geometry.h"
#include "engine/draw/Artwork.h"

namespace engine {

// One drawn figure: part of a picture of the skin, or a character's arm.
struct Shape {
  enum class Kind { kBox, kOval, kGlow, kPolygon, kIcon, kPath };

  Kind Figure = Kind::kBox;
  Color Fill;
  std::optional<Color> FillEnd;  // the colour at the bottom, or at the edge of a glow, when it changes on the way there
  Color Stroke;
  float StrokeWidth = 0;
  float Radius = 0;
  float Inset = 0;            // room left free at each edge
  Rect Area{{0, 0}, {1, 1}};  // the part of the picture that the shape fills: (0, 0) is the lower left corner
  float Turn = 0;             // degrees, counter-clockwise
  std::vector<Vec2> Points;   // of a polygon: (0, 0) is the lower left corner, (1, 1) the upper right one
  std::string Icon;
  std::string Path;
  Color Shade;      // colour of the side that lies away from the light
  Vec2 ShadeWidth;  // how far the shade reaches in
  Affine In;        // moves the shape to where a copied drawing has it

  // "box" (also "round", with soft corners), "oval", "glow", "polygon", "icon", "path", or "line": a path without fill.
  bool SetKind(std::string_view kind);
  // One attribute of a file; false when the value makes no sense. color="#FFFFFF" or "#FFFFFF #CCCCCC" from top to
  // bottom, stroke="#000000 2", radius, inset, points="0 0 1 0 0.5 1", icon="sword",
  // area="0.1 0.5 0.9 1" (left bottom right top), turn="45", shade="#00000030 4 -3": 4 wide on the left, 3 high at the
  // bottom. A path is written as in SVG, in units from the upper left corner, with the commands M L Q C Z:
  // d="M0 0 L20 0 Q20 20 0 20 Z".
  bool Set(std::string_view attribute, std::string_view value);
  static constexpr std::string_view kAttributes[] = {"color", "stroke", "radius", "inset", "points",
                                                     "icon",  "d",      "area",   "turn",  "shade"};

  void Paint(_cairo* target, Vec2 size) const;
  bool operator==(const Shape&) const = default;

 private:
  void Trace(_cairo* target, Vec2 room) const;
  void PaintTraced(_cairo* target, Vec2 room) const;
};

// Shapes on top of each other. A frame keeps its radii and strokes at any size, a drawing is scaled as a whole.
class ShapePicture : public Artwork {
 public:
  enum class Kind { kFrame, kDrawing };
  ShapePicture(std::vector<Shape> shapes, Vec2 size, Kind kind = Kind::kFrame, Vec2 pivot = {0.5f, 0.5f})
      : m_shapes(std::move(shapes)), m_size(size), m_kind(kind), m_pivot(pivot) {}
  Vec2 NaturalSize() const override { return m_size; }
  Vec2 Pivot() const override { return m_pivot; }
  void Paint(_cairo* target, Vec2 size) const override;
  bool IsForAllThreads() const override { return true; }

 private:
  std::vector<Shape> m_shapes;
  Vec2 m_size;
  Kind m_kind;
  Vec2 m_pivot;
};

}  // namespace engine
