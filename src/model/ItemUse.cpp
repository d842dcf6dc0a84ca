/*
 * Checks an item's count against the amount that its table row asks for one use.
 */
#include "model/ItemUse.h"

#include <algorithm>
#include <limits>

#include "gamedata/tables/ItemData.h"

namespace game {

bool CanOpenPackage(const Item& item) {
  const auto row = item.LogicData;
  return row && row->UseType == ItemData::ItemUseType::kPackage && item.Count() >= row->UseCount;
}

std::int64_t MaxUses(const Item& item) {
  constexpr std::int64_t kMaxRequestCount = std::numeric_limits<std::int32_t>::max();
  const int perUse = item.LogicData->UseCount;
  // Division rounds down, so 7 held at 3 per use gives 2.
  return perUse > 0 ? std::clamp<std::int64_t>(item.Count(), 0, kMaxRequestCount) / perUse : 0;
}

}  // namespace game
