#pragma once

#include "gamedata/tables/BountyData.h"
#include "ui/kit/Kit.h"

namespace game {

// A bounty's picture with its name, who is wanted and what it pays: on its card, and above its stages.
class UIBountyBanner : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const BountyData& bounty);

 private:
  Weak<Image> m_bountyImage;
  Weak<Image> m_wantedImage;
  Weak<Label> m_textTitle;
  Weak<Image> m_rewardImage;
  Weak<Label> m_textRewardText;
};

}  // namespace game
