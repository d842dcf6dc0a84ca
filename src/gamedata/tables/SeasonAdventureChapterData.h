#pragma once

#include <cstdint>
#include <string>

#include "core/DateTime.h"
#include "core/List.h"
#include "gamedata/Table.h"

namespace game {

struct SeasonAdventureChapterData {
  std::int32_t ID = 0;
  List<std::int32_t> StageList;          // as the screen shows them
  std::int32_t LimitStage = 0;           // always 0: a season opens by its time alone
  List<std::int32_t> StarCollectReward;  // package ids, one a tier of stars
  std::string Title;
  DateTime StartTime;
  DateTime EndTime;
  std::string BannerImage;

  void Read(Columns& in);
};

class SeasonAdventureChapterDataStorage : public Table<SeasonAdventureChapterData> {
 public:
  static constexpr TableSource kSource{"SeasonAdventureChapterData", ""};

  Row<SeasonAdventureChapterData> GetSeasonAdventureChapterData(std::int32_t id) const { return Find(id); }
  const Dict& SeasonAdventureChapterDataDict() const { return m_rows; }
};

}  // namespace game
