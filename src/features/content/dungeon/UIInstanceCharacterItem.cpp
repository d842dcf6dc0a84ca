/*
 * Fills one member's widget from a single record that the icon and the bars share, and passes the
 * icon's current record to Clicked on a tap.
 */
#include "features/content/dungeon/UIInstanceCharacterItem.h"

#include "protocol/battle/InstanceDungeon.h"
#include "ui/widgets/UICharacterItem.h"
#include "ui/widgets/UIInstanceBars.h"

namespace game {
namespace {

const RegisterClass<UIInstanceCharacterItem> kClass;

}  // namespace

void UIInstanceCharacterItem::Bind(Binder& b) {
  b("m_icon", m_icon)("m_bars", m_bars).On("OnClickItem", &UIInstanceCharacterItem::OnClickItem);
}

void UIInstanceCharacterItem::Setup(const Ref<UIInstanceCharacterItemData>& data) {
  using State = UICharacterItemData::CheckState;
  // A member without play info counts as alive.
  const bool isDead = data->InstanceCharacterPlayInfo && data->InstanceCharacterPlayInfo->IsDead;
  data->SetState(isDead ? State::Disable : State::Enable);
  m_icon->Setup(data, false);
  m_bars->Setup(*data);
  // Clicked must be set before Setup, because whether the item takes touches is decided here.
  GetNode().SetTouchable(!!Clicked);
}

void UIInstanceCharacterItem::OnClickItem() { Clicked(m_icon->UICharacterItemData); }

}  // namespace game
