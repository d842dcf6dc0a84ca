/*
 * Breaks a text into lines, makes it smaller until it fits, and draws it. The result is kept in
 * m_layout and m_scale; Layout() makes it anew when the text, the style, the room or the language
 * has changed. Drawing and the caret functions call Layout() first and then Corner(), which says
 * where the text lies in the node. A text with a key comes from the shared source and is fetched
 * again when the label is shown in another language.
 */
#include "engine/controls/Label.h"

#include <utility>

#include "engine/draw/Painter.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

const RegisterElement<Label> kText("text");

constexpr float kSmallestScale = 0.4f;

// A static inside a function is made at its first use, so the source exists even for code that
// runs before main().
TextSource& Source() {
  static TextSource source;
  return source;
}

}  // namespace

void SetTextSource(TextSource source) { Source() = std::move(source); }
bool HasText(std::string_view key) { return Source().Has(key); }

void Label::Read(Attributes& in) {
  in("text", m_text)("plain", m_style.Plain);
  if (in.Has("key")) {
    in.TextKey("key", m_key);
    m_text = Source().Get(m_key);
    m_textLanguage = TextLanguage();
  }
  in("font", m_style.Size)("tint", m_tint)("bold", m_style.Bold)("wrap", m_style.Wrap)("shrink", m_shrinks);
  in("whole-words", m_style.WholeWords);
  in("line-spacing", m_style.LineSpacing)("outline-width", m_style.OutlineWidth);
  in("align", m_style.Align,
     {{"left", Alignment::kLeft}, {"center", Alignment::kCenter}, {"right", Alignment::kRight}});
  in("valign", m_vertical,
     {{"top", VerticalAlignment::kTop},
      {"middle", VerticalAlignment::kMiddle},
      {"bottom", VerticalAlignment::kBottom}});
  for (const auto& [name, color] : {std::pair{"outline", &m_style.Outline}, {"tint-end", &m_style.TintEnd}}) {
    // These colours are optional values: emplace() makes one only when the attribute is there, and
    // the reader then fills it.
    if (in.Has(name)) in(name, color->emplace());
  }
}

void Label::OnShow(bool) {
  if (m_key.empty() || m_textLanguage == TextLanguage()) return;
  // SetText() forgets the key, so it is taken out before and put back after. Otherwise the next
  // change of language would find no key.
  const std::string key = std::exchange(m_key, {});
  SetText(Source().Get(key));
  m_key = key;
  m_textLanguage = TextLanguage();
}

void Label::SetText(std::string_view text) {
  // Happens even if the text is the same, so that OnShow() does not later replace a text that was
  // set directly.
  m_key.clear();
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
  m_layout.reset();
}

void Label::SetShrinks(bool shrinks) {
  m_shrinks = shrinks;
  m_layout.reset();
  GetNode().MarkLayout();
}

TextStyle Label::DrawnStyle() const {
  TextStyle style = m_style;
  style.Tint = {m_tint.R, m_tint.G, m_tint.B, 255};  // without the alpha, so that a text that fades keeps its texture
  // A label that shrinks keeps its words whole at first; MakeLayout() turns the breaking on where
  // that is not enough.
  style.BreaksWords = !m_shrinks;
  return style;
}

const TextLayout& Label::Layout() {
  const Vec2 room = GetNode().Size();
  TextStyle style = DrawnStyle();
  // Without this line a layout whose words had to be broken would differ from the style each time,
  // and be made again at each draw.
  if (m_layout) style.BreaksWords = m_layout->Style().BreaksWords;  // MakeLayout() has decided this one
  if (!m_layout || m_layoutRoom != room || m_layoutLanguage != TextLanguage() || m_layout->Style() != style) {
    MakeLayout(room);
  }
  return *m_layout;
}

void Label::MakeLayout(Vec2 room) {
  m_layoutRoom = room;
  m_layoutLanguage = TextLanguage();
  // A line's height includes some air, so a text that is only a little too high still fits.
  const auto fits = [&](Vec2 size) {
    // A room of 0 sets no limit in its direction. A text 60 high fits into 50, since 60 * 0.8 is
    // 48.
    return (room.X <= 0 || size.X <= room.X + 1) && (room.Y <= 0 || size.Y * 0.8f <= room.Y);
  };
  // Smaller letters leave room for more of them in a line, so the lines are broken anew at each size.
  TextStyle style = DrawnStyle();
  m_scale = 1;
  m_layout = std::make_unique<TextLayout>(m_text, style, room.X);
  // Players type words that are too long for a line even in the smallest letters. Only such words are broken.
  if (room.X > 0 && !style.BreaksWords && m_layout->Size().X * kSmallestScale > room.X) {
    // In a room 100 wide, a line of 300 would still take 120 at the scale 0.4, so its words are
    // broken.
    style.BreaksWords = true;
    m_layout = std::make_unique<TextLayout>(m_text, style, room.X);
  }
  // The scale is checked before each step, so the last one can end just below the limit: 13 steps
  // lead to about 0.39.
  while (m_shrinks && m_scale > kSmallestScale && !fits(m_layout->Size() * m_scale)) {
    m_scale *= 0.93f;
    // The layout measures in letters of full size, so the room is divided by the scale: at 0.5, a
    // room of 100 holds lines of 200.
    m_layout = std::make_unique<TextLayout>(m_text, style, room.X / m_scale);
  }
}

// Reads m_layout and m_scale as they are, so Layout() has to be called before it.
Vec2 Label::Corner() const {
  const Rect room = GetNode().LocalRect();
  const Vec2 size = m_layout->Size() * m_scale;
  Vec2 corner{room.Min.X, room.Max.Y};
  if (m_style.Align == Alignment::kCenter) corner.X = room.Center().X - size.X / 2;
  if (m_style.Align == Alignment::kRight) corner.X = room.Max.X - size.X;
  if (m_vertical == VerticalAlignment::kMiddle) corner.Y = room.Center().Y + size.Y / 2;
  if (m_vertical == VerticalAlignment::kBottom) corner.Y = room.Min.Y + size.Y;
  return corner;
}

void Label::OnDraw(Painter& painter) {
  if (m_text.empty()) return;
  const TextLayout& layout = Layout();
  // The alpha is given here because DrawnStyle() leaves it out of the layout.
  painter.Draw(layout, Corner(), m_scale, m_tint.A);
}

Rect Label::CaretAt(std::size_t byte) {
  const Rect caret = Layout().CaretAt(byte);
  const Vec2 corner = Corner();
  // The layout counts downwards and the node upwards, so the caret's Max.Y becomes the lower edge.
  return {{corner.X + caret.Min.X * m_scale, corner.Y - caret.Max.Y * m_scale},
          {corner.X + caret.Max.X * m_scale, corner.Y - caret.Min.Y * m_scale}};
}

std::size_t Label::ByteAt(Vec2 place) {
  const TextLayout& layout = Layout();
  const Vec2 corner = Corner();
  // Undoes the steps of CaretAt(): takes off the corner, turns Y round, and divides by the scale.
  return layout.ByteAt(Vec2{place.X - corner.X, corner.Y - place.Y} * (1 / m_scale));
}

// Measures at full size with a layout of its own, so the one kept for drawing stays as it is.
std::optional<Vec2> Label::PreferredSize(float width) { return TextLayout(m_text, DrawnStyle(), width).Size(); }

}  // namespace engine
