/*
 * Draws one entry of the inventory's grid and handles the tap on it. Whether a tap ticks or opens
 * a popup is asked of the UIInventory above it in the node tree, so the item keeps no mode of its
 * own and must sit inside that inventory.
 */
#include "features/characters/inventory/UIItemToggle.h"

#include "features/characters/inventory/UIInventory.h"
#include "gamedata/tables/ItemData.h"
#include "model/ItemUse.h"
#include "ui/routes/ItemRoutes.h"
#include "ui/widgets/UIItemIcon.h"

namespace game {
namespace {

const RegisterClass<UIItemToggle> kClass;

}  // namespace

void UIItemToggle::Bind(Binder& b) {
  b("m_contentGo", m_contentGo)("m_icon", m_icon)("m_noticeGo", m_noticeGo);
  b("m_goToggleOff", m_goToggleOff)("m_goToggle", m_goToggle).On("OnClickToggle", &UIItemToggle::OnClickToggle);
}

UIInventory& UIItemToggle::Inventory() const { return *GetNode().GetInParents<UIInventory>(); }

void UIItemToggle::Setup(const Ref<UIItemToggleData>& data) {
  m_data = data;
  const Item& item = *data->Item;
  m_icon->Setup(data->Item);
  m_contentGo->SetActive(item.Count() > 0);  // A used-up item keeps its place until the tab is filled anew.
  m_goToggleOff->SetActive(Inventory().IsDismantle());
  // The tick also needs the mode; a Check left in the data stays hidden outside it.
  m_goToggle->SetActive(Inventory().IsDismantle() && data->Check);
  m_noticeGo->SetActive(CanOpenPackage(item));
}

void UIItemToggle::OnClickToggle() {
  if (!Inventory().IsDismantle()) return OpenInfo();
  Accept();
  // The data is shared with the inventory's list, where CheckedUIDs reads it. The update below
  // then redraws the tick and the dismantle button.
  m_data->Check = !m_data->Check;
  Inventory().UpdateCurrentItems();
}

void UIItemToggle::OpenInfo() const {
  const Ref<Item>& item = m_data->Item;
  const bool isEquipment = item->LogicData->MainCategory == ItemData::MainCategoryType::Equipment;
  // Equipment has a popup of its own; everything else goes to the general item popup.
  isEquipment ? Ui().Open(EquipmentInfoRoute{.Item = item}) : Ui().Open(ItemInfoRoute{.Item = item});
}

}  // namespace game
