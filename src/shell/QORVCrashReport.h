#pragma once

#include <optional>
#include <string>

#include "core/Singleton.h"
#include "engine/Weak.h"

namespace game {

// Starts the crash-report service and labels its reports with the device, the country and the language. The labels are
// set once, as soon as the service is ready and the country is known, in whichever order that happens.
class QORVCrashReport : public TMonoSingleton<QORVCrashReport>, public engine::Watched {
 public:
  bool IsInitialized() const { return m_isInitialized; }
  void SetCountryCode(std::string countryCode);

 protected:
  void Initialize() override;

 private:
  void OnDependenciesChecked(const std::string& problem);
  void SetCustomKeys();

  bool m_isInitialized = false;
  bool m_isCustomKeySettingComplete = false;
  std::optional<std::string> m_countryCode;  // An empty text is a known answer too.
};

}  // namespace game
