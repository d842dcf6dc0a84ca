/*
 * Switches between party tabs. Initialize() sets the number of tabs, clears the disabled marks and
 * stores the action; a tap then marks the tab, runs that action and plays the sound, unless the
 * tab is disabled.
 */
#include "ui/widgets/UIPartyStageToggleBack.h"

namespace game {
namespace {

const RegisterClass<UIPartyStageToggleBack> kClass;

}  // namespace

void UIPartyStageToggleBack::Bind(Binder& b) {
  b("m_toggleOffs", m_toggleOffs, kPartyMax)("m_toggleOns", m_toggleOns, kPartyMax);
  b("m_NoticeIcons", m_NoticeIcons, kPartyMax)("m_disableGos", m_disableGos, kPartyMax);
  b.On("OnClickToggle", &UIPartyStageToggleBack::OnClickToggle);
}

void UIPartyStageToggleBack::Initialize(int partyCount, std::function<void(int party)> onToggleAction) {
  m_onToggleAction = std::move(onToggleAction);
  for (std::size_t i = 0; i < m_toggleOffs.size(); ++i) {
    // With a partyCount of 3, tabs 0 to 2 show and tabs 3 and 4 are hidden.
    m_toggleOffs[i]->SetActive(static_cast<int>(i) < partyCount);
    m_disableGos[i]->Hide();
  }
}

void UIPartyStageToggleBack::OnClickToggle(int index) {
  if (m_disableGos[static_cast<std::size_t>(index)]->IsActive()) return Refuse();
  // Marked before the action runs, so a different choice made by the action stays.
  OnToggleObject(index);
  // A copy, since the action may call Initialize().
  if (const auto action = m_onToggleAction) action(index);
  Accept(SoundType::sfx_UI_toggle_onoff);
}

void UIPartyStageToggleBack::TurnOffAllNotices() {
  for (const auto& icon : m_NoticeIcons) icon->Hide();
}

}  // namespace game
