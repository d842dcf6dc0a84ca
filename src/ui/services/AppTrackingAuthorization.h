#pragma once

#include "engine/Component.h"
#include "shell/phone/AppTrackingTransparency.h"

namespace game {

// Starts the adverts, and tells the social network whether the phone allows tracking. It lives in the login scene.
class AppTrackingAuthorization : public engine::Component {
 public:
  void OnCreate() override;

 private:
  static void DoOnCallBackAuthorization(AppTrackingTransparency::AuthorizationStatus status);
};

}  // namespace game
