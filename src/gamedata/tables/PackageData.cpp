/*
 * Fills the rewards of packages and, once rows are in, turns their weights into percentages.
 * PackageID is read as a plain column, since several rows share it.
 */
#include "gamedata/tables/PackageData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void PackageData::Read(Columns& in) {
  in("PackageID", PackageID);
  in("GroupID", GroupID);
  in("PackageName", PackageName);
  in("Type", Type);
  in("ReceiveMinCount", ReceiveMinCount);
  in("ReceiveMaxCount", ReceiveMaxCount);
  in("ReceiveType", ReceiveType);
  in("ReceiveParam", ReceiveParam);
  in("ReceiveID", ReceiveID);
  in("Rate", Rate);
  in("MinValue", MinValue);
  in("MaxValue", MaxValue);
  in("Icon", Icon);
}

// Needs two passes, because a share can only be worked out when the whole package is summed. Rates
// 1 and 3 give 25 and 75.
void PackageDataStorage::Finish(LoadedFrom) {
  // Summed in 64 bits, so that many large rates do not overflow.
  OrderedMap<std::int32_t, std::int64_t> weights;
  for (const PackageData& row : m_rows) weights[row.PackageID] += row.Rate;
  for (PackageData& row : m_rows) {
    const std::int64_t weight = weights.At(row.PackageID);
    // A package whose rates add up to 0 gets shares of 0 instead of a division by zero.
    row.realRate = weight == 0 ? 0 : static_cast<float>(row.Rate) / static_cast<float>(weight) * 100;
  }
}

ADD_LOAD_STEPS(PackageDataStorage);

}  // namespace game
