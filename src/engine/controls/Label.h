#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/controls/Visual.h"
#include "engine/draw/TextLayout.h"

namespace engine {

// A text.
//
//   <text key="ui_main_03" font="28" tint="#FFE9B0" align="center" valign="middle" bold="true" outline="black"/>
//
// It breaks its lines at the node's width. What is still too large for the node is drawn smaller, since the same text
// is longer in other languages; shrink="false" lets it hang out. whole-words="true" is for names (TextStyle).
class Label : public Visual {
 public:
  void Read(Attributes& in) override;
  void OnShow(bool first) override;
  void OnDraw(Painter& painter) override;
  std::optional<Vec2> PreferredSize(float width) override;

  const std::string& GetText() const { return m_text; }
  void SetText(std::string_view text);
  // Colours each line from one colour at its top to another at its bottom.
  void SetGradient(Color top, Color bottom);
  // The place of a caret before this byte of a plain text, and the byte nearest to a place. Both places are in the
  // node's space.
  Rect CaretAt(std::size_t byte);
  std::size_t ByteAt(Vec2 place);
  const TextStyle& Style() const { return m_style; }
  void SetStyle(const TextStyle& style);
  void SetShrinks(bool shrinks);

 private:
  enum class VerticalAlignment { kTop, kMiddle, kBottom };

  TextStyle DrawnStyle() const;
  // The text as it is drawn, its lines broken for the node's present size.
  const TextLayout& Layout();
  void MakeLayout(Vec2 room);
  // Where the upper left corner of the drawn text lies.
  Vec2 Corner() const;

  std::string m_text;
  std::string m_key;  // the text's key, unless another text was set since
  int m_textLanguage = 0;
  TextStyle m_style;
  VerticalAlignment m_vertical = VerticalAlignment::kMiddle;
  bool m_shrinks = true;
  std::unique_ptr<TextLayout> m_layout;
  Vec2 m_layoutRoom;
  float m_scale = 1;  // how much smaller than asked the text is drawn
  int m_layoutLanguage = 0;
};

// Where the text of an attribute key="..." comes from. Labels ask when they are made, and again when they are shown in
// another language. Without a source every key exists and is its own text.
struct TextSource {
  std::function<std::string(std::string_view key)> Get = [](std::string_view key) { return std::string(key); };
  std::function<bool(std::string_view key)> Has = [](std::string_view) { return true; };
};
void SetTextSource(TextSource source);
bool HasText(std::string_view key);

}  // namespace engine
