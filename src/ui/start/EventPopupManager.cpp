/*
 * Reads the operators' notices from a web list and opens those that are due, one after another.
 * LoadEventPopupData() replaces m_notices as a whole and clears m_isShown, which lets
 * displayNoticePopups() run once more. That task takes a sorted list of the due notices and waits
 * for each to close before it opens the next. IsDue() joins the checks of time, stage, attendance
 * and snooze. The two functions for event texts stand apart from this and share TextsOf().
 */
#include "ui/start/EventPopupManager.h"

#include <algorithm>

#include "core/Error.h"
#include "core/Format.h"
#include "core/Log.h"
#include "core/Numbers.h"
#include "core/PList.h"
#include "core/Records.h"
#include "core/TimeUtility.h"
#include "engine/Input.h"
#include "engine/base/Preferences.h"
#include "engine/controls/Label.h"
#include "gamedata/Data.h"
#include "gamedata/tables/AttendanceData.h"
#include "gamedata/tables/EventData.h"
#include "net/client/NetworkConfig.h"
#include "player/ClientDataManager.h"
#include "protocol/growth/Attendance.h"
#include "shell/SpriteManager.h"
#include "shell/StringBagStorage.h"
#include "shell/UserManager.h"
#include "ui/UIManager.h"
#include "ui/start/WebList.h"

