#pragma once

#include <algorithm>
#include <cmath>

namespace engine {

// Lengths are design units: the screen is 750 wide, y grows upwards, the origin is the middle.
struct Vec2 {
  float X = 0;
  float Y = 0;

  constexpr bool operator==(const Vec2&) const = default;
  constexpr Vec2 operator+(Vec2 other) const { return {X + other.X, Y + other.Y}; }
  constexpr Vec2 operator-(Vec2 other) const { return {X - other.X, Y - other.Y}; }
  constexpr Vec2 operator-() const { return {-X, -Y}; }
  constexpr Vec2 operator*(float factor) const { return {X * factor, Y * factor}; }
  constexpr Vec2 operator*(Vec2 other) const { return {X * other.X, Y * other.Y}; }  // axis by axis
  constexpr Vec2& operator+=(Vec2 other) { return *this = *this + other; }
  constexpr Vec2& operator-=(Vec2 other) { return *this = *this - other; }
  float Length() const { return std::hypot(X, Y); }
};

struct Rect {
  Vec2 Min;  // left, bottom
  Vec2 Max;  // right, top

  constexpr bool operator==(const Rect&) const = default;
  constexpr Vec2 Size() const { return Max - Min; }
  constexpr Vec2 Center() const { return (Min + Max) * 0.5f; }
  constexpr bool Contains(Vec2 p) const { return p.X >= Min.X && p.X < Max.X && p.Y >= Min.Y && p.Y < Max.Y; }
  constexpr Rect Intersection(const Rect& other) const {
    return {{std::max(Min.X, other.Min.X), std::max(Min.Y, other.Min.Y)},
            {std::min(Max.X, other.Max.X), std::min(Max.Y, other.Max.Y)}};
  }
};

// Scale, rotation and place in one: a point p becomes XAxis * p.X + YAxis * p.Y + Origin.
struct Affine {
  Vec2 XAxis{1, 0};
  Vec2 YAxis{0, 1};
  Vec2 Origin;

  constexpr bool operator==(const Affine&) const = default;
  constexpr Vec2 operator()(Vec2 p) const { return XAxis * p.X + YAxis * p.Y + Origin; }
  constexpr Vec2 Turn(Vec2 direction) const { return XAxis * direction.X + YAxis * direction.Y; }
  // Applies the right one first, then the left one.
  constexpr Affine operator*(const Affine& inner) const {
    return {Turn(inner.XAxis), Turn(inner.YAxis), (*this)(inner.Origin)};
  }
  // The inverse of something that is scaled to nothing takes every point to the origin.
  Affine Inverse() const;
  // The smallest upright rectangle around the given one after it was moved and turned.
  Rect Bounds(const Rect& rect) const;
};

}  // namespace engine
