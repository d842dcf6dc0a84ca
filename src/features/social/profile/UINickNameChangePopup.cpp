/*
 * Sells the player a new nickname: Open() gives the field its length limits and the price, and
 * OnClickOk() sends the typed name.
 */
#include "features/social/profile/UINickNameChangePopup.h"

#include "model/Nickname.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/answers/Profile.h"

namespace game {
namespace {

const RegisterClass<UINickNameChangePopup> kClass;

}  // namespace

void UINickNameChangePopup::Bind(Binder& b) {
  b("m_inputField", m_inputField).On("OnClickOk", &UINickNameChangePopup::OnClickOk);
}

void UINickNameChangePopup::Open() {
  UIPopupInPopup::Open();
  m_inputField->SetInfo(kShortestNickname, kLongestNickname, ItemID::Cash, NicknamePrice());
  m_inputField->SetText("");
}

void UINickNameChangePopup::OnClickOk() {
  Accept();
  // The present nickname is no change, so the popup closes without a request.
  if (m_inputField->GetText() == Player().Nickname) return Close();
  // The request sets the profile as a whole, so the present picture is sent along.
  Api().SendUserSetProfile(m_inputField->GetText(), Player().ProfileImage, /*isPrivate=*/false,
                           Alive(this, [this] { Close(); }));
}

}  // namespace game
