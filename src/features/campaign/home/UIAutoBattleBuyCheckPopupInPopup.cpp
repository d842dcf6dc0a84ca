/*
 * Shows the price of a quick reward and, on OK, hands the purchase to
 * UIFastAutoBattleConfirmPopup. The toggle stores a time under one daily key, and
 * IsQuestionWanted() compares the server's time with it, so a caller can tell beforehand whether
 * to open this question at all.
 */
#include "features/campaign/home/UIAutoBattleBuyCheckPopupInPopup.h"

#include "core/TimeUtility.h"
#include "features/campaign/home/UIFastAutoBattleConfirmPopup.h"
#include "shell/UserManager.h"

namespace game {
namespace {

const RegisterClass<UIAutoBattleBuyCheckPopupInPopup> kClass;

constexpr std::string_view kAutoBattleAskDailyKey = "AutoBattleAskDailyKey";

}  // namespace

void UIAutoBattleBuyCheckPopupInPopup::Bind(Binder& b) {
  b("m_textMessage", m_textMessage)("m_cost", m_cost)("m_toggleCheck", m_toggleCheck);
  b.On("OnClickOk", &UIAutoBattleBuyCheckPopupInPopup::OnClickOk);
  b.On("OnChangeToggle", &UIAutoBattleBuyCheckPopupInPopup::OnChangeToggle);
}

bool UIAutoBattleBuyCheckPopupInPopup::IsQuestionWanted() {
  return TimeUtility::ServerBaseUtcNow() > UserManager::Instance()->GetDailyKeyAvailableTime(kAutoBattleAskDailyKey);
}

void UIAutoBattleBuyCheckPopupInPopup::SetInfo(const AutoBattleQuickPriceData& price) {
  m_textMessage->SetText(Texts().GetString("ui_main_16", Texts().GetItemIDString(price.PriceIndex), price.PriceAmount));
  m_cost->SetInfo(price.PriceIndex, price.PriceAmount);
}

void UIAutoBattleBuyCheckPopupInPopup::OnClickOk() {
  Close();
  Accept();
  // The toggle counts only together with OK: ticking it and leaving the popup another way stores
  // nothing.
  if (m_toggleCheck->IsOn()) UserManager::Instance()->SetDailyKeyAvailableTime(kAutoBattleAskDailyKey);
  Ui().Get<UIFastAutoBattleConfirmPopup>()->OnBuyQuickAutoBattle(false);
}

}  // namespace game
