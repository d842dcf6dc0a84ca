#pragma once

#include "protocol/battle/PlayLog.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIProfilePanel.h"

namespace game {

// A player in the list of UICampaignUserInfoPopup.
class UICampaignUserInfoItem : public Component {
 public:
  struct Entry {
    Ref<protocol::PlayerInfo> Player;
    List<Ref<protocol::PlayLogInfo>> PlayLogs = {};  // the player's battles of the stage; without any, no report
  };

  void Bind(Binder& b) override;
  void Setup(const Entry& entry);

 private:
  void OnClickProfile();
  void OnClickReport();

  Entry m_entry;
  Weak<UIProfilePanel> m_uiProfilePanel;
  Weak<Node> m_friendLabel;
  Weak<Node> m_reportGo;
};

}  // namespace game
