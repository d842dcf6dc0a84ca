#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "core/DateTime.h"
#include "engine/base/Http.h"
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

  WorkerSettings& Settings() { return m_settings; }
  // Reads the file on top of the settings in force. When it cannot be used, a red line says why and nothing changes.
  void RefreshSettings(const std::filesystem::path& file);

  // --- A cycle is one battle, from the question to the answer. None of these throws.
  // Runs a whole cycle and returns how long to wait before the next one.
  TimeSpan RunCycle();
  // A program with a window starts a cycle and continues it once a frame, for as long as ContinueCycle() returns true.
  void StartCycle();
  bool ContinueCycle();
  void AbortCycle();
  // The verdict of the current or last cycle. It is empty until a battle has been judged.
  const std::optional<Verdict>& CycleVerdict() const { return m_verdict; }
  // Whether the current or last cycle brought nothing new to judge. Then wait for WaitTimeWhenEmpty before the next
  // one.
  bool WasEmpty() const { return m_wasEmpty; }

 private:
  enum class Step { kNone, kAsking, kAnswering };

  void Send(Step step, const std::string& address);
  void TakeBattle(const std::string& body);
  void Judge(const protocol::ValidationLogInfo& battle);
  void Tell(const protocol::ValidationLogInfo& battle, const Verdict& verdict);
  void Answer(const protocol::ValidationLogInfo& battle, const Verdict& verdict);

  const LogicDataManager& m_data;
  WorkerSettings m_settings;
  Print m_print;

  Step m_step = Step::kNone;
  engine::HttpRequest m_request;
  std::string m_page;  // the request's address without its query, which holds the access key
  TimeSpan m_deadline;
  std::string m_validationUID;
  std::optional<Verdict> m_verdict;
  bool m_wasEmpty = false;
  // What could not be judged since the last verdict or wait. It gets no answer, so the service may hand it out again
  // and again: the second time is worth a wait.
  std::set<std::string> m_unjudged;
};

}  // namespace game
