#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace game {

// Numbered like the wire's PlatformType.
enum class SignInPlatform : std::int32_t { kGoogle = 4, kApple = 5 };

// The sign-in services that a game account can be linked to.
class SignIn {
 public:
  struct Result {
    enum class Kind { kOk, kCancelled, kNoAccount, kFailed };
    Kind What = Kind::kFailed;
    std::string ID;     // of the user on that platform
    std::string Token;  // by which the game server checks the ID
    std::string Error;
  };
  enum class Credential { kAuthorised, kRevoked, kNotFound, kUnknown };

  virtual ~SignIn() = default;
  virtual bool IsSupported(SignInPlatform platform) const = 0;
  // Silently: without a question, which works only for the account that the player chose here before.
  virtual void Start(SignInPlatform platform, bool isSilent, std::function<void(const Result&)> done) = 0;
  virtual void SignOut(SignInPlatform platform) = 0;
  // Asks whether the user's Apple identity is still valid.
  virtual void AskCredential(const std::string& id, std::function<void(Credential)> done) = 0;
  // The handler runs when the user withdraws their Apple identity from the game while it runs.
  virtual void SetRevokedHandler(std::function<void()> handler) = 0;
};

}  // namespace game
