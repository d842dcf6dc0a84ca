#include "features/social/profile/UINickNameChangePopup.h"

#include "gamedata/tables/GameConstantsData.h"
#include "model/Nickname.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UINickNameChangePopup> kClass;

int Price() {
  const bool isFree = IsNicknameChangeFree(Player().LastClearedStage, Player().NicknameChangeCount);
  return isFree ? 0 : Player().GameConstants().ChangeNicknamePrice;
}

}  // namespace

void UINickNameChangePopup::Bind(Binder& b) {
  b("m_inputField", m_inputField).On("OnClickOk", &UINickNameChangePopup::OnClickOk);
}

void UINickNameChangePopup::Open() {
  UIPopupInPopup::Open();
  m_inputField->SetInfo(kShortestNickname, kLongestNickname, ItemID::Cash, Price());
  m_inputField->SetText("");
}

void UINickNameChangePopup::OnClickOk() {
  Accept();
  if (m_inputField->GetText() == Player().Nickname) return Close();
  const auto onChanged = [this, price = Price()] {
    Player().DecreaseItem(ItemID::Cash, price, /*updateCurrency=*/true);
    Close();
  };
  Api().SendUserSetProfile(m_inputField->GetText(), Player().ProfileImage, /*isPrivate=*/false, Alive(this, onChanged));
}

}  // namespace game
