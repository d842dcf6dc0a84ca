/*
 * A colour of four bytes, opaque white unless told otherwise, which makes the default neutral when
 * colours are multiplied to tint one another.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

struct Color {
  std::uint8_t R = 255;
  std::uint8_t G = 255;
  std::uint8_t B = 255;
  std::uint8_t A = 255;

  // "#RRGGBB", "#RRGGBBAA" or a name such as "white"; empty for anything else.
  static std::optional<Color> Parse(std::string_view text);

  constexpr bool operator==(const Color&) const = default;
  constexpr Color operator*(Color other) const {
    return {Scale(R, other.R), Scale(G, other.G), Scale(B, other.B), Scale(A, other.A)};
  }
  // Expects alpha from 0 to 1, since the result must fit a byte; 255 at 0.5 rounds to 128.
  constexpr Color Faded(float alpha) const {
    return {R, G, B, static_cast<std::uint8_t>(static_cast<float>(A) * alpha + 0.5f)};
  }

 private:
  static constexpr std::uint8_t Scale(int a, int b) { return static_cast<std::uint8_t>((a * b + 127) / 255); }
};

}  // namespace engine
