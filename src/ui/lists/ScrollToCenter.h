#pragma once

#include "engine/controls/ScrollView.h"

namespace game {

// Scrolls so that this part of the content is in the middle of the view, as far as the ends allow.
void ScrollToCenter(engine::ScrollView& view, const engine::Node& target);
// Scrolls there smoothly, in a second at most. A later call replaces one that still moves.
void ScrollToCenterSmoothly(engine::ScrollView& view, const engine::Node& target);

}  // namespace game
