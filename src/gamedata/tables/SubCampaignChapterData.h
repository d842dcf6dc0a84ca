#pragma once

#include <cstdint>

#include "core/List.h"
#include "gamedata/Table.h"

namespace game {

struct SubCampaignChapterData {
  std::int32_t ID = 0;
  List<std::int32_t> StageList;          // as the screen shows them
  std::int32_t LimitStage = 0;           // campaign stage that opens it
  List<std::int32_t> StarCollectReward;  // package ids, one a tier of stars

  void Read(Columns& in);
};

class SubCampaignChapterDataStorage : public Table<SubCampaignChapterData> {
 public:
  static constexpr TableSource kSource{"SubCampaignChapterData", "subcampaignchapterdata"};

  Row<SubCampaignChapterData> GetSubCampaignChapterData(std::int32_t id) const { return Find(id); }
  const Dict& SubCampaignChapterDataDict() const { return m_rows; }

 private:
  void Finish(LoadedFrom from) override { SortAfterLogin(from); }
};

}  // namespace game
