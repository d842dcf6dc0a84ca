/*
 * Sends the typed code and, in the callback of the request, updates the side menu's notices, tells
 * the player and closes.
 */
#include "features/login/options/UIOptionCouponPopup.h"

#include "net/api/HalvenorNetworkManager.h"
#include "ui/frame/UISideMenu.h"

namespace game {
namespace {

const RegisterClass<UIOptionCouponPopup> kClass;

}  // namespace

void UIOptionCouponPopup::Bind(Binder& b) {
  b("m_inputField", m_inputField).On("OnClickOK", &UIOptionCouponPopup::OnClickOK);
}

void UIOptionCouponPopup::Open() {
  UIPopupInPopup::Open();
  // Removes the code left from an earlier opening.
  m_inputField->SetText("");
}

void UIOptionCouponPopup::OnClickOK() {
  const std::string& code = m_inputField->GetText();
  // An empty field sends no request and leaves the popup open.
  if (code.empty()) return;
  Api().SendCouponUseRequest(code, Alive(this, [this] { OnRedeemed(); }));
}

void UIOptionCouponPopup::OnRedeemed() {
  UISideMenu::UpdateSideNotices = true;
  Ui().Get<UISideMenu>()->UpdateSideNoticeAndPost();
  Ui().OpenAlertMessage(Texts().GetString("premium_shop_purchase_free"));
  Close();
}

}  // namespace game
