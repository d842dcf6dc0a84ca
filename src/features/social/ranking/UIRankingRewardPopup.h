#pragma once

#include <cstdint>

#include "features/social/ranking/UIRankingRewardItem.h"
#include "features/social/ranking/UIRankingTabs.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

// The first achievements of each ranking, whose rewards the player claims here. The ranking board fetches them before
// it opens this popup.
class UIRankingRewardPopup : public Popup<UIType::kRankingReward> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

  UIRankingTabs& Tabs() const { return *m_tabs; }

 protected:
  void OpenInit() override;
  void CloseAction() override;

 private:
  void ShowListFromStart();
  void RefreshList();
  void Receive(protocol::RankingType type, std::int32_t rankingIndex);
  void OnClickReceiveAll();

  Weak<UIRankingTabs> m_tabs;
  PooledList<UIRankingRewardItem> m_list;
  Weak<Node> m_emptyText;
  Weak<Node> m_receiveAllButton;
  Weak<Node> m_receiveAllOff;
};

}  // namespace game
