/*
 * Turns a caught error into one text with the node's path before it, logs it, then hands the same
 * text to the one listener, if set.
 */
#include "engine/Guard.h"

#include <string>

#include "core/Log.h"
#include "engine/Node.h"

namespace engine {
namespace {

CaughtListener& Told() {
  static CaughtListener listener;
  return listener;
}

}  // namespace

void ReportCaught(const Node* where, std::string_view what) {
  const std::string text = (where ? where->Path() : "frame loop") + ": " + std::string(what);
  game::LogError(text);
  if (Told()) Told()(text);
}

CaughtListener SetCaughtListener(CaughtListener listener) { return std::exchange(Told(), std::move(listener)); }

}  // namespace engine
