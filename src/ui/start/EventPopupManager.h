#pragma once

#include <cstdint>
#include <string>

#include "core/DateTime.h"
#include "core/List.h"
#include "core/Ref.h"
#include "core/Singleton.h"
#include "engine/Task.h"
#include "engine/Weak.h"

namespace engine {
class Label;
}

namespace game {

struct EventData;

// A banner that the operators publish on the web, without a new client.
struct EventPopupData {
  std::int32_t ID = 0;
  std::int32_t type = 0;
  std::string path;   // where the bundle with its picture lies
  std::string path2;  // a second address for the same bundle
  std::string resource;
  std::string resource_kr;
  std::string resource_jp;
  std::string resource_tw;
  std::int32_t event_data_id = 0;
  std::int32_t priority = 0;
  std::int32_t shortcut = 0;  // where a tap leads; kOpensUrl: to `url`
  std::int32_t version = 0;   // the oldest client that knows the shortcut, or 0
  std::int32_t level = 0;     // shown to players who have reached this stage
  std::string url;
  DateTime start_time;
  DateTime end_time;

  static constexpr std::int32_t kOpensUrl = 9999;
  // The picture in the player's language; empty when there is none for it.
  const std::string& ResourceName() const;
};

// Opens the popup of notices with this one.
struct EventPopupRoute {
  Ref<const EventPopupData> Notice;
};

// The notices that open over the main scene, one after another.
class EventPopupManager : public TMonoSingleton<EventPopupManager> {
 public:
  // Called at each visit to the login scene. Without an answer the last list stays.
  engine::Task LoadEventPopupData();
  // Shows the notices that are due, once for each loaded list.
  engine::Task displayNoticePopups();
  // Stays true between two notices.
  bool IsShowing() const { return m_isShowing; }
  // Called when the player has followed a notice somewhere: the others are not shown then.
  void SeStopNoticePopup() { m_isStopped = true; }

  // The notices that are due, by priority.
  List<Ref<const EventPopupData>> getShowingPopupDataList() const;
  // Hides a notice until the server's next day.
  void setPopupNewAvailableTime(const EventPopupData& notice);
  // False for an attendance whose every reward the player has.
  bool IsEventEnableCheck(std::int32_t eventDataID) const;

  // Writes an event's title, in the colours of its type, and the line below it into the two labels.
  static void SetTitleText(const EventData& eventData, const List<engine::Weak<engine::Label>>& titles);
  static void SetDescription(const EventData& eventData, engine::Label& text);

 private:
  bool IsDue(const EventPopupData& notice) const;

  List<Ref<const EventPopupData>> m_notices;
  bool m_isShown = false;
  bool m_isShowing = false;
  bool m_isStopped = false;
};

}  // namespace game
