/*
 * Reads the fighters of a property list into TestDataList, checking each against the design data,
 * which therefore has to be loaded first.
 */
#include "tools/testbench/TestData.h"

#include "core/Format.h"
#include "engine/base/Files.h"
#include "tools/testbench/KnownRows.h"

namespace game {

TestDataStorage::TestDataStorage(const std::filesystem::path& file) {
  const auto text = engine::ReadFile(file);
  if (!text) throw DataError("cannot read " + file.string());
  try {
    Load({*text}, LoadedFrom::kPropertyList);
  } catch (const std::exception& error) {
    throw DataError(Format("{0}: {1}", file.filename().string(), error.what()));
  }
}

void TestDataStorage::ReadRow(std::int32_t, Columns& in) {
  TestData row;
  row.Read(in);
  in("Index", row.Index);
  in("Team", row.Team);
  in.Close();
  // A row without a character leaves before the checks, so its slot, level or equipment may be
  // unknown ones.
  if (row.CharacterID == 0) return;
  RequireSlot(row.Index);
  RequireCharacter(row.CharacterID);
  RequireLevel(row.Level);
  RequireGrade(row.Grade);
  for (const std::int32_t itemID : row.EquipmentIDs()) {
    // 0 marks a place without equipment.
    if (itemID != 0) RequireEquipment(itemID);
  }
  TestDataList.push_back(row);
}

}  // namespace game
