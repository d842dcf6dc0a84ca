/*
 * Edits UTF-8 text that the label on the same node displays. Letters, keys and touches change
 * m_text and m_caret, a byte offset into it, and ShowText() passes a changed text on to the label.
 * Letters that an input method has not finished wait in m_composed and enter the text through
 * OnText(). Places go through ShownCaret() and ByteAt(), since a masked field shows one star for
 * each letter and its offsets differ from those in m_text.
 */
#include "engine/controls/InputField.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/FrameLoop.h"
#include "engine/Guard.h"
#include "engine/controls/Label.h"
#include "engine/draw/Painter.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

const RegisterElement<Label, InputField> kInput("input");

constexpr float kHintAlpha = 0.45f;

// In UTF-8 the bytes after a letter's first one have the form 10xxxxxx, so the two top bits are
// enough to tell.
bool IsContinued(char letter) { return (static_cast<unsigned char>(letter) & 0xC0) == 0x80; }

// The UTF-16 units of the letter that begins with this UTF-8 byte, 0 for a byte in the middle of a letter. Letters
// beyond the first 65,536 take two units.
int Utf16Units(char first) { return IsContinued(first) ? 0 : static_cast<unsigned char>(first) >= 0xF0 ? 2 : 1; }

// Goes back to the first byte of the letter before, and stays at 0. Behind a single letter of
// three bytes it goes from 3 over 2 and 1 to 0.
std::size_t Before(std::string_view text, std::size_t byte) {
  while (byte > 0 && IsContinued(text[--byte])) {
  }
  return byte;
}

// At the end of the text it returns the same place, so a delete there removes nothing.
std::size_t After(std::string_view text, std::size_t byte) {
  if (byte < text.size()) ++byte;
  while (byte < text.size() && IsContinued(text[byte])) ++byte;
  return byte;
}

}  // namespace

int Utf16Length(std::string_view text) {
  int length = 0;
  for (const char letter : text) length += Utf16Units(letter);
  return length;
}

void InputField::Read(Attributes& in) {
  in("limit", m_limit)("multiline", m_isMultiline)("masked", m_isMasked)("hint", m_hint)("enabled", m_enabled);
  in.Event("change", OnChange).Event("done", OnDone);
}

void InputField::OnCreate() {
  Label& label = *GetNode().Get<Label>();
  TextStyle style = label.Style();
  // The label's CaretAt() and ByteAt() count the bytes of a plain text, so the field depends on
  // this setting.
  style.Plain = true;
  style.Wrap = m_isMultiline;
  label.SetStyle(style);
  label.SetShrinks(!m_isMultiline);
  // The label's own text becomes the first content. It passes through the limit like any other,
  // but no listener is called.
  SetSilently(label.GetText());
}

void InputField::OnHide() {
  if (Input::Create().HasFocus(*this)) Input::Create().ClearFocus();
}

// --- The text

void InputField::SetText(std::string_view text) {
  const std::string before = m_text;
  SetSilently(text);
  // Compares what is left after the limit, so a text that is cut back to the old one tells nobody.
  if (m_text != before) Call(GetNode(), OnChange, m_text);
}

void InputField::SetSilently(std::string_view text) {
  // The listener may shorten the text before the caret, as a checker of typed names does. What lies behind the caret
  // stays there.
  const std::size_t behind = m_text.size() - m_caret;
  m_text = Allowed(text, m_limit > 0 ? m_limit : std::numeric_limits<int>::max());
  // With "abcd" and the caret before "d", one byte lies behind it; the new text "abd" puts the
  // caret at 3 - 1 = 2. If the new text is shorter than the part behind, the caret goes to 0. The
  // loop below leaves the middle of a letter.
  m_caret = m_text.size() - std::min(behind, m_text.size());
  while (m_caret > 0 && m_caret < m_text.size() && IsContinued(m_text[m_caret])) --m_caret;
  ShowText();
}

// Copies whole letters, so the limit cannot cut one in two. Control characters are dropped and use
// up no room, except for the line break of a multiline field.
std::string InputField::Allowed(std::string_view letters, int room) const {
  std::string allowed;
  for (std::size_t at = 0; at < letters.size();) {
    const std::size_t next = After(letters, at);
    const bool isControl = static_cast<unsigned char>(letters[at]) < ' ';
    if (!isControl || (m_isMultiline && letters[at] == '\n')) {
      room -= Utf16Units(letters[at]);
      // A letter of two units with only one left ends the copying, even if a smaller letter after
      // it would fit.
      if (room < 0) break;
      allowed += letters.substr(at, next - at);
    }
    at = next;
  }
  return allowed;
}

void InputField::Replace(std::size_t begin, std::size_t end, std::string_view letters) {
  const std::string before = m_text;
  m_text.erase(begin, end - begin);
  // Measured after the erasing, so the letters that are replaced make room for the new ones.
  const int room = m_limit > 0 ? m_limit - Utf16Length(m_text) : std::numeric_limits<int>::max();
  const std::string added = Allowed(letters, room);
  m_text.insert(begin, added);
  m_caret = begin + added.size();
  ShowText();
  // The listener gets a copy, since it may set the text of this field and so change m_text during
  // the call.
  if (m_text != before) Call(GetNode(), OnChange, std::string(m_text));
}

