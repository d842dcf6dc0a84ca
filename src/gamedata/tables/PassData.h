#pragma once

#include <cstdint>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

// A tier of a pass.
struct PassData {
  std::int32_t ID = 0;  // the tier
  std::int32_t passID = 0;
  std::int32_t iapID = 0;
  game::PassGuageType passGaugeType{};
  std::int32_t passGaugeTier = 0;  // gauge that opens the rewards
  std::int32_t repeat = 0;         // 0, or the gauge between two repeated rewards
  std::int32_t freeItemID01 = 0;
  std::int32_t freeItemCount01 = 0;
  std::int32_t premiumItemID01 = 0;
  std::int32_t premiumItemCount01 = 0;
  std::int32_t premiumItemID02 = 0;
  std::int32_t premiumItemCount02 = 0;

  void Read(Columns& in);
};

struct PassGroupData {
  std::int32_t passID = 0;
  std::int32_t iapID = 0;
  PassGuageType passGaugeType{};
};

class PassDataStorage : public Table<PassData> {
 public:
  static constexpr TableSource kSource{"PassData", "passdata"};

  Row<PassData> GetPassData(std::int32_t id) const { return Find(id); }
  // The ordinary tiers of a pass; an empty list when it has none.
  const List<Row<PassData>>& GetPassDataList(std::int32_t passID) const { return GroupIn(m_tiers, passID); }
  const Dict& PassDataDict() const { return m_rows; }
  const OrderedMap<std::int32_t, PassGroupData>& PassGroupDataDict() const { return m_groups; }
  const RowGroups<std::int32_t, PassData>& PassDataListDict() const { return m_tiers; }
  const OrderedMap<std::int32_t, Row<PassData>>& RepeatPassDict() const { return m_repeats; }

 private:
  void Enter(std::int32_t id, PassData& row) override;
  void Finish(LoadedFrom from) override;

  OrderedMap<std::int32_t, PassGroupData> m_groups;
  RowGroups<std::int32_t, PassData> m_tiers;
  OrderedMap<std::int32_t, Row<PassData>> m_repeats;
};

}  // namespace game
