/*
 * Draws a skill's picture, level and lock, and lets the toggle version drive the skills panel.
 * Setup must come before a tap, since the panel reads the skill and the lock back from the icon.
 */
#include "features/characters/sheet/UISkillIcon.h"

#include "core/Format.h"
#include "features/characters/sheet/CharacterSkills.h"
#include "features/characters/sheet/UICharacterInfoSkillPanel.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UISkillIcon> kClass;
const RegisterClass<UISkillToggleIcon> kSkillToggleIcon;

}  // namespace

void UISkillIcon::Bind(Binder& b) {
  b("m_imageSkill", m_imageSkill)("m_goSpecial", m_goSpecial)("m_textLevel", m_textLevel)("m_lockGo", m_lockGo);
}

void UISkillIcon::Setup(const Row<SkillData>& skillData, bool isLock) {
  m_imageSkill->SetPicture(Sprites().GetSkillIconSprite(skillData->SkillIcon));
  m_imageSkill->SetGrey(isLock);
  m_goSpecial->SetActive(skillData->SkillKind == SkillKind::Manual);
  // A locked skill shows level 0, whatever level its row has.
  m_textLevel->SetText(Format("<size=16>Lv.</size>{0}", isLock ? 0 : SkillLevelOf(*skillData)));
  m_lockGo->SetActive(isLock);
}

void UISkillToggleIcon::Bind(Binder& b) {
  UISkillIcon::Bind(b);
  b.On("OnChangeToggle", &UISkillToggleIcon::OnChangeToggle);
}

void UISkillToggleIcon::Setup(const Row<SkillData>& skillData, bool isLock) {
  m_skillData = skillData;
  UISkillIcon::Setup(skillData, isLock);
}

void UISkillToggleIcon::OnChangeToggle(bool isOn) {
  Accept(SoundType::sfx_UI_toggle_onoff);
  // The panel is looked up among the parents at each change, so a toggle icon has to sit somewhere
  // below one. The panel's own TurnOff calls are silent and don't lead back here.
  UICharacterInfoSkillPanel& panel = *GetNode().GetInParents<UICharacterInfoSkillPanel>();
  isOn ? panel.SetCurrentSkill(*this) : panel.DisableSkillPanel();
}

}  // namespace game
