/*
 * Sends the text confirmed in the form to the guild's board, and tidies up when the answer comes.
 */
#include "features/social/guild/UIGuildBoardMessagePopup.h"

#include "features/social/guild/UIGuild.h"
#include "net/api/HalvenorNetworkManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildBoardMessagePopup> kClass;

}  // namespace

void UIGuildBoardMessagePopup::Bind(Binder& b) { b("m_form", m_form); }

void UIGuildBoardMessagePopup::Initialize() {
  m_form->OnConfirm = [this](const std::string& message) { Send(message); };
}

void UIGuildBoardMessagePopup::Send(const std::string& message) {
  Accept();
  // The form is emptied only here, so the typed text is still there while no answer has come.
  const auto onAdded = [this] {
    m_form->SetInfo(kGuildBoardMessageLength, "");
    // Draws the board from what is known, without the fetch that OnClickPanel would start.
    Ui().Get<UIGuild>()->OnPanel(UIGuild::GuildPanelEnum::kMessageBoard);
    Close();
  };
  Api().SendGuildAddMessageRequest(message, Alive(this, onAdded));
}

}  // namespace game
