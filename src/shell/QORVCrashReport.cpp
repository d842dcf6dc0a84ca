/*
 * Starts the crash-report service in steps: the dependencies are checked first, then the service
 * counts as ready and the labels are set. SetCustomKeys is called from both sides, when the
 * service is ready and when the country arrives, and does its work at the call that finds both.
 */
#include "shell/QORVCrashReport.h"

#include <utility>

#include "core/Log.h"
#include "engine/base/Device.h"
#include "shell/phone/CrashReports.h"
#include "shell/phone/LogFailure.h"
#include "shell/phone/Phone.h"

namespace game {
namespace {

constexpr const char* kService = "the crash-report service";

}  // namespace

void QORVCrashReport::Initialize() {
  const auto onChecked = engine::Alive(this, [this](const std::string& problem) { OnDependenciesChecked(problem); });
  LogFailure(kService, [&] { Phone<CrashReports>()->CheckDependencies(onChecked); });
}

// An empty text means success. After a problem m_isInitialized stays false, so no labels are set
// later either.
void QORVCrashReport::OnDependenciesChecked(const std::string& problem) {
  if (!problem.empty()) return LogError("crashes cannot be reported: " + problem);
  m_isInitialized = true;
  SetCustomKeys();
  LogFailure(kService, [] { Phone<CrashReports>()->LogLoginEvent(); });
}

// A code that comes after the labels were set is stored but does not change them.
void QORVCrashReport::SetCountryCode(std::string countryCode) {
  m_countryCode = std::move(countryCode);
  SetCustomKeys();
}

void QORVCrashReport::SetCustomKeys() {
  if (m_isCustomKeySettingComplete || !m_isInitialized || !m_countryCode) return;
  m_isCustomKeySettingComplete = true;  // also when it fails below
  LogFailure(kService, [this] {
    const Phone<CrashReports> service;
    service->SetUserID(engine::Device::UniqueId());
    service->SetCustomKey("Country", *m_countryCode);
    service->SetCustomKey("Language", engine::Device::LanguageName());
  });
}

}  // namespace game
