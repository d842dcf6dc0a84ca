/*
 * Puts the price of a single level step on the currency bar, in experience, gold and pills. The
 * level passed in is the current one: 5 shows the cost of going from 5 to 6.
 */
#include "features/characters/sheet/LevelUp.h"

#include "gamedata/Data.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UINeedCurrencyBar.h"

namespace game {

void ShowPrice(UINeedCurrencyBar& bar, int level) {
  const LevelUpNeed need = Data().CharacterLevelDataStorage()->GetLevelUpNeed(level, level + 1);
  bar.SetInfo(UICurrency::GetCurrencySpriteString(ItemID::CharacterEXP, need.Exp),
              UICurrency::GetCurrencySpriteString(ItemID::Gold, need.Coin),
              UICurrency::GetCurrencySpriteString(ItemID::GrowthPill, need.Pill));
}

}  // namespace game
