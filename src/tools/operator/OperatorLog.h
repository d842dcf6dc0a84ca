#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Log.h"
#include "tools/validation/ValidateWorker.h"
#include "ui/kit/Kit.h"

namespace game {

// The list of coloured lines on the operator's screen. Every error of the program's log becomes a red line too.
class OperatorLog : public Component {
 public:
  static constexpr std::size_t kMostLines = 100;

  ~OperatorLog() override;
  void Bind(Binder& b) override;
  void OnCreate() override;
  void OnUpdate(float seconds) override;

  // Empties the list first when it holds more than kMostLines.
  void CreateErrorLogText(std::string_view text, ValidateWorker::Tone tone);
  void ClearErrorLog();
  const List<Weak<Label>>& Lines() const { return m_lines; }

 private:
  void KeepError(LogLevel level, std::string_view text);

  Weak<ScrollView> m_errorLogScrollView;
  Weak<Node> m_errorLogParent;
  Blueprint<Label> m_errorLogText;
  List<Weak<Label>> m_lines;

  std::optional<LogSink> m_sinkBefore;  // empty until this one listens
  std::mutex m_errorsMutex;             // Any thread may log, so the errors wait for the next frame.
  std::vector<std::string> m_errors;
};

}  // namespace game