namespace game {
namespace {

Ref<const EventPopupData> ReadNotice(std::int32_t id, const PList& in) {
  const auto number = [&](const char* key) { return in.At(key).AsInt(); };
  const auto text = [&](const char* key) { return in.At(key).AsText(); };
  return MakeRef<const EventPopupData>(EventPopupData{.ID = id,
                                                      .type = number("type"),
                                                      .path = text("path"),
                                                      .path2 = text("path2"),
                                                      .resource = text("resource"),
                                                      .resource_kr = text("resource_kr"),
                                                      .resource_jp = text("resource_jp"),
                                                      .resource_tw = text("resource_tw"),
                                                      .event_data_id = number("event_data_id"),
                                                      .priority = number("priority"),
                                                      .shortcut = number("shortcut"),
                                                      .version = number("version"),
                                                      .level = number("level"),
                                                      .url = text("url"),
                                                      .start_time = DateTime::Parse(text("start_time")),
                                                      .end_time = DateTime::Parse(text("end_time"))});
}

// The list is returned only when every entry could be read. One bad entry throws, and the caller
// gets no list rather than half of one.
List<Ref<const EventPopupData>> ReadNotices(const PList& file) {
  List<Ref<const EventPopupData>> notices;
  for (const auto& [key, value] : file) {
    const auto id = ParseInt(key);
    if (!id) throw DataError("\"" + key + "\" is no number of a notice");
    notices.push_back(ReadNotice(*id, value.AsDict()));
  }
  return notices;
}

// The key holds `resource` and not the picture of the current language, so a snooze survives a
// change of language. Notices with the same `resource` share it, while two accounts on one device
// do not: "summer" and the user 7 give "hudeventpopup_summer_7".
std::string SnoozeKey(const EventPopupData& notice) {
  return Format("hudeventpopup_{0}_{1}", notice.resource, Player().UserUID);
}

// The received list holds day numbers, with 0 for the bonus. With days 1 to 3 and a bonus package,
// {1, 2, 3} is not yet everything, but {0, 1, 2, 3} is. Without a bonus package the days are
// enough.
bool HasEveryReward(const AttendanceData& attendance, const protocol::AttendanceInfo& info) {
  const auto& received = info.ReceivedRewardList;
  if (received.empty()) return false;
  for (const auto& [day, package] : attendance.PackageIndexDict) {
    if (!received.Contains(day)) return false;
  }
  return attendance.BonusPackageIndex == 0 || received.Contains(0);
}

// The keys of an event's texts, whose {0} stands for its id, and the place of its title's colours in their list.
struct EventTexts {
  std::string_view Title;
  std::string_view Subtitle;
  std::string_view Description;
  std::size_t Gradient = 0;
};

// A key without {0} comes out of Format() unchanged and so serves all events of its type.
// Attendance event 5 gets its own title, "ui_event_attendance_title_1_5", but the common subtitle.
// The last number is an index into EventTitleVerTexGradients, which must keep the same order.
EventTexts TextsOf(const EventData& event) {
  switch (event.EventType) {
    case EventType::Attendance:
      return {"ui_event_attendance_title_1_{0}", "ui_event_attendance_title_2", "ui_event_attendance_desc_1_{0}", 0};
    case EventType::PickupGacha:
      return {"ui_event_pickup_title_1_{0}", "ui_event_pickup_title_2", "ui_event_pickup_desc_1_{0}", 1};
    default: return {"ui_event_content_title_1_{0}", "ui_event_content_title_2_{0}", "ui_event_content_desc_1_{0}", 2};
  }
}

}  // namespace

// An empty Japanese or Korean name is returned as it is, without falling back to `resource`;
// IsDue() then leaves the notice out. The reference points into the notice and is good only as
// long as that lives.
const std::string& EventPopupData::ResourceName() const {
  switch (Texts().CurrentLanguage()) {
    case SupportLanguage::kJapanese: return resource_jp;
    case SupportLanguage::kKorean: return resource_kr;
    default: return resource;
  }
}

engine::Task EventPopupManager::LoadEventPopupData() {
  // Cleared even if the load fails, so the old list can be shown again after another visit to the
  // login scene.
  m_isShown = false;
  const WebList file(NetworkConfig::EventPopUp);
  while (!file.IsDone()) co_await engine::NextFrame();
  try {
    // The assignment comes after the whole file has been read, so an exception leaves the former
    // list in place.
    m_notices = ReadNotices(file.Read());
  } catch (const std::exception& error) {
    LogWarning(std::string("no notices: ") + error.what());
  }
}

engine::Task EventPopupManager::displayNoticePopups() {
  // When the popup's UI is missing, the flags stay untouched and a later call can still show the
  // list.
  if (m_isShown || !Ui().GetUI(UIType::kEventPopup)) co_return;
  // Both flags are set before the first wait, so a second call made meanwhile returns at once.
  m_isShown = m_isShowing = true;
  m_isStopped = false;
  // This list holds its own references, so a reload during the waits cannot disturb the loop.
  const auto due = getShowingPopupDataList();
  for (const auto& notice : due) {
    Ui().Open(EventPopupRoute{notice});
    if (notice != due.front()) engine::Input::Create().SpareDoubleTap();  // the same button closes each
    // Waiting for the notice alone would not do: a popup opened from it must be closed too.
    co_await engine::Until([] { return !Ui().IsPopupOpened() && !Ui().IsOpen(UIType::kEventPopup); });
    // The player may have gone on between two notices, and this task outlives the scene.
    if (m_isStopped || !Ui().IsOpen(UIType::kCampaign)) break;
  }
  m_isShowing = false;
}

List<Ref<const EventPopupData>> EventPopupManager::getShowingPopupDataList() const {
  List<Ref<const EventPopupData>> due;
  std::ranges::copy_if(m_notices, std::back_inserter(due), [this](const auto& notice) { return IsDue(*notice); });
  // The highest priority comes first, and equal ones keep their order in m_notices.
  std::ranges::stable_sort(due, std::greater(), [](const auto& notice) { return notice->priority; });
  return due;
}

bool EventPopupManager::IsDue(const EventPopupData& notice) const {
  const DateTime now = TimeUtility::ServerBaseUtcNow();
  // The start belongs to the period and the end does not. A level of 10 is reached once stage 9 is
  // cleared, since the stage that the player is now at counts.
  return notice.start_time <= now && now < notice.end_time && Player().LastClearedStage + 1 >= notice.level &&
         IsEventEnableCheck(notice.event_data_id) && !notice.ResourceName().empty() &&
         now > UserManager::Instance()->GetDailyKeyAvailableTime(SnoozeKey(notice));
}

void EventPopupManager::setPopupNewAvailableTime(const EventPopupData& notice) {
  UserManager::Instance()->SetDailyKeyAvailableTime(SnoozeKey(notice));
  engine::Prefs().Flush();
}

bool EventPopupManager::IsEventEnableCheck(std::int32_t eventDataID) const {
  const auto event = Data().EventDataStorage()->GetEventData(eventDataID);
  // Only attendances can be used up. A notice with another event, or with an id that no event has,
  // is not held back here.
  if (!event || event->EventType != EventType::Attendance) return true;
  const auto attendance = Data().AttendanceDataStorage()->GetAttendanceData(event->EventIndex);
  if (!attendance || attendance->isRepeat) return true;
  const auto info = FindBy(Player().AttendanceList, &protocol::AttendanceInfo::AttendanceID, attendance->ID);
  // No entry in the player's list means that no reward has been received yet, so the notice stays
  // enabled.
  return !info || !HasEveryReward(*attendance, *info);
}

// Needs at least two live labels: the first takes the title and its gradient, the second only a
// text.
void EventPopupManager::SetTitleText(const EventData& eventData, const List<engine::Weak<engine::Label>>& titles) {
  const EventTexts texts = TextsOf(eventData);
  const SpriteManager::Gradient gradient = Sprites().EventTitleVerTexGradients[texts.Gradient];
  titles[0]->SetGradient(gradient.Top, gradient.Bottom);
  titles[0]->SetText(Texts().GetString(Format(texts.Title, eventData.ID)));
  titles[1]->SetText(Texts().GetString(Format(texts.Subtitle, eventData.ID)));
}

void EventPopupManager::SetDescription(const EventData& eventData, engine::Label& text) {
  text.SetText(Texts().GetString(Format(TextsOf(eventData).Description, eventData.ID)));
}

}  // namespace game
