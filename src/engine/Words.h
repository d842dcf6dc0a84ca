#pragma once

#include <string>
#include <string_view>

// Word characters are the letters of any script, their accents, digits and connectors such as "_".
namespace engine {

bool HasOnlyWordCharacters(std::string_view input);
std::string ReplaceNonWordCharacters(std::string_view input, std::string_view replacement);

}  // namespace engine
