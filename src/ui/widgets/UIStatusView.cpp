#include "ui/widgets/UIStatusView.h"

#include "core/Format.h"
#include "core/Numbers.h"
#include "gamedata/Data.h"
#include "gamedata/tables/BuffData.h"

namespace game {
namespace {

const RegisterClass<UIStatusView> kClass;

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

std::string UIStatusView::GetStatLabel(StatType statType) {
  // The texts' keys by the number of the stat, from HP on.
  static constexpr std::string_view kKeys[] = {
      "mn_character_11",  "mn_character_107", "mn_character_14",  "mn_character_13",  "mn_character_12",
      "mn_character_19",  "mn_character_20",  "mn_character_103", "mn_character_18",  "mn_character_17",
      "mn_character_16",  "mn_character_15",  "mn_character_21",  "mn_character_104", "mn_character_105",
      "mn_character_106", "mn_character_101", "mn_character_102"};
  const auto place = static_cast<std::size_t>(statType) - 1;
  return Texts().GetString(place < std::size(kKeys) ? kKeys[place] : "");
}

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
    if (row >= BuffValueDIct.Size()) ShowRow(row, buffID, NoValueText(buffID));
    ++row;
  }
}

}  // namespace game
