#pragma once

#include <string_view>

#include "net/api/HalvenorNetworkManager.h"
#include "ui/kit/Kit.h"
#include "ui/routes/PlayerRoutes.h"
#include "ui/widgets/UIPlayerDeckPanel.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {

// Answers PlayerInfoRoute: a player's card and party. Below them stands the button that ends a friendship, or those
// with which a guild's leader deals with a member.
class UIPlayerInfoPopup : public Popup<UIType::kPlayerInfo> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

 private:
  // Sends a request about the member with this uid, and calls the second argument when it has succeeded.
  using GuildRequest = Call<Text, Call<>>;

  void SetInfo(const PlayerInfoRoute& route);
  void ConfirmGuildAction(std::string_view questionKey, GuildRequest send);

  void OnClickDelete();
  void OnClickGuildKick();
  void OnClickGuildLeader();
  void OnClickElder();
  void OnClickDismissElder();

  PlayerInfoRoute m_shown;
  Weak<UIProfilePanel> m_uiProfilePanel;
  Weak<Label> m_textTitle;  // above the party
  Weak<UIPlayerDeckPanel> m_deckPanel;
  Weak<Node> m_friendActions;
  Weak<Node> m_guildLeaderButtonGo;
  Weak<Node> m_buttonElder;
  Weak<Node> m_buttonDismissElder;
};

}  // namespace game
