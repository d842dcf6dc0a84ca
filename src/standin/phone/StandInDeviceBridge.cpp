#include "standin/phone/StandInDeviceBridge.h"

#include "engine/base/Device.h"
#include "engine/base/Post.h"
#include "engine/base/Settings.h"

namespace game {
namespace {

std::string CountryOf(CountrySource source) {
  switch (source) {
    case CountrySource::kNetwork: return engine::Settings::GetString("standin.country.network");
    case CountrySource::kSim: return engine::Settings::GetString("standin.country.sim");
    default: return engine::Device::Country();
  }
}

}  // namespace

void StandInDeviceBridge::AskCountry(CountrySource source) {
  engine::Post(engine::Alive(this, [this, source] { OnCountry(source, CountryOf(source)); }));
}

}  // namespace game
