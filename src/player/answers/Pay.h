#pragma once

#include "gamedata/Cost.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "player/ClientDataManager.h"

// For what the server's answers change in the player's state. Only the sources beside this file include it.
namespace game {

// Takes a price off the player's goods, as the currency bar shows and sounds at once.
inline void Pay(Cost cost) { EditPlayer().DecreaseItem(cost.ItemID, cost.Amount, /*updateCurrency=*/true); }

inline void PayLevels(const LevelUpNeed& need) {
  Pay({ItemID::CharacterEXP, need.Exp});
  if (need.Coin != 0) Pay({ItemID::Gold, need.Coin});
  if (need.Pill != 0) Pay({ItemID::GrowthPill, need.Pill});
}

// Adds a reward to the player's goods, and the currency bar follows at once.
inline void GiveAtOnce(const Ref<protocol::RewardResultInfo>& reward) { EditPlayer().GiveReward(reward, true, true); }

// Adds a reward that a popup shows. The currency bar follows when the popup calls Ui().UpdateCurrency(true),
// as UIGetItemPopup does when it closes.
inline void GiveWithPopup(const Ref<protocol::RewardResultInfo>& reward) {
  EditPlayer().GiveReward(reward, false, true);
}

}  // namespace game
