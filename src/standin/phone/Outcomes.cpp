#include "standin/phone/Outcomes.h"

#include <map>
#include <utility>

#include "engine/FrameLoop.h"
#include "engine/base/Post.h"
#include "engine/base/Settings.h"
#include "engine/controls/Button.h"
#include "engine/controls/Label.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"

namespace game {
namespace {

using Done = std::function<void(const std::string&)>;

class OutcomesPanel : public engine::Component {
 public:
  void Bind(engine::Binder& b) override { b("m_title", m_title)("m_options", m_options)("m_option", m_option); }

  void Ask(const std::string& service, const std::vector<std::string>& options, const Done& done) {
    m_title->SetText(service);
    for (const std::string& option : options) {
      engine::Button& button = m_option.Spawn(*m_options);
      button.GetNode().GetAllBelow<engine::Label>().front()->SetText(option);
      button.OnClick = [this, option, done] {
        Destroy();
        done(option);
      };
    }
  }

 private:
  engine::Weak<engine::Label> m_title;
  engine::Weak<engine::Node> m_options;
  engine::Blueprint<engine::Button> m_option;
};
const engine::RegisterClass<OutcomesPanel> kPanel;

// How many answers of a setting were given; a changed setting begins anew.
struct Script {
  std::string Text;
  std::size_t Given = 0;
};

}  // namespace

std::optional<std::string> ScriptedOutcome(const std::string& service) {
  static std::map<std::string, Script> scripts;
  const std::string text = engine::Settings::GetString("standin." + service);
  if (text.empty()) return {};
  Script& script = scripts[service];
  if (script.Text != text) script = {text};
  const auto end = text.find(',', script.Given);
  std::string outcome = text.substr(script.Given, end - script.Given);
  if (end != std::string::npos) script.Given = end + 1;
  return outcome;
}

void ChooseOutcome(const std::string& service, const std::vector<std::string>& options, Done done) {
  if (const auto scripted = ScriptedOutcome(service)) {
    return engine::Post([done = std::move(done), outcome = *scripted] { done(outcome); });
  }
  auto& panel = engine::Blueprint<OutcomesPanel>::Load("OutcomesPanel").Spawn(engine::Frames().Root());
  panel.Ask(service, options, done);
}

}  // namespace game
