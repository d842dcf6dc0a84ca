/*
 * Passes both jobs on to the engine's word-character helpers, which decide what counts as a word
 * character.
 */
#include "ui/kit/StringUtility.h"

#include "engine/Words.h"

namespace game {

bool StringUtility::isSafeOneWordString(std::string_view input) { return engine::HasOnlyWordCharacters(input); }

std::string StringUtility::removeSpecialCharacters(std::string_view input, std::string_view changeTo) {
  return engine::ReplaceNonWordCharacters(input, changeTo);
}

}  // namespace game
