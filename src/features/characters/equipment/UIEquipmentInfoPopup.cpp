/*
 * Answers an EquipmentInfoRoute by drawing its item, with action buttons in the owned view and a
 * description otherwise. SetInfo stores the item, the wearer and the way to close, and the button
 * handlers work from these fields. Taking off and strengthening redraw the sheet in the callback
 * of their request; taking off then closes the popup, while strengthening keeps it open and draws
 * the values and buttons again.
 */
#include "features/characters/equipment/UIEquipmentInfoPopup.h"

#include <algorithm>

#include "features/characters/equipment/Equipment.h"
#include "features/characters/equipment/UIEquipmentChangePopup.h"
#include "features/characters/equipment/UIEquipmentSummary.h"
#include "features/characters/sheet/UICharacterInfo.h"
#include "gamedata/Prices.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/ItemStrengthenData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "ui/widgets/UIEquipGradeBanner.h"
#include "ui/widgets/UINeedCurrencyBar.h"
#include "ui/widgets/UIStatusView.h"

namespace game {
namespace {

const RegisterClass<UIEquipmentInfoPopup> kClass;

void RedrawSheet() { Ui().Get<UICharacterInfo>()->SetCurrentCharacterInfo(false); }

}  // namespace

void UIEquipmentInfoPopup::Bind(Binder& b) {
  b("m_gradeBanner", m_gradeBanner)("m_summary", m_summary)("m_uIStatusView", m_uIStatusView);
  b("m_textItemType", m_textItemType)("m_textItemJob", m_textItemJob)("m_textDescription", m_textDescription);
  b("m_bottomCharacterGo", m_bottomCharacterGo)("m_needCurrencyBar", m_needCurrencyBar)("m_highestLevelGo",
                                                                                        m_highestLevelGo);
  b("m_goStrengthen", m_goStrengthen)("m_goDisableStrengthen", m_goDisableStrengthen);
  b("m_goChangeEquipment", m_goChangeEquipment)("m_disableChangeEquipment", m_disableChangeEquipment);
  b.On("OnClickRelease", &UIEquipmentInfoPopup::OnClickRelease);
  b.On("OnClickStrengthen", &UIEquipmentInfoPopup::OnClickStrengthen);
  b.On("OnClickDisabledStrengthen", &UIEquipmentInfoPopup::OnClickDisabledStrengthen);
  b.On("OnClickEquipmentChange", &UIEquipmentInfoPopup::OnClickEquipmentChange);
  b.On("OnClickDisabledChange", &UIEquipmentInfoPopup::OnClickDisabledChange);
}

// SetInfo is private and is reached through the route, so the opener needs no knowledge of this
// class.
void UIEquipmentInfoPopup::Initialize() { Ui().Answer<EquipmentInfoRoute>(*this, &UIEquipmentInfoPopup::SetInfo); }

// A read-only sheet may stand in front of a popup that has stepped aside; the blur must not stay over that sheet.
void UIEquipmentInfoPopup::Close() {
  Accept();
  m_isCharacterSlotPopup ? CloseWithBackings() : UIPopup::Close();
}

// --- Drawing

void UIEquipmentInfoPopup::SetInfo(const EquipmentInfoRoute& route) {
  m_item = route.Item;
  m_wearer = route.Wearer;
  // Set anew for each route, so that Close does not act on the view of an earlier one.
  m_isCharacterSlotPopup = route.As == EquipmentInfoRoute::View::kReadOnlySlot;
  const ItemData& row = *m_item->LogicData;
  m_gradeBanner->SetInfo(m_item->ItemGrade());
  m_textItemType->SetText(Texts().GetEquipmentType(row.SubCategory));
  m_textItemJob->SetText(Texts().GetEquipTypeString(row.EquipType));
  ShowValues();

  // The buttons and the description exclude each other. The wearer is read by ShowButtons and the
  // change button alone, so it matters just for the owned view.
  const bool isOwned = route.As == EquipmentInfoRoute::View::kOwned;
  m_bottomCharacterGo->SetActive(isOwned);
  m_textDescription->SetActive(!isOwned);
  isOwned ? ShowButtons() : m_textDescription->SetText(Texts().GetString(row.Desc));
}

// These are the parts that strengthening draws again; the banner and the type texts are drawn once
// per route.
void UIEquipmentInfoPopup::ShowValues() {
  m_summary->Setup(m_item);
  m_uIStatusView->SetInfo(m_item->BuffValueDict, false);
}

void UIEquipmentInfoPopup::ShowButtons() {
  ShowTwin(m_goChangeEquipment, m_disableChangeEquipment, !Alternatives(*m_wearer->TempCharacterInfo, *m_item).empty());
  const auto next = m_item->NextStrengthen();
  // At the highest level next is empty, and the && stops before FeesOf reads it. Otherwise every
  // fee must be payable: if one of two cannot be paid, the disabled twin shows.
  ShowTwin(m_goStrengthen, m_goDisableStrengthen, next && std::ranges::all_of(FeesOf(*next), CanPay));
  m_needCurrencyBar->SetActive(!!next);
  m_highestLevelGo->SetActive(!next);
  if (!next) return;
  m_needCurrencyBar->SetInfo(UICurrency::GetCurrencySpriteString(next->MaterialID01, next->MaterialNum01),
                             UICurrency::GetCurrencySpriteString(next->MaterialID02, next->MaterialNum02), {});
}

// --- The buttons of the owned view

void UIEquipmentInfoPopup::OnClickRelease() {
  Accept();
  RequestTakeOff({m_item}, Alive(this, [this] {
                   RedrawSheet();
                   Close();
                 }));
}

void UIEquipmentInfoPopup::OnClickStrengthen() {
  Accept(SoundType::sfx_UI_character_info_equip_enforce);
  // The popup stays open, so the buttons are drawn again too: the next step may cost something
  // else, be too dear, or no longer exist.
  Api().SendEquipmentStrengthen(m_item->UID(), Alive(this, [this] {
                                  RedrawSheet();
                                  ShowValues();
                                  ShowButtons();
                                }));
}

void UIEquipmentInfoPopup::OnClickDisabledStrengthen() {
  // The button is disabled for two reasons; a remaining next step means that a fee could not be
  // paid.
  Refuse(m_item->NextStrengthen() ? "mn_nom_shop_09" : "mn_gear_highest_level");
}

void UIEquipmentInfoPopup::OnClickEquipmentChange() {
  // Close calls Accept itself. m_item and m_wearer are still read after it.
  Close();
  Ui().Open<UIEquipmentChangePopup>()->SetInfo(m_item, m_wearer);
}

void UIEquipmentInfoPopup::OnClickDisabledChange() { Refuse("mn_gear_no_other"); }

}  // namespace game
