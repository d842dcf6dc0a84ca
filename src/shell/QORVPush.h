#pragma once

#include <string>

#include "core/Singleton.h"

namespace game {

// Starts the push service and keeps it in line with the player's options. The functions never throw.
class QORVPush : public TMonoSingleton<QORVPush> {
 public:
  static bool IsInitialized() { return Instance() && Instance()->m_isInitialized; }

  static void SetClientVersion(const std::string& clientVersion);
  // Whether notifications may come at night.
  static void SetNightOption(bool isOK);
  static void SetPushEnable(bool isEnable);
  static void ClearPushNotifications();

 protected:
  void Initialize() override;

 private:
  bool m_isInitialized = false;
};

}  // namespace game
