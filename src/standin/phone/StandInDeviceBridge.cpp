/*
 * Answers what the game asks of a phone from settings, files and the machine itself; the country
 * and the picked image come back through events in posted calls.
 */
#include "standin/phone/StandInDeviceBridge.h"

#include "engine/Screen.h"
#include "engine/base/Device.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/base/Post.h"
#include "engine/base/Settings.h"
#include "standin/phone/Outcomes.h"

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
  // CountryOf runs in the posted call, so the setting at that time counts.
  engine::Post(engine::Alive(this, [this, source] { OnCountry(source, CountryOf(source)); }));
}

void StandInDeviceBridge::PickImage() {
  const std::string pick = ScriptedOutcome("pick-image").value_or("failed");
  engine::Post(engine::Alive(this, [this, pick] { Answer(pick); }));
}

void StandInDeviceBridge::Answer(const std::string& pick) {
  // failed:12 reports 12; without a setting the detail is empty.
  if (const Outcome outcome(pick); outcome.Word == "failed") return OnPickImageFailedEvent(outcome.Detail);
  // The whole text is the path, so it may contain a colon, but no comma, at which ScriptedOutcome
  // splits.
  const auto bytes = engine::TryReadFile(pick);
  if (!bytes) return OnPickImageFailedEvent("unreadable");
  OnPickImageSuccess(engine::ToBase64(*bytes));
}

void StandInDeviceBridge::SetClipboard(const std::string& text) { engine::SetClipboard(text); }

}  // namespace game
