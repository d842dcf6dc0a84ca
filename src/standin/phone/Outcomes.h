#pragma once

#include <algorithm>
#include <functional>
#include <optional>
#include <string>

namespace game {

// How a stand-in for a phone's service answers. The person at the game chooses on a small panel; a setting may have
// chosen before:
//
//   --set standin.sign-in=cancelled,ok:anna     the first answer, then the second, which stays
//
//   ChooseOutcome("SignInPanel", "sign-in", [done](const std::string& outcome) { ... });
//
// The buttons of the panel name their outcomes: click="OnClickOutcome ok:anna".
void ChooseOutcome(const std::string& look, const std::string& service,
                   std::function<void(const std::string& outcome)> done);
// For a question that a phone asks once and then remembers. A setting that says something else is a new answer.
void ChooseOutcomeOnce(const std::string& look, const std::string& service,
                       std::function<void(const std::string& outcome, bool isNew)> done);
std::optional<std::string> RememberedOutcome(const std::string& service);
// Only what the setting says.
std::optional<std::string> ScriptedOutcome(const std::string& service);
// Every setting gives its first answer again.
void RestartScripts();

// "ok:anna" is "ok" with the detail "anna".
struct Outcome {
  explicit Outcome(const std::string& text)
      : Word(text.substr(0, text.find(':'))), Detail(text.substr(std::min(Word.size() + 1, text.size()))) {}
  std::string Word;
  std::string Detail;
};

}  // namespace game
