#pragma once

#include <functional>

#include "ui/kit/Kit.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/UIRewardGridController.h"

namespace game {

class UIItemIcon;

// Shows the rewards that the server has just granted. Screens open it with Ui().Open(RewardRoute{reward}).
class UIGetItemPopup : public Popup<UIType::kGetItem> {
 public:
  using ItemInfos = List<Ref<protocol::ItemInfo>>;

  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;

  // equipItems is equipment that the request took off a character; it is marked as unworn and listed after the reward.
  // `action` runs once, when the player closes the popup.
  void SetInfo(const Ref<protocol::RewardResultInfo>& rewardResult, const List<Ref<Item>>& equipItems = {},
               std::function<void()> action = {});
  // With kFastAutoBattleConfirm, the first Close() keeps the popup open and shows these automatically dismantled items.
  void SetQuickAutoDimissItems(UIType uIType, ItemInfos items);
  void SetAutoDismantleItems(const ItemInfos& itemInfos);
  void AddEncyclopediaExp(int expValue);

  bool IsPopInPopup = false;  // true inside a UIGetItemPopupInPopup, where the action closes the panel

 private:
  void Show(const RewardRoute& route) { SetInfo(route.Reward, route.Equipment, route.Then); }
  void FitGrid();

  Weak<UIItemIcon> m_encyclopediaExpItemIcon;
  UIRewardGridController m_uiRewardGridController;
  std::function<void()> m_closeAction;
  UIType m_parentUI = UIType::kInvalid;
  ItemInfos m_items;  // the dismantled items that the first Close() shows
};

// A UIGetItemPopup as a panel inside another popup.
class UIGetItemPopupInPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void OnCreate() override;
  void SetInfo(const Ref<protocol::RewardResultInfo>& rewardResultInfo);
  bool OnBackPressed() override;

 private:
  void OnClickBlurBack() { OnBackPressed(); }

  Weak<UIGetItemPopup> m_uiGetItemPopup;
};

}  // namespace game
