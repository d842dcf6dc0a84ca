#pragma once

#include "engine/Weak.h"
#include "shell/phone/DeviceBridge.h"

namespace game {

// The device's country is that of its locale; the settings standin.country.network and .sim are those that a phone
// would know better.
class StandInDeviceBridge : public DeviceBridge, public engine::Watched {
 public:
  void AskCountry(CountrySource source) override;
};

}  // namespace game
