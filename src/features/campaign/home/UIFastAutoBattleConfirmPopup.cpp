/*
 * Works out how the next quick use of the day can be paid, and carries it out. Opening runs
 * ShowUses, which counts the uses and has ShowButton switch on one of four buttons and keep the
 * matching price row. The click handlers lead to OnBuyQuickAutoBattle, except that a paid click
 * first opens a question if that is still wanted. ShowUses runs again there, so the price row is
 * fresh before the request goes out. The answer opens the reward popup and closes this one.
 */
#include "features/campaign/home/UIFastAutoBattleConfirmPopup.h"

#include "core/Format.h"
#include "engine/Input.h"
#include "features/campaign/home/UICampaign.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "model/QuickReward.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "shell/SpriteManager.h"
#include "ui/frame/UIMain.h"
#include "ui/services/ADManager.h"
#include "ui/widgets/UIGetItemPopup.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIFastAutoBattleConfirmPopup> kClass;

constexpr auto kAdvert = protocol::ADType::FastAutoBattle;

// The notice goes out as soon as Count reaches kQuickUseForAdvert. It is also off while the
// content is locked or the player has no count record. Whether an advert is ready is not asked.
bool HasUseWithoutPrice() {
  const auto& uses = Player().AutoBattleQuickCountInfo;
  return !IsLocked(ContentLimitDataType::kIconQuickAutoBattleReward) && uses && uses->Count < kQuickUseForAdvert;
}
const RegisterNotice kNotice("QuickAutoBattle", HasUseWithoutPrice);

void ShowReward(const RewardResult& reward) {
  if (!reward) return;
  const auto popup = Ui().Open<UIGetItemPopup>();
  popup->SetInfo(reward);
  popup->SetQuickAutoDimissItems(UIType::kFastAutoBattleConfirm, reward->AutoDismantleRewardInfos);
}

}  // namespace

void UIFastAutoBattleConfirmPopup::Bind(Binder& b) {
  b("m_uiAutoBattleBuyCheckPopupInPopup", m_uiAutoBattleBuyCheckPopupInPopup);
  b("m_textRemainCount", m_textRemainCount)("m_textRemainTime", m_textRemainTime);
  b("m_textCurrencyValue", m_textCurrencyValue)("m_textDescription", m_textDescription);
  b("m_currencyImage", m_currencyImage)("m_freeButtonGo", m_freeButtonGo)("m_goldButtonGo", m_goldButtonGo);
  b("m_adButtonGo", m_adButtonGo)("m_disableButtonGo", m_disableButtonGo);
  b.On("OnClickGetItemFree", &UIFastAutoBattleConfirmPopup::OnClickGetItemFree);
  b.On("OnADClick", &UIFastAutoBattleConfirmPopup::OnADClick);
  b.On("OnClickGetItemBuyGold", &UIFastAutoBattleConfirmPopup::OnClickGetItemBuyGold);
}

void UIFastAutoBattleConfirmPopup::ShowUses() {
  // Must come before Count is read, or uses from before the daily reset would still be subtracted
  // below.
  RefreshDailyResetCountInfo(*Player().AutoBattleQuickCountInfo);
  const int used = Player().AutoBattleQuickCountInfo->Count;
  const int left = QuickUsesADay(Data(), Player().Level, Player().VipLevel) - used;
  m_textDescription->SetText(Texts().GetString("mn_auto_quick_02", Player().GameConstants().QuickAutoBattleMinute));
  m_textRemainCount->SetText(Format("{0}<color=#FCA500>{1}</color>", Texts().GetString("mn_auto_quick_03"), left));
  ShowButton(used, left);
  // ShowUses runs on opening and again on each purchase. Without this stop the earlier task would
  // go on writing into the same label.
  m_countdown.Stop();
  m_countdown = Start(UIRemainTimeText::UpdateRemainTime(UIRemainTimeText::DailyResetTime(), m_textRemainTime));
}

// A use that has no row in the price table cannot be bought.
void UIFastAutoBattleConfirmPopup::ShowButton(int used, int left) {
  // Payment and price go by the number of the coming use, counted from 1: after 2 uses, use 3 is
  // looked up.
  const int use = used + 1;
  const QuickPayment payment = PaymentOfQuickUse(use, Player().IsAdViewable(kAdvert));
  const bool isFree = left > 0 && payment == QuickPayment::kFree;
  const bool isForAdvert = left > 0 && payment == QuickPayment::kAdvert;
  const bool isPaid = left > 0 && payment == QuickPayment::kPrice;
  const auto price = isPaid ? Data().AutoBattleQuickPriceDataStorage()->GetAutoBattleQuickPriceData(use) : nullptr;
  m_autoBattleQuickPriceData = price;
  m_freeButtonGo->SetActive(isFree);
  m_adButtonGo->SetActive(isForAdvert);
  m_goldButtonGo->SetActive(!!price);
  // The three flags exclude each other, so exactly one of the four buttons is active. This one
  // also stands in when no uses are left.
  m_disableButtonGo->SetActive(!isFree && !isForAdvert && !price);
  if (!price) return;
  m_currencyImage->SetPicture(Sprites().GetItemSmallSprite(price->PriceIndex));
  m_textCurrencyValue->SetText(Format("{0:N0}", price->PriceAmount));
}

void UIFastAutoBattleConfirmPopup::OnClickGetItemFree() {
  Accept();
  OnBuyQuickAutoBattle(true);
}

void UIFastAutoBattleConfirmPopup::OnADClick() {
  // The callback uses this popup after the advert has run, by which time it may be gone; hence
  // Alive.
  Ads().ShowRewardBasedVideoAd(kAdvert, Alive(this, [this] { OnBuyQuickAutoBattle(true); }));
}

void UIFastAutoBattleConfirmPopup::OnClickGetItemBuyGold() {
  Accept();
  if (!UIAutoBattleBuyCheckPopupInPopup::IsQuestionWanted()) return OnBuyQuickAutoBattle(false);
  m_uiAutoBattleBuyCheckPopupInPopup->Open();
  // The paid button is active only while ShowButton has kept a row, so there is one to
  // dereference. Opening the question sends no request by itself.
  m_uiAutoBattleBuyCheckPopupInPopup->SetInfo(*m_autoBattleQuickPriceData);
}

void UIFastAutoBattleConfirmPopup::OnBuyQuickAutoBattle(bool isFree) {
  // The request names no price: the server takes what the use costs now. A new day or an advert that has become ready
  // may have removed the price that was shown, and then the player chooses again.
  ShowUses();
  const auto price = m_autoBattleQuickPriceData;
  // isFree steers only these two local checks; the request below is the same for either value. If
  // the price has gone, nothing is sent and the player sees the buttons that ShowUses has just
  // set.
  if (!isFree && !price) return;
  if (!isFree && !CanPay({price->PriceIndex, price->PriceAmount})) return Refuse("mn_nom_shop_09");
  const auto onReward = [this](const RewardResult& reward, const auto&) {
    ShowReward(reward);
    engine::Input::Create().SpareDoubleTap();  // the player knows already what comes
    // The use just taken may have been the last without a price, so the notices are brought up to
    // date.
    Ui().Get<UICampaign>()->UpdateNotice();
    Ui().Get<UIMain>()->UpdateNotice(BottomToggleType::kCampaign);
    Close();
  };
  Api().SendChapterAutoBattleReward(true, Alive(this, onReward));
}

}  // namespace game
