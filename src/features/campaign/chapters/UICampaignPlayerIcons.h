#pragma once

#include "features/campaign/chapters/ChapterRules.h"
#include "ui/kit/Kit.h"

namespace game {

// The portraits of a few players side by side: the friends on a chapter's card, or a marker on the stage map.
class UICampaignPlayerIcons : public Component {
 public:
  void Bind(Binder& b) override;
  // Shows as many of these players as the look has slots.
  void SetInfo(const PlayerInfos& playerInfos);
  // Lists all of them. It serves a marker, whose players have all cleared the same stage.
  void OnClickIcon();

 private:
  List<Weak<Node>> m_iconGos;
  List<Weak<Image>> m_profileImages;
  PlayerInfos m_playerInfos;
};

}  // namespace game
