/*
 * Connects the ad client's signals for rewarded videos to the analytics service. Four signals are
 * followed: shown, failed to show, clicked and reward received. Each one sends its action with the
 * mediation's name and the ad unit.
 */
#include "shell/RewardedAdAnalyticsBridge.h"

#include "shell/phone/AdMediation.h"
#include "shell/phone/Analytics.h"
#include "shell/phone/LogFailure.h"
#include "shell/phone/Phone.h"

namespace game {
namespace {

constexpr const char* kService = "the analytics service";

void SendAdEvent(Analytics::AdAction action, const std::string& adUnit) {
  LogFailure(kService, [&] { Phone<Analytics>()->SendRewardedAdEvent(action, Phone<AdMediation>()->Name(), adUnit); });
}

}  // namespace

void RewardedAdAnalyticsBridge::InitRewardedAdAndRevenueTracking() {
  // The stored connections double as the mark that the setup was done.
  if (!m_subscriptions.empty()) return;
  LogFailure(kService, [] { Phone<Analytics>()->TrackAdRevenue(Phone<AdMediation>()->Name()); });
  SubscribeRewardedCallbacks();
}

void RewardedAdAnalyticsBridge::SubscribeRewardedCallbacks() {
  using enum Analytics::AdAction;
  // Builds one handler for each action. The action is captured by value because the handler
  // outlives this call.
  const auto send = [](Analytics::AdAction action) {
    return [action](const AdMediation::Event& event) { SendAdEvent(action, event.AdUnit); };
  };
  const Phone<AdMediation> client;
  m_subscriptions = {
      client->OnDisplayed.Connect(send(kShown)),
      client->OnDisplayFailed.Connect(send(kFailedToShow)),
      client->OnClicked.Connect(send(kClicked)),
      client->OnRewardReceived.Connect(send(kRewardReceived)),
  };
}

}  // namespace game
