/*
 * Draws a text inside its node's rectangle and answers where letters lie in it. Layout() builds
 * the measured text when it is first needed and keeps it until the text, the style, the width, the
 * tint or the language differs. Place() then finds its scale and its top left corner. Drawing,
 * CaretAt() and ByteAt() all go through these two steps, so a caret stands where the letters are
 * drawn.
 */
#include "engine/Label.h"

#include <algorithm>

#include "engine/Attributes.h"
#include "engine/Blueprint.h"
#include "engine/Painter.h"

namespace engine {
namespace {

const RegisterElement<Label> kText("text");

constexpr float kSmallestScale = 0.4f;

// A text that fades keeps its texture.
Color Opaque(Color color) { return {color.R, color.G, color.B, 255}; }

// Until SetTextSource() is called, a key stands for itself, so a label shows its bare key.
std::function<std::string(std::string_view)>& TextSource() {
  static std::function<std::string(std::string_view)> source = [](std::string_view key) { return std::string(key); };
  return source;
}

}  // namespace

void SetTextSource(std::function<std::string(std::string_view key)> source) { TextSource() = std::move(source); }

void Label::Read(Attributes& in) {
  in("text", m_text)("plain", m_style.Plain);
  // The key is looked up once and replaces what "text" gave. A source that is set later does not
  // reach labels that have been read already.
  if (in.Has("key")) m_text = TextSource()(in.Text("key"));
  in("font", m_style.Size)("tint", m_tint)("bold", m_style.Bold)("wrap", m_style.Wrap)("shrink", m_shrinks);
  in("line-spacing", m_style.LineSpacing)("outline-width", m_style.OutlineWidth);
  in("align", m_style.Align,
     {{"left", Alignment::kLeft}, {"center", Alignment::kCenter}, {"right", Alignment::kRight}});
  in("valign", m_vertical,
     {{"top", VerticalAlignment::kTop},
      {"middle", VerticalAlignment::kMiddle},
      {"bottom", VerticalAlignment::kBottom}});
  for (const auto& [name, color] : {std::pair{"outline", &m_style.Outline}, {"tint-end", &m_style.TintEnd}}) {
    // emplace() makes a colour even where none is wanted, so the attribute must be there first.
    if (in.Has(name)) in(name, color->emplace());
  }
}

void Label::SetText(std::string_view text) {
  if (m_text == text) return;
  m_text = text;
  m_layout.reset();
  GetNode().MarkLayout();
}

void Label::SetStyle(const TextStyle& style) {
  m_style = style;
  m_layout.reset();
  GetNode().MarkLayout();
}

void Label::SetGradient(Color top, Color bottom) {
  m_tint = top;
  m_style.TintEnd = bottom;
  // Layout() compares only the tint, so a new lower colour needs this reset. Colours change no
  // size, so the node's layout stays.
  m_layout.reset();
}

// The reference holds only until the layout is built again or reset. A width of 0 stands for a
// text that does not wrap.
const TextLayout& Label::Layout() {
  const float width = m_style.Wrap ? GetNode().Size().X : 0;
  if (m_layout && m_layoutWidth == width && m_layout->Style().Tint == Opaque(m_tint) &&
      m_layoutLanguage == TextLanguage()) {
    return *m_layout;
  }
  m_style.Tint = Opaque(m_tint);
  m_layoutWidth = width;
  m_layoutLanguage = TextLanguage();
  m_layout = std::make_unique<TextLayout>(m_text, m_style, width);
  return *m_layout;
}

// A text of 400 x 60 that shrinks into a room of 200 x 50 gets the scale 0.5 from its width; its
// height counts as 48 and fits. It is then 200 x 30, and in the middle its top lies 15 above the
// centre.
Label::Spot Label::Place(const TextLayout& layout) const {
  const Rect room = GetNode().LocalRect();
  Vec2 size = layout.Size();
  Spot spot;
  if (m_shrinks && room.Size().X > 0 && size.X > room.Size().X) spot.Scale = room.Size().X / size.X;
  // A line's height has some air of its own, so a little too high is not too high.
  if (m_shrinks && room.Size().Y > 0 && size.Y * 0.8f > room.Size().Y) {
    spot.Scale = std::min(spot.Scale, room.Size().Y / (size.Y * 0.8f));
  }
  // Comes after both limits, so a text that would need a smaller scale sticks out of its room.
  spot.Scale = std::max(spot.Scale, kSmallestScale);
  size = size * spot.Scale;
  switch (m_style.Align) {
    case Alignment::kLeft: spot.Corner.X = room.Min.X; break;
    case Alignment::kCenter: spot.Corner.X = room.Center().X - size.X / 2; break;
    case Alignment::kRight: spot.Corner.X = room.Max.X - size.X; break;
  }
  switch (m_vertical) {
    case VerticalAlignment::kTop: spot.Corner.Y = room.Max.Y; break;
    case VerticalAlignment::kMiddle: spot.Corner.Y = room.Center().Y + size.Y / 2; break;
    case VerticalAlignment::kBottom: spot.Corner.Y = room.Min.Y + size.Y; break;
  }
  return spot;
}

void Label::OnDraw(Painter& painter) {
  if (m_text.empty()) return;
  const TextLayout& layout = Layout();
  const Spot spot = Place(layout);
  painter.Draw(layout, spot.Corner, spot.Scale, m_tint.A);
}

Rect Label::CaretAt(std::size_t byte) {
  const TextLayout& layout = Layout();
  const Spot spot = Place(layout);
  const Rect caret = layout.CaretAt(byte);
  // The layout counts Y down from its top and the node counts it up, so the caret's Max.Y becomes
  // the lower edge.
  return {{spot.Corner.X + caret.Min.X * spot.Scale, spot.Corner.Y - caret.Max.Y * spot.Scale},
          {spot.Corner.X + caret.Max.X * spot.Scale, spot.Corner.Y - caret.Min.Y * spot.Scale}};
}

std::size_t Label::ByteAt(Vec2 place) {
  const TextLayout& layout = Layout();
  const Spot spot = Place(layout);
  // The way back from CaretAt(). The scale is never below kSmallestScale, so the division holds.
  return layout.ByteAt(Vec2{place.X - spot.Corner.X, spot.Corner.Y - place.Y} * (1 / spot.Scale));
}

std::optional<Vec2> Label::PreferredSize(float width) {
  // Most labels in a layout are asked with the width that they have already.
  if (m_layout && width == m_layoutWidth) return m_layout->Size();
  // Measures with a layout of its own, so that asking about another width does not throw away the
  // one that is drawn.
  return TextLayout(m_text, m_style, width).Size();
}

}  // namespace engine
