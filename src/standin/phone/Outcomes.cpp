/*
 * Decides how a simulated phone service answers: from a setting, from a remembered answer or from
 * a panel on which a person clicks. ScriptedOutcome walks through the comma-separated answers of a
 * setting and keeps its place for each service in s_scripts. ChooseOutcome falls back to the
 * panel, while ChooseOutcomeOnce tries the answer file of the service before that and writes new
 * answers to it.
 */
#include "standin/phone/Outcomes.h"

#include <map>
#include <utility>

#include "engine/FrameLoop.h"
#include "engine/SystemView.h"
#include "engine/base/Files.h"
#include "engine/base/Post.h"
#include "engine/base/Settings.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"

namespace game {
namespace {

using Done = std::function<void(const std::string&)>;

class OutcomesPanel : public engine::SystemView {
 public:
  static void Open(const std::string& look, Done done) {
    engine::Blueprint<OutcomesPanel>::Load(look).Spawn(engine::Frames().Root()).m_done = std::move(done);
  }

  void Bind(engine::Binder& b) override { b.On("OnClickOutcome", &OutcomesPanel::OnClickOutcome); }

 private:
  void OnClickOutcome(const std::string& outcome) {
    // m_done is still used after this, so Destroy must leave the object alive until the handler
    // returns.
    Destroy();
    m_done(outcome);
  }

  Done m_done;
};
const engine::RegisterClass<OutcomesPanel> kPanel;

// How many answers of a setting were given; a changed setting begins anew.
struct Script {
  std::string Text;
  // The position in Text at which the next answer begins, not a count: after the first answer of
  // cancelled,ok:anna it is 10.
  std::size_t Given = 0;
};
std::map<std::string, Script> s_scripts;

// False when no setting answers for that service.
bool PostScripted(const std::string& service, const Done& done) {
  const auto outcome = ScriptedOutcome(service);
  if (outcome) engine::Post([done, outcome] { done(*outcome); });
  return outcome.has_value();
}

// The answer belongs to the phone, so it stays when the game clears its preferences.
std::filesystem::path FileOf(const std::string& service) { return engine::DataFolder() / (service + ".answer"); }

}  // namespace

std::optional<std::string> ScriptedOutcome(const std::string& service) {
  const std::string text = engine::Settings::GetString("standin." + service);
  if (text.empty()) return {};
  Script& script = s_scripts[service];
  if (script.Text != text) script = {text};
  // Without a further comma the rest of the text is the answer and Given stays, so the last answer
  // repeats.
  const auto end = text.find(',', script.Given);
  std::string outcome = text.substr(script.Given, end - script.Given);
  if (end != std::string::npos) script.Given = end + 1;
  return outcome;
}

void RestartScripts() { s_scripts.clear(); }

void ChooseOutcome(const std::string& look, const std::string& service, Done done) {
  if (!PostScripted(service, done)) OutcomesPanel::Open(look, done);
}

void ChooseOutcomeOnce(const std::string& look, const std::string& service,
                       std::function<void(const std::string& outcome, bool isNew)> done) {
  const auto remembered = RememberedOutcome(service);
  const Done remember = [remembered, done, file = FileOf(service)](const std::string& outcome) {
    // With nothing remembered any answer is new, since an empty optional equals no text.
    const bool isNew = outcome != remembered;
    if (isNew) engine::WriteFile(file, outcome);
    done(outcome, isNew);
  };
  if (PostScripted(service, remember)) return;
  if (remembered) return engine::Post([done, remembered] { done(*remembered, false); });
  OutcomesPanel::Open(look, remember);
}

std::optional<std::string> RememberedOutcome(const std::string& service) { return engine::ReadFile(FileOf(service)); }

}  // namespace game
