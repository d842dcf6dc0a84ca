#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Artwork.h"
#include "engine/Color.h"
#include "engine/Geometry.h"

namespace engine {

// One drawn figure: part of a picture of the skin, or a character's arm.
struct Shape {
  enum class Kind { kBox, kOval, kGlow, kPolygon, kIcon, kPath };

  Kind Figure = Kind::kBox;
  Color Fill;
  std::optional<Color> FillEnd;  // at the bottom, when the colour changes on the way down; of a glow, at its edge
  Color Stroke;
  float StrokeWidth = 0;
  float Radius = 0;
  float Inset = 0;           // room left free at each edge
  std::vector<Vec2> Points;  // of a polygon: (0, 0) is the lower left corner, (1, 1) the upper right one
  std::string Icon;
  std::string Path;
  std::optional<Rect> At;  // its own place instead of the whole picture; y grows downwards, Max is its size
  float Turned = 0;        // degrees, with the clock, around the middle of that place
  Color Shade;             // of the side that lies away from the light
  Vec2 ShadeWidth;         // and how far it reaches in
  Affine In;               // where a copied drawing has it

  // "box" (also "round", with soft corners), "oval", "glow", "polygon", "icon", "path", or "line": a path without fill.
  bool SetKind(std::string_view kind);
  // One attribute of a file; false when the value makes no sense. color="#FFFFFF" or "#FFFFFF #CCCCCC" from top to
  // bottom, stroke="#000000 2", radius, inset, points="0 0 1 0 0.5 1", icon="sword", at="left top width height",
  // turn="30", shade="#00000030 4 -3": shaded 4 wide on the left, 3 high at the bottom. A path is written as in SVG,
  // with the commands M L Q C Z: d="M0 0 L20 0 Q20 20 0 20 Z".
  bool Set(std::string_view attribute, std::string_view value);
  static constexpr std::string_view kAttributes[] = {"color", "stroke", "radius", "inset", "points",
                                                     "icon",  "d",      "at",     "turn",  "shade"};

  // Its measures are those of the picture and grow with it.
  bool IsPlaced() const { return At || Figure == Kind::kPath; }
  void Paint(_cairo* target, Vec2 size) const;
  bool operator==(const Shape&) const = default;

 private:
  void Trace(_cairo* target, Vec2 room) const;
  void PaintTraced(_cairo* target, Vec2 room) const;
};

// Shapes on top of each other. Without a size nothing is stretched: what is placed counts in units of whoever shows it.
class ShapePicture : public Artwork {
 public:
  ShapePicture(std::vector<Shape> shapes, Vec2 size, Vec2 pivot = {0.5f, 0.5f})
      : m_shapes(std::move(shapes)), m_size(size), m_pivot(pivot) {}
  Vec2 NaturalSize() const override { return m_size; }
  Vec2 Pivot() const override { return m_pivot; }
  void Paint(_cairo* target, Vec2 size) const override;

 private:
  std::vector<Shape> m_shapes;
  Vec2 m_size;
  Vec2 m_pivot;
};

}  // namespace engine
