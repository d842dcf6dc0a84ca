#pragma once

#include <optional>
#include <string>

#include "core/DateTime.h"
#include "core/Signal.h"
#include "core/Singleton.h"
#include "engine/Weak.h"

namespace game {

// Reminds a player who has left the game that the idle box is full, and asks the phone for the permission to do so.
class QORVNotificationManager : public TMonoSingleton<QORVNotificationManager>, public engine::Watched {
 public:
  static constexpr const char* ChannelID = "HalvenorNotificationChannelID";
  static constexpr const char* ChannelName = "HalvenorNotifcationChannel";

  // May be called again and again: the phone asks the player only once, and only that answer sets the options
  // NotiReward and NotiSystem and the push flag.
  void RequestLocalPushAuthorization();
  // The phone shows the notification after so many seconds.
  void SetNotification(const std::string& title, const std::string& body, int seconds);

  // In how many seconds to remind of a box that is full after `remaining`. Nothing when it is full already, or when
  // the reminder would come in a night that the player wants quiet.
  static std::optional<int> ReminderDelay(TimeSpan remaining, DateTime localNow, bool isNightAllowed);

 protected:
  void Initialize() override;

 private:
  void OnApplicationPauseCallback(bool pauseStatus);
  void ScheduleReminder();

  Connection m_pause;
  bool m_isRequestPending = false;
};

}  // namespace game
