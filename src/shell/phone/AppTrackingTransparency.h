#pragma once

#include <cstdint>
#include <functional>

namespace game {

// Whether the player lets advertisers track this device. Only Apple's phones ask that.
class AppTrackingTransparency {
 public:
  enum class AuthorizationStatus : std::int32_t { notDetermined, restricted, denied, authorized };

  virtual ~AppTrackingTransparency() = default;
  virtual bool IsSupported() const = 0;
  // notDetermined until the phone has answered a request.
  virtual AuthorizationStatus DoGetAppTrackingAuthorizationStatus() const = 0;
  // A phone that does not ask never calls back.
  virtual void RequestAppTrackingAuthorization(std::function<void(AuthorizationStatus)> done) = 0;
};

}  // namespace game
