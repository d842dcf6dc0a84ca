/*
 * Three list items that put a choice around a character's icon. UICharacterSelectItem turns the
 * record's State into a mark and leaves the choice itself to Clicked. The dungeon item wraps it,
 * adds the bars and stops taps on the dead, while UICharacterCheckItem flips a flag in its own
 * record. Taps read what Setup() stored, so Setup() has to run before the first tap.
 */
#include "ui/widgets/UICharacterSelectItem.h"

#include "model/TempCharacterInfo.h"
#include "protocol/battle/InstanceDungeon.h"
#include "ui/widgets/UICharacterItem.h"
#include "ui/widgets/UIInstanceBars.h"

namespace game {
namespace {

const RegisterClass<UICharacterSelectItem> kClass;
const RegisterClass<UIInstanceCharacterSelectItem> kInstance;
const RegisterClass<UICharacterCheckItem> kCheck;

}  // namespace

void UICharacterSelectItem::Bind(Binder& b) {
  b("m_icon", m_icon)("m_fixedCharacterGo", m_fixedCharacterGo)("m_selectedBG", m_selectedBG);
  b("m_disableSelectGo", m_disableSelectGo)("m_otherCheckGo", m_otherCheckGo)("m_cantUseGo", m_cantUseGo);
  b.On("OnClickItem", &UICharacterSelectItem::OnClickItem);
}

void UICharacterSelectItem::Setup(const Ref<game::UICharacterItemData>& data) {
  UICharacterItemData = data;
  m_icon->Setup(data, false);
  // The icon starts without grey, so a caller that wants it grey has to call SetGrey(true) after
  // Setup().
  SetGrey(false);
  UpdateState();
  m_fixedCharacterGo->SetActive(data->TempCharacterInfo->IsFixedCharacter);
  GetNode().Rename(std::to_string(data->TempCharacterInfo->DataID()));  // lessons find the item by this name
  Show();
}

void UICharacterSelectItem::SetGrey(bool isGrey) {
  m_icon->SetState(isGrey ? CheckState::Disable : CheckState::Enable);
}

// At most one of the four marks shows; Enable matches none of them and leaves the icon bare.
void UICharacterSelectItem::SetState(CheckState state) {
  m_selectedBG->SetActive(state == CheckState::Check);
  m_disableSelectGo->SetActive(state == CheckState::Disable);
  m_otherCheckGo->SetActive(state == CheckState::OtherCheck);
  m_cantUseGo->SetActive(state == CheckState::CantUse);
}

void UICharacterSelectItem::OnClickItem() {
  if (UICharacterItemData->TempCharacterInfo->IsFixedCharacter) return Refuse("mn_subcampaign_toast_05");
  if (Clicked) Clicked(*this);
  // Clicked may have changed the record's State, so the mark is read from it again.
  UpdateState();
}

// --- In a dungeon run

void UIInstanceCharacterSelectItem::Bind(Binder& b) {
  b("m_item", m_item)("m_bars", m_bars);
  b.On("OnClickItem", &UIInstanceCharacterSelectItem::OnClickItem);
}

void UIInstanceCharacterSelectItem::Setup(const Ref<UIInstanceCharacterItemData>& data) {
  // A character without play info counts as alive.
  m_isDead = data->InstanceCharacterPlayInfo && data->InstanceCharacterPlayInfo->IsDead;
  m_bars->Setup(*data);
  m_item->Setup(data);
  // Has to follow m_item->Setup(), which takes the grey away.
  m_item->SetGrey(m_isDead);
}

void UIInstanceCharacterSelectItem::OnClickItem() {
  if (m_isDead) return Refuse();
  // Goes through the inner item's handler, so its refusal of fixed characters holds here too.
  m_item->OnClickItem();
}

// --- Several from a list

void UICharacterCheckItem::Bind(Binder& b) {
  b("m_icon", m_icon)("m_checkGo", m_checkGo).On("OnClickItem", &UICharacterCheckItem::OnClickItem);
}

void UICharacterCheckItem::Setup(const Ref<UICharacterCheckData>& data) {
  m_data = data;
  m_icon->Setup(data, false);
  m_icon->UpdateCurrentLevel();
  UpdateCheck();
}

void UICharacterCheckItem::OnClickItem() {
  Accept(SoundType::sfx_UI_toggle_onoff);
  m_data->IsCheck = !m_data->IsCheck;
  if (Checked) Checked(*m_data);
  // Runs last, so that the mark shows what Checked has left in IsCheck.
  UpdateCheck();
}

}  // namespace game
