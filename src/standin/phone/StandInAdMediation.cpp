/*
 * Plays a rewarded advert without a video by raising the callbacks of AdMediation in the order
 * that a chosen outcome asks for. Loading sets the ready flag, showing uses it up, and the outcome
 * becomes a list of steps that Play spreads over posted calls. Those are bound to this object
 * through engine::Alive.
 */
#include "standin/phone/StandInAdMediation.h"

#include <utility>

#include "core/Log.h"
#include "engine/Screen.h"
#include "engine/base/Post.h"
#include "standin/phone/Outcomes.h"

namespace game {

void StandInAdMediation::SetSdkKey(const std::string& key) {
  LogInfo(key.empty() ? "adverts: no key" : "adverts: key is set");
}

void StandInAdMediation::SetUserID(const std::string& id) { LogInfo("adverts: user " + id); }

void StandInAdMediation::SetHasUserConsent(bool hasConsent) {
  LogInfo(hasConsent ? "adverts: consent given" : "adverts: consent refused");
}

void StandInAdMediation::Initialize() {
  Play({[this] {
    LogInfo("adverts: started");
    m_isInitialized = true;
    OnInitialized();
  }});
}

void StandInAdMediation::LoadRewardedAd(const std::string& adUnit) {
  LogInfo("adverts: loading");
  const bool fails = ScriptedOutcome("advert-load") == "fail";
  Play({[this, adUnit, fails] {
    if (fails) return OnLoadFailed({adUnit, "no video is on offer"});
    // One flag for all ad units; a failed load leaves it as it was.
    m_isReady = true;
    OnLoaded({adUnit});
  }});
}

void StandInAdMediation::ShowRewardedAd(const std::string& adUnit) {
  // A show uses up the flag, so a second one without a new load fails to display.
  if (!std::exchange(m_isReady, false)) return Play(StepsOf("displayFailed", adUnit));
  ChooseOutcome("AdvertPanel", "advert",
                engine::Alive(this, [this, adUnit](const std::string& outcome) { Play(StepsOf(outcome, adUnit)); }));
}

StandInAdMediation::Steps StandInAdMediation::StepsOf(const std::string& outcome, const std::string& adUnit) {
  const auto display = [this, adUnit] { OnDisplayed({adUnit}); };
  const auto reward = [this, adUnit] { OnRewardReceived({adUnit}); };
  const auto close = [this, adUnit] { OnHidden({adUnit}); };
  const auto leave = [] { engine::Screen::Instance()->Pause(true); };
  const auto comeBack = [] { engine::Screen::Instance()->Pause(false); };
  if (outcome == "watched") return {display, reward, close};
  // The reward and the closing arrive while the screen is paused.
  if (outcome == "watchedInBackground") return {display, leave, reward, close, comeBack};
  if (outcome == "closedEarly") return {display, close};
  // Any other word ends here too, not only displayFailed.
  return {[this, adUnit] { OnDisplayFailed({adUnit, "the video does not play"}); }};
}

void StandInAdMediation::Play(Steps steps) {
  if (steps.empty()) return;
  engine::Post(engine::Alive(this, [this, steps = std::move(steps)] {
    // The rest is queued before the step runs, so nothing here touches this object after a
    // callback that may destroy it.
    Play({steps.begin() + 1, steps.end()});
    steps.front()();
  }));
}

}  // namespace game
