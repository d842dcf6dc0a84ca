/*
 * Edits the player's name and sends it to the server. ValidateNickname decides from the text in
 * the field which of the two OK looks is shown. The popup closes in the callback of the request,
 * not on the press, and the notices follow it. Closing without ever having chosen a name leads,
 * after a question, through the same request.
 */
#include "features/login/UINicknamePopup.h"

#include "engine/Binder.h"
#include "gamedata/Data.h"
#include "gamedata/NicknameListData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "shell/StringBagStorage.h"
#include "shell/UserManager.h"
#include "ui/UIManager.h"
#include "ui/kit/Nickname.h"
#include "ui/start/EventPopupManager.h"

namespace game {
namespace {

const engine::RegisterClass<UINicknamePopup> kClass;

constexpr const char* kFirstPortrait = "101";

}  // namespace

void UINicknamePopup::Bind(engine::Binder& b) {
  b("m_inputField", m_inputField)("m_okOff", m_okOff)("m_okOn", m_okOn);
  b.On("ValidateNickname", &UINicknamePopup::ValidateNickname)
      .On("OnClickRefresh", &UINicknamePopup::OnClickRefresh)
      .On("OnClickOk", &UINicknamePopup::OnClickOk)
      .On("OnClickClose", &UINicknamePopup::OnClickClose);
}

void UINicknamePopup::OpenInit() {
  m_inputField->SetSilently(Player().Nickname);
  // Checked by hand, so that the OK button fits the name from the start.
  ValidateNickname();
}

void UINicknamePopup::ValidateNickname() {
  // An empty fault means that the name is good. Otherwise it is the text to show.
  const std::string_view fault = NicknameFault(m_inputField->GetText());
  m_okOn->SetActive(fault.empty());
  m_okOff->SetActive(!fault.empty());
  if (!fault.empty()) Ui().ShowToastMessage(fault);
}

void UINicknamePopup::OnClickRefresh() {
  const bool isKorean = Texts().CurrentLanguage() == SupportLanguage::kKorean;
  // The argument is false for Korean and true for every other language.
  m_inputField->SetText(Data().NicknameListDataStorage()->GetRandomNickname(!isKorean));
}

void UINicknamePopup::OnClickOk() {
  const auto onSet = [this] {
    // Saved first, since OnClickClose asks its question for as long as this is not stored.
    UserManager::Instance()->SaveSetNickname();
    Close();
    Ui().StartTask(EventPopupManager::Instance()->displayNoticePopups());
  };
  Api().SendUserSetProfile(m_inputField->GetText(), kFirstPortrait, false, engine::Alive(this, onSet));
}

// Whoever never chose a name is asked whether the given one may stay.
void UINicknamePopup::OnClickClose() {
  if (UserManager::Instance()->IsSaveNickname()) return Close();
  const auto keep = [this] {
    // OnClickOk sends what stands in the field, so a half-typed name must give way to the present
    // one first.
    m_inputField->SetSilently(Player().Nickname);
    OnClickOk();
  };
  Ui().Ask({.message = Texts().GetString("ui_nickname_explain_default"),
            .ok = engine::Alive(this, keep),
            .cancelButton = true,
            .closeButton = true});
}

}  // namespace game
