/*
 * Shows the own guild's details and the actions open to the player. OnPanel reads the guild from
 * MyGuild() each time, and switches each button by the right that kButtonActions names for it.
 * Leaving and disbanding go through Confirm, and the guild screen is closed by the callback of
 * their request.
 */
#include "features/social/guild/UIGuildMainInfoPanel.h"

#include <array>

#include "engine/draw/RichText.h"
#include "features/social/guild/UIGuildPopup.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildMainInfoPanel> kClass;

// In the order of m_buttonGos.
constexpr std::array kButtonActions{GuildAction::kChangeSettings, GuildAction::kAnswerApplications,
                                    GuildAction::kSendMail, GuildAction::kLeave, GuildAction::kDisband};

// The request is handed over as the ok action, so nothing is sent before the player agrees.
void Confirm(std::string_view questionKey, const Call<>& send) {
  Accept();
  // A guild's name is free text, so tags in it are escaped and cannot act as markup in the
  // message.
  const std::string name = engine::EscapeTags(MyGuild().GuildInfo->Name);
  Ui().Ask({.message = Texts().GetString(questionKey, name, Player().GameConstants().GuildJoinWaitTime),
            .ok = send,
            .cancelButton = true,
            .closeButton = true});
}

void CloseGuildScreen() { Ui().Close(UIType::kGuild); }

}  // namespace

void UIGuildMainInfoPanel::Bind(Binder& b) {
  b("m_infoPanel", m_infoPanel)("m_joinListNotice", m_joinListNotice);
  // The count comes from kButtonActions, so a new action there also needs a node in the layout.
  b("m_buttonGos", m_buttonGos, static_cast<int>(kButtonActions.size()));
  b.On("OnClickManagement", &UIGuildMainInfoPanel::OnClickManagement)
      .On("OnClickJoinList", &UIGuildMainInfoPanel::OnClickJoinList)
      .On("OnClickPost", &UIGuildMainInfoPanel::OnClickPost)
      .On("OnClickLeave", &UIGuildMainInfoPanel::OnClickLeave)
      .On("OnClickDisband", &UIGuildMainInfoPanel::OnClickDisband);
}

void UIGuildMainInfoPanel::OnPanel() {
  UIPanel::OnPanel();
  m_infoPanel->SetInfo(*MyGuild().GuildInfo);
  // One index picks both the button and its action: button 3 shows only if MayDo(kLeave) holds.
  for (std::size_t i = 0; i < kButtonActions.size(); ++i) m_buttonGos[i]->SetActive(MyGuild().MayDo(kButtonActions[i]));
  m_joinListNotice->UpdateAllNotices();
}

void UIGuildMainInfoPanel::OnClickManagement() {
  Accept();
  Ui().Open<UIGuildPopup>()->ShowManagement();
}

void UIGuildMainInfoPanel::OnClickLeave() {
  // CloseGuildScreen is a free function, so the callback does not need this panel to be alive.
  Confirm("ui_guild_leave_confirm", [] { Api().SendGuildLeaveRequest(CloseGuildScreen); });
}

void UIGuildMainInfoPanel::OnClickDisband() {
  Confirm("ui_guild_disband_confirm", [] { Api().SendGuildDisbandRequest(CloseGuildScreen); });
}

}  // namespace game
