/*
 * Shows up to three offered items, follows which one is ticked and sends that choice to the
 * server. OpenInit stores the offer in m_items, and one index serves that list, the widgets and
 * the ticks alike. Choose keeps the index, tick and OK button in step, while ShowTargets switches
 * the info panel.
 */
#include "features/content/dungeon/UIInstanceItemSelectPopup.h"

#include "features/content/dungeon/UIInstanceItem.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/InstanceDungeonManager.h"

namespace game {
namespace {

const RegisterClass<UIInstanceItemSelectPopup> kClass;

constexpr int kOffers = 3;

}  // namespace

void UIInstanceItemSelectPopup::Bind(Binder& b) {
  b("m_offers", m_offers, kOffers)("m_uiInstanceItems", m_uiInstanceItems, kOffers)("m_checks", m_checks, kOffers);
  // One node for each Info value: kNobody is the last at 4, which makes five. A value added after
  // it must raise this count.
  b("m_infos", m_infos, kNobody + 1)("m_buttons", m_buttons, 2);
  b("m_uiCharacterManagementGridController", m_uiCharacterManagementGridController);
  b.On("OnClickItem", &UIInstanceItemSelectPopup::OnClickItem).On("OnClickOk", &UIInstanceItemSelectPopup::OnClickOk);
  b.On("OnClickDisabledOk", &UIInstanceItemSelectPopup::OnClickDisabledOk);
}

void UIInstanceItemSelectPopup::OpenInit() {
  m_items = OfferedItems();
  ShowFirst(m_offers, static_cast<int>(m_items.size()));
  // Both limits matter: two items leave the third widget unfilled, and a fourth item would have no
  // widget.
  for (std::size_t i = 0; i < m_items.size() && i < m_offers.size(); ++i) m_uiInstanceItems[i]->Setup(*m_items[i]);
  Choose(-1);
  ShowOnly(m_infos, kHint);
}

void UIInstanceItemSelectPopup::Choose(int index) {
  m_toggleOnIndex = index;
  ShowOnly(m_checks, index);
  // At -1 the grey button shows, which only gives a hint, so OnClickOk is reached with a real
  // index.
  ShowTwin(m_buttons[1], m_buttons[0], index >= 0);
}

void UIInstanceItemSelectPopup::ShowTargets(const protocol::InstanceItemnInfo& item) {
  if (item.TargetType == protocol::InstanceItemTargetType::kFront) return ShowOnly(m_infos, kFrontRow);
  if (item.TargetType == protocol::InstanceItemTargetType::kRear) return ShowOnly(m_infos, kRearRow);
  const auto targets = GetInstanceTargetCharacters(item);
  // An empty result gets its own panel, and the grid is still refilled below so that no earlier
  // characters stay in it.
  ShowOnly(m_infos, targets.empty() ? kNobody : kCharacters);
  m_uiCharacterManagementGridController.Initialize(EntriesOf(targets, kType));
}

void UIInstanceItemSelectPopup::OnClickItem(int index) {
  Accept(SoundType::sfx_UI_toggle_onoff);
  Choose(index);
  ShowTargets(*m_items[static_cast<std::size_t>(index)]);
}

void UIInstanceItemSelectPopup::OnClickOk() {
  Accept();
  const protocol::InstanceDungeonInfo& run = *Dungeon().InstanceDungeonInfo;
  // Needs a chosen item: -1 would turn into a huge index in the cast.
  const int itemID = m_items[static_cast<std::size_t>(m_toggleOnIndex)]->InstanceItemID;
  Api().SendInstanceSelectItemRequest(run.InstanceDungeonID, run.LastClearedStage, itemID,
                                      Alive(this, [this] { Close(); }));
}

}  // namespace game
