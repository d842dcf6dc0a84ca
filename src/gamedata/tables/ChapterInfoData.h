/*
 * Describes a chapter and its table, where rows are found by chapter number.
 */
#pragma once

#include <cstdint>
#include <string>

#include "gamedata/Table.h"

namespace game {

struct ChapterInfoData {
  std::int32_t Chapter = 0;
  // Has to be looked up in the texts before it is shown.
  std::string Title;  // text key
  std::string ChapterImage;
  // A value of 10 makes the tenth stage the boss stage.
  std::int32_t StageNumber = 0;  // how many stages; the last one has the boss
  std::string MainBackground;

  void Read(Columns& in);
};

class ChapterInfoDataStorage : public Table<ChapterInfoData> {
 public:
  static constexpr TableSource kSource{"ChapterInfoData", "chapterinfodata"};

  Row<ChapterInfoData> GetChapterData(std::int32_t id) const { return Find(id); }
  const Dict& ChapterDataDict() const { return m_rows; }

 private:
  void Finish(LoadedFrom from) override { SortAfterLogin(from); }
};

}  // namespace game
