#pragma once

#include <cstdint>
#include <string>

#include "core/Format.h"
#include "core/Numbers.h"
#include "gamedata/Enums.h"

namespace game {

// An amount of an item: chimes to the last one, all others shortened ("12.3K").
inline std::string AmountText(int itemID, std::int64_t amount) {
  return itemID == ItemID::Cash ? Format("{0:N0}", amount) : ToFormatString(amount);
}

}  // namespace game
