#pragma once

#include "shell/phone/AdConsent.h"

namespace game {

// The setting standin.consent is agreed, refused or error.
class StandInAdConsent : public AdConsent {
 public:
  void UpdateInfo(bool isUnderAge, std::function<void(const std::string& error)> done) override;
  void ShowFormIfRequired(std::function<void(const Answer&)> done) override;
};

}  // namespace game
