#pragma once

#include <algorithm>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace game {

// How a stand-in for a phone's service answers. The person at the game chooses on a small panel; a setting may have
// chosen before:
//
//   --set standin.sign-in=cancelled,ok:anna     the first answer, then the second, which stays
//
//   ChooseOutcome("sign-in", {"ok:anna", "cancelled"}, [done](const std::string& outcome) { ... });
void ChooseOutcome(const std::string& service, const std::vector<std::string>& options,
                   std::function<void(const std::string& outcome)> done);
// Only what the setting says.
std::optional<std::string> ScriptedOutcome(const std::string& service);

// "ok:anna" is "ok" with the detail "anna".
struct Outcome {
  explicit Outcome(const std::string& text)
      : Word(text.substr(0, text.find(':'))), Detail(text.substr(std::min(Word.size() + 1, text.size()))) {}
  std::string Word;
  std::string Detail;
};

}  // namespace game
