#pragma once

#include <string_view>

#include "protocol/core/Platform.h"

namespace game {

// What the account linking popup offers: a guest may sign in, and whoever is signed in may sign out.
struct PlatformOffer {
  std::string_view TitleKey;
  bool GoogleLogin = false;
  bool AppleLogin = false;
  bool GoogleLogout = false;
  bool AppleLogout = false;
};

PlatformOffer OfferFor(protocol::PlatformType account, bool isAppleSupported);

}  // namespace game
