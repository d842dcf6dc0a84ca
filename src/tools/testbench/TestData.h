#pragma once

#include <cstdint>
#include <filesystem>

#include "core/List.h"
#include "gamedata/Table.h"
#include "gamedata/tables/StageMonsterData.h"

namespace game {

// One fighter of the test table. Its character, level, grade and equipment are the columns of a stage's monster.
struct TestData : StageMonsterData {
  std::int32_t Index = 0;  // the slot
  std::int32_t Team = 0;   // 0 is the left side, all else the right one
};

// The bench's test table. Rows without a character are left out.
class TestDataStorage : public LogicDataStorageBase {
 public:
  // Throws DataError with the file's name and the row, also for what the design data does not know.
  explicit TestDataStorage(const std::filesystem::path& file);

  std::size_t Size() const override { return TestDataList.size(); }

  List<TestData> TestDataList;  // in the order of the file

 private:
  void ReadRow(std::int32_t id, Columns& in) override;
};

}  // namespace game
