#pragma once

#include <cstdint>
#include <string>

#include "core/DateTime.h"
#include "core/List.h"
#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

struct EventData {
  std::int32_t ID = 0;
  game::EventType EventType{};
  std::int32_t EventIndex = 0;  // the attendance, or the shortcut of its button
  std::int32_t DisplayPriority = 0;
  DateTime StartTime;
  std::string mail_sender;
  std::string mail_title;
  std::string mail_description;
  DateTime EndTime;
  std::string BannerImage;

  void Read(Columns& in);
};

class EventDataStorage : public Table<EventData> {
 public:
  static constexpr TableSource kSource{"EventData", ""};

  Row<EventData> GetEventData(std::int32_t id) const { return Find(id); }
  const Dict& EventDataDict() const { return m_rows; }
  // By their priority.
  const List<Row<EventData>>& EventDataList() const { return m_list; }

 private:
  void Finish(LoadedFrom from) override;

  List<Row<EventData>> m_list;
};

}  // namespace game
