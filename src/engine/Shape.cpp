/*
 * Reads shapes from the attributes of skin files and paints them with cairo. SetKind comes first
 * and Set after it, since a kind brings defaults; Paint then lays out the figure's path, fills it
 * and strokes it. Areas and points are shares of the room they lie in, with y up, while cairo
 * counts y downwards from the top, so Paint turns them over.
 */
#include "engine/Shape.h"

#include <algorithm>
#include <numbers>

#include "core/Numbers.h"
#include "engine/Cairo.h"
#include "engine/Icons.h"

namespace engine {
namespace {

// The words are views into the given text. Trim takes the space after a comma, so "1, 2" gives two
// words, but "1,,2" gives three, the middle one empty.
std::vector<std::string_view> Words(std::string_view text) {
  std::vector<std::string_view> words;
  while (!(text = game::Trim(text)).empty()) {
    const auto end = std::min(text.find_first_of(" ,"), text.size());
    words.push_back(text.substr(0, end));
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return words;
}

bool ReadNumber(std::string_view text, float& value) {
  const auto number = game::ParseFloat(text);
  if (number) value = *number;
  return number.has_value();
}

// A single word is both front and back, and leaves second empty for a plain fill. Both are parsed
// before either is stored, so bad text changes nothing.
bool ReadColors(std::string_view text, Color& first, std::optional<Color>& second) {
  const auto words = Words(text);
  if (words.empty() || words.size() > 2) return false;
  const auto begin = Color::Parse(words.front());
  const auto end = Color::Parse(words.back());
  if (!begin || !end) return false;
  first = *begin;
  second = words.size() == 2 ? end : std::nullopt;
  return true;
}

bool ReadStroke(std::string_view text, Color& color, float& width) {
  const auto words = Words(text);
  if (words.size() != 2) return false;
  const auto parsed = Color::Parse(words[0]);
  if (parsed) color = *parsed;
  return parsed && ReadNumber(words[1], width);
}

bool ReadArea(std::string_view text, Rect& area) {
  const auto words = Words(text);
  return words.size() == 4 && ReadNumber(words[0], area.Min.X) && ReadNumber(words[1], area.Min.Y) &&
         ReadNumber(words[2], area.Max.X) && ReadNumber(words[3], area.Max.Y);
}

// Six numbers make a triangle, the smallest polygon; an odd count would leave an x without its y.
bool ReadPoints(std::string_view text, std::vector<Vec2>& points) {
  const auto words = Words(text);
  if (words.size() < 6 || words.size() % 2 != 0) return false;
  points.clear();
  for (std::size_t i = 0; i < words.size(); i += 2) {
    Vec2 point;
    if (!ReadNumber(words[i], point.X) || !ReadNumber(words[i + 1], point.Y)) return false;
    points.push_back(point);
  }
  return true;
}

// Draws a unit circle under a scaled matrix. The matrix is put back before the caller strokes, so
// the line is equally wide all round; the path stays, as cairo does not count it to the saved
// state.
void Oval(cairo_t* target, double x, double y, double width, double height) {
  if (width <= 0 || height <= 0) return;
  const CairoState state(target);
  cairo_translate(target, x + width / 2, y + height / 2);
  cairo_scale(target, width / 2, height / 2);
  cairo_new_sub_path(target);
  cairo_arc(target, 0, 0, 1, 0, 2 * std::numbers::pi);
  cairo_close_path(target);
}

void SetFill(cairo_t* target, const Shape& shape, Vec2 size) {
  if (!shape.FillEnd) return SetSource(target, shape.Fill);
  const bool isGlow = shape.Figure == Shape::Kind::kGlow;
  const CairoPattern gradient(isGlow ? cairo_pattern_create_radial(0, 0, 0, 0, 0, 1)
                                     : cairo_pattern_create_linear(0, 0, 0, size.Y));
  if (isGlow) {
    cairo_matrix_t toCircle;
    // Leads from the figure's box to the unit circle of the gradient: at a width of 100, x = 0, 50
    // and 100 become -1, 0 and 1. The gradient thus ends at the oval's rim.
    cairo_matrix_init(&toCircle, 2 / size.X, 0, 0, 2 / size.Y, -1, -1);
    cairo_pattern_set_matrix(gradient.get(), &toCircle);
  }
  const auto stop = [&](double place, Color color) {
    cairo_pattern_add_color_stop_rgba(gradient.get(), place, color.R / 255.0, color.G / 255.0, color.B / 255.0,
                                      color.A / 255.0);
  };
  stop(0, shape.Fill);
  stop(1, *shape.FillEnd);
  cairo_set_source(target, gradient.get());
}

}  // namespace

void RoundedBox(cairo_t* target, double x, double y, double width, double height, double radius) {
  // A box of 40 by 20 with a radius of 16 gets 10, so its short sides become half circles. A
  // larger radius would make the arcs overlap.
  radius = std::min({radius, width / 2, height / 2});
  if (radius <= 0) return cairo_rectangle(target, x, y, std::max(width, 0.0), std::max(height, 0.0));
  constexpr double kQuarter = std::numbers::pi / 2;
  // Cairo joins an arc to the point before it by a line, so four quarter circles give the whole
  // outline. The new sub path keeps the first from being joined to an older point.
  cairo_new_sub_path(target);
  cairo_arc(target, x + width - radius, y + radius, radius, -kQuarter, 0);
  cairo_arc(target, x + width - radius, y + height - radius, radius, 0, kQuarter);
  cairo_arc(target, x + radius, y + height - radius, radius, kQuarter, 2 * kQuarter);
  cairo_arc(target, x + radius, y + radius, radius, 2 * kQuarter, 3 * kQuarter);
  cairo_close_path(target);
}

bool Shape::SetKind(std::string_view kind) {
  if (kind == "box") {
    Figure = Kind::kBox;
  } else if (kind == "round") {
    Figure = Kind::kBox;
    Radius = 12;
  } else if (kind == "oval") {
    Figure = Kind::kOval;
  } else if (kind == "glow") {
    Figure = Kind::kGlow;
    FillEnd = Color{255, 255, 255, 0};
  } else if (kind == "polygon") {
    Figure = Kind::kPolygon;
  } else if (kind == "icon") {
    Figure = Kind::kIcon;
  } else {
    return false;
  }
  return true;
}

bool Shape::Set(std::string_view attribute, std::string_view value) {
  if (attribute == "color") return ReadColors(value, Fill, FillEnd);
  if (attribute == "stroke") return ReadStroke(value, Stroke, StrokeWidth);
  if (attribute == "radius") return ReadNumber(value, Radius);
  if (attribute == "inset") return ReadNumber(value, Inset);
  if (attribute == "points") return ReadPoints(value, Points);
  if (attribute == "area") return ReadArea(value, Area);
  if (attribute == "turn") return ReadNumber(value, Turn);
  if (attribute != "icon" || !FindIcon(value)) return false;
  Icon = value;
  return true;
}

void Shape::Paint(cairo_t* target, Vec2 size) const {
  // A stroke lies inside the figure, so that a picture never loses its edge at its border.
  const float edge = Inset + (Figure == Kind::kIcon ? 0 : StrokeWidth / 2);
  // On a picture of 100 a stroke of 4 leaves a room of 96 that starts at 2. Half the line lies
  // outside the path, so it reaches exactly 0 and 100.
  const Vec2 room = Area.Size() * size - Vec2{2 * edge, 2 * edge};
  if (room.X <= 0 || room.Y <= 0) return;
  const CairoState state(target);
  const Vec2 middle = Area.Center() * size;
  // Moves to the middle first, so that the turn goes around it, and then to the room's corner. An
  // area from 0 0 to 1 0.5 in a picture of 100 by 100 has its middle 25 above the bottom, which is
  // 75 from the top.
  cairo_translate(target, middle.X, size.Y - middle.Y);
  // Cairo's positive angles turn clockwise here, so the minus makes a positive Turn, in degrees,
  // go counterclockwise.
  if (Turn != 0) cairo_rotate(target, -Turn * std::numbers::pi / 180);
  cairo_translate(target, -room.X / 2, -room.Y / 2);
  cairo_new_path(target);
  switch (Figure) {
    case Kind::kBox: RoundedBox(target, 0, 0, room.X, room.Y, Radius); break;
    // Both have the same outline; SetFill tells them apart.
    case Kind::kGlow:
    case Kind::kOval: Oval(target, 0, 0, room.X, room.Y); break;
    case Kind::kPolygon:
      for (const Vec2 point : Points) cairo_line_to(target, point.X * room.X, (1 - point.Y) * room.Y);
      cairo_close_path(target);
      // Pointed joins would stick out beyond the edge left for the stroke.
      cairo_set_line_join(target, CAIRO_LINE_JOIN_ROUND);
      break;
    case Kind::kIcon: IconPath(target, Icon, room); break;
  }
  SetFill(target, *this, room);
  cairo_fill_preserve(target);
  if (StrokeWidth > 0) {
    SetSource(target, Stroke);
    cairo_set_line_width(target, StrokeWidth);
    cairo_stroke(target);
  }
  // Without a stroke the path is still there after the fill, and would join whatever is drawn
  // next.
  cairo_new_path(target);
}

void ShapePicture::Paint(cairo_t* target, Vec2 size) const {
  const CairoState state(target);
  // When 100 by 100 is painted at 200 by 100, a drawing's upright lines of width 2 become 4 wide.
  // A frame lays its shapes out anew for 200 by 100, and they stay 2 wide.
  if (m_kind == Kind::kDrawing) cairo_scale(target, size.X / m_size.X, size.Y / m_size.Y);
  for (const Shape& shape : m_shapes) shape.Paint(target, m_kind == Kind::kDrawing ? m_size : size);
}

}  // namespace engine
