#include "standin/phone/StandInPhone.h"

#include <memory>
#include <utility>

#include "engine/base/Settings.h"
#include "shell/phone/Phone.h"
#include "standin/phone/Outcomes.h"
#include "standin/phone/StandInAdConsent.h"
#include "standin/phone/StandInAdMediation.h"
#include "standin/phone/StandInAnalytics.h"
#include "standin/phone/StandInCrashReports.h"
#include "standin/phone/StandInDeviceBridge.h"
#include "standin/phone/StandInLocalNotifications.h"
#include "standin/phone/StandInPushService.h"
#include "standin/phone/StandInSignIn.h"
#include "standin/phone/StandInSocialNetwork.h"
#include "standin/phone/StandInTracking.h"

namespace game {

StandInPhone::StandInPhone() {
  RestartScripts();
  Phone<SignIn>::Use(std::make_unique<StandInSignIn>());
  Phone<DeviceBridge>::Use(std::make_unique<StandInDeviceBridge>());
  Phone<AdMediation>::Use(std::make_unique<StandInAdMediation>());
  Phone<AdConsent>::Use(std::make_unique<StandInAdConsent>());
  Phone<LocalNotifications>::Use(std::make_unique<StandInLocalNotifications>());
  Phone<PushService>::Use(std::make_unique<StandInPushService>());
  Phone<Analytics>::Use(std::make_unique<StandInAnalytics>());
  Phone<CrashReports>::Use(std::make_unique<StandInCrashReports>());
  Phone<SocialNetwork>::Use(std::make_unique<StandInSocialNetwork>());
  Phone<AppTrackingTransparency>::Use(std::make_unique<StandInTracking>());
}

void StandInPhone::AgreeToEverything() {
  const std::pair<const char*, const char*> answers[] = {
      {"standin.consent", "agreed"}, {"standin.notifications", "allowed"}, {"standin.advert", "watched"}};
  // The answer is only the fallback for a missing key, and the result is written back: an unset
  // standin.advert becomes "watched", while "skipped" is read and stored again as it was.
  for (const auto& [key, answer] : answers) engine::Settings::Set(key, engine::Settings::GetString(key, answer));
}

}  // namespace game
