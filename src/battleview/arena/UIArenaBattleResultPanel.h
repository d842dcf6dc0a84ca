#pragma once

#include <array>

#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIRewardGridController.h"

namespace game {

class UIBattleMissionLine;

// The result screen's part for an arena match: both players with their new scores, the rank, the reward and a mission.
// The numbers are those that the ArenaManager keeps of the last finish.
class UIArenaBattleResultPanel : public Component {
 public:
  void Bind(Binder& b) override;

  void SetInfo(bool isWin, const Ref<protocol::RewardResultInfo>& reward);
  Weak<ListView> Rewards() const { return m_rewardGridController; }

 private:
  enum Side : std::size_t { kPlayer = 0, kOpponent = 1 };

  void ShowWho(Side side, std::string_view profileImage, const std::string& nickname);
  void ShowScore(Side side, bool isWinner, int score, int change);

  std::array<Weak<Image>, 2> m_profileImages;
  std::array<Weak<Label>, 2> m_nickNames;
  std::array<Weak<Label>, 2> m_textScores;
  Weak<Label> m_textRank;
  UIRewardGridController m_rewardGridController;
  Weak<UIBattleMissionLine> m_questLineImage;
};

}  // namespace game
