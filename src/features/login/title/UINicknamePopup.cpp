/*
 * Lets the player type a nickname, draw a random one or keep the given one, and sends it to the
 * server together with the portrait. After OnClickOk the popup stays open until the callback of
 * the request closes it.
 */
#include "features/login/title/UINicknamePopup.h"

#include "gamedata/Data.h"
#include "gamedata/tables/NicknameListData.h"
#include "model/Nickname.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"
#include "shell/UserManager.h"
#include "ui/messages/UIMessagePopupInPopup.h"
#include "ui/start/EventPopupManager.h"

namespace game {
namespace {

const RegisterClass<UINicknamePopup> kClass;

}  // namespace

void UINicknamePopup::Bind(Binder& b) {
  b("m_inputField", m_inputField);
  b.On("OnClickRefresh", &UINicknamePopup::OnClickRefresh)
      .On("OnClickOk", &UINicknamePopup::OnClickOk)
      .On("OnClickClose", &UINicknamePopup::OnClickClose);
}

void UINicknamePopup::OpenInit() {
  m_inputField->SetInfo(kShortestNickname, kLongestNickname);
  m_inputField->SetText(Player().Nickname);
}

// A question may lie over this popup, so it gets the back press first. Only when it does not take
// the press does the popup itself react.
bool UINicknamePopup::OnBackPressed() { return Ui().MessageInPopup().OnBackPressed() || UIPopup::OnBackPressed(); }

void UINicknamePopup::CloseAction() { Ui().MessageInPopup().Close(); }

void UINicknamePopup::OnClickRefresh() {
  const bool isKorean = Texts().CurrentLanguage() == SupportLanguage::kKorean;
  m_inputField->SetText(Data().NicknameListDataStorage()->GetRandomNickname(!isKorean));
}

void UINicknamePopup::OnClickOk() {
  const auto onSet = [this] {
    // From here on OnClickClose closes without a question.
    UserManager::Instance()->SaveSetNickname();
    Close();
    Ui().StartTask(EventPopupManager::Instance()->displayNoticePopups());
  };
  // A portrait that the player has chosen in the profile popup stays.
  const std::string portrait = std::to_string(SpriteManager::ProfileID(Player().ProfileImage));
  Api().SendUserSetProfile(m_inputField->GetText(), portrait, false, Alive(this, onSet));
}

// Whoever never chose a name is asked whether the given one may stay.
void UINicknamePopup::OnClickClose() {
  if (UserManager::Instance()->IsSaveNickname()) return Close();
  const auto keep = [this] {
    // Whatever was typed but not confirmed is dropped: OnClickOk reads the field, so the current
    // nickname has to be back in it first. The name then counts as chosen, just like a typed one.
    m_inputField->SetText(Player().Nickname);
    OnClickOk();
  };
  Ui().Ask({.message = Texts().GetString("ui_nickname_explain_default"),
            .ok = Alive(this, keep),
            .cancelButton = true,
            .closeButton = true});
}

}  // namespace game
