#pragma once

#include <cstdint>
#include <string>

#include "core/Format.h"
#include "core/Numbers.h"
#include "gamedata/Enums.h"

namespace game {

// Formats an amount of an item: Cash with all digits ("12,345"), all others shortened ("12.3K").
inline std::string AmountText(int itemID, std::int64_t amount) {
  return itemID == ItemID::Cash ? Format("{0:N0}", amount) : ToFormatString(amount);
}

}  // namespace game
