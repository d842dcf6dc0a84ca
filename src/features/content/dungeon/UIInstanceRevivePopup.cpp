/*
 * Shows the price of the next revive and sends the request to buy it. The number already used
 * serves as the index into the cost list, and from it follow the counter, the price or the
 * sold-out text, and the button.
 */
#include "features/content/dungeon/UIInstanceRevivePopup.h"

#include <algorithm>

#include "core/Format.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/answers/Dungeon.h"
#include "ui/widgets/UINeedCurrencySingle.h"

namespace game {
namespace {

const RegisterClass<UIInstanceRevivePopup> kClass;

}  // namespace

void UIInstanceRevivePopup::Bind(Binder& b) {
  b("m_textCount", m_textCount)("m_cost", m_cost)("m_disableText", m_disableText)("m_buttons", m_buttons, 2);
  b("m_uiInstanceCharacterGridController", m_uiInstanceCharacterGridController);
  b.On("OnClickOk", &UIInstanceRevivePopup::OnClickOk);
  b.On("OnClickDisabledOk", &UIInstanceRevivePopup::OnClickDisabledOk);
}

void UIInstanceRevivePopup::OpenInit() {
  const List<std::int32_t> costs = ReviveCosts();
  // The cap keeps the unsigned subtraction below from wrapping. With three costs and a ReviveCount
  // of 1, the text is "2/3" and the price is costs[1]; at 3 it is "0/3" and no price is read.
  const std::size_t used = std::min(static_cast<std::size_t>(Dungeon().InstanceDungeonInfo->ReviveCount), costs.size());
  const bool isAnyLeft = used < costs.size();
  m_textCount->SetText(Format("{0}/{1}", costs.size() - used, costs.size()));
  m_cost->SetActive(isAnyLeft);
  m_disableText->SetActive(!isAnyLeft);
  if (isAnyLeft) m_cost->SetInfo(ItemID::Cash, costs[used]);
  // IsAble is read after SetInfo has set the price, and not at all when no revive is left.
  ShowTwin(m_buttons[1], m_buttons[0], isAnyLeft && m_cost->IsAble);
  m_uiInstanceCharacterGridController.Initialize(InstanceDungeonManager::GetInstanceCharacterItemDatas());
}

void UIInstanceRevivePopup::OnClickOk() {
  Accept();
  Api().SendInstanceReviveCharacterRequest(Alive(this, [this] { Close(); }));
}

void UIInstanceRevivePopup::OnClickDisabledOk() {
  // OpenInit shows the cost only while revives are left, so a visible cost here means that the
  // money is short.
  m_cost->IsActive() ? Refuse("ui_instance_revive_too_dear") : Refuse("ui_instance_revive_none");
}

}  // namespace game
