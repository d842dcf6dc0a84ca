/*
 * Fills a row of skill icons for one character and explains the icon that is turned on in a
 * tooltip. SetInfo comes first: it keeps the character, sets up the icons and hides the tooltip.
 * An icon that is turned on then calls SetCurrentSkill, which writes the texts, shows the tooltip
 * and starts a task that waits for a tap elsewhere. That task runs once a frame until the tooltip
 * is hidden, by itself or by others.
 */
#include "features/characters/sheet/UICharacterInfoSkillPanel.h"

#include "core/Format.h"
#include "core/Numbers.h"
#include "engine/Input.h"
#include "engine/look/Attributes.h"
#include "features/characters/sheet/CharacterSkills.h"
#include "features/characters/sheet/CharacterStatus.h"
#include "features/characters/sheet/UICharacterStautsPopup.h"
#include "features/characters/sheet/UISkillIcon.h"
#include "gamedata/Data.h"
#include "model/TempCharacterInfo.h"

namespace game {
namespace {

const RegisterClass<UICharacterInfoSkillPanel> kClass;

constexpr Color kWhite;
constexpr std::string_view kOpensAt = " <color=#D02B20>({0} {1})</color>";

std::string OpensAt(const SkillData& skill) {
  return Format(kOpensAt, Texts().GetString("mn_character_08"), skill.RequireLevel);
}

}  // namespace

void UICharacterInfoSkillPanel::Read(Attributes& in) {
  in("current", m_enableCurrentDescriptionColor)("reached", m_enableDescriptionColor);
  in("closed", m_disableDescriptionColor);
}

void UICharacterInfoSkillPanel::Bind(Binder& b) {
  b("m_uISkillToggleIcons", m_uISkillToggleIcons)("m_skillDescriptionTooltip", m_skillDescriptionTooltip);
  b("m_textSkillName", m_textSkillName)("m_textSkillDescription", m_textSkillDescription);
  b("m_textNextSkillDescriptions", m_textNextSkillDescriptions, 3);
  b("m_encyclopediaBottomGo", m_encyclopediaBottomGo)("m_textLevel", m_textLevel)("m_textLife", m_textLife);
  b("m_textAtk", m_textAtk)("m_textBlowDef", m_textBlowDef)("m_textCutDef", m_textCutDef);
  b("m_textCombatPower", m_textCombatPower).On("OnClickDetailInfo", &UICharacterInfoSkillPanel::OnClickDetailInfo);
}

void UICharacterInfoSkillPanel::SetInfo(const Ref<UICharacterItemData>& data, bool isEncyclopedia) {
  m_uICharacterItemData = data;
  const auto skills = KnownSkills(*data->CharacterData, data->TempCharacterInfo->Level());
  // Icons without a skill are hidden: with five icons and three skills, the last two go. Skills
  // beyond the number of icons are not shown.
  for (std::size_t i = 0; i < m_uISkillToggleIcons.size(); ++i) {
    UISkillToggleIcon& icon = *m_uISkillToggleIcons[i];
    icon.TurnOff();
    icon.SetActive(i < skills.size());
    if (i < skills.size()) icon.Setup(skills[i].Skill, skills[i].IsLocked);
  }
  if (isEncyclopedia) SetStatus(*data);
  m_encyclopediaBottomGo->SetActive(isEncyclopedia);
  // A tooltip left open would still tell about the former character. Its waiting task ends by
  // itself when it finds the tooltip hidden.
  DisableSkillPanel();
}

void UICharacterInfoSkillPanel::SetStatus(const UICharacterItemData& data) {
  m_textLevel->SetText(Format("{0:N0}", data.TempCharacterInfo->Level()));
  m_textLife->SetText(GetCharacterStatus(data, StatType::HP, true));
  m_textAtk->SetText(GetCharacterStatus(data, StatType::Atk, true));
  m_textBlowDef->SetText(GetCharacterStatus(data, StatType::BlowDef, true));
  m_textCutDef->SetText(GetCharacterStatus(data, StatType::SlashDef, true));
  m_textCombatPower->SetText(ToFormatString(data.TempCharacterInfo->CombatPower()));
}

// --- What a skill does

void UICharacterInfoSkillPanel::SetCurrentSkill(const UISkillToggleIcon& shown) {
  for (const auto& icon : m_uISkillToggleIcons) {
    // TurnOff is silent, so the other icons don't report a change and hide the tooltip that is
    // about to open.
    if (&*icon != &shown) icon->TurnOff();
  }
  const SkillData& skill = *shown.Skill();
  const bool isLocked = shown.IsLock();
  // The name carries the level of the given row, but the main description is that of the first
  // level; the higher levels get their own lines below.
  const auto first = Data().SkillDataStorage()->GetSkillData(FirstSkillID(skill));
  m_textSkillName->SetText(Format("{0} (Lv.{1})", Texts().GetString(skill.SkillName), SkillLevelOf(skill)));
  m_textSkillName->SetTint(isLocked ? m_disableDescriptionColor : kWhite);
  m_textSkillDescription->SetText(Texts().GetString(first->SkillDesc) + (isLocked ? OpensAt(skill) : ""));
  m_textSkillDescription->SetTint(isLocked ? m_disableDescriptionColor : m_enableCurrentDescriptionColor);
  ShowNextLevels(skill);
  m_skillDescriptionTooltip->Show();
  // A task left from an earlier tap could take the release of this one for a tap outside and close
  // the new tooltip.
  m_tooltipCheckCoroutine.Stop();
  m_tooltipCheckCoroutine = Start(CloseByNextTap());
}

void UICharacterInfoSkillPanel::ShowNextLevels(const SkillData& shown) {
  bool isOver = false;
  for (std::size_t i = 0; i < m_textNextSkillDescriptions.size(); ++i) {
    const int id = FirstSkillID(shown) + 1 + static_cast<int>(i);
    const auto next = Data().SkillDataStorage()->GetSkillData(id);
    // The levels of a skill have consecutive IDs. A missing row or an ID that ends in 0 ends the
    // list, and isOver stays set for the lines after it. With a first ID of 2018, the line for
    // 2019 can appear, but those for 2020 and 2021 are hidden.
    isOver = isOver || !next || id % 10 == 0;
    Label& text = *m_textNextSkillDescriptions[i];
    text.SetActive(!isOver);
    if (isOver) continue;
    // With a first ID of 2011 and 2013 shown, 2012 and 2013 are reached, while 2014 is closed and
    // names its required level.
    const bool isClosed = id > shown.ID;
    text.SetText(Format("Lv.{0}: {1}{2}", SkillLevelOf(*next), Texts().GetString(next->SkillDesc),
                        isClosed ? OpensAt(*next) : ""));
    text.SetTint(isClosed ? m_disableDescriptionColor : m_enableDescriptionColor);
  }
}

void UICharacterInfoSkillPanel::DisableSkillPanel() { m_skillDescriptionTooltip->Hide(); }

Task UICharacterInfoSkillPanel::CloseByNextTap() {
  for (;;) {
    co_await NextFrame();  // the tap that opened it is still in its frame
    if (!m_skillDescriptionTooltip->IsActive()) co_return;
    const engine::Input& finger = *engine::Input::Instance();
    const bool isInside = finger.Pressed() && finger.Pressed()->IsInside(*m_skillDescriptionTooltip);
    // A release inside the tooltip keeps it open; with no pressed node, a release counts as
    // outside.
    if (finger.WasReleased() && !isInside) break;
  }
  DisableSkillPanel();
  // Hiding the tooltip doesn't change the toggles. An icon left on would be turned off by the next
  // tap instead of opening its tooltip again.
  for (const auto& icon : m_uISkillToggleIcons) icon->TurnOff();
}

void UICharacterInfoSkillPanel::OnClickDetailInfo() { UICharacterStautsPopup::OpenFor(*m_uICharacterItemData); }

}  // namespace game
