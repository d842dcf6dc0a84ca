/*
 * Keeps the mileage steps by id, each with the points it needs and its package. While rows are
 * entered the storage also tracks the highest id, so the last step is known without a search.
 */
#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct MileageData {
  std::int32_t ID = 0;     // the step
  std::int32_t Point = 0;  // mileage that it needs
  std::int32_t PackageID = 0;

  void Read(Columns& in);
};

class MileageDataStorage : public Table<MileageData> {
 public:
  static constexpr TableSource kSource{"MileageData", "mileagedata"};

  Row<MileageData> GetMileageData(std::int32_t id) const { return Find(id); }
  // The last step; 0 without any.
  std::int32_t LastMilage() const { return m_last; }
  const Dict& MileageDataDict() const { return m_rows; }

 private:
  // A running maximum, so rows may come in any order: 2, 5, 3 leave 5.
  void Enter(std::int32_t id, MileageData&) override { m_last = std::max(m_last, id); }
  void Finish(LoadedFrom from) override { SortAfterLogin(from); }

  std::int32_t m_last = 0;
};

}  // namespace game
