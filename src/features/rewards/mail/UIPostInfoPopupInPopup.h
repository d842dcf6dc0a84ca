#pragma once

#include <functional>

#include "features/rewards/mail/MailRules.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UIRewardGridController.h"

namespace game {

// One opened mail, with its rewards and the buttons that collect and delete it.
class UIPostInfoPopupInPopup : public UIPopupInPopup {
 public:
  using Reward = Ref<protocol::RewardResultInfo>;

  void Bind(Binder& b) override;
  void SetInfo(const Post& post);
  // An unread mail without rewards is collected first: it counts as read.
  void Close() override;

  // Called when the view closes, since the player's mail may have changed. The reward is empty when none was collected.
  std::function<void(const Reward&)> Finished;

 private:
  void ShowRewards();
  void OnClickOk();
  void OnClickRemove();
  // Closes the view and returns false when the mail has expired or was deleted.
  bool CheckExpire();
  void Collect(const std::function<void(const Reward&)>& then);
  void Remove(const Reward& collected);
  void Finish(const Reward& collected);

  Post m_postInfo;
  Weak<Label> m_textTitle;
  Weak<Label> m_textSender;
  Weak<Label> m_textDescription;
  Weak<Label> m_textRemainTime;
  Weak<Label> m_textButtonOk;
  Weak<Node> m_messageLayout;
  Weak<ScrollView> m_messageScroll;
  Weak<Node> m_fewRewards;
  Blueprint<UIRewardItem> m_rewardTemplate;
  UIRewardHorizontalController m_manyRewards;
};

}  // namespace game
