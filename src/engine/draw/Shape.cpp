/*
 * Reads figures from attribute texts and paints them with Cairo. Shape::Set() hands each value to
 * a reader that answers false on nonsense. Shape::Paint() moves the origin to the shape's own
 * room, Trace() lays the outline there, and PaintTraced() fills, shades and strokes it in this
 * order. The outline is the current path of the cairo_t, not a part of the shape, so each step has
 * to leave it in place for the next. PathWalk serves both sides: it checks a path while reading
 * and draws it while painting.
 */
#include "engine/draw/Shape.h"

#include <algorithm>
#include <cctype>
#include <initializer_list>
#include <memory>
#include <numbers>

#include "core/Numbers.h"
#include "engine/draw/Cairo.h"
#include "engine/draw/Icons.h"

namespace engine {
namespace {

// The words are views into the text, which must outlive them. A comma followed by a space
// separates once, but two commas in a row make an empty word.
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

bool ReadColors(std::string_view text, Color& first, std::optional<Color>& second) {
  const auto words = Words(text);
  if (words.empty() || words.size() > 2) return false;
  // With a single word, front() and back() are the same one. Nothing is written before both have
  // been read, so a bad value leaves the old colours.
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

bool ReadPoints(std::string_view text, std::vector<Vec2>& points) {
  const auto words = Words(text);
  // Six numbers are three points, the fewest that enclose an area.
  if (words.size() < 6 || words.size() % 2 != 0) return false;
  points.clear();
  for (std::size_t i = 0; i < words.size(); i += 2) {
    Vec2 point;
    if (!ReadNumber(words[i], point.X) || !ReadNumber(words[i + 1], point.Y)) return false;
    points.push_back(point);
  }
  return true;
}

bool ReadNumbers(std::string_view text, std::initializer_list<float*> numbers) {
  const auto words = Words(text);
  if (words.size() != numbers.size()) return false;
  auto word = words.begin();
  // The counts are equal here, so word cannot run past the end. Reading stops at the first bad
  // number; those before it are already written.
  return std::all_of(numbers.begin(), numbers.end(), [&word](float* number) { return ReadNumber(*word++, *number); });
}

bool ReadShade(std::string_view text, Color& color, Vec2& width) {
  const auto end = text.find(' ');
  const auto parsed = Color::Parse(text.substr(0, end));
  if (!parsed || end == std::string_view::npos) return false;
  color = *parsed;
  return ReadNumbers(text.substr(end), {&width.X, &width.Y});
}

// Walks along a path as SVG writes it, small letters counting from where it is. Without a target it only looks whether
// the text makes sense.
class PathWalk {
 public:
  PathWalk(cairo_t* target, std::string_view path) : m_target(target), m_rest(path) {}

  bool Go() {
    while (!(m_rest = game::Trim(m_rest)).empty()) {
      // A letter is optional: further numbers go on with the last command. A path that begins with
      // a number still has command 0, which Step() refuses.
      if (std::isalpha(static_cast<unsigned char>(m_rest.front()))) {
        m_command = m_rest.front();
        m_rest.remove_prefix(1);
      }
      if (!Step()) return false;
    }
    return m_command != 0;
  }

 private:
  bool Step() {
    // Small letters come after the capitals in ASCII. All points of one step count from the same
    // place, because m_at changes only at its end.
    const Vec2 from = m_command >= 'a' ? m_at : Vec2{};
    Vec2 a, b, c;
    // Setting bit 32 turns a capital into its small letter, so both share a case.
    switch (m_command | 32) {
      case 'm':
        if (!Point(from, a)) return false;
        if (m_target) cairo_move_to(m_target, a.X, a.Y);
        m_start = a;
        // More pairs after a move are lines: "m10 10 5 0" moves to (10, 10) and draws to (15, 10).
        m_command = m_command == 'm' ? 'l' : 'L';
        break;
      case 'l':
        if (!Point(from, a)) return false;
        if (m_target) cairo_line_to(m_target, a.X, a.Y);
        break;
      case 'q':
        if (!Point(from, b) || !Point(from, a)) return false;
        // Cairo has only cubic curves. The same curve has its two control points two thirds of the
        // way from each end to b: from (0, 0) by (30, 0) to (30, 30) they are (20, 0) and (30,
        // 10).
        Curve(m_at + (b - m_at) * (2.0f / 3), a + (b - a) * (2.0f / 3), a);
        break;
      case 'c':
        if (!Point(from, b) || !Point(from, c) || !Point(from, a)) return false;
        Curve(b, c, a);
        break;
      case 'z':
        if (m_target) cairo_close_path(m_target);
        // Closing leads back to where the figure began, and a small letter that follows counts
        // from there.
        a = m_start;
        m_command = 'x';  // after the numbers of a closed figure a letter must follow
        break;
      default: return false;
    }
    m_at = a;
    return true;
  }

  void Curve(Vec2 a, Vec2 b, Vec2 to) {
    if (m_target) cairo_curve_to(m_target, a.X, a.Y, b.X, b.Y, to.X, to.Y);
  }

  bool Point(Vec2 from, Vec2& point) {
    if (!Number(point.X) || !Number(point.Y)) return false;
    point += from;
    return true;
  }

  bool Number(float& number) {
    m_rest.remove_prefix(std::min(m_rest.find_first_not_of(" ,\n"), m_rest.size()));
    // A minus sign belongs to a number only at its beginning, so "20-5" is read as 20 and then -5.
    const auto end = std::min(m_rest.find_first_not_of("0123456789.", m_rest.starts_with('-') ? 1 : 0), m_rest.size());
    const bool isNumber = ReadNumber(m_rest.substr(0, end), number);
    m_rest.remove_prefix(end);
    return isNumber;
  }

  cairo_t* m_target;
  std::string_view m_rest;
  char m_command = 0;
  Vec2 m_at;
  Vec2 m_start;
};

void Oval(cairo_t* target, double x, double y, double width, double height) {
  // Scaling by zero would put the cairo_t into an error state, and it would paint nothing more.
  if (width <= 0 || height <= 0) return;
  // The scale holds only while the circle is laid. The path keeps its stretched form afterwards,
  // while a stroke gets an even width.
  const CairoState state(target);
  cairo_translate(target, x + width / 2, y + height / 2);
  cairo_scale(target, width / 2, height / 2);
  cairo_new_sub_path(target);
  cairo_arc(target, 0, 0, 1, 0, 2 * std::numbers::pi);
  cairo_close_path(target);
}

// Sets the colour or gradient that fills the shape; the gradient runs over the room.
void SetFill(cairo_t* target, const Shape& shape, const Rect& room) {
  if (!shape.FillEnd) return SetSource(target, shape.Fill);
  const Vec2 size = room.Size();
  const bool isGlow = shape.Figure == Shape::Kind::kGlow;
  const CairoPattern gradient(isGlow ? cairo_pattern_create_radial(0, 0, 0, 0, 0, 1)
                                     : cairo_pattern_create_linear(0, room.Min.Y, 0, room.Max.Y));
  if (isGlow) {
    cairo_matrix_t toCircle;
    // Maps the room to the circle of radius 1 around the origin: in a room 100 wide, 0 becomes -1,
    // 50 becomes 0 and 100 becomes 1.
    cairo_matrix_init(&toCircle, 2 / size.X, 0, 0, 2 / size.Y, -1, -1);
    cairo_pattern_set_matrix(gradient.get(), &toCircle);
  }
  AddStop(gradient, 0, shape.Fill);
  AddStop(gradient, 1, *shape.FillEnd);
  cairo_set_source(target, gradient.get());
}

// Paints the shade: the part of the path that is not covered when the same path is moved towards the light.
void PaintShade(cairo_t* target, Color color, Vec2 width) {
  // Clipping and filling use up the current path, so a copy is kept to move it and to put it back
  // at the end.
  const std::unique_ptr<cairo_path_t, decltype(&cairo_path_destroy)> outline(cairo_copy_path(target),
                                                                             cairo_path_destroy);
  {
    const CairoState state(target);
    double left, top, right, bottom;
    cairo_path_extents(target, &left, &top, &right, &bottom);
    cairo_clip(target);
    // The frame is laid before the move and stays in place. By the even-odd rule the moved outline
    // becomes a hole in it, and the clip keeps the rest inside the figure. A width of (4, -3)
    // moves the hole right and up, which leaves 4 on the left and 3 at the bottom.
    cairo_rectangle(target, left - 1, top - 1, right - left + 2, bottom - top + 2);
    cairo_translate(target, width.X, width.Y);
    cairo_append_path(target, outline.get());
    cairo_set_fill_rule(target, CAIRO_FILL_RULE_EVEN_ODD);
    SetSource(target, color);
    cairo_fill(target);
  }
  cairo_append_path(target, outline.get());
}

}  // namespace

void RoundedBox(cairo_t* target, double x, double y, double width, double height, double radius) {
  // Two corners must fit on each side: a box of 100 by 16 with radius 12 gets 8.
  radius = std::min({radius, width / 2, height / 2});
  if (radius <= 0) return cairo_rectangle(target, x, y, std::max(width, 0.0), std::max(height, 0.0));
  constexpr double kQuarter = std::numbers::pi / 2;
  // Otherwise the first arc would be joined by a line to wherever the path ended before.
  cairo_new_sub_path(target);
  cairo_arc(target, x + width - radius, y + radius, radius, -kQuarter, 0);
  cairo_arc(target, x + width - radius, y + height - radius, radius, 0, kQuarter);
  cairo_arc(target, x + radius, y + height - radius, radius, kQuarter, 2 * kQuarter);
  cairo_arc(target, x + radius, y + radius, radius, 2 * kQuarter, 3 * kQuarter);
  cairo_close_path(target);
}

// Belongs before Set(): some kinds also write Radius, FillEnd or Fill, and would replace what an
// attribute had put there.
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
  } else if (kind == "path") {
    Figure = Kind::kPath;
  } else if (kind == "line") {
    Figure = Kind::kPath;
    Fill.A = 0;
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
  if (attribute == "area") return ReadNumbers(value, {&Area.Min.X, &Area.Min.Y, &Area.Max.X, &Area.Max.Y});
  if (attribute == "turn") return ReadNumber(value, Turn);
  if (attribute == "shade") return ReadShade(value, Shade, ShadeWidth);
  if (attribute == "d") {
    // The path stays text and is walked again at each painting; here the walk only checks it.
    Path = value;
    return PathWalk(nullptr, value).Go();
  }
  if (attribute != "icon" || !FindIcon(value)) return false;
  Icon = value;
  return true;
}

void Shape::Paint(cairo_t* target, Vec2 size) const {
  // A stroke lies inside the figure, so that a picture never loses its edge at its border.
  const bool isFree = Figure == Kind::kIcon || Figure == Kind::kPath;
  // Half of a stroke lies outside its line: a box 100 wide with stroke 4 and inset 3 has an edge
  // of 5 and a room of 90.
  const float edge = Inset + (isFree ? 0 : StrokeWidth / 2);
  const Vec2 room = Area.Size() * size - Vec2{2 * edge, 2 * edge};
  if (room.X <= 0 || room.Y <= 0) return;
  const CairoState state(target);
  Transform(target, In);
  const Vec2 middle = Area.Center() * size;
  // Area counts from the bottom, Cairo from the top: a centre at 0.75 of a height of 200 lies at y
  // = 50.
  cairo_translate(target, middle.X, size.Y - middle.Y);
  // Positive angles turn clockwise in Cairo, as y points down. Turning between the two moves keeps
  // the middle in place.
  if (Turn != 0) cairo_rotate(target, -Turn * std::numbers::pi / 180);
  cairo_translate(target, -room.X / 2, -room.Y / 2);
  Trace(target, room);
  PaintTraced(target, room);
}

void Shape::Trace(cairo_t* target, Vec2 room) const {
  cairo_new_path(target);
  switch (Figure) {
    case Kind::kBox: return RoundedBox(target, 0, 0, room.X, room.Y, Radius);
    case Kind::kGlow:
    case Kind::kOval: return Oval(target, 0, 0, room.X, room.Y);
    case Kind::kPolygon:
      // On an empty path the first cairo_line_to() only sets the starting point.
      for (const Vec2 point : Points) cairo_line_to(target, point.X * room.X, (1 - point.Y) * room.Y);
      return cairo_close_path(target);
    case Kind::kIcon: return IconPath(target, Icon, room);
    case Kind::kPath: PathWalk(target, Path).Go();
  }
}

void Shape::PaintTraced(cairo_t* target, Vec2 room) const {
  Rect colored{{}, room};
  // A path has units of its own and need not fill the room, so its gradient runs over what it
  // really covers.
  if (Figure == Kind::kPath) {
    double left, top, right, bottom;
    cairo_path_extents(target, &left, &top, &right, &bottom);
    colored = {{static_cast<float>(left), static_cast<float>(top)},
               {static_cast<float>(right), static_cast<float>(bottom)}};
  }
  SetFill(target, *this, colored);
  cairo_fill_preserve(target);
  if (ShadeWidth != Vec2{}) PaintShade(target, Shade, ShadeWidth);
  if (StrokeWidth > 0) {
    SetSource(target, Stroke);
    cairo_set_line_width(target, StrokeWidth);
    cairo_set_line_join(target, Figure == Kind::kBox ? CAIRO_LINE_JOIN_MITER : CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(target, CAIRO_LINE_CAP_ROUND);
    cairo_stroke(target);
  }
  // Restoring the state does not remove a path, and without a stroke it is still there.
  cairo_new_path(target);
}

void ShapePicture::Paint(cairo_t* target, Vec2 size) const {
  const CairoState state(target);
  // A drawing of 100 by 100 shown at 200 by 200 is laid out at 100 and doubled, so a stroke of 2
  // becomes 4. A frame is laid out at the real size.
  if (m_kind == Kind::kDrawing) cairo_scale(target, size.X / m_size.X, size.Y / m_size.Y);
  for (const Shape& shape : m_shapes) shape.Paint(target, m_kind == Kind::kDrawing ? m_size : size);
}

}  // namespace engine
