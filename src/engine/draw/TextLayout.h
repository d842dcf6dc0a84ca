#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Color.h"
#include "engine/draw/Artwork.h"

struct _PangoLayout;

namespace engine {

enum class Alignment { kLeft, kCenter, kRight };

struct TextStyle {
  float Size = 26;  // units
  Color Tint;
  std::optional<Color> TintEnd;  // the colour at the lower edge of each line, when it changes on the way down
  std::optional<Color> Outline;
  float OutlineWidth = 2;
  float LineSpacing = 0;  // units between the lines, on top of what the font has
  Alignment Align = Alignment::kLeft;
  bool Bold = false;
  bool Wrap = true;         // false: one line, however long
  bool BreaksWords = true;  // also breaks a word that is longer than the line
  bool WholeWords = false;  // no line ends inside a word, in any language: for names
  bool Plain = false;       // shows tags as text: for whatever other players typed

  bool operator==(const TextStyle&) const = default;
};

// The language decides which font, and which form of a Chinese character, is shown: "kr", "jp", "en", "tw", "id", "th",
// "vi", as content/fonts.xml lists them. Texts on the screen change their letters, but not the room that they take:
// set it before the screens are built.
void SetTextLanguage(std::string_view language);
// The words of the game's names, in that language. No line ends inside them, although no dictionary has them: Thai and
// Chinese have no spaces, so a line would end anywhere in a foreign name.
void SetTextNames(std::vector<std::string> words);
// Changes with each change of the language, for whoever keeps a layout.
int TextLanguage();

// A text with its lines broken: size and places are known at once, painting can wait. A coloured stretch is the name of
// a button or a place, so it stays whole where it fits into a line.
class TextLayout : public Artwork {
 public:
  // Without a width, lines end only where the text says so.
  TextLayout(std::string_view text, const TextStyle& style, float width = 0);
  ~TextLayout() override;

  // The room that the text takes; never more than the given width, unless one letter is wider, or a word or line that
  // the style keeps whole.
  Vec2 Size() const { return m_size; }
  int LineCount() const;
  const TextStyle& Style() const { return m_style; }

  // How much the picture is larger than the text on each side, for outlines and tails of letters.
  float Margin() const { return m_margin; }
  Vec2 NaturalSize() const override { return m_size + Vec2{2 * m_margin, 2 * m_margin}; }
  void Paint(_cairo* target, Vec2 size) const override;
  // Paints only the text, with its upper left corner at (0, 0).
  void PaintText(_cairo* target) const;

  // A caret before this byte of a plain text; y counts down from the upper edge.
  Rect CaretAt(std::size_t byte) const;
  // The byte before which a finger at this place would put the caret.
  std::size_t ByteAt(Vec2 place) const;

 private:
  void SetRuns(std::string_view text);

  TextStyle m_style;
  std::vector<std::string> m_sprites;  // names of pictures in the text, to which the layout points
  std::unique_ptr<_PangoLayout, void (*)(_PangoLayout*)> m_layout;
  Vec2 m_size;
  float m_shift = 0;  // the layout is as wide as allowed, the text only as wide as needed
  float m_margin = 0;
};

}  // namespace engine
