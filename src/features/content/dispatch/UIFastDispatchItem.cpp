/*
 * Fills one row of the fast dispatch with a mission's reward, title and duration, and the
 * characters picked for it.
 */
#include "features/content/dispatch/UIFastDispatchItem.h"

#include "features/content/dispatch/DispatchTitle.h"
#include "ui/widgets/UICharacterItem.h"
#include "ui/widgets/UIItemIcon.h"

namespace game {
namespace {

const RegisterClass<UIFastDispatchItem> kClass;

}  // namespace

void UIFastDispatchItem::Bind(Binder& b) {
  b("m_uiItemIcon", m_uiItemIcon)("m_uiCharacterItems", m_uiCharacterItems, 3);
  b("m_textTitle", m_textTitle)("m_textTimeValue", m_textTimeValue);
}

void UIFastDispatchItem::SetInfo(const DispatchTeam& team) {
  const DispatchData& data = team.MissionData();
  m_uiItemIcon->Setup(data.RewardIndex, data.RewardAmount);
  ShowDispatchTitle(*m_textTitle, data);
  m_textTimeValue->SetText(DispatchDurationText(data.Duration));
  const auto& picked = team.Picked();
  for (std::size_t i = 0; i < m_uiCharacterItems.size(); ++i) {
    // A team of two shows two characters and hides the third item, which may be left from an
    // earlier team.
    m_uiCharacterItems[i]->SetActive(i < picked.size());
    // Expects a filled slot: unlike the staffing popup's slots, this does not check for an empty
    // pick.
    if (i < picked.size()) m_uiCharacterItems[i]->Setup(MakeRef<UICharacterItemData>(picked[i]), false);
  }
}

}  // namespace game
