#pragma once

#include <functional>

namespace game {

// The client of the social network on which the game is advertised.
class SocialNetwork {
 public:
  virtual ~SocialNetwork() = default;
  // Calls back also when it has failed; IsInitialized() tells.
  virtual void Initialize(std::function<void()> done) = 0;
  virtual bool IsInitialized() const = 0;
  virtual void LogAppActivation() = 0;
  virtual void SetAdvertiserTracking(bool isEnabled) = 0;
};

}  // namespace game
