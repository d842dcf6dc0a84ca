/*
 * Answers the questions about advert consent from a setting, a remembered choice or a panel.
 */
#include "standin/phone/StandInAdConsent.h"

#include "engine/base/Post.h"
#include "engine/base/Settings.h"
#include "standin/phone/Outcomes.h"

namespace game {

void StandInAdConsent::UpdateInfo(bool /*isUnderAge*/, std::function<void(const std::string& error)> done) {
  // Read without ScriptedOutcome, which could step past an answer that the form is to give.
  const bool fails = engine::Settings::GetString("standin.consent") == "error";
  engine::Post([done, fails] { done(fails ? "the consent service does not answer" : ""); });
}

void StandInAdConsent::ShowFormIfRequired(std::function<void(const Answer&)> done) {
  ChooseOutcomeOnce("ConsentPanel", "consent",
                    [done](const std::string& outcome, bool /*isNew*/) { done({.HasAgreed = outcome == "agreed"}); });
}

}  // namespace game
