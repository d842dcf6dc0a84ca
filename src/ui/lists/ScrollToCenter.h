#pragma once

#include "engine/controls/ScrollView.h"

namespace game {

// Scrolls so that this part of the content stands in the middle of the view, as far as the ends allow.
void ScrollToCenter(engine::ScrollView& view, const engine::Node& target);
// The same on its way down or up; it takes a second at most. A later call takes the place of one that still moves.
void ScrollToCenterSmoothly(engine::ScrollView& view, const engine::Node& target);

}  // namespace game
