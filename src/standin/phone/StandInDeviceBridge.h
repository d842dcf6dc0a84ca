#pragma once

#include "engine/Weak.h"
#include "shell/phone/DeviceBridge.h"

namespace game {

// The device's country is that of its locale; the settings standin.country.network and .sim are those that a phone
// would know better. The setting standin.pick-image is the file that is picked, or failed:CODE.
class StandInDeviceBridge : public DeviceBridge, public engine::Watched {
 public:
  void AskCountry(CountrySource source) override;
  void PickImage() override;
  void SetClipboard(const std::string& text) override;

 private:
  void Answer(const std::string& pick);
};

}  // namespace game
