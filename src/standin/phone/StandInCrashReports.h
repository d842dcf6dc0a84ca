/*
 * Writes crash-report data to the log and lets a setting decide whether the service is available.
 */
#pragma once

#include "core/Log.h"
#include "engine/base/Post.h"
#include "shell/phone/CrashReports.h"
#include "standin/phone/Outcomes.h"

namespace game {

// The setting standin.crash-report is ok or unavailable.
class StandInCrashReports : public CrashReports {
 public:
  void CheckDependencies(std::function<void(const std::string& problem)> done) override {
    // No setting counts as ok. Any other word, such as unavailable, is itself passed on as the
    // problem.
    const std::string outcome = ScriptedOutcome("crash-report").value_or("ok");
    engine::Post([done, outcome] { done(outcome == "ok" ? "" : outcome); });
  }
  void SetUserID(const std::string& id) override { LogInfo("crash-report: user " + id); }
  void SetCustomKey(const std::string& key, const std::string& value) override {
    LogInfo("crash-report: " + key + " = " + value);
  }
  void LogLoginEvent() override { LogInfo("crash-report: login event"); }
};

}  // namespace game
