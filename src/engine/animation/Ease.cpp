/*
 * Holds the curves that turn a share of time into a share of the way, and the words by which files
 * choose them. Both functions are free of state, and an unknown word gives nullopt, which leaves
 * the reaction to the caller.
 */
#include "engine/animation/Ease.h"

#include <array>
#include <cmath>
#include <utility>

namespace engine {

float Apply(Ease ease, float time) {
  const float left = 1 - time;
  switch (ease) {
    case Ease::kLinear: return time;
    case Ease::kInQuad: return time * time;
    case Ease::kOutQuad: return 1 - left * left;
    // Both halves give 0.5 at the middle, so the movement has no jump there.
    case Ease::kInOutQuad: return time < 0.5f ? 2 * time * time : 1 - 2 * left * left;
    case Ease::kInQuint: return time * time * time * time * time;
    case Ease::kOutCirc: return std::sqrt(1 - left * left);
    // At 0.5 this is 1 - 0.25 * (0.5 - 0.85079), about 1.088: already past the target, to which it
    // returns at 1.
    case Ease::kOutBack: return 1 - left * left * (left - 1.70158f * time);
  }
  return time;
}

std::optional<Ease> ParseEase(std::string_view word) {
  static constexpr std::array<std::pair<std::string_view, Ease>, 7> kWords{{{"linear", Ease::kLinear},
                                                                            {"in-quad", Ease::kInQuad},
                                                                            {"out-quad", Ease::kOutQuad},
                                                                            {"in-out-quad", Ease::kInOutQuad},
                                                                            {"in-quint", Ease::kInQuint},
                                                                            {"out-circ", Ease::kOutCirc},
                                                                            {"out-back", Ease::kOutBack}}};
  for (const auto& [name, ease] : kWords) {
    if (name == word) return ease;
  }
  return std::nullopt;
}

}  // namespace engine
