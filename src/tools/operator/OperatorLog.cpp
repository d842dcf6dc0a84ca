/*
 * Shows coloured lines on the screen and copies the program's errors into them. OnCreate() puts
 * KeepError() in front of the log sink in use, and the destructor puts that sink back. KeepError()
 * may run on any thread, so it only queues the text, and OnUpdate() turns the queue into labels.
 */
#include "tools/operator/OperatorLog.h"

#include <utility>

namespace game {
namespace {

const RegisterClass<OperatorLog> kClass;

// In the order of ValidateWorker::Tone.
constexpr Color kColors[]{{0, 255, 0, 255}, {255, 0, 0, 255}, {255, 235, 4, 255}, {255, 0, 255, 255}};

}  // namespace

OperatorLog::~OperatorLog() {
  if (m_sinkBefore) SetLogSink(std::move(*m_sinkBefore));
}

void OperatorLog::Bind(Binder& b) {
  b("m_errorLogScrollView", m_errorLogScrollView)("m_errorLogParent", m_errorLogParent)("m_errorLogText",
                                                                                        m_errorLogText);
}

void OperatorLog::OnCreate() {
  // The old sink is fetched first, since KeepError() dereferences m_sinkBefore as soon as another
  // thread logs.
  m_sinkBefore = SetLogSink({});
  SetLogSink([this](LogLevel level, std::string_view text) { KeepError(level, text); });
}

void OperatorLog::KeepError(LogLevel level, std::string_view text) {
  if (*m_sinkBefore) (*m_sinkBefore)(level, text);
  if (level != LogLevel::kError) return;
  const std::scoped_lock lock(m_errorsMutex);
  m_errors.emplace_back(text);
}

void OperatorLog::OnUpdate(float) {
  std::vector<std::string> errors;
  {
    // The lock covers only the swap: an error logged while a label is built would lock this mutex
    // again.
    const std::scoped_lock lock(m_errorsMutex);
    errors.swap(m_errors);
  }
  for (const std::string& error : errors) CreateErrorLogText(error, ValidateWorker::Tone::kBad);
}

void OperatorLog::CreateErrorLogText(std::string_view text, ValidateWorker::Tone tone) {
  // The check comes before the new line, so 101 lines can stand and the next call starts over with
  // one.
  if (m_lines.size() > kMostLines) ClearErrorLog();
  Label& line = m_errorLogText.Spawn(*m_errorLogParent);
  line.SetText(text);
  line.SetTint(kColors[static_cast<int>(tone)]);
  m_lines.emplace_back(line);
  GetNode().LayoutNow();
  m_errorLogScrollView->SetVerticalPosition(0);
}

void OperatorLog::ClearErrorLog() {
  for (const auto& line : std::exchange(m_lines, {})) line->GetNode().Destroy();
}

}  // namespace game
