/*
 * Reports the opening of the game to the social network, at once if its client is ready, otherwise
 * when its initialization calls back.
 */
#include "shell/QORVSocial.h"

#include "shell/phone/LogFailure.h"
#include "shell/phone/Phone.h"
#include "shell/phone/SocialNetwork.h"

namespace game {
namespace {

constexpr const char* kService = "the social network";

// Checks readiness itself, since it also serves as the callback of Initialize.
void LogActivationIfReady() {
  LogFailure(kService, [] {
    if (Phone<SocialNetwork>()->IsInitialized()) Phone<SocialNetwork>()->LogAppActivation();
  });
}

}  // namespace

void QORVSocial::Initialize() {
  LogFailure(kService, [] {
    if (Phone<SocialNetwork>()->IsInitialized()) return LogActivationIfReady();
    Phone<SocialNetwork>()->Initialize(LogActivationIfReady);
  });
}

}  // namespace game
