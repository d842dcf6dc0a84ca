/*
 * Compares a skill before and after the character's next level, and buys that level. SetInfo keeps
 * the character and fills the price and both sides of the comparison. A click sends the request,
 * and its callback closes the popup and has the character sheet redraw itself.
 */
#include "features/characters/sheet/UISkillUpgradePopup.h"

#include "core/Format.h"
#include "features/characters/sheet/CharacterSkills.h"
#include "features/characters/sheet/LevelUp.h"
#include "features/characters/sheet/UICharacterInfo.h"
#include "features/characters/sheet/UISkillIcon.h"
#include "gamedata/Data.h"
#include "model/TempCharacterInfo.h"
#include "net/api/HalvenorNetworkManager.h"
#include "ui/widgets/UINeedCurrencyBar.h"

namespace game {
namespace {

const RegisterClass<UISkillUpgradePopup> kClass;

}  // namespace

void UISkillUpgradePopup::Bind(Binder& b) {
  b("m_currentSkill", m_currentSkill)("m_nextSkill", m_nextSkill)("m_uiNeedCurrencyBar", m_uiNeedCurrencyBar);
  b("m_textCurrentName", m_textCurrentName)("m_textCurrentDescription", m_textCurrentDescription);
  b("m_textNextName", m_textNextName)("m_textNextDescription", m_textNextDescription);
  b.On("OnClickLevelUp", &UISkillUpgradePopup::OnClickLevelUp);
}

void UISkillUpgradePopup::SetInfo(const Ref<UICharacterItemData>& uicharacterData) {
  m_uicharacterData = uicharacterData;
  ShowPrice(*m_uiNeedCurrencyBar, uicharacterData->TempCharacterInfo->Level());
  ShowSkills();
}

void UISkillUpgradePopup::ShowSkills() {
  const auto next = SkillOpenedAt(*m_uicharacterData->CharacterData, m_uicharacterData->TempCharacterInfo->Level() + 1);
  // Where the next level opens no skill, the icons and texts stay as they were.
  if (!next) return;
  const bool isNew = SkillLevelOf(*next) == 1;
  // A skill's previous level is the row with the ID just below: if next is level 3, the left side
  // shows level 2. Level 1 has no such row, and ID - 1 would not belong to this skill.
  const auto current = isNew ? Row<SkillData>() : Data().SkillDataStorage()->GetSkillData(next->ID - 1);
  // Without a current row, the left icon borrows the next skill's picture and shows it locked,
  // with level 0 and "-" as its description.
  m_currentSkill->Setup(current ? current : next, !current);
  m_nextSkill->Setup(next, false);

  const std::string name = Texts().GetString(next->SkillName);
  m_textCurrentName->SetText(Format("{0}(Lv.{1})", name, current ? SkillLevelOf(*current) : 0));
  m_textCurrentDescription->SetText(current ? Texts().GetString(current->SkillDesc) : "-");
  m_textNextName->SetText(Format("{0}(Lv.{1})", name, SkillLevelOf(*next)));
  m_textNextDescription->SetText(Texts().GetString(next->SkillDesc));
}

void UISkillUpgradePopup::OnClickLevelUp() {
  if (!m_uiNeedCurrencyBar->IsAble) return Refuse("mn_nom_shop_09");
  Accept();
  // Alive ties the callback to this popup, because it calls Close on it. The sheet is redrawn with
  // true so that its numbers run to the new values.
  Api().SendCharacterLevelUp(m_uicharacterData->TempCharacterInfo->UID(), 1, Alive(this, [this] {
                               Close();
                               const auto sheet = Ui().Get<UICharacterInfo>();
                               sheet->SetCurrentCharacterInfo(true);
                               sheet->playLevelUpAnimaion();
                             }));
}

}  // namespace game
