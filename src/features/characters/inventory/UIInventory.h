#pragma once

#include <optional>

#include "features/characters/inventory/Inventory.h"
#include "features/characters/inventory/UIItemToggle.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

class UIDismantlePopupInPopup;
class UIGetItemPopupInPopup;
class UINoticeBase;

// The player's bag: four tabs over one grid of items. In the dismantle mode equipment is ticked and dismantled.
class UIInventory : public Popup<UIType::kInventory> {
 public:
  void Read(Attributes& in) override;
  void Bind(Binder& b) override;
  bool CheckBackgroundClose() override;

  bool IsDismantle() const { return m_isDismantle; }
  // Draws the listed items, the dismantle button and the badges anew. Items that are new to the player are not added.
  void UpdateCurrentItems();
  void ShowReward(const Ref<protocol::RewardResultInfo>& reward);

  void OnClickToggle(InventoryTab tab);
  void OnClicDismantle();
  void OnClickSelectAll();
  void OnClickAutoDismantle();
  void OnClickTemp();

 protected:
  void OpenInit() override;

 private:
  void SetCurrentTab(InventoryTab tab);
  void SetPanelSet(bool isDismantle);
  void CheckAll(bool isChecked);
  List<Text> CheckedUIDs() const;
  void OnClickBack();
  void OnClickSendDismantle();
  void OnDismantled(const Ref<protocol::RewardResultInfo>& reward);

  List<Weak<Node>> m_toggleOns;
  Weak<Node> m_ItemScrollBackRect;
  PooledList<UIItemToggle> m_items;
  Weak<Node> m_emptyGo;
  Weak<Node> m_goNormalPanel;
  Weak<Node> m_goDismantlePanel;
  Weak<Node> m_buttonSelectedDismantle;
  Weak<Node> m_disableButtonSelectedDismantle;
  List<Weak<UINoticeBase>> m_notices;
  Weak<UIGetItemPopupInPopup> m_uIGetItemPopupInPopup;
  Weak<UIDismantlePopupInPopup> m_uIDismantlePopupInPopup;
  float m_normalHeight = 0;  // of the grid's background in each mode
  float m_dismantleHeight = 0;

  std::optional<InventoryTab> m_tab;
  bool m_isDismantle = false;
};

}  // namespace game
