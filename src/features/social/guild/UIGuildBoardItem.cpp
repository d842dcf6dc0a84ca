/*
 * Shows a board message in one of two views, chosen by whether the writer's UID is the player's
 * own.
 */
#include "features/social/guild/UIGuildBoardItem.h"

#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UIGuildBoardItem> kClass;

}  // namespace

void UIGuildBoardItem::Bind(Binder& b) { b("m_myMessage", m_myMessage)("m_otherMessage", m_otherMessage); }

void UIGuildBoardItem::Setup(const Ref<protocol::GuildBoardMessageInfo>& message) {
  const bool isMine = message->UID == Player().UserUID;
  // Both views are switched each time, so a row set up again for another writer does not keep the
  // old one.
  m_myMessage->SetActive(isMine);
  m_otherMessage->SetActive(!isMine);
  (isMine ? m_myMessage : m_otherMessage)->SetInfo(*message);
}

}  // namespace game
