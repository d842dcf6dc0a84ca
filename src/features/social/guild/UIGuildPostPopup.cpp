#include "features/social/guild/UIGuildPostPopup.h"

#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/frame/UISideMenu.h"

namespace game {
namespace {

const RegisterClass<UIGuildPostPopup> kClass;

}  // namespace

void UIGuildPostPopup::Bind(Binder& b) { b("m_form", m_form); }

void UIGuildPostPopup::Initialize() {
  m_form->OnConfirm = [this](const std::string& message) { Send(message); };
}

void UIGuildPostPopup::Send(const std::string& message) {
  if (Player().GuildUserInfo->DailyPostCount >= Player().GameConstants().GuildPostDailyMax) {
    return Refuse("ui_guild_messageboard_error_limit");
  }
  Accept();
  const auto onSent = [this] {
    m_form->SetInfo(kGuildMailLength, "");
    // The sender gets the mail too, so his mailbox is out of date however young it is.
    UISideMenu::UpdateSideNotices = true;
    Ui().Get<UISideMenu>()->UpdateSideNoticeAndPost();
    Close();
  };
  Api().SendGuildSendPostRequest(message, Alive(this, onSent));
}

}  // namespace game
