#pragma once

#include <functional>
#include <string>

namespace game {

// The client of the service that collects crashes. It carries a small analytics service of its own.
class CrashReports {
 public:
  virtual ~CrashReports() = default;
  // Checks what the client needs on this phone, and fixes it where it can. The problem is empty when all is there.
  virtual void CheckDependencies(std::function<void(const std::string& problem)> done) = 0;
  virtual void SetUserID(const std::string& id) = 0;
  virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
  virtual void LogLoginEvent() = 0;
};

}  // namespace game
