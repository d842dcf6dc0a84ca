/*
 * Keeps exceptions of callbacks from spreading: Guarded() catches them, and LogCaughtError()
 * counts and logs them.
 */
#include "engine/base/Guard.h"

#include <atomic>
#include <exception>
#include <string>

#include "core/Log.h"

namespace engine {
namespace {

std::atomic<int> s_caught = 0;

}  // namespace

bool Guarded(std::string_view place, const std::function<void()>& callback) {
  try {
    callback();
    return true;
  } catch (...) {
    LogCaughtError(place);
    return false;
  }
}

void LogCaughtError(std::string_view place) {
  ++s_caught;
  std::string reason = "an error without a text";
  try {
    // Throws the exception in hand once more, so that its type can be told here. Outside a catch
    // block this would end the program.
    throw;
  } catch (const std::exception& error) {
    reason = error.what();
  } catch (...) {
  }
  game::LogError(std::string(place) + ": " + reason);
}

int CaughtErrors() { return s_caught; }

}  // namespace engine
