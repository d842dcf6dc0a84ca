/*
 * Passes each line to the sink or, without one, to standard error. One mutex guards both the sink
 * and the writing, so lines from several threads do not mix.
 */
#include "core/Log.h"

#include <cstdio>
#include <mutex>
#include <string>
#include <utility>

namespace game {
namespace {

std::mutex s_mutex;
LogSink s_sink;

void Write(LogLevel level, std::string_view text) {
  // Held while the sink runs, so a sink must not log or call SetLogSink().
  const std::scoped_lock lock(s_mutex);
  if (s_sink) return s_sink(level, text);
  if (level < LogLevel::kWarning) return;
  const std::string line = std::string(text) + '\n';
  std::fputs(line.c_str(), stderr);
}

}  // namespace

void LogInfo(std::string_view text) { Write(LogLevel::kInfo, text); }
void LogWarning(std::string_view text) { Write(LogLevel::kWarning, text); }
void LogError(std::string_view text) { Write(LogLevel::kError, text); }

LogSink SetLogSink(LogSink sink) {
  const std::scoped_lock lock(s_mutex);
  return std::exchange(s_sink, std::move(sink));
}

}  // namespace game
