#pragma once

#include "protocol/core/Player.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {

// A player in the list of UIFriendsPopup, with the buttons of the tab that the popup shows.
class UIFriendItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<protocol::PlayerInfo>& player);

 private:
  void OnClickProfile();
  void OnClickReceiveHeart();
  void OnClickSendHeart();
  void OnClickAcceptRequest();
  void OnClickCancelRequest();
  void OnClickAddFriend();

  Ref<protocol::PlayerInfo> m_player;
  Weak<UIProfilePanel> m_profilePanel;
  List<Weak<Node>> m_tabParts;  // by UIFriendsPopup::TapType
  Weak<Label> m_textState;
  Weak<Node> m_receiveButton;
  Weak<Node> m_receiveOff;
  Weak<Node> m_sendButton;
  Weak<Node> m_sendOff;
  Weak<Node> m_inviteButton;
  Weak<Node> m_inviteOff;
};

}  // namespace game
