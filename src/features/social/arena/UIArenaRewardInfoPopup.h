#pragma once

#include "protocol/battle/Arena.h"
#include "ui/kit/Kit.h"

namespace game {

class UIPackageRewardLayout;

// What the player's rank brings each day and at the end of the season.
class UIArenaRewardInfoPopup : public Popup<UIType::kArenaRewardInfo> {
 public:
  void Bind(Binder& b) override;
  // Without a rank, or with one that has no rewards, both rows are empty.
  void SetInfo(int arenaID, const Ref<protocol::ArenaRankingInfo>& ownRow);

 private:
  Weak<Label> m_textRank;
  Weak<Label> m_textRemainTime;
  Weak<UIPackageRewardLayout> m_dailyRewardLayout;
  Weak<UIPackageRewardLayout> m_seasonRewardLayout;
  TaskHandle m_countdown;
};

}  // namespace game
