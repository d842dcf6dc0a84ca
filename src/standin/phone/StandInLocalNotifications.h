#pragma once

#include "engine/Node.h"
#include "engine/Weak.h"
#include "shell/phone/LocalNotifications.h"

namespace game {

// A notification that falls due is a line in the log. The setting standin.notifications is allowed or denied.
class StandInLocalNotifications : public LocalNotifications {
 public:
  void RegisterChannel(const Channel& channel) override;
  void Schedule(const Notification& notification) override;
  void CancelAll() override;
  void RequestPermission(std::function<void(Permission)> done) override;

 private:
  engine::Weak<engine::Node> m_timers;  // runs a task for each scheduled notification
};

}  // namespace game
