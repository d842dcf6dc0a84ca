/*
 * Shows the user's id on opening, and copies the id or the code on a press. Each is read from
 * UserManager when needed, so the popup keeps no copy.
 */
#include "features/login/options/UIAccountInfoPopup.h"

#include "shell/UserManager.h"
#include "ui/kit/CopyToClipboard.h"

namespace game {
namespace {

const RegisterClass<UIAccountInfoPopup> kClass;

}  // namespace

void UIAccountInfoPopup::Bind(Binder& b) {
  b("m_textID", m_textID);
  b.On("OnClickCopyID", &UIAccountInfoPopup::OnClickCopyID).On("OnClickCopyCode", &UIAccountInfoPopup::OnClickCopyCode);
}

void UIAccountInfoPopup::Open() {
  UIPopupInPopup::Open();
  // Set on each opening, as the user may have changed since the last one.
  m_textID->SetText(UserManager::Instance()->User().userID.Str());
}

void UIAccountInfoPopup::OnClickCopyID() { CopyToClipboard(UserManager::Instance()->User().userID.Str()); }

void UIAccountInfoPopup::OnClickCopyCode() { CopyToClipboard(UserManager::Instance()->User().userPW.Str()); }

}  // namespace game
