#pragma once

#include <functional>
#include <string>

#include "core/DateTime.h"
#include "engine/Color.h"

namespace game {

// The notifications that the phone shows by itself at a set time, and the player's permission for all notifications.
class LocalNotifications {
 public:
  // A channel has no group, badge, lights or vibration, and keeps to "do not disturb".
  struct Channel {
    std::string ID;
    std::string Name;
    std::string Description;
    bool IsHighImportance = false;
  };
  // It is shown with the push service's default icons.
  struct Notification {
    std::string ChannelID;
    std::string Title;
    std::string Text;
    engine::Color Accent;
    DateTime FireTime;  // on the device's local clock
  };
  struct Permission {
    bool IsAllowed = false;
    bool WasAsked = false;  // false when the phone only repeats an earlier answer
  };

  virtual ~LocalNotifications() = default;
  virtual void RegisterChannel(const Channel& channel) = 0;
  virtual void Schedule(const Notification& notification) = 0;
  virtual void CancelAll() = 0;
  virtual void RequestPermission(std::function<void(Permission)> done) = 0;
};

}  // namespace game
