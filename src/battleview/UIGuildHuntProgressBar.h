#pragma once

#include <cstdint>

#include "ui/kit/Kit.h"

namespace game {

// The gauge of a guild hunt: how much the boss has grown, the damage so far, and the reward step that it is filling.
class UIGuildHuntProgressBar : public Component {
 public:
  void Bind(Binder& b) override;

  // Shows the hunt of the current stage, without any damage.
  void InitializeProgressBar();
  // Does the same for any hunt, for a battle that no party screen has set up.
  void TestInitialize(std::int32_t huntID);
  void SetProgress(std::int32_t totalDamage, std::int32_t bossStack);
  // Shows the other gauge's hunt and damage, with a glow behind the reward.
  void CopyProgressBar(const UIGuildHuntProgressBar& source);

 private:
  std::int32_t m_huntID = 0;
  std::int32_t m_totalDamage = 0;
  std::int32_t m_bossStack = 0;

  Weak<Image> m_passiveIcon;
  Weak<Label> m_bossStackText;
  Weak<Gauge> m_fillBar;
  Weak<Label> m_currentGaugeText;
  Weak<Label> m_nextGaugeText;
  Weak<Label> m_rewardCountText;
  Weak<Node> m_rewardEffect;
};

}  // namespace game