void InputField::OnText(std::string_view letters) {
  // Cleared first, or ShowText() would show the unfinished letters beside the finished ones.
  m_composed.clear();
  Replace(m_caret, m_caret, letters);
}

void InputField::OnCompose(std::string_view letters) {
  m_composed = letters;
  ShowText();
}

void InputField::OnKey(TextKey key) {
  // While an input method puts letters together, the keys belong to it.
  if (!m_composed.empty()) return;
  m_touchedAt = Frames().RealTime();
  Label& label = *GetNode().Get<Label>();
  // Aims one caret height above or below the middle of the caret and takes the byte shown there. Y
  // grows upwards in the node's space, so a line up is +1.
  const auto step = [&](float lines) {
    const Rect caret = label.CaretAt(ShownCaret());
    m_caret = ByteAt(caret.Center() + Vec2{0, lines * caret.Size().Y});
  };
  switch (key) {
    case TextKey::kBackspace: return Replace(Before(m_text, m_caret), m_caret, {});
    case TextKey::kDelete: return Replace(m_caret, After(m_text, m_caret), {});
    case TextKey::kLeft: m_caret = Before(m_text, m_caret); return;
    case TextKey::kRight: m_caret = After(m_text, m_caret); return;
    case TextKey::kUp: return step(1);
    case TextKey::kDown: return step(-1);
    case TextKey::kHome: m_caret = 0; return;
    case TextKey::kEnd: m_caret = m_text.size(); return;
    case TextKey::kEnter: return m_isMultiline ? OnText("\n") : Input::Create().ClearFocus();
  }
}

// --- The finger and the look

void InputField::SetEnabled(bool enabled) {
  m_enabled = enabled;
  if (!enabled) OnHide();
}

bool InputField::Covers(Vec2 place) const { return GetNode().LocalRect().Contains(place); }

bool InputField::Takes(Touch touch) const { return m_enabled && touch == Touch::kClick; }

void InputField::OnTouch(Touch, const TouchEvent& event) {
  if (!m_composed.empty()) return;  // the caret stays with the unfinished letters
  // Focus() puts the caret at the end, so the touched place has to be applied after it.
  Focus();
  if (!m_text.empty()) m_caret = ByteAt(GetNode().ToWorld().Inverse()(event.Position));
}

void InputField::Focus() {
  Input::Create().SetFocus(this, GetNode().WorldRect());
  m_caret = m_text.size();
}

// The letters are added before OnDone is called, so that it gets them too. They are passed as a
// copy, because OnText() clears m_composed before it uses what it was given.
void InputField::OnFocus(bool focused) {
  // Unfinished letters are kept when the field loses the focus, since the player sees them in it.
  if (!focused && !m_composed.empty()) OnText(std::string(m_composed));
  m_touchedAt = Frames().RealTime();
  ShowText();
  if (!focused) Call(GetNode(), OnDone, std::string(m_text));
}

void InputField::ShowText() {
  m_touchedAt = Frames().RealTime();
  const bool showsHint = m_text.empty() && m_composed.empty() && !Input::Create().HasFocus(*this);
  Label& label = *GetNode().Get<Label>();
  // The alpha starts from 255 at each call; otherwise the hint would fade further each time it is
  // shown.
  label.SetTint(Color{label.Tint().R, label.Tint().G, label.Tint().B, 255}.Faded(showsHint ? kHintAlpha : 1));
  label.SetText(showsHint ? m_hint : Shown(m_text.substr(0, m_caret) + m_composed + m_text.substr(m_caret)));
}

std::string InputField::Shown(std::string_view letters) const {
  if (!m_isMasked) return std::string(letters);
  // All bytes less those in the middle of a letter: a letter of three bytes gives 3 - 2 = 1 star.
  return std::string(letters.size() - static_cast<std::size_t>(std::ranges::count_if(letters, IsContinued)), '*');
}

std::size_t InputField::ShownCaret() const { return Shown(std::string_view(m_text).substr(0, m_caret)).size(); }

std::size_t InputField::ByteAt(Vec2 place) const {
  const std::size_t shown = GetNode().Get<Label>()->ByteAt(place);
  if (!m_isMasked) return std::min(shown, m_text.size());
  std::size_t byte = 0;
  // One star is one letter, so this walks as many letters through m_text. After() stops at the end
  // if there are more stars than letters.
  for (std::size_t star = 0; star < shown; ++star) byte = After(m_text, byte);
  return byte;
}

void InputField::OnDraw(Painter& painter) {
  const double sinceTouched = Frames().RealTime() - m_touchedAt;
  // The caret blinks: it shows for the first half of each second since m_touchedAt, which edits
  // and keys set anew so that it is visible at once.
  if (!Input::Create().HasFocus(*this) || std::fmod(sinceTouched, 1.0) > 0.5) return;
  Label& label = *GetNode().Get<Label>();
  const Rect caret = label.CaretAt(ShownCaret() + Shown(m_composed).size());
  painter.Fill({{caret.Min.X - 1, caret.Min.Y}, {caret.Min.X + 1, caret.Max.Y}}, label.Tint());
  if (m_composed.empty()) return;
  // Underlines the unfinished letters, from the place where they begin to the caret behind them.
  const Rect start = label.CaretAt(ShownCaret());
  painter.Fill({start.Min, {caret.Min.X, start.Min.Y + 2}}, label.Tint());
}

}  // namespace engine
