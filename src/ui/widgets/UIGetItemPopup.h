#pragma once

#include <functional>

#include "ui/kit/Kit.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/UIRewardGridController.h"

namespace game {

class UIItemIcon;

// What the server has just granted. Others open it by its route: Ui().Open(RewardRoute{reward}).
class UIGetItemPopup : public Popup<UIType::kGetItem> {
 public:
  using ItemInfos = List<Ref<protocol::ItemInfo>>;

  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;

  // equipItems were taken off on the way and are given back.
  void SetInfo(const Ref<protocol::RewardResultInfo>& rewardResult, const List<Ref<Item>>& equipItems = {},
               std::function<void()> action = {});
  // What was dismantled by itself shows after the first close, when a quick battle asks for it.
  void SetQuickAutoDimissItems(UIType uIType, ItemInfos items);
  void SetAutoDismantleItems(const ItemInfos& itemInfos);
  void AddEncyclopediaExp(int expValue);

  bool IsPopInPopup = false;  // it stands in a panel, which closes by the action

 private:
  void Show(const RewardRoute& route) { SetInfo(route.Reward, route.Equipment, route.Then); }
  void FitGrid();

  Weak<UIItemIcon> EncyclopediaExpItemIcon;
  UIRewardGridController m_uiRewardGridController;
  std::function<void()> m_closeAction;
  UIType ParentUI = UIType::kInvalid;
  ItemInfos Items;  // dismantled ones, for the second stage
};

// The same inside of another popup.
class UIGetItemPopupInPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void OnCreate() override;
  void SetInfo(const Ref<protocol::RewardResultInfo>& rewardResultInfo);
  bool OnBackPressed() override;

 private:
  Weak<game::UIGetItemPopup> UIGetItemPopup;
};

}  // namespace game
