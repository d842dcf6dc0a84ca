/*
 * Writes buff amounts into rows of label, value and icon. Both forms of SetInfo() first hide what
 * the last call left and then fill rows from the top through ShowRow(), in the order of the
 * amounts. The form with next values builds on the other one and adds its second column
 * afterwards.
 */
#include "ui/widgets/UIStatusView.h"

#include "core/Format.h"
#include "core/Numbers.h"
#include "gamedata/Data.h"
#include "gamedata/Stats.h"
#include "gamedata/tables/BuffData.h"

namespace game {
namespace {

const RegisterClass<UIStatusView> kClass;

// A buff whose ValueType is not 0 holds a fraction: 0.125 becomes 12.5%. Others are written as
// plain numbers.
std::string ValueText(int buffID, float value) {
  const bool isRatio = Data().BuffDataStorage()->GetBuffData(buffID)->ValueType != 0;
  return isRatio ? Format("{0:F1}%", value * 100) : ToFormatString(value);
}

std::string NoValueText(int buffID) {
  return Data().BuffDataStorage()->GetBuffData(buffID)->ValueType != 0 ? "0%" : "0";
}

template <class Parts>
void HideAll(const Parts& parts) {
  for (const auto& part : parts) part->SetActive(false);
}

}  // namespace

void UIStatusView::Bind(Binder& b) {
  b("m_textLabels", m_textLabels)("m_textValues", m_textValues)("m_imageIcons", m_imageIcons);
  b.Optional("m_textNextValues", m_textNextValues).Optional("m_lineGos", m_lineGos);
}

std::string UIStatusView::GetStatLabel(StatType statType) { return Texts().GetString(InfoOf(statType).Name); }

void UIStatusView::ShowRow(std::size_t row, int buffID, const std::string& value) {
  m_textLabels[row]->SetText(GetStatLabel(Data().BuffDataStorage()->GetBuffData(buffID)->StatType));
  m_textValues[row]->SetText(value);
  m_imageIcons[row]->Show();
  m_textLabels[row]->Show();
  m_textValues[row]->Show();
  if (row / 2 < m_lineGos.size()) m_lineGos[row / 2]->Show();
}

void UIStatusView::SetInfo(const BuffAmounts& BuffValueDIct, bool isForceOn) {
  if (!isForceOn) {
    HideAll(m_imageIcons);
    HideAll(m_textValues);
    HideAll(m_textLabels);
  }
  // The lines are hidden even with isForceOn; ShowRow() brings back those of the rows it fills.
  HideAll(m_lineGos);
  std::size_t row = 0;
  for (const auto& [buffID, value] : BuffValueDIct) ShowRow(row++, buffID, ValueText(buffID, value));
}

void UIStatusView::SetInfo(const BuffAmounts& BuffValueDIct, const BuffAmounts& nextBuffValueDict) {
  SetInfo(BuffValueDIct, false);
  HideAll(m_textNextValues);
  std::size_t row = 0;
  for (const auto& [buffID, value] : nextBuffValueDict) {
    m_textNextValues[row]->SetText(ValueText(buffID, value));
    m_textNextValues[row]->Show();
    // A buff that only the next level has gets a row of its own with a zero as its current value.
    // With 2 current and 3 next amounts, that is row 2.
    if (row >= BuffValueDIct.Size()) ShowRow(row, buffID, NoValueText(buffID));
    ++row;
  }
}

}  // namespace game
