#pragma once

#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "core/Log.h"

// Listens to the game's log while it lives. The phone's stand-ins write there what they are told:
//
//   EXPECT_THAT(log.Take("push: "), ElementsAre("night = 0", "off"));
class LogLines {
 public:
  LogLines()
      : m_sinkBefore(game::SetLogSink([this](game::LogLevel, std::string_view line) {
          const std::scoped_lock lock(m_mutex);
          m_lines.emplace_back(line);
        })) {}
  ~LogLines() { game::SetLogSink(m_sinkBefore); }

  // The lines that begin so and were not taken before, without that beginning.
  std::vector<std::string> Take(std::string_view start) {
    const std::scoped_lock lock(m_mutex);
    std::vector<std::string> taken;
    for (const std::string& line : m_lines) {
      if (line.starts_with(start)) taken.push_back(line.substr(start.size()));
    }
    std::erase_if(m_lines, [start](const std::string& line) { return line.starts_with(start); });
    return taken;
  }

 private:
  std::mutex m_mutex;  // The local server logs from its own threads.
  std::vector<std::string> m_lines;
  game::LogSink m_sinkBefore;
};
