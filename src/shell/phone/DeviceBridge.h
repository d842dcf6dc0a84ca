#pragma once

#include <cstdint>
#include <string>

#include "core/Signal.h"

namespace game {

// Where a country code comes from; a lower number knows better.
enum class CountrySource : std::int32_t { kNetwork, kSim, kDevice, kNothing };

// What only the phone's own code can tell.
class DeviceBridge {
 public:
  virtual ~DeviceBridge() = default;
  virtual void AskCountry(CountrySource source) = 0;
  // In either letter case; may be empty.
  Signal<CountrySource, std::string> OnCountry;
};

}  // namespace game
