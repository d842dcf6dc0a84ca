#pragma once

namespace game {

// For lists that show the greatest first: below 0 when a comes first, above 0 when b does. Works for tuples as well.
template <class Value>
int HigherFirst(const Value& a, const Value& b) {
  return a > b ? -1 : a < b ? 1 : 0;
}

}  // namespace game
