/*
 * Fills the tiers of passes and sorts them into three views: the pass itself, its ordinary tiers
 * and its repeating tier.
 */
#include "gamedata/tables/PassData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void PassData::Read(Columns& in) {
  in.Id(ID);
  in("passID", passID);
  in("iapID", iapID);
  in("passGaugeType", passGaugeType);
  in("passGaugeTier", passGaugeTier);
  in("repeat", repeat);
  in("freeItemID01", freeItemID01);
  in("freeItemCount01", freeItemCount01);
  in("premiumItemID01", premiumItemID01);
  in("premiumItemCount01", premiumItemCount01);
  in("premiumItemID02", premiumItemID02);
  in("premiumItemCount02", premiumItemCount02);
}

void PassDataStorage::Enter(std::int32_t, PassData& row) {
  // The first row of a pass settles its iapID and gauge type; later rows are not compared with it.
  if (!m_groups.Contains(row.passID)) m_groups.Add(row.passID, {row.passID, row.iapID, row.passGaugeType});
  if (row.repeat != 0) {
    m_repeats.Add(row.passID, &row);  // a pass has one repeating tier; two are a mistake in the table
  } else {
    // A pass with a repeating tier alone gets no entry here.
    m_tiers[row.passID].push_back(&row);
  }
}

void PassDataStorage::Finish(LoadedFrom from) {
  // Rows from another source keep the order in which they came.
  if (from != LoadedFrom::kRecordSets) return;
  m_rows.SortByKey();
  m_groups.SortByKey();
  m_tiers.SortByKey();
  m_repeats.SortByKey();
  // SortByKey above orders the passes; this orders the tiers within each pass.
  SortGroupsById(m_tiers);
}

ADD_LOAD_STEPS(PassDataStorage);

}  // namespace game
