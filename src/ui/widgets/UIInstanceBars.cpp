/*
 * Turns the state in which a character starts the next battle into the widths of two bars.
 */
#include "ui/widgets/UIInstanceBars.h"

#include "player/InstanceDungeonManager.h"

namespace game {
namespace {

const RegisterClass<UIInstanceBars> kClass;

}  // namespace

void UIInstanceBars::Bind(Binder& b) { b("m_hpBar", m_hpBar)("m_rageBar", m_rageBar); }

void UIInstanceBars::Setup(const UIInstanceCharacterItemData& data) {
  const auto state = Dungeon().StartStateOf(data.InstanceCharacterPlayInfo);
  // A value of 0.5 gives a health bar of 58.5. The dead get empty bars, whatever values their
  // state holds.
  m_hpBar->SetWidth(state.IsDead ? 0 : state.RemianHP * kHpBarMaxSize);
  m_rageBar->SetWidth(state.IsDead ? 0 : state.SkillGuage * kRageBarMaxSize);
}

}  // namespace game
