/*
 * Plays a social network that is ready as soon as a posted call runs. The flag is set before done
 * is called, so done already finds IsInitialized true.
 */
#pragma once

#include "core/Log.h"
#include "engine/Weak.h"
#include "engine/base/Post.h"
#include "shell/phone/SocialNetwork.h"

namespace game {

class StandInSocialNetwork : public SocialNetwork, public engine::Watched {
 public:
  void Initialize(std::function<void()> done) override {
    // Alive ties the call to this object, which the lambda holds only as a raw pointer.
    engine::Post(engine::Alive(this, [this, done] {
      m_isInitialized = true;
      done();
    }));
  }
  bool IsInitialized() const override { return m_isInitialized; }
  void LogAppActivation() override { LogInfo("social: app activated"); }
  void SetAdvertiserTracking(bool isEnabled) override {
    LogInfo(isEnabled ? "social: tracking on" : "social: tracking off");
  }

 private:
  bool m_isInitialized = false;
};

}  // namespace game
