#include "gamedata/tables/EventData.h"

#include <algorithm>

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void EventData::Read(Columns& in) {
  in.Id(ID);
  in("EventType", EventType);
  in("EventIndex", EventIndex);
  in("DisplayPriority", DisplayPriority);
  in("StartTime", StartTime);
  in("mail_sender", mail_sender);
  in("mail_title", mail_title);
  in("mail_description", mail_description);
  in("EndTime", EndTime);
  in("BannerImage", BannerImage);
}

void EventDataStorage::Finish(LoadedFrom) {
  for (const auto& [id, row] : m_rows) m_list.push_back(&row);
  std::ranges::stable_sort(m_list, {}, [](Row<EventData> row) { return row->DisplayPriority; });
}

ADD_LOAD_STEPS(EventDataStorage);

}  // namespace game
