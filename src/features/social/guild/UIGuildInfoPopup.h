#pragma once

#include "features/social/guild/UIGuildInfoPanel.h"
#include "ui/kit/Kit.h"

namespace game {

// Shows any guild. A player without a guild can ask to join it here.
class UIGuildInfoPopup : public Popup<UIType::kGuildInfo> {
 public:
  void Bind(Binder& b) override;

  // Fetches the guild's members, and then opens the popup.
  static void OpenFor(const Ref<protocol::GuildInfo>& guild);

 private:
  void SetInfo(const protocol::GuildInfo& guild);
  void OnClickJoin();
  void OnJoinAnswered(bool hasJoined);

  Text m_guildUID;
  Weak<UIGuildInfoPanel> m_infoPanel;
  Weak<Node> m_joinGo;
};

}  // namespace game
