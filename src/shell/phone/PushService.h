#pragma once

#include <optional>
#include <string>

#include "core/Log.h"

namespace game {

// The client of the service through which the game's makers send notifications.
class PushService {
 public:
  struct Setup {
    std::string AppID;
    game::LogLevel LogLevel = game::LogLevel::kWarning;
    std::optional<game::LogLevel> AlertLevel = {};  // from this level on the client shows its messages as alerts
    bool RequireUserConsent = false;
    bool ShareLocation = false;
  };

  virtual ~PushService() = default;
  virtual void Initialize(const Setup& setup) = 0;
  // Tags label this device, so that a notification can be sent to some devices only.
  virtual void SetTag(const std::string& key, const std::string& value) = 0;
  // Also subscribes or unsubscribes the device, if it has a subscription.
  virtual void SetEnabled(bool isEnabled) = 0;
  // Removes the service's notifications from the phone's tray.
  virtual void ClearNotifications() = 0;
};

}  // namespace game
