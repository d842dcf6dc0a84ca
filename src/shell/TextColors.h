#pragma once

#include <string_view>

namespace game {

// The colours of names, as rich text takes them: "#82DD00".
std::string_view GetGradeTextColorString(int grade);
std::string_view GetRealmTextColorString(int realm);

}  // namespace game
