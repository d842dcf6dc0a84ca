#pragma once

#include <string>
#include <string_view>

#include "engine/Component.h"
#include "engine/Input.h"
#include "engine/Touch.h"
#include "engine/look/Attributes.h"

namespace engine {

// The length of a text in UTF-16 units, as the server counts it.
int Utf16Length(std::string_view text);

// A text that the player writes. Shown by the label on the same node, whose attributes give its look.
//
//   <input size="400 60" font="28" limit="12" hint="Your name" change="OnChangeName" done="OnNameDone"/>
//
// With masked="true" it shows a star for each letter.
class InputField : public Component, public TouchTarget, public TextTarget {
 public:
  void Read(Attributes& in) override;
  void OnCreate() override;
  void OnHide() override;
  void OnDraw(Painter& painter) override;
  bool Covers(Vec2 place) const override;
  bool Takes(Touch touch) const override;
  void OnTouch(Touch touch, const TouchEvent& event) override;

  void OnText(std::string_view letters) override;
  void OnCompose(std::string_view letters) override;
  void OnKey(TextKey key) override;
  void OnFocus(bool focused) override;

  const std::string& GetText() const { return m_text; }
  // Tells the listener when the text changes by it. A text that is too long is cut.
  void SetText(std::string_view text);
  void SetSilently(std::string_view text);
  void SetEnabled(bool enabled);
  void SetLimit(int limit) { m_limit = limit; }
  bool IsMultiline() const { return m_isMultiline; }
  void Focus();

  Listener<const std::string&> OnChange;
  // Called when the player leaves the field.
  Listener<const std::string&> OnDone;

 private:
  void Replace(std::size_t begin, std::size_t end, std::string_view letters);
  std::string Allowed(std::string_view letters, int room) const;
  void ShowText();
  std::string Shown(std::string_view letters) const;
  // The place of the caret in the label's text, and the byte of m_text that is shown at a place of the node.
  std::size_t ShownCaret() const;
  std::size_t ByteAt(Vec2 place) const;

  std::string m_text;
  std::string m_composed;  // letters of an input method that are shown at the caret, but are no part of the text yet
  std::size_t m_caret = 0;
  std::string m_hint;
  int m_limit = 0;  // UTF-16 units, as the server counts; 0: none
  bool m_isMultiline = false;
  bool m_isMasked = false;
  bool m_enabled = true;
  double m_touchedAt = 0;
};

}  // namespace engine
