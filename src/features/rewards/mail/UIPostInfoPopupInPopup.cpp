/*
 * Shows one mail and carries out what its buttons ask for. Both buttons pass CheckExpire and then
 * Collect, which hands the reward, or an empty one, to a continuation. The OK button continues
 * with Finish; the remove button sends the deletion first and carries the reward along. Finish
 * closes the view and then calls Finished, so the owner has to set that callback before the view
 * can close.
 */
#include "features/rewards/mail/UIPostInfoPopupInPopup.h"

#include "core/Format.h"
#include "core/Records.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"

namespace game {
namespace {

const RegisterClass<UIPostInfoPopupInPopup> kClass;

constexpr std::size_t kMostWithoutScrolling = 5;
// Without rewards, the message also takes their room.
constexpr float kMessageHeightWithRewards = 357.8f;
constexpr float kMessageHeightAlone = 467.9f;

std::string SentText(DateTime sendTime) {
  const std::string since = Texts().GetRemainTimeString(sendTime, /*needSecond=*/false, /*isRemain=*/false);
  // An empty elapsed time selects the fixed text, since the other pattern would have nothing to
  // fill in.
  return since.empty() ? Texts().GetString("ui_general_just") : Texts().GetString("mail_system_03", since);
}

}  // namespace

void UIPostInfoPopupInPopup::Bind(Binder& b) {
  b("m_textTitle", m_textTitle)("m_textSender", m_textSender)("m_textDescription", m_textDescription);
  b("m_textRemainTime", m_textRemainTime)("m_textButtonOk", m_textButtonOk);
  b("m_messageLayout", m_messageLayout)("m_messageScroll", m_messageScroll);
  b("m_fewRewards", m_fewRewards)("m_rewardTemplate", m_rewardTemplate)("m_manyRewards", m_manyRewards);
  b.On("OnClickOk", &UIPostInfoPopupInPopup::OnClickOk).On("OnClickRemove", &UIPostInfoPopupInPopup::OnClickRemove);
  b.On("OnClickBlurBack", &UIPostInfoPopupInPopup::Close);
}

void UIPostInfoPopupInPopup::SetInfo(const Post& post) {
  m_postInfo = post;
  const bool hasRewards = !post->RewardList.empty();
  m_textTitle->SetText(GetPostString(*post, post->Title));
  m_textSender->SetText(GetPostString(*post, post->Sender));
  m_textDescription->SetText(GetPostString(*post, post->Description));
  m_textRemainTime->SetText(
      Format("{0} / {1}", SentText(post->SendTime), GetPostRemainTimeString(RemainingTime(*post))));
  // An unread mail without rewards gets the same label as a received one, although OK still sends
  // the receive request for it.
  m_textButtonOk->SetText(Texts().GetString(hasRewards && !post->IsReceived ? "ui_main_14" : "ui_main_03"));
  m_messageLayout->SetHeight(hasRewards ? kMessageHeightWithRewards : kMessageHeightAlone);
  // The same view shows one mail after another, so the scroll position of the last one must not
  // remain.
  m_messageScroll->SetVerticalPosition(1);
  ShowRewards();
}

void UIPostInfoPopupInPopup::ShowRewards() {
  const RewardList rewards = RewardsOf(m_postInfo->RewardList);
  // The flag is set on the rewards before either layout below receives them.
  for (const auto& reward : rewards) reward->SetCheck(m_postInfo->IsReceived);
  // With 5 rewards this is false and rows are built from the template; with 6 the scrolling list
  // takes over.
  const bool scrolls = rewards.size() > kMostWithoutScrolling;
  ShowTwin(m_manyRewards->GetNode(), m_fewRewards, scrolls);
  if (scrolls) return m_manyRewards.Initialize(rewards);
  ShowRows(*m_fewRewards, m_rewardTemplate, rewards,
           [](UIRewardItem& cell, const auto& reward) { cell.Setup(reward); });
}

void UIPostInfoPopupInPopup::Close() {
  // A mail with rewards closes without a request, so closing leaves them uncollected. One without
  // goes through OnClickOk, which calls Accept itself.
  if (m_postInfo->RewardList.empty()) return OnClickOk();
  Accept();
  Finish({});
}

void UIPostInfoPopupInPopup::OnClickOk() {
  Accept();
  if (CheckExpire()) Collect([this](const Reward& reward) { Finish(reward); });
}

void UIPostInfoPopupInPopup::OnClickRemove() {
  Accept();
  if (CheckExpire()) Collect([this](const Reward& reward) { Remove(reward); });
}

// The view still takes taps while it closes after a deletion, and the server refuses a mail that is gone.
bool UIPostInfoPopupInPopup::CheckExpire() {
  // Expired mail leaves the list first, so the search by UID comes back empty for an expired mail
  // just as for a deleted one.
  RemoveExpiredPosts();
  const auto current = FindBy(Player().PostInfos, &protocol::PostInfo::UID, m_postInfo->UID);
  if (current) m_postInfo = current;  // a fetch has replaced the records since the view opened
  if (current) return true;
  Finish({});
  return false;
}

// Goes on at once, without a reward, when the mail was collected before.
void UIPostInfoPopupInPopup::Collect(const std::function<void(const Reward&)>& then) {
  if (m_postInfo->IsReceived) return then({});
  Api().SendPostReceive({m_postInfo->UID}, Alive(this, then));
}

void UIPostInfoPopupInPopup::Remove(const Reward& collected) {
  // The reward is captured by value: the parameter is a reference and need not live until the
  // answer arrives.
  Api().SendPostRemove({m_postInfo->UID}, Alive(this, [this, collected] { Finish(collected); }));
}

void UIPostInfoPopupInPopup::Finish(const Reward& collected) {
  // The call names the base class on purpose. A plain Close() would run the override, which calls
  // Finish again for a mail with rewards, without end.
  UIPopupInPopup::Close();
  Finished(collected);
}

}  // namespace game
