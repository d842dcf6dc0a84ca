/*
 * Turns the text of a colour into its four parts. Text without a leading '#' must match a name in
 * the table exactly, so "White" or an empty text gives nothing; the rest is read as one
 * hexadecimal number and cut into bytes.
 */
#include "engine/Color.h"

#include <array>
#include <charconv>
#include <utility>

namespace engine {
namespace {

// The names that texts of the game may use in their colour tags.
constexpr std::array<std::pair<std::string_view, Color>, 24> kNames{{
    {"white", {255, 255, 255}}, {"black", {0, 0, 0}},           {"red", {255, 0, 0}},        {"green", {0, 128, 0}},
    {"blue", {0, 0, 255}},      {"yellow", {255, 235, 4}},      {"orange", {255, 165, 0}},   {"purple", {128, 0, 128}},
    {"grey", {128, 128, 128}},  {"gray", {128, 128, 128}},      {"silver", {192, 192, 192}}, {"cyan", {0, 255, 255}},
    {"aqua", {0, 255, 255}},    {"magenta", {255, 0, 255}},     {"fuchsia", {255, 0, 255}},  {"lime", {0, 255, 0}},
    {"maroon", {128, 0, 0}},    {"navy", {0, 0, 128}},          {"olive", {128, 128, 0}},    {"teal", {0, 128, 128}},
    {"brown", {165, 42, 42}},   {"lightblue", {173, 216, 230}}, {"darkblue", {0, 0, 160}},   {"clear", {0, 0, 0, 0}},
}};

}  // namespace

std::optional<Color> Color::Parse(std::string_view text) {
  if (!text.starts_with('#')) {
    for (const auto& [name, color] : kNames) {
      if (name == text) return color;
    }
    return std::nullopt;
  }
  std::uint32_t value = 0;
  const char* end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data() + 1, end, value, 16);
  // Reading must stop exactly at the end, which refuses "#12345G", and the length leaves only six
  // or eight digits, which always fit in 32 bits.
  if (error != std::errc() || stop != end || (text.size() != 7 && text.size() != 9)) return std::nullopt;
  // Without alpha the colour is opaque: "#FF8000" becomes 0xFF8000FF.
  if (text.size() == 7) value = value << 8 | 0xff;
  const auto part = [value](int shift) { return static_cast<std::uint8_t>(value >> shift); };
  return Color{part(24), part(16), part(8), part(0)};
}

}  // namespace engine
