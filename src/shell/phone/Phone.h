#pragma once

#include <memory>
#include <utility>

#include "core/Row.h"

namespace game {

// The services that a phone offers beside the game, each behind a narrow interface of this folder. app/ says who
// answers; every answer comes later and in the frame's own time, never inside the call that asked:
//
//   Phone<SignIn>::Use(std::make_unique<StandInSignIn>());
//   Phone<SignIn>()->Start(SignInPlatform::kGoogle, false, [](const SignIn::Result& result) { ... });
template <class Service>
class Phone {
 public:
  static void Use(std::unique_ptr<Service> service) { s_service = std::move(service); }
  Service* operator->() const { return &*Checked(s_service.get()); }

 private:
  inline static std::unique_ptr<Service> s_service;
};

}  // namespace game
