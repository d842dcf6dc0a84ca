/*
 * Builds the message text for both failures and throws it as an AbsentError, so neither function
 * returns.
 */
#include "core/Error.h"

namespace game {

void ThrowAbsent(std::string_view what, std::string_view type) {
  throw AbsentError("no " + std::string(type) + " behind this " + std::string(what));
}

void ThrowOutOfRange(std::size_t index, std::size_t size) {
  throw AbsentError("index " + std::to_string(index) + " in a list of " + std::to_string(size));
}

}  // namespace game
