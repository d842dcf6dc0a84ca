#include <gtest/gtest.h>

#include "features/login/options/PlatformOffer.h"

using namespace game;
using enum protocol::PlatformType;

namespace {

std::string ButtonsOf(const PlatformOffer& offer) {
  return std::string(offer.GoogleLogin ? "+Google" : "") + (offer.AppleLogin ? "+Apple" : "") +
         (offer.GoogleLogout ? "-Google" : "") + (offer.AppleLogout ? "-Apple" : "");
}

// A guest who signed out would lose the account, and a linked account is not linked a second time.
TEST(PlatformOffer, GuestsSignInAndOthersSignOut) {
  struct Case {
    protocol::PlatformType Account;
    bool IsAppleSupported;
    const char* Buttons;
  };
  for (const Case& one : {Case{kGuest, false, "+Google"},
                          {kGuest, true, "+Google+Apple"},
                          {kInvalid, true, "+Google+Apple"},
                          {kGoogle, true, "-Google"},
                          {kApple, false, "-Apple"},
                          {kFacebook, true, ""}}) {
    EXPECT_EQ(ButtonsOf(OfferFor(one.Account, one.IsAppleSupported)), one.Buttons) << static_cast<int>(one.Account);
  }
}

}  // namespace
