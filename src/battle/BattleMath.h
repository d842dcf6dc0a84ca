#pragma once

#include <cfloat>
#include <cmath>
#include <limits>

#include "core/Numbers.h"

namespace game::battle {

// A battle gives the same numbers on every machine only where floats are plain IEEE single precision.
static_assert(FLT_EVAL_METHOD == 0 && std::numeric_limits<float>::is_iec559);

// Used in place of std::max and std::min, which give a, not b, when either is not-a-number.
constexpr float Larger(float a, float b) { return a > b ? a : b; }
constexpr float Smaller(float a, float b) { return a < b ? a : b; }
constexpr float Clamped(float value, float min, float max) { return value < min ? min : value > max ? max : value; }

struct Vector2 {
  float x = 0;
  float y = 0;

  bool operator==(const Vector2&) const = default;
  Vector2 operator+(Vector2 other) const { return {x + other.x, y + other.y}; }
  Vector2 operator-(Vector2 other) const { return {x - other.x, y - other.y}; }
  Vector2 operator-() const { return {-x, -y}; }
  Vector2 operator*(float factor) const { return {x * factor, y * factor}; }
};

constexpr Vector2 kLeft{-1, 0};
constexpr Vector2 kRight{1, 0};
constexpr Vector2 kUp{0, 1};
constexpr Vector2 kDown{0, -1};

inline float Length(Vector2 v) { return std::sqrt(v.x * v.x + v.y * v.y); }
inline float Distance(Vector2 a, Vector2 b) { return Length(a - b); }
// A vector of nearly no length gives (0, 0).
inline Vector2 Normalized(Vector2 v) {
  const float length = Length(v);
  return length > 0.00001F ? Vector2{v.x / length, v.y / length} : Vector2{};
}

// (float)part / (float)whole, as every HP and rage ratio is taken.
inline float Ratio(int part, int whole) { return static_cast<float>(part) / static_cast<float>(whole); }

}  // namespace game::battle
