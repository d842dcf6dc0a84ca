#pragma once

#include <cstdint>

#include "model/Item.h"

namespace game {

// Whether the item is a package or a character piece of which enough are held for one use. A badge points at it then.
bool CanOpenPackage(const Item& item);

// How often the item can be used at once: as far as its count reaches, and as far as one request can carry.
std::int64_t MaxUses(const Item& item);

}  // namespace game
