#pragma once

#include <functional>
#include <string>

namespace game {

// The service that asks whether adverts may be chosen by the player's data, and remembers the answer.
class AdConsent {
 public:
  struct Answer {
    bool HasAgreed = false;
    std::string Error = {};  // empty when the answer is known
  };

  virtual ~AdConsent() = default;
  // Finds out whether the player still has to answer. The error is empty when that worked.
  virtual void UpdateInfo(bool isUnderAge, std::function<void(const std::string& error)> done) = 0;
  // Gives the earlier answer when no form is needed.
  virtual void ShowFormIfRequired(std::function<void(const Answer&)> done) = 0;
};

}  // namespace game
