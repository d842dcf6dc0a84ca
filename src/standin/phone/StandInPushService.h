/*
 * Answers the push service with log lines alone. It keeps no state, so the calls may come in any
 * order, and the setup is ignored.
 */
#pragma once

#include "core/Log.h"
#include "shell/phone/PushService.h"

namespace game {

class StandInPushService : public PushService {
 public:
  void Initialize(const Setup&) override { LogInfo("push: started"); }
  void SetTag(const std::string& key, const std::string& value) override { LogInfo("push: " + key + " = " + value); }
  void SetEnabled(bool isEnabled) override { LogInfo(isEnabled ? "push: on" : "push: off"); }
  void ClearNotifications() override { LogInfo("push: the tray is cleared"); }
};

}  // namespace game
