/*
 * Plays the sign-in of a phone from outcome texts, which come from a panel, a script or the
 * account remembered in a file. Start turns such a text into a Result, and a success writes the
 * name to the platform's file, where the next silent sign-in finds it. AskCredential also lets
 * ChooseOutcome pick a text, but maps it to a credential state.
 */
#include "standin/phone/StandInSignIn.h"

#include <map>

#include "engine/FrameLoop.h"
#include "engine/base/Files.h"
#include "engine/base/Post.h"
#include "engine/base/Settings.h"
#include "standin/phone/Outcomes.h"

namespace game {
namespace {

// Who signed in last belongs to the phone: the game cannot forget it together with its preferences.
std::filesystem::path FileOf(SignInPlatform platform) {
  return engine::DataFolder() / (platform == SignInPlatform::kApple ? "apple.account" : "google.account");
}

SignIn::Result ResultOf(SignInPlatform platform, const Outcome& outcome) {
  using enum SignIn::Result::Kind;
  // A silent success is remembered just like one from the panel. The outcome ok:p1 stores p1 and
  // yields the token "token of p1".
  if (outcome.Word == "ok") {
    engine::WriteFile(FileOf(platform), outcome.Detail);
    return {.What = kOk, .ID = outcome.Detail, .Token = "token of " + outcome.Detail};
  }
  if (outcome.Word == "cancelled") return {.What = kCancelled, .Error = "cancelled"};
  if (outcome.Word == "noAccount") return {.What = kNoAccount, .Error = "nobody has signed in on this device"};
  // Any word not handled above ends here as a failure.
  return {.What = kFailed, .Error = outcome.Detail};
}

// What happens without a question: the last user is still known, or nobody is.
std::string SilentOutcome(SignInPlatform platform) {
  const auto last = engine::ReadFile(FileOf(platform));
  // An empty file counts as nobody, which is how SignOut works without deleting it.
  return last && !last->empty() ? "ok:" + *last : "noAccount";
}

engine::Task RevokeLater(std::function<void()> onRevoked) {
  co_await engine::Seconds(30, engine::TimeKind::kReal);
  // Empty if no handler had been set when the credential was asked for; calling an empty
  // std::function would throw.
  if (onRevoked) onRevoked();
}

}  // namespace

bool StandInSignIn::IsSupported(SignInPlatform platform) const {
  return platform == SignInPlatform::kGoogle || engine::Settings::GetInt("standin.apple") == 1;
}

void StandInSignIn::Start(SignInPlatform platform, bool isSilent, std::function<void(const Result&)> done) {
  const auto answer = [=](const std::string& outcome) { done(ResultOf(platform, Outcome(outcome))); };
  if (!isSilent) return ChooseOutcome("SignInPanel", "sign-in", answer);
  const std::string outcome = ScriptedOutcome("silent-sign-in").value_or(SilentOutcome(platform));
  // The outcome is settled before the Post; only the answer waits.
  engine::Post([=] { answer(outcome); });
}

void StandInSignIn::SignOut(SignInPlatform platform) { engine::WriteFile(FileOf(platform), ""); }

void StandInSignIn::AskCredential(const std::string&, std::function<void(Credential)> done) {
  // Copies the handler as it is now, so one set later is not told of this revocation.
  const auto answer = [done, onRevoked = m_onRevoked](const std::string& outcome) {
    static const std::map<std::string, Credential> kAnswers{{"authorised", Credential::kAuthorised},
                                                            {"revoked", Credential::kRevoked},
                                                            {"revokedLater", Credential::kAuthorised},
                                                            {"notFound", Credential::kNotFound}};
    const auto known = kAnswers.find(outcome);
    // The word error is not in the map and so becomes kUnknown.
    done(known == kAnswers.end() ? Credential::kUnknown : known->second);
    // The task runs on the root node and holds its own copy of the handler, so it needs nothing
    // from this object.
    if (outcome == "revokedLater") engine::Frames().Root().Start(RevokeLater(onRevoked));
  };
  ChooseOutcome("CredentialPanel", "credential", answer);
}

}  // namespace game
