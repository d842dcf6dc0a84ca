#pragma once

#include <exception>
#include <functional>
#include <string_view>
#include <utility>

namespace engine {

class Node;

// The border between the engine and the game's code. An error that a callback throws is logged with the node's path,
// and the frame goes on: a broken button must not end the game.
void ReportCaught(const Node* where, std::string_view what);
// Sets who is told of each caught error, and returns the listener before. Tests fail on such errors.
using CaughtListener = std::function<void(std::string_view)>;
CaughtListener SetCaughtListener(CaughtListener listener);

// True when f came to its end.
template <class F>
bool Guard(const Node* where, F&& f) {
  try {
    std::forward<F>(f)();
    return true;
  } catch (const std::exception& error) {
    ReportCaught(where, error.what());
  } catch (...) {
    ReportCaught(where, "an error of an unknown kind");
  }
  return false;
}

// Calls a listener that may be empty, may throw, or may replace itself while it runs.
template <class... Args, class... Values>
void Call(const Node& where, const std::function<void(Args...)>& listener, Values&&... values) {
  if (!listener) return;
  const auto kept = listener;
  Guard(&where, [&] { kept(std::forward<Values>(values)...); });
}

}  // namespace engine
