/*
 * Shows a price with a title and a message, and runs the caller's action once the player confirms.
 * SetInfo() must come before the tap, since the confirm step relies on the cost widget and the
 * action it stores.
 */
#include "ui/widgets/UIBuyCurrencyConfirmPopup.h"

#include <utility>

#include "ui/widgets/UINeedCurrencySingle.h"

namespace game {
namespace {

const RegisterClass<UIBuyCurrencyConfirmPopup> kClass;

}  // namespace

void UIBuyCurrencyConfirmPopup::Bind(Binder& b) {
  b("m_textTitle", m_textTitle)("m_textMessage", m_textMessage)("m_cost", m_cost);
  b.On("OnClickConfirm", &UIBuyCurrencyConfirmPopup::OnClickConfirm);
}

void UIBuyCurrencyConfirmPopup::SetInfo(const std::string& title, const std::string& message, int itemID,
                                        int needCurrency, std::function<void()> confirmAction) {
  m_cost->SetInfo(itemID, needCurrency);
  m_textTitle->SetText(title);
  m_textMessage->SetText(message);
  m_confirmAction = std::move(confirmAction);
}

void UIBuyCurrencyConfirmPopup::OnClickConfirm() {
  // The refusal leaves the popup open and the action not run.
  if (!m_cost->IsAble) return Refuse("mn_nom_shop_09");
  Accept();
  // The result of RunBeforeClose() decides whether the popup still has to be closed here.
  if (RunBeforeClose(m_confirmAction)) Close();
}

}  // namespace game
