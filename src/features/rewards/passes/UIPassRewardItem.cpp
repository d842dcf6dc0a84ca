/*
 * Shows one reward's icon and count, with the one of three state marks that fits.
 */
#include "features/rewards/passes/UIPassRewardItem.h"

#include "ui/widgets/UIItemIcon.h"

namespace game {
namespace {

const RegisterClass<UIPassRewardItem> kClass;

}  // namespace

void UIPassRewardItem::Bind(Binder& b) {
  b("m_icon", m_icon)("m_stateGos", m_stateGos, 3).On("OnClick", &UIPassRewardItem::OnClick);
}

void UIPassRewardItem::Initialize(int itemID, int count) {
  SetActive(itemID != 0);
  if (itemID != 0) m_icon->Setup(itemID, count);
}

void UIPassRewardItem::SetState(PassItemState state) {
  // The enum starts at 1 and the list at 0: Check gives 0, Enable 1 and Disable 2.
  ShowOnly(m_stateGos, static_cast<int>(state) - static_cast<int>(PassItemState::Check));
}

}  // namespace game
