/*
 * Grades below 10 share a colour in pairs, so 4 and 5 both give "#FF81FB"; grades 10 to 15, and
 * realms outside 1 to 4, are white.
 */
#include "shell/TextColors.h"

namespace game {

std::string_view GetGradeTextColorString(int grade) {
  if (grade < 2) return "#82DD00";
  if (grade < 4) return "#51BBFF";
  if (grade < 6) return "#FF81FB";
  if (grade < 8) return "#FF437C";
  if (grade < 10) return "#FFBA00";
  return grade < 16 ? "#FFFFFF" : "#ffcef1";
}

std::string_view GetRealmTextColorString(int realm) {
  switch (realm) {
    case 1: return "#38BBFF";
    case 2: return "#F5B827";
    case 3: return "#FF6868";
    case 4: return "#E476FF";
    default: return "#FFFFFF";
  }
}

}  // namespace game
