/*
 * Routes the program's log lines through one spdlog logger.
 */
#include "engine/base/LogFile.h"

#include <spdlog/logger.h>
#include <spdlog/sinks/rotating_file_sink.h>
#include <spdlog/sinks/stdout_color_sinks.h>

#include <memory>

#include "core/Log.h"

namespace engine {
namespace {

// With the file being written this makes at most four files of 1 MB each.
constexpr std::size_t kFileSize = 1024 * 1024;
constexpr std::size_t kOldFiles = 3;

spdlog::level::level_enum LevelOf(game::LogLevel level) {
  switch (level) {
    case game::LogLevel::kInfo: return spdlog::level::info;
    case game::LogLevel::kWarning: return spdlog::level::warn;
    case game::LogLevel::kError: return spdlog::level::err;
  }
  return spdlog::level::err;
}

}  // namespace

void StartLog(const std::filesystem::path& file) {
  const auto logger = std::make_shared<spdlog::logger>("", std::make_shared<spdlog::sinks::stderr_color_sink_mt>());
  if (!file.empty()) {
    try {
      logger->sinks().push_back(
          std::make_shared<spdlog::sinks::rotating_file_sink_mt>(file.string(), kFileSize, kOldFiles));
    } catch (const spdlog::spdlog_ex& error) {
      // The stream sink is already in place and shows this; the program goes on without a file.
      logger->warn("no log file: {}", error.what());
    }
  }
  // LevelOf() answers info or higher, so each line is flushed at once.
  logger->flush_on(spdlog::level::info);
  // The captured pointer keeps the logger alive after StartLog() returns.
  game::SetLogSink([logger](game::LogLevel level, std::string_view text) {
    logger->log(LevelOf(level), spdlog::string_view_t(text.data(), text.size()));
  });
}

}  // namespace engine
