#pragma once

#include "core/Ref.h"
#include "model/TempCharacterInfo.h"
#include "net/client/Call.h"

namespace game {

class UINeedCurrencyBar;

// What the step from this level to the next one costs.
void ShowPrice(UINeedCurrencyBar& bar, int level);
// Takes that price off the player's goods.
void PayPrice(int level);

// Levels and their price, on this side and on the server's. `done` runs when the server has agreed.

// Takes one level and pays for it at once; ReportLevels() tells the server of all of them later.
void TakeLevel(TempCharacterInfo& character);
// When the server refuses, the levels go and what they cost comes back. `settled` runs either way.
void ReportLevels(const Ref<TempCharacterInfo>& character, int levels, const Call<bool>& settled);
// The other way round: asks first, then takes and pays.
void RequestLevels(const Ref<TempCharacterInfo>& character, int levels, const Call<>& done);

}  // namespace game
