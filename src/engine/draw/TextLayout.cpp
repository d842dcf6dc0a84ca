#include "engine/draw/TextLayout.h"

#include <pango/pangocairo.h>

#include <algorithm>
#include <cmath>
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

// Calls f with each line, the upper edge of its letters and their height.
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

bool IsKatakana(gunichar letter) { return (letter >= U'ァ' && letter <= U'ヺ') || letter == U'ー'; }

// Whether no line may end between two letters. Pango would end one after any Korean syllable, inside Japanese words
// from other languages, and before the Thai sign that repeats a word; readers expect it between words.
bool BelongTogether(gunichar before, gunichar after, const TextStyle& style) {
  const std::string& locale = CurrentFont().Locale;
  if (style.WholeWords || locale == "ko") {
    const bool isMiddleDot = before == U'·' || before == U'・';
    return !isMiddleDot && !g_unichar_isspace(before) && !g_unichar_isspace(after);
  }
  if (locale == "ja") return IsKatakana(before) && IsKatakana(after);
  return after == U'ๆ';
}

// The stretches of a text inside which no line may end.
std::vector<TextRun> WordsToKeep(const std::string& text, const TextStyle& style) {
  std::vector<TextRun> words;
  std::size_t begin = 0;
  for (std::size_t last = 0, next = 0; last < text.size(); last = next) {
    next = static_cast<std::size_t>(g_utf8_next_char(&text[last]) - text.data());
    const bool goesOn =
        next < text.size() && BelongTogether(g_utf8_get_char(&text[last]), g_utf8_get_char(&text[next]), style);
    if (goesOn) continue;
    if (begin < last) words.push_back({begin, next, {}, {}, {}});
    begin = next;
  }
  return words;
}

// Ends a line inside a word of WordsToKeep() where that word is longer than the whole line.
void BreakLongWords(PangoLayout* layout) {
  const int room = pango_layout_get_width(layout);
  if (room < 0) return;
  std::vector<guint> longWords;
  ForEachLine(layout, [&](PangoLayoutLine* line, const PangoRectangle& box, int) {
    if (box.width > room) longWords.push_back(static_cast<guint>(line->start_index));
  });
  if (longWords.empty()) return;
  const PangoAttrFilterFunc keepsLongWordWhole = [](PangoAttribute* attribute, gpointer words) -> gboolean {
    const auto& starts = *static_cast<const std::vector<guint>*>(words);
    return attribute->klass->type == PANGO_ATTR_ALLOW_BREAKS &&
           std::find(starts.begin(), starts.end(), attribute->start_index) != starts.end();
  };
  PangoAttrList* attributes = pango_attr_list_copy(pango_layout_get_attributes(layout));
  pango_attr_list_unref(pango_attr_list_filter(attributes, keepsLongWordWhole, &longWords));
  pango_layout_set_attributes(layout, attributes);
  pango_attr_list_unref(attributes);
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

int TextLanguage() { return CurrentFont().Changes; }

TextLayout::TextLayout(std::string_view text, const TextStyle& style, float width)
    : m_style(style),
      m_layout(pango_layout_new(Context()), [](PangoLayout* layout) { g_object_unref(layout); }),
      m_margin(std::ceil(style.Size * 0.25f + (style.Outline ? style.OutlineWidth : 0))) {
  PangoLayout* layout = m_layout.get();
  pango_layout_set_font_description(layout, Describe(style).get());
  pango_layout_set_alignment(layout, PangoOf(style.Align));
  pango_layout_set_spacing(layout, Pango(style.LineSpacing));
  pango_layout_set_wrap(layout, style.BreaksWords ? PANGO_WRAP_WORD_CHAR : PANGO_WRAP_WORD);
  if (style.Wrap && width > 0 && std::isfinite(width)) pango_layout_set_width(layout, Pango(width));
  SetRuns(text);
  if (style.BreaksWords) BreakLongWords(layout);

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
  for (const TextRun& word : WordsToKeep(rich.Letters, m_style)) add(pango_attr_allow_breaks_new(FALSE), word);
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
  pango_layout_set_attributes(m_layout.get(), attributes);
  pango_attr_list_unref(attributes);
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
