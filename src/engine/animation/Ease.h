#pragma once

#include <optional>
#include <string_view>

namespace engine {

// How a movement spreads over its time. Files spell them "linear", "out-quad", ...
enum class Ease { kLinear, kInQuad, kOutQuad, kInOutQuad, kInQuint, kOutCirc, kOutBack };

// The share of the way that is done after this share of the time. Both go from 0 to 1; kOutBack passes 1 and returns.
float Apply(Ease ease, float time);
std::optional<Ease> ParseEase(std::string_view word);

}  // namespace engine
