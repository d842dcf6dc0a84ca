#pragma once

namespace game {

class UINeedCurrencyBar;

// What the step from this level to the next one costs.
void ShowPrice(UINeedCurrencyBar& bar, int level);

}  // namespace game
