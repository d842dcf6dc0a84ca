/*
 * Shows scheduled notifications as lines in the log. Schedule starts a waiting task for each on
 * one shared child of the root, and CancelAll destroys that child. The permission is asked through
 * ChooseOutcomeOnce, whose remembered answer the tasks look up.
 */
#include "standin/phone/StandInLocalNotifications.h"

#include "core/Clock.h"
#include "core/Format.h"
#include "core/Log.h"
#include "engine/FrameLoop.h"
#include "standin/phone/Outcomes.h"

namespace game {
namespace {

constexpr const char* kService = "notifications";

// Taken by value, so that the coroutine keeps its own copy across the wait.
engine::Task ShowWhenDue(LocalNotifications::Notification notification) {
  co_await engine::Until([time = notification.FireTime] { return Clock::LocalNow() >= time; });
  // Looked up when the time has come, not at scheduling; a question without an answer yet does not
  // hold the notification back.
  if (RememberedOutcome(kService) == "denied") co_return;
  LogInfo(Format("notifications: \"{0}\": {1}", notification.Title, notification.Text));
}

}  // namespace

void StandInLocalNotifications::RegisterChannel(const Channel& channel) {
  LogInfo(Format("notifications: channel {0} is called {1}", channel.ID, channel.Name));
}

void StandInLocalNotifications::Schedule(const Notification& notification) {
  LogInfo("notifications: one is scheduled for " + notification.FireTime.ToString());
  if (!m_timers) m_timers = engine::Frames().Root().AddChild("StandInLocalNotifications");
  m_timers->Start(ShowWhenDue(notification));
}

void StandInLocalNotifications::CancelAll() {
  LogInfo("notifications: all are cancelled");
  if (m_timers) m_timers->Destroy();
}

void StandInLocalNotifications::RequestPermission(std::function<void(Permission)> done) {
  ChooseOutcomeOnce("NotificationsPanel", kService, [done](const std::string& outcome, bool isNew) {
    // Any word but allowed is a refusal, and WasAsked is false when the answer equals the
    // remembered one.
    done({.IsAllowed = outcome == "allowed", .WasAsked = isNew});
  });
}

}  // namespace game
