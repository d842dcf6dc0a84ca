/*
 * Turns the set bonuses of a party into a row of icons with counts, and one bonus into a list row
 * of its tiers. SetInfo() keeps the list it computes, and a later tap picks from that list by
 * index. Cell, icon, count and bonus of the same index therefore belong together.
 */
#include "ui/widgets/UISetBonusRow.h"

#include "gamedata/tables/SynergyData.h"
#include "ui/widgets/UICharacterBuffPanel.h"

namespace game {
namespace {

const RegisterClass<UISetBonusRow> kClass;
const RegisterClass<UIBattleSetBonusBuff> kBuff;

}  // namespace

void UISetBonusRow::Bind(Binder& b) {
  b("m_cells", m_cells)("m_icons", m_icons)("m_counts", m_counts)("m_panel", m_panel);
  b.On("OnClickBuff", &UISetBonusRow::OnClickBuff);
}

void UISetBonusRow::SetInfo(const RealmsAndJobs& members) {
  m_bonuses = SetBonusesOf(members);
  for (std::size_t i = 0; i < m_cells.size(); ++i) {
    const bool isUsed = i < m_bonuses.size();
    // With 2 bonuses and 5 cells, cells 2 to 4 are hidden, so that no tap on them asks for a bonus
    // past the end of the list.
    m_cells[i]->SetActive(isUsed);
    if (!isUsed) continue;
    m_icons[i]->SetPicture(m_bonuses[i].Icon());
    m_counts[i]->SetText(std::to_string(m_bonuses[i].Count));
  }
}

void UISetBonusRow::OnClickBuff(int index) {
  // While the panel is open, a tap neither replaces its content nor makes a sound.
  if (m_panel->IsActive()) return;
  Accept(SoundType::sfx_UI_tooltip_);
  m_panel->SetInfo(m_bonuses[static_cast<std::size_t>(index)]);
}

void UIBattleSetBonusBuff::Read(Attributes& in) { in("normal", m_normalColor)("active", m_activeColor); }

void UIBattleSetBonusBuff::Bind(Binder& b) {
  b("m_iconImage", m_iconImage)("m_title", m_title);
  b("m_textBuffNames", m_textBuffNames)("m_textBuffValues", m_textBuffValues);
}

void UIBattleSetBonusBuff::Setup(const SetBonus& bonus) {
  m_iconImage->SetPicture(bonus.Icon());
  m_title->SetText(bonus.Name());
  const auto tiers = bonus.Tiers();
  // Stops at the shorter of the two lists, so a bonus with more tiers than labels is cut off.
  for (std::size_t i = 0; i < m_textBuffNames.size() && i < tiers.size(); ++i) {
    m_textBuffNames[i]->SetText(NameOf(*tiers[i]));
    m_textBuffValues[i]->SetText(AmountOf(*tiers[i]));
    m_textBuffValues[i]->SetTint(bonus.IsActive(static_cast<int>(i)) ? m_activeColor : m_normalColor);
  }
}

}  // namespace game
