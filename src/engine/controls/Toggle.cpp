/*
 * Keeps an on/off state, shows the node that belongs to it, and lets a group hold one toggle on.
 * Clicks and code both go through Change(), which has the nearest group turn off the others, again
 * through Change().
 */
#include "engine/controls/Toggle.h"

#include "engine/Guard.h"
#include "engine/controls/Image.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

const RegisterElement<Image, Toggle> kToggle("toggle");
const RegisterTrait<ToggleGroup> kGroup("group");

}  // namespace

void Toggle::Read(Attributes& in) {
  Control::Read(in);
  in("on", m_on).Link("shown-on", m_shownOn).Link("shown-off", m_shownOff).Event("change", OnChange);
}

void Toggle::OnCreate() { ShowState(); }

void Toggle::ShowState() {
  if (m_shownOn) m_shownOn->SetActive(m_on);
  if (m_shownOff) m_shownOff->SetActive(!m_on);
}

void Toggle::Change(bool on, bool tells) {
  if (m_on == on) return;
  m_on = on;
  const auto group = GetNode().GetInParents<ToggleGroup>();
  // The state has already changed here, so a group without a current toggle means that this was
  // the last one on. It is put back, and no listener hears of it.
  const bool isLast = group && !group->Current();
  if (isLast) {
    m_on = true;
    return;
  }
  ShowState();
  // This goes no deeper than one level: the others are changed to off, and only turning on gets
  // here.
  if (on && group) group->TurnOffOthers(*this, tells);
  // Told last, so that a tab opens after the one before has closed.
  if (tells) Call(GetNode(), OnChange, m_on);
}

void Toggle::OnClicked() {
  if (m_on && GetNode().GetInParents<ToggleGroup>()) return;
  Call(GetNode(), BeforeClick);
  Set(!m_on);
}

void ToggleGroup::Read(Attributes& in) {
  bool isGroup = true;
  in("group", isGroup);
  if (!isGroup) in.Fail("an element without a group has no attribute group");
}

void ToggleGroup::OnCreate() {
  const auto toggles = Toggles();
  if (!toggles.empty() && !Current()) toggles.front()->SetSilently(true);
}

std::vector<Toggle*> ToggleGroup::Toggles() const {
  auto toggles = GetNode().GetAllBelow<Toggle>();
  // Toggles of a group nested inside this one belong to that group.
  std::erase_if(toggles,
                [this](const Toggle* one) { return one->GetNode().GetInParents<ToggleGroup>().Get() != this; });
  return toggles;
}

Checked<Toggle> ToggleGroup::Current() const {
  for (Toggle* toggle : Toggles()) {
    if (toggle->IsOn()) return toggle;
  }
  return nullptr;
}

void ToggleGroup::TurnOffOthers(const Toggle& chosen, bool tells) {
  for (Toggle* toggle : Toggles()) {
    if (toggle != &chosen) toggle->Change(false, tells);
  }
}

}  // namespace engine
