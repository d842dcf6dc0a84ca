/*
 * Maps the platform of an account to a title and to the buttons that fit it. Buttons that a case
 * does not name stay false.
 */
#include "features/login/options/PlatformOffer.h"

namespace game {

PlatformOffer OfferFor(protocol::PlatformType account, bool isAppleSupported) {
  using enum protocol::PlatformType;
  switch (account) {
    case kInvalid:
    case kGuest: return {.TitleKey = "ui_option_login_select", .GoogleLogin = true, .AppleLogin = isAppleSupported};
    case kGoogle: return {.TitleKey = "ui_option_google_logout", .GoogleLogout = true};
    case kApple: return {.TitleKey = "ui_option_apple_logout", .AppleLogout = true};
    // Any other platform gets a title but no button.
    default: return {.TitleKey = "ui_option_account"};
  }
}

}  // namespace game
