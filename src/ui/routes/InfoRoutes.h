#pragma once

#include <string>

namespace game {

// Opens the popup that explains something in a title and a text, both keys of the string bag.
struct InfoTextRoute {
  std::string TitleKey;
  std::string TextKey;
};

}  // namespace game
