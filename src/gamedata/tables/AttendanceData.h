#pragma once

#include <cstdint>
#include <string>

#include "core/DateTime.h"
#include "core/OrderedMap.h"
#include "gamedata/Table.h"

namespace game {

struct AttendanceData {
  std::int32_t ID = 0;
  bool isRepeat = false;               // offered after its last day too
  std::int32_t AttendanceType = 0;     // 1 and 2: the special screen
  std::int32_t BonusPackageIndex = 0;  // after the last day
  DateTime StartTime;
  DateTime EndTime;
  std::string Background;
  OrderedMap<std::int32_t, std::int32_t> PackageIndexDict;  // day, from 1, to package
  std::int32_t MaxDay = 0;

  void Read(Columns& in);
};

class AttendanceDataStorage : public Table<AttendanceData> {
 public:
  static constexpr TableSource kSource{"AttendanceData", ""};

  Row<AttendanceData> GetAttendanceData(std::int32_t id) const { return Find(id); }
  const Dict& AttendanceDataDict() const { return m_rows; }
};

}  // namespace game
