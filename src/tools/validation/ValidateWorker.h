#pragma once

#include <filesystem>
#include <functional>
#include <string_view>

#include "core/DateTime.h"
#include "tools/validation/WorkerSettings.h"

namespace game {

// Fetches reported battles from the validation service, one at a time, and answers whether each is true. Several
// workers side by side share the load: the service hands out each battle once.
class ValidateWorker {
 public:
  enum class Tone { kGood, kBad, kOld, kUnknown };  // green, red, yellow, magenta
  using Print = std::function<void(Tone, std::string_view)>;

  static constexpr TimeSpan WaitTimeWhenEmpty = TimeSpan::FromSeconds(10);

  ValidateWorker(const LogicDataManager& data, WorkerSettings settings, Print print);

  // Reads the file on top of the settings in force. When it cannot be used, a red line says why and nothing changes.
  void RefreshSettings(const std::filesystem::path& file);

  // One battle, from the question to the answer. Answers how long to wait before the next one; never throws.
  TimeSpan RunCycle();

 private:
  void Answer(const protocol::ValidationLogInfo& battle, const Verdict& verdict);
  void Tell(const protocol::ValidationLogInfo& battle, const Verdict& verdict);

  const LogicDataManager& m_data;
  WorkerSettings m_settings;
  Print m_print;
};

}  // namespace game
