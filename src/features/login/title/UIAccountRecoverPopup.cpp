/*
 * Takes an account ID and its recovery code, asks for a confirmation, and lets UILogin log in with
 * them. The typed pair is kept in UserManager and deleted when the popup closes.
 */
#include "features/login/title/UIAccountRecoverPopup.h"

#include "features/login/title/UILogin.h"
#include "shell/UserManager.h"

namespace game {
namespace {

const RegisterClass<UIAccountRecoverPopup> kClass;

}  // namespace

void UIAccountRecoverPopup::Bind(Binder& b) {
  b("m_inputFieldID", m_inputFieldID)("m_inputFieldCode", m_inputFieldCode);
  b.On("OnClickOK", &UIAccountRecoverPopup::OnClickOK);
}

void UIAccountRecoverPopup::OpenInit() {
  m_inputFieldID->SetText("");
  m_inputFieldCode->SetText("");
}

// A login that is on its way has a copy of what was typed.
void UIAccountRecoverPopup::CloseAction() { UserManager::Instance()->DeleteRecoverIDandPW(); }

void UIAccountRecoverPopup::OnClickOK() {
  if (m_inputFieldID->GetText().empty() || m_inputFieldCode->GetText().empty()) {
    return Ui().ShowToastMessage("ui_account_recover_error_incorrect");
  }
  const auto recover = [this] {
    // The order matters: LogIn has to find the saved pair, and Close deletes it through
    // CloseAction. Closing first would start a login without the typed account.
    UserManager::Instance()->SaveUserRecoverInfo(m_inputFieldID->GetText(), m_inputFieldCode->GetText());
    Ui().Get<UILogin>()->LogIn();
    Close();
  };
  Ui().Ask({.message = Texts().GetString("ui_account_recover_caution"),
            .ok = Alive(this, recover),
            .cancelButton = true,
            .closeButton = true});
}

}  // namespace game
