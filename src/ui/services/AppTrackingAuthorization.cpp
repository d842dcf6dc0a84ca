#include "ui/services/AppTrackingAuthorization.h"

#include "shell/phone/LogFailure.h"
#include "shell/phone/Phone.h"
#include "shell/phone/SocialNetwork.h"
#include "ui/services/ADManager.h"

namespace game {

// The adverts do not wait for the phone's answer, since most phones never give one.
void AppTrackingAuthorization::OnCreate() {
  Ads().ManualInitialize();
  const auto onAnswer = engine::Alive(this, DoOnCallBackAuthorization);
  LogFailure("the tracking request",
             [&] { Phone<AppTrackingTransparency>()->RequestAppTrackingAuthorization(onAnswer); });
}

void AppTrackingAuthorization::DoOnCallBackAuthorization(AppTrackingTransparency::AuthorizationStatus status) {
  const bool isAuthorized = status == AppTrackingTransparency::AuthorizationStatus::authorized;
  LogFailure("the social network", [&] { Phone<SocialNetwork>()->SetAdvertiserTracking(isAuthorized); });
}

}  // namespace game
