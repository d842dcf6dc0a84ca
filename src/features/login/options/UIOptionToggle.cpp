/*
 * Shows one titled toggle and hands each change by the player to the callback that Setup stored.
 */
#include "features/login/options/UIOptionToggle.h"

#include <utility>

namespace game {
namespace {

const RegisterClass<UIOptionToggle> kClass;

}  // namespace

void UIOptionToggle::Bind(Binder& b) { b("m_title", m_title).On("OnChange", &UIOptionToggle::OnChange); }

void UIOptionToggle::Setup(std::string_view titleKey, bool isOn, std::function<void(bool)> changed) {
  m_title->SetText(Texts().GetString(titleKey));
  // Silent, since a report at this point would reach the callback of an earlier Setup, or an empty
  // one.
  GetNode().Get<Toggle>()->SetSilently(isOn);
  m_changed = std::move(changed);
}

void UIOptionToggle::OnChange(bool isOn) {
  Accept(SoundType::sfx_UI_toggle_onoff);
  m_changed(isOn);
}

}  // namespace game
