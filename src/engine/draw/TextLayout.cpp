#include "engine/draw/TextLayout.h"

#include <pango/pangocairo.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <pugixml.hpp>
#include <utility>

#include "core/Error.h"
#include "core/Log.h"
#include "core/Mistakes.h"
#include "engine/base/Resources.h"
#include "engine/base/XmlFile.h"
#include "engine/draw/Cairo.h"
#include "engine/draw/DroppedTextures.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/RichText.h"

namespace engine {
namespace {

float Units(int pango) { return static_cast<float>(pango) / PANGO_SCALE; }
int Pango(float units) { return static_cast<int>(std::lround(units * PANGO_SCALE)); }

struct Font {
  std::string Family = "Noto Sans";
  std::string Locale = "en";
  int Changes = 0;
};

Font& CurrentFont() {
  static Font font;
  return font;
}

std::vector<std::string>& Names() {
  static std::vector<std::string> names;
  return names;
}

void PaintSprite(cairo_t* target, PangoAttrShape* slot, gboolean onlyPath, gpointer) {
  if (onlyPath) return;
  double x = 0;
  double y = 0;
  cairo_get_current_point(target, &x, &y);
  const CairoState state(target);
  cairo_translate(target, x, y + Units(slot->ink_rect.y));
  FindPicture(static_cast<const char*>(slot->data))
      ->Paint(target, {Units(slot->ink_rect.width), Units(slot->ink_rect.height)});
}

PangoContext* Context() {
  static PangoContext* const context = [] {
    PangoContext* made = pango_font_map_create_context(pango_cairo_font_map_get_default());
    // A text must break the same way whatever the size of the screen on which it is painted.
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    pango_cairo_context_set_font_options(made, options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(made, FALSE);
    pango_cairo_context_set_shape_renderer(made, PaintSprite, nullptr, nullptr);
    return made;
  }();
  return context;
}

std::unique_ptr<PangoFontDescription, decltype(&pango_font_description_free)> Describe(const TextStyle& style) {
  std::unique_ptr<PangoFontDescription, decltype(&pango_font_description_free)> font(pango_font_description_new(),
                                                                                     pango_font_description_free);
  pango_font_description_set_family(font.get(), CurrentFont().Family.c_str());
  pango_font_description_set_weight(font.get(), style.Bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
  pango_font_description_set_absolute_size(font.get(), Pango(std::max(style.Size, 1.0f)));
  return font;
}

PangoAlignment PangoOf(Alignment align) {
  switch (align) {
    case Alignment::kCenter: return PANGO_ALIGN_CENTER;
    case Alignment::kRight: return PANGO_ALIGN_RIGHT;
    default: return PANGO_ALIGN_LEFT;
  }
}

// A picture inside a text is as high as a capital letter with its tail, and stands a little below the line.
PangoAttribute* SpriteSlot(const std::string& name, float size) {
  const Vec2 natural = FindPicture(name)->NaturalSize();
  const float height = size * 1.1f;
  const PangoRectangle room{0, Pango(-0.92f * size), Pango(height * natural.X / std::max(natural.Y, 1.0f)),
                            Pango(height)};
  return pango_attr_shape_new_with_data(&room, &room, const_cast<char*>(name.c_str()), nullptr, nullptr);
}

// Calls f with each line, its box and its base line.
template <class F>
void ForEachLine(PangoLayout* layout, F&& f) {
  PangoLayoutIter* at = pango_layout_get_iter(layout);
  do {
    PangoRectangle box;
    pango_layout_iter_get_line_extents(at, nullptr, &box);
    f(pango_layout_iter_get_line_readonly(at), box, pango_layout_iter_get_baseline(at));
  } while (pango_layout_iter_next_line(at));
  pango_layout_iter_free(at);
}

void ShowWithGradient(cairo_t* target, PangoLayout* layout, Color top, Color bottom) {
  ForEachLine(layout, [&](PangoLayoutLine* line, const PangoRectangle& box, int baseline) {
    // The line's box has room above and below its letters, so the gradient's end colours would not be seen there.
    const double upper = Units(box.y) + Units(box.height) * 0.2;
    const CairoPattern gradient(cairo_pattern_create_linear(0, upper, 0, Units(box.y) + Units(box.height) * 0.85));
    AddStop(gradient, 0, top);
    AddStop(gradient, 1, bottom);
    cairo_set_source(target, gradient.get());
    cairo_move_to(target, Units(box.x), Units(baseline));
    pango_cairo_show_layout_line(target, line);
  });
}

// How firmly a letter hangs on the one before it. A line ends only where there is no bond; where that leaves a line too
// wide, the weakest of its bonds go first. Those of a word hold unless TextStyle::BreaksWords says otherwise.
enum class Bond : std::uint8_t { kNone, kColor, kPhrase, kWord };

bool IsHiragana(gunichar letter) { return letter >= U'ぁ' && letter <= U'ゟ'; }
bool IsKatakana(gunichar letter) { return (letter >= U'ァ' && letter <= U'ヺ') || letter == U'ー'; }
bool IsKanji(gunichar letter) { return (letter >= U'一' && letter <= U'鿿') || letter == U'々'; }
bool IsOneOf(std::u32string_view letters, gunichar letter) { return letters.find(letter) != letters.npos; }

// Japanese has no spaces, but nearly all of its phrases end in hiragana or with a mark and go on with another script.
// `before` is the letter before `last`: the hiragana inside a word like 受け取る stands between two kanji.
bool EndsJapanesePhrase(gunichar before, gunichar last, gunichar next) {
  if (g_unichar_isspace(last) || IsOneOf(U"、。！？…：・", last)) return true;
  if (IsHiragana(next) || IsOneOf(U"おごっ", last)) return false;
  if (IsKanji(before) && IsKanji(next) && IsOneOf(U"いきぎしちびみりえけげせべめれ", last)) return false;
  return IsHiragana(last) || IsOneOf(U"」）", last);
}

// Pango would end a line after any Korean syllable, inside Japanese phrases and words from other languages, and before
// the Thai sign that repeats a word.
Bond BondBetween(gunichar before, gunichar last, gunichar next, const TextStyle& style) {
  const std::string& locale = CurrentFont().Locale;
  if (locale == "ja") {
    if (EndsJapanesePhrase(before, last, next)) return Bond::kNone;
    return style.WholeWords || (IsKatakana(last) && IsKatakana(next)) ? Bond::kWord : Bond::kPhrase;
  }
  if (style.WholeWords || locale == "ko") {
    return IsOneOf(U"·・", last) || g_unichar_isspace(last) || g_unichar_isspace(next) ? Bond::kNone : Bond::kWord;
  }
  return next == U'ๆ' ? Bond::kWord : Bond::kNone;
}

std::size_t NextLetter(std::string_view text, std::size_t at) {
  return static_cast<std::size_t>(g_utf8_next_char(&text[at]) - text.data());
}

// The bonds in a text, each at the first byte of its letter.
std::vector<Bond> BondsOf(const RichText& text, const TextStyle& style) {
  const std::string& letters = text.Letters;
  std::vector<Bond> bonds(letters.size() + 1);
  gunichar before = 0;
  for (std::size_t last = 0, next = 0; last < letters.size(); last = next) {
    next = NextLetter(letters, last);
    if (next == letters.size()) break;
    const gunichar letter = g_utf8_get_char(&letters[last]);
    bonds[next] = BondBetween(std::exchange(before, letter), letter, g_utf8_get_char(&letters[next]), style);
  }
  const auto tie = [&bonds](std::size_t begin, std::size_t end, Bond bond) {
    for (std::size_t at = begin + 1; at < end; ++at) bonds[at] = std::max(bonds[at], bond);
  };
  for (const TextRun& run : text.Runs) {
    if (run.Tint) tie(run.Begin, run.End, Bond::kColor);
  }
  if (CurrentFont().Locale == "ja") return bonds;  // which has found the words of names, too
  for (const std::string& name : Names()) {
    for (auto at = letters.find(name); at != letters.npos; at = letters.find(name, at + name.size())) {
      tie(at, at + name.size(), Bond::kWord);
    }
  }
  return bonds;
}

// Lays the text out with these attributes, which it takes over.
void SetAttributes(PangoLayout* layout, PangoAttrList* attributes, const TextStyle& style) {
  pango_layout_set_wrap(layout, PANGO_WRAP_WORD);
  pango_layout_set_attributes(layout, attributes);
  pango_attr_list_unref(attributes);
  if (!style.BreaksWords || pango_layout_get_width(layout) < 0) return;
  int width = 0;
  pango_layout_get_size(layout, &width, nullptr);
  if (width <= pango_layout_get_width(layout)) return;
  // PANGO_WRAP_WORD_CHAR can end the program when a line may end inside a letter, as before a skin colour that follows
  // no emoji, or inside a bond, as behind "|" or a zero-width space. The two other modes never do.
  int count = 0;
  const PangoLogAttr* places = pango_layout_get_log_attrs_readonly(layout, &count);
  const bool isSafe = std::none_of(places, places + count - 1, [](const PangoLogAttr& place) {
    return place.is_line_break && !place.is_char_break;
  });
  pango_layout_set_wrap(layout, isSafe ? PANGO_WRAP_WORD_CHAR : PANGO_WRAP_CHAR);
}

// Lets lines end only where there is no bond.
void SetBonds(PangoLayout* layout, const std::vector<Bond>& bonds, const TextStyle& style) {
  const PangoAttrFilterFunc isBond = [](PangoAttribute* attribute, gpointer) -> gboolean {
    return attribute->klass->type == PANGO_ATTR_ALLOW_BREAKS;
  };
  PangoAttrList* attributes = pango_attr_list_copy(pango_layout_get_attributes(layout));
  pango_attr_list_unref(pango_attr_list_filter(attributes, isBond, nullptr));
  const std::string_view text = pango_layout_get_text(layout);
  std::size_t begin = 0;
  for (std::size_t last = 0, next = 0; last < text.size(); last = next) {
    next = NextLetter(text, last);
    if (next < text.size() && bonds[next] != Bond::kNone) continue;
    if (begin < last) {
      PangoAttribute* whole = pango_attr_allow_breaks_new(FALSE);
      whole->start_index = static_cast<guint>(begin);
      whole->end_index = static_cast<guint>(next);
      pango_attr_list_insert(attributes, whole);
    }
    begin = next;
  }
  SetAttributes(layout, attributes, style);
}

// Takes the bonds of this kind out of each line that is too wide. Returns whether there were any.
bool Loosen(PangoLayout* layout, std::vector<Bond>& bonds, Bond bond) {
  bool isLooser = false;
  ForEachLine(layout, [&](PangoLayoutLine* line, const PangoRectangle& box, int) {
    if (box.width <= pango_layout_get_width(layout)) return;
    const auto begin = bonds.begin() + line->start_index;
    const auto end = begin + line->length;
    isLooser |= std::find(begin, end, bond) != end;
    std::replace(begin, end, bond, Bond::kNone);
  });
  return isLooser;
}

// Breaks the lines anew if one of them ends where a bond holds.
void MendLines(PangoLayout* layout, const RichText& text, const TextStyle& style) {
  if (!pango_layout_is_wrapped(layout)) return;
  std::vector<Bond> bonds = BondsOf(text, style);
  bool isTorn = false;
  ForEachLine(layout, [&](PangoLayoutLine* line, const PangoRectangle&, int) {
    isTorn |= bonds[static_cast<std::size_t>(line->start_index)] != Bond::kNone;
  });
  if (!isTorn) return;
  SetBonds(layout, bonds, style);
  for (const Bond bond : {Bond::kColor, Bond::kPhrase, Bond::kWord}) {
    if (bond == Bond::kWord && !style.BreaksWords) return;
    if (Loosen(layout, bonds, bond)) SetBonds(layout, bonds, style);
  }
}

}  // namespace

void SetTextLanguage(std::string_view language) {
  pugi::xml_document fonts;
  try {
    ReadXml(Resources::Folder() / "fonts.xml", fonts);
  } catch (const game::DataError& error) {
    return game::ReportMistake(error.what());
  }
  for (const pugi::xml_node font : fonts.child("fonts")) {
    if (font.attribute("language").value() != language) continue;
    CurrentFont() = {font.attribute("family").value(), font.attribute("locale").value(), CurrentFont().Changes + 1};
    return;
  }
  game::LogWarning("fonts.xml has no font for the language " + std::string(language));
}

void SetTextNames(std::vector<std::string> words) { Names() = std::move(words); }

int TextLanguage() { return CurrentFont().Changes; }

TextLayout::TextLayout(std::string_view text, const TextStyle& style, float width)
    : m_style(style),
      m_layout(pango_layout_new(Context()), [](PangoLayout* layout) { g_object_unref(layout); }),
      m_margin(std::ceil(style.Size * 0.25f + (style.Outline ? style.OutlineWidth : 0))) {
  PangoLayout* layout = m_layout.get();
  pango_layout_set_font_description(layout, Describe(style).get());
  pango_layout_set_alignment(layout, PangoOf(style.Align));
  pango_layout_set_spacing(layout, Pango(style.LineSpacing));
  if (style.Wrap && width > 0 && std::isfinite(width)) pango_layout_set_width(layout, Pango(width));
  SetRuns(text);

  PangoRectangle box;
  pango_layout_get_extents(layout, nullptr, &box);
  m_shift = Units(box.x);
  m_size = {Units(box.width), Units(box.height)};
}

TextLayout::~TextLayout() { DropTextures(*this); }

void TextLayout::SetRuns(std::string_view text) {
  // Pango takes nothing but whole characters, and other players' texts may hold anything.
  const std::unique_ptr<char, decltype(&g_free)> valid(g_utf8_make_valid(text.data(), static_cast<gssize>(text.size())),
                                                       g_free);
  RichText rich = m_style.Plain ? RichText{valid.get(), {}} : ReadTags(valid.get());
  pango_layout_set_text(m_layout.get(), rich.Letters.data(), static_cast<int>(rich.Letters.size()));

  PangoAttrList* attributes = pango_attr_list_new();
  const auto add = [attributes](PangoAttribute* attribute, const TextRun& run) {
    attribute->start_index = static_cast<guint>(run.Begin);
    attribute->end_index = static_cast<guint>(run.End);
    pango_attr_list_insert(attributes, attribute);
  };
  const TextRun whole{0, rich.Letters.size(), {}, {}, {}};
  add(pango_attr_language_new(pango_language_from_string(CurrentFont().Locale.c_str())), whole);
  m_sprites.reserve(rich.Runs.size());
  for (TextRun& run : rich.Runs) {
    if (run.Tint) {
      const auto wide = [](std::uint8_t part) { return static_cast<guint16>(part * 257); };
      add(pango_attr_foreground_new(wide(run.Tint->R), wide(run.Tint->G), wide(run.Tint->B)), run);
      add(pango_attr_foreground_alpha_new(std::max<guint16>(wide(run.Tint->A), 1)), run);
    }
    if (run.Size) add(pango_attr_size_new_absolute(Pango(*run.Size)), run);
    if (run.Sprite.empty()) continue;
    m_sprites.push_back(std::move(run.Sprite));
    add(SpriteSlot(m_sprites.back(), run.Size.value_or(m_style.Size)), run);
  }
  SetAttributes(m_layout.get(), attributes, m_style);
  MendLines(m_layout.get(), rich, m_style);
}

int TextLayout::LineCount() const { return pango_layout_get_line_count(m_layout.get()); }

void TextLayout::Paint(cairo_t* target, Vec2) const {
  cairo_translate(target, m_margin, m_margin);
  PaintText(target);
}

void TextLayout::PaintText(cairo_t* target) const {
  const CairoState state(target);
  cairo_translate(target, -m_shift, 0);
  PangoLayout* layout = m_layout.get();
  if (m_style.Outline) {
    cairo_move_to(target, 0, 0);
    pango_cairo_layout_path(target, layout);
    SetSource(target, *m_style.Outline);
    cairo_set_line_width(target, 2 * m_style.OutlineWidth);
    cairo_set_line_join(target, CAIRO_LINE_JOIN_ROUND);
    cairo_stroke(target);
  }
  if (m_style.TintEnd) return ShowWithGradient(target, layout, m_style.Tint, *m_style.TintEnd);
  SetSource(target, m_style.Tint);
  cairo_move_to(target, 0, 0);
  pango_cairo_show_layout(target, layout);
}

Rect TextLayout::CaretAt(std::size_t byte) const {
  PangoRectangle caret;
  pango_layout_get_cursor_pos(m_layout.get(), static_cast<int>(byte), &caret, nullptr);
  const Vec2 top{Units(caret.x) - m_shift, Units(caret.y)};
  return {top, top + Vec2{0, Units(caret.height)}};
}

std::size_t TextLayout::ByteAt(Vec2 place) const {
  int byte = 0;
  int after = 0;
  pango_layout_xy_to_index(m_layout.get(), Pango(place.X + m_shift), Pango(place.Y), &byte, &after);
  const char* text = pango_layout_get_text(m_layout.get());
  return static_cast<std::size_t>(g_utf8_offset_to_pointer(text + byte, after) - text);
}

}  // namespace engine
