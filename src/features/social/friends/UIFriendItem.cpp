/*
 * Fills one row of the friends list and hands its button presses to UIFriendsPopup, which does the
 * work. Setup stores the player that the click handlers use later, so it must run before a button
 * can be pressed. What a row shows is fixed at the last Setup: a change of tab, hearts or sent
 * requests appears only when the row is set up again.
 */
#include "features/social/friends/UIFriendItem.h"

#include "core/Records.h"
#include "features/social/friends/UIFriendsPopup.h"
#include "player/ClientDataManager.h"
#include "player/FriendHearts.h"
#include "ui/routes/PlayerRoutes.h"

namespace game {
namespace {

const RegisterClass<UIFriendItem> kClass;

using TapType = UIFriendsPopup::TapType;

// The popup sends the requests, since a row may show another player by the time that the answer comes.
UIFriendsPopup& FriendsPopup() { return *Ui().Get<UIFriendsPopup>(); }

std::string LastLoginText(DateTime lastLogin) {
  const std::string since = Texts().GetRemainTimeString(lastLogin, /*needSecond=*/true, /*isRemain=*/false);
  // An empty text means that there is no elapsed time to tell, so the player counts as connected
  // now.
  if (since.empty()) return Texts().GetString("ui_message_connect_now");
  return Texts().GetString("ui_message_connect_past", since);
}

}  // namespace

void UIFriendItem::Bind(Binder& b) {
  b("m_profilePanel", m_profilePanel)("m_tabParts", m_tabParts, UIFriendsPopup::kTabCount)("m_textState", m_textState);
  b("m_receiveButton", m_receiveButton)("m_receiveOff", m_receiveOff);
  b("m_sendButton", m_sendButton)("m_sendOff", m_sendOff);
  b("m_inviteButton", m_inviteButton)("m_inviteOff", m_inviteOff);
  b.On("OnClickProfile", &UIFriendItem::OnClickProfile)
      .On("OnClickReceiveHeart", &UIFriendItem::OnClickReceiveHeart)
      .On("OnClickSendHeart", &UIFriendItem::OnClickSendHeart)
      .On("OnClickAcceptRequest", &UIFriendItem::OnClickAcceptRequest)
      .On("OnClickCancelRequest", &UIFriendItem::OnClickCancelRequest)
      .On("OnClickAddFriend", &UIFriendItem::OnClickAddFriend);
}

void UIFriendItem::Setup(const Ref<protocol::PlayerInfo>& player) {
  m_player = player;
  m_profilePanel->SetInfo(player);
  // The enum value is the index of the part to show, so m_tabParts has to keep the order of
  // TapType: Friend is 0, Request 1 and Search 2.
  ShowOnly(m_tabParts, static_cast<int>(FriendsPopup().CurrentTapType()));
  m_textState->SetText(LastLoginText(player->LastLogin));
  ShowTwin(m_receiveButton, m_receiveOff, CanReceiveHeart(player->UID));
  ShowTwin(m_sendButton, m_sendOff, CanSendHeart(player->UID));
  // The button gives way to its off twin once the player's UID is among the requests already sent,
  // so nobody is asked twice from here.
  ShowTwin(m_inviteButton, m_inviteOff,
           !FindBy(Player().PlayerInfoAddRequests, &protocol::PlayerInfo::UID, player->UID));
}

void UIFriendItem::OnClickProfile() {
  // The tab decides IsFriend, not a search in the friends: rows of the request and search tabs
  // open the profile as that of a non-friend.
  LeadTo(PlayerInfoRoute{.Player = m_player, .IsFriend = FriendsPopup().CurrentTapType() == TapType::Friend});
}

void UIFriendItem::OnClickReceiveHeart() { FriendsPopup().ReceiveHeart(m_player->UID); }

void UIFriendItem::OnClickSendHeart() { FriendsPopup().SendHeart(m_player->UID); }

void UIFriendItem::OnClickAcceptRequest() { FriendsPopup().AcceptRequest(m_player); }

void UIFriendItem::OnClickCancelRequest() { FriendsPopup().RejectRequests({m_player}); }

void UIFriendItem::OnClickAddFriend() { FriendsPopup().SendRequest(m_player); }

}  // namespace game
