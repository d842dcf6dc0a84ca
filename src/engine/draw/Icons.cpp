/*
 * Looks up glyphs in an installed icon font and adds their outlines to a Cairo path. The first
 * call of FindIcon() or IconPath() asks Fontconfig for the font's file and opens it with FreeType;
 * both share that one IconFont from then on. Without the font every name gives glyph 0, so
 * FindIcon() is false and IconPath() leaves the path as it was.
 */
#include "engine/draw/Icons.h"

#include <cairo-ft.h>
#include <fontconfig/fontconfig.h>

#include <algorithm>
#include <memory>
#include <string>

#include "core/Log.h"
#include "engine/draw/Cairo.h"

namespace engine {
namespace {

constexpr char kFamily[] = "Material Design Icons";

std::string FontFile() {
  const std::unique_ptr<FcPattern, decltype(&FcPatternDestroy)> wanted(
      FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, kFamily, FC_FONTFORMAT, FcTypeString, "TrueType", nullptr),
      FcPatternDestroy);
  FcConfigSubstitute(nullptr, wanted.get(), FcMatchPattern);
  FcDefaultSubstitute(wanted.get());
  FcResult result = FcResultNoMatch;
  const std::unique_ptr<FcPattern, decltype(&FcPatternDestroy)> found(FcFontMatch(nullptr, wanted.get(), &result),
                                                                      FcPatternDestroy);
  FcChar8* family = nullptr;
  FcChar8* file = nullptr;
  // Fontconfig answers with the nearest font when the wanted one is absent, so the family is
  // compared before the file is taken.
  if (!found || FcPatternGetString(found.get(), FC_FAMILY, 0, &family) != FcResultMatch ||
      std::string_view(reinterpret_cast<char*>(family)) != kFamily ||
      FcPatternGetString(found.get(), FC_FILE, 0, &file) != FcResultMatch) {
    game::LogWarning("The icon font is not installed: icons show as plain tiles");
    return {};
  }
  // Copied into the returned string, since the pattern owns these characters and is destroyed
  // here.
  return reinterpret_cast<char*>(file);
}

// The icon font's file, which stays open until the program ends.
struct IconFont {
  FT_Library Library = nullptr;
  FT_Face Face = nullptr;
  cairo_font_face_t* Font = nullptr;

  IconFont() {
    const std::string file = FontFile();
    if (file.empty() || FT_Init_FreeType(&Library) || FT_New_Face(Library, file.c_str(), 0, &Face)) return;
    Font = cairo_ft_font_face_create_for_ft_face(Face, 0);
  }
  static IconFont& Get() {
    static IconFont font;
    return font;
  }
  unsigned long Glyph(std::string_view name) const {
    return Font ? FT_Get_Name_Index(Face, std::string(name).data()) : 0;
  }
};

}  // namespace

bool FindIcon(std::string_view name) { return IconFont::Get().Glyph(name) != 0; }

void IconPath(cairo_t* target, std::string_view name, Vec2 room) {
  const IconFont& font = IconFont::Get();
  const unsigned long glyph = font.Glyph(name);
  if (!glyph) return;
  // A room of 100 by 60 gives size 60 and puts the glyph's origin 20 across and 52.5 down.
  const double size = std::min(room.X, room.Y);
  // The font draws its glyphs with the base line an eighth of their height above the lower edge of their square.
  const cairo_glyph_t place{glyph, (room.X - size) / 2, (room.Y - size) / 2 + size * 0.875};
  // Cairo's saved state does not include the path, so the outline stays when the font settings are
  // put back.
  const CairoState state(target);
  cairo_set_font_face(target, font.Font);
  cairo_set_font_size(target, size);
  cairo_glyph_path(target, &place, 1);
}

}  // namespace engine
