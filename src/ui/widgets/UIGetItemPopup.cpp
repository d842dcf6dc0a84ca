#include "ui/widgets/UIGetItemPopup.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/Input.h"
#include "model/ItemFactory.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UIItemIcon.h"

namespace game {
namespace {

const RegisterClass<UIGetItemPopup> kClass;
const RegisterClass<UIGetItemPopupInPopup> kGetItemPopupInPopup;

}  // namespace

void UIGetItemPopup::Bind(Binder& b) {
  b("m_encyclopediaExpItemIcon", m_encyclopediaExpItemIcon)("m_uiRewardGridController", m_uiRewardGridController);
}

void UIGetItemPopup::Initialize() { Ui().Answer<RewardRoute>(*this, &UIGetItemPopup::Show); }

void UIGetItemPopup::SetInfo(const Ref<protocol::RewardResultInfo>& rewardResult, const List<Ref<Item>>& equipItems,
                             std::function<void()> action) {
  m_parentUI = UIType::kInvalid;
  m_closeAction = std::move(action);
  for (const auto& item : equipItems) item->SetEquipCharacterUID("");
  m_uiRewardGridController.SetData(rewardResult);
  m_uiRewardGridController.AddItemData(equipItems);
  m_encyclopediaExpItemIcon->Hide();
  FitGrid();
}

void UIGetItemPopup::SetQuickAutoDimissItems(UIType uIType, ItemInfos items) {
  m_parentUI = uIType;
  m_items = std::move(items);
}

void UIGetItemPopup::SetAutoDismantleItems(const ItemInfos& itemInfos) {
  m_parentUI = UIType::kInvalid;
  m_closeAction = {};
  m_encyclopediaExpItemIcon->Hide();
  // Handled like an answer among several, so that stacks of one item become one.
  const auto dismantled = MakeRef(protocol::RewardResultInfo{.ItemInfos = itemInfos});
  m_uiRewardGridController.SetData(List<Ref<protocol::RewardResultInfo>>{dismantled});
  FitGrid();
}

void UIGetItemPopup::AddEncyclopediaExp(int expValue) {
  if (expValue == 0) return;
  m_encyclopediaExpItemIcon->Show();
  m_encyclopediaExpItemIcon->SetValue(expValue);
  FitGrid();
}

// A few rewards are centred. More than fit in scroll, and a row that is cut off shows that.
void UIGetItemPopup::FitGrid() {
  constexpr float kCell = 120;
  constexpr float kSpacing = 14;
  const int count = m_uiRewardGridController.Count();
  m_uiRewardGridController->SetActive(count > 0);  // a claim of the collection may bring experience alone
  const float room = m_encyclopediaExpItemIcon->IsActive() ? 2 : 3;
  const float rows = std::ceil(static_cast<float>(std::max(count, 1)) / 4);
  const Vec2 cells{static_cast<float>(std::clamp(count, 1, 4)), rows > room ? room - 0.4f : rows};
  m_uiRewardGridController->GetNode().SetSize(cells * (kCell + kSpacing) - Vec2{kSpacing, kSpacing});
  m_uiRewardGridController.Refresh();  // The cells were placed for the width before.
}

void UIGetItemPopup::Close() {
  if (IsClosedOrClosing()) return UIPopup::Close();
  PlaySound(SoundType::sfx_UI_popup_close_reward);
  const bool mayClose = RunBeforeClose(std::exchange(m_closeAction, {}));
  Ui().UpdateCurrency(true);
  if (IsPopInPopup || !mayClose) return;
  if (m_parentUI == UIType::kFastAutoBattleConfirm && !m_items.empty()) {
    engine::Input::Create().Spare(engine::Input::kMenu);  // the same button closes what follows
    return SetAutoDismantleItems(m_items);
  }
  if (!Player().LevelUpRewards.empty() && !Ui().IsOpen(UIType::kAccountLevelup)) Ui().Open(UIType::kAccountLevelup);
  UIPopup::Close();
}

// --- Inside of another popup

// The panel's shade covers the backing of the popup around it, so the shade takes the taps beside the panel.
void UIGetItemPopupInPopup::Bind(Binder& b) {
  b("m_uiGetItemPopup", m_uiGetItemPopup).On("OnClickBlurBack", &UIGetItemPopupInPopup::OnClickBlurBack);
}

void UIGetItemPopupInPopup::OnCreate() { m_uiGetItemPopup->IsPopInPopup = true; }

void UIGetItemPopupInPopup::SetInfo(const Ref<protocol::RewardResultInfo>& rewardResultInfo) {
  m_uiGetItemPopup->SetInfo(rewardResultInfo, {}, [this] { Close(); });
}

bool UIGetItemPopupInPopup::OnBackPressed() {
  if (!IsActive()) return false;
  m_uiGetItemPopup->Close();
  return true;
}

}  // namespace game
