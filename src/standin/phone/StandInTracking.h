/*
 * Answers the tracking question from settings. The status starts as notDetermined and changes only
 * when a posted answer runs, just before done gets the same value.
 */
#pragma once

#include "engine/Weak.h"
#include "engine/base/Post.h"
#include "engine/base/Settings.h"
#include "shell/phone/AppTrackingTransparency.h"

namespace game {

// The setting standin.tracking is the number of the status. Without it only a device of Apple's answers: authorized.
class StandInTracking : public AppTrackingTransparency, public engine::Watched {
 public:
  bool IsSupported() const override { return engine::Settings::GetInt("standin.apple") == 1; }
  AuthorizationStatus DoGetAppTrackingAuthorizationStatus() const override { return m_status; }
  void RequestAppTrackingAuthorization(std::function<void(AuthorizationStatus)> done) override {
    constexpr int kNoAnswer = -1;
    constexpr int kAuthorized = static_cast<int>(AuthorizationStatus::authorized);
    // A number in standin.tracking wins on every device; the fallback depends on IsSupported.
    const int answer = engine::Settings::GetInt("standin.tracking", IsSupported() ? kAuthorized : kNoAnswer);
    // The question stays open: done is not called and the status keeps its value.
    if (answer == kNoAnswer) return;
    engine::Post(engine::Alive(this, [this, done, answer] {
      m_status = static_cast<AuthorizationStatus>(answer);
      done(m_status);
    }));
  }

 private:
  AuthorizationStatus m_status = AuthorizationStatus::notDetermined;
};

}  // namespace game
