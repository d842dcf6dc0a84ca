#pragma once

#include "core/DateTime.h"
#include "core/OrderedMap.h"
#include "features/social/ranking/UIRankingItem.h"
#include "features/social/ranking/UIRankingTabs.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {

// Who has come furthest in the campaign and in each tower, with the player's own row below the list.
class UIRankingBoard : public Screen<UIType::kRankingBoard> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;

  UIRankingTabs& Tabs() const { return *m_tabs; }
  void UpdateRewardNotice() { m_rewardNotice->UpdateAllNotices(); }
  void OnClickReward();

 protected:
  void OnOpen() override;

 private:
  void SetInfo(protocol::RankingType type);
  void ShowRanking(protocol::RankingType type, const List<Ref<protocol::RankingInfo>>& ranking);

  OrderedMap<protocol::RankingType, DateTime> m_refreshTimeDict;  // the server time of each ranking's last answer
  Weak<UIRankingTabs> m_tabs;
  PooledList<UIRankingItem> m_list;
  Weak<Node> m_emptyText;
  Weak<UIRankingItem> m_myItem;
  Weak<UINoticeBase> m_rewardNotice;
};

}  // namespace game
