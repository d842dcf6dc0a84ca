#pragma once

#include <functional>
#include <string_view>

namespace game {

enum class LogLevel { kInfo, kWarning, kError };

// Never log a password, a session key, a token or the body of a request.
void LogInfo(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);

// Sets what receives the lines. Without a sink, warnings and errors go to standard error. Tests listen here.
using LogSink = std::function<void(LogLevel, std::string_view)>;
LogSink SetLogSink(LogSink sink);  // returns the sink that was set before

}  // namespace game
