/*
 * Shows the player's items by tab and runs the dismantling of equipment. SetCurrentTab builds a
 * new list of entries, SetPanelSet switches between the normal and the dismantle mode, and
 * UpdateCurrentItems redraws what is listed. The ticks live in the entries, which the grid's items
 * share, so a new list starts without ticks. A tab is filled before the mode is set, because
 * SetPanelSet ends with the redraw that brings the items into the right mode.
 */
#include "features/characters/inventory/UIInventory.h"

#include <algorithm>

#include "engine/look/Attributes.h"
#include "features/characters/inventory/UIDismantlePopupInPopup.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/ShortcutManager.h"
#include "ui/widgets/UIGetItemPopup.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

const RegisterClass<UIInventory> kClass;

const RegisterShortcut kDismantle(ShortcutType::MainDismissEquipment,
                                  [] { Ui().Open<UIInventory>()->OnClicDismantle(); });

}  // namespace

void UIInventory::Read(Attributes& in) { in("normal-height", m_normalHeight)("dismantle-height", m_dismantleHeight); }

void UIInventory::Bind(Binder& b) {
  b("m_toggleOns", m_toggleOns)("m_ItemScrollBackRect", m_ItemScrollBackRect)("m_items", m_items);
  b("m_emptyGo", m_emptyGo)("m_goNormalPanel", m_goNormalPanel)("m_goDismantlePanel", m_goDismantlePanel);
  b("m_buttonSelectedDismantle", m_buttonSelectedDismantle);
  b("m_disableButtonSelectedDismantle", m_disableButtonSelectedDismantle)("m_notices", m_notices);
  b("m_uIGetItemPopupInPopup", m_uIGetItemPopupInPopup)("m_uIDismantlePopupInPopup", m_uIDismantlePopupInPopup);
  b.On("OnClickToggle", &UIInventory::OnClickToggle).On("OnClicDismantle", &UIInventory::OnClicDismantle);
  b.On("OnClickSelectAll", &UIInventory::OnClickSelectAll).On("OnClickBack", &UIInventory::OnClickBack);
  b.On("OnClickSendDismantle", &UIInventory::OnClickSendDismantle);
  b.On("OnClickAutoDismantle", &UIInventory::OnClickAutoDismantle);
  b.On("OnClickTemp", &UIInventory::OnClickTemp);
}

void UIInventory::OpenInit() {
  m_uIGetItemPopupInPopup->Hide();
  m_uIDismantlePopupInPopup->Hide();
  // Without the reset, OnClickToggle would return early when the last visit ended on the same tab,
  // and the old list would stay.
  m_tab.reset();
  OnClickToggle(InventoryTab::kAll);
}

// The look hides this button; a developer shows it to try the message popup over the inventory.
void UIInventory::OnClickTemp() { Ui().Ask({.title = "temp", .okText = "No"}); }

// --- The tabs

void UIInventory::OnClickToggle(InventoryTab tab) {
  if (tab == m_tab) return;
  Accept(SoundType::sfx_UI_toggle_onoff);
  SetCurrentTab(tab);
  // Choosing another tab also leaves the dismantle mode. A tap on the current tab has returned
  // above and keeps mode and ticks.
  SetPanelSet(false);
}

void UIInventory::SetCurrentTab(InventoryTab tab) {
  m_tab = tab;
  ShowOnly(m_toggleOns, static_cast<int>(tab));
  List<Ref<UIItemToggleData>> entries;
  for (const auto& item : InventoryItems(tab)) entries.push_back(MakeRef(UIItemToggleData{.Item = item}));
  m_items.Initialize(entries);
}

// Works on the entries already listed, so an item whose count has dropped to 0 still has one. That
// is why the empty sign asks for held items and not for an empty list: three entries that are all
// used up count as empty.
void UIInventory::UpdateCurrentItems() {
  m_items.Refresh();
  const auto isHeld = [](const auto& entry) { return entry->Item->Count() > 0; };
  m_emptyGo->SetActive(std::ranges::none_of(m_items.Entries(), isHeld));
  ShowTwin(m_buttonSelectedDismantle, m_disableButtonSelectedDismantle, !CheckedUIDs().empty());
  for (const auto& notice : m_notices) notice->UpdateAllNotices();
}

void UIInventory::ShowReward(const Ref<protocol::RewardResultInfo>& reward) {
  m_uIGetItemPopupInPopup->SetInfo(reward);
  m_uIGetItemPopupInPopup->Open();
}

// --- Dismantling

void UIInventory::SetPanelSet(bool isDismantle) {
  m_isDismantle = isDismantle;
  ShowTwin(m_goDismantlePanel, m_goNormalPanel, isDismantle);
  // Only the height depends on the mode; the width is kept as it is.
  m_ItemScrollBackRect->SetSize({m_ItemScrollBackRect->Size().X, isDismantle ? m_dismantleHeight : m_normalHeight});
  UpdateCurrentItems();
}

void UIInventory::OnClicDismantle() {
  Accept();
  // The tab has to come first, since changing it sets the normal mode. If equipment is already the
  // current tab, this call does nothing and the list stays.
  OnClickToggle(InventoryTab::kEquipment);
  SetPanelSet(true);
}

void UIInventory::OnClickBack() {
  Accept();
  // Going back does not build a new list, so ticks left here would reappear on the next visit to
  // the dismantle mode.
  CheckAll(false);
  SetPanelSet(false);
}

void UIInventory::OnClickSelectAll() {
  Accept();
  CheckAll(true);
  UpdateCurrentItems();
}

// Changes the data alone. The callers redraw afterwards, through UpdateCurrentItems or
// SetPanelSet.
void UIInventory::CheckAll(bool isChecked) {
  for (const auto& entry : m_items.Entries()) entry->Check = isChecked;
}

List<Text> UIInventory::CheckedUIDs() const {
  List<Text> uids;
  for (const auto& entry : m_items.Entries()) {
    if (entry->Check) uids.emplace_back(entry->Item->UID());
  }
  return uids;
}

void UIInventory::OnClickSendDismantle() {
  const List<Text> uids = CheckedUIDs();
  if (uids.empty()) return Refuse("mn_inventory_tick_gear");
  Accept();
  Api().SendDismantle(uids, Alive(this, [this](const RewardResult& reward) { OnDismantled(reward); }));
}

void UIInventory::OnDismantled(const Ref<protocol::RewardResultInfo>& reward) {
  // Calls SetCurrentTab directly because OnClickToggle would ignore the tab that is already
  // current. The new list leaves out what was dismantled and carries no ticks.
  SetCurrentTab(InventoryTab::kEquipment);
  SetPanelSet(true);
  ShowReward(reward);
}

void UIInventory::OnClickAutoDismantle() {
  Accept();
  m_uIDismantlePopupInPopup->Open();
}

}  // namespace game
