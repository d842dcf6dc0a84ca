/*
 * Requests tracking authorization where it is supported and starts analytics whatever the answer
 * is; elsewhere analytics starts at once.
 */
#include "shell/QORVAnalytics.h"

#include "shell/phone/Analytics.h"
#include "shell/phone/AppTrackingTransparency.h"
#include "shell/phone/LogFailure.h"
#include "shell/phone/Phone.h"

namespace game {
namespace {

// Guards itself, because as a callback it may run after the caller's guard has ended.
void StartAnalytics() {
  LogFailure("the analytics service", [] { Phone<Analytics>()->Initialize(); });
}

}  // namespace

void QORVAnalytics::Initialize() {
  LogFailure("the tracking request", [] {
    const Phone<AppTrackingTransparency> tracking;
    if (!tracking->IsSupported()) return StartAnalytics();
    tracking->RequestAppTrackingAuthorization([](auto /*anyAnswer*/) { StartAnalytics(); });
  });
}

}  // namespace game
