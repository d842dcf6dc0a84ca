/*
 * Passes the player's push options to the phone's push service. Each call goes through LogFailure,
 * so a phone without the service leaves a log entry instead of stopping the game.
 */
#include "shell/QORVPush.h"

#include "engine/base/Settings.h"
#include "shell/phone/LogFailure.h"
#include "shell/phone/Phone.h"
#include "shell/phone/PushService.h"

namespace game {
namespace {

constexpr const char* kService = "the push service";

void SetTag(const std::string& key, const std::string& value) {
  LogFailure(kService, [&] { Phone<PushService>()->SetTag(key, value); });
}

}  // namespace

void QORVPush::Initialize() {
  const PushService::Setup setup{.AppID = engine::Settings::GetString("push.app-id")};
  // LogFailure tells whether the call went through, and that decides whether
  // ClearPushNotifications does anything later.
  m_isInitialized = LogFailure(kService, [&] { Phone<PushService>()->Initialize(setup); });
}

void QORVPush::SetClientVersion(const std::string& clientVersion) { SetTag("client_version", clientVersion); }

// Tags are texts, so the option is sent as "1" or "0".
void QORVPush::SetNightOption(bool isOK) { SetTag("night", isOK ? "1" : "0"); }

void QORVPush::SetPushEnable(bool isEnable) {
  LogFailure(kService, [&] { Phone<PushService>()->SetEnabled(isEnable); });
}

void QORVPush::ClearPushNotifications() {
  if (IsInitialized()) LogFailure(kService, [] { Phone<PushService>()->ClearNotifications(); });
}

}  // namespace game
