/*
 * Keeps the mailbox on screen in step with Player().PostInfos. UpdateList is the common path: it
 * drops expired mail, hands the rest to the rows and sets the buttons. It runs after a fetch, when
 * the info view finishes, around the requests for all mail, and from the countdown once something
 * has expired. Rewards open in their own popup after the list has been redrawn.
 */
#include "features/rewards/mail/UIPostPopup.h"

#include "features/rewards/mail/UIPostInfoPopupInPopup.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "ui/frame/UISideMenu.h"
#include "ui/widgets/UIGetItemPopup.h"

namespace game {
namespace {

const RegisterClass<UIPostPopup> kClass;

struct PostUIDs {
  List<Text> Unread;
  List<Text> Received;
};

PostUIDs UIDsOfPlayer() {
  PostUIDs uids;
  // A mail lands in one list or the other, so the receive and the remove request cannot name the
  // same one.
  for (const Post& post : Player().PostInfos) (post->IsReceived ? uids.Received : uids.Unread).push_back(post->UID);
  return uids;
}

}  // namespace

void UIPostPopup::Bind(Binder& b) {
  b("m_posts", m_posts)("m_emptyGo", m_emptyGo)("m_infoPopup", m_infoPopup)("m_getItemPopup", m_getItemPopup);
  b("m_receiveAllOn", m_receiveAllOn)("m_receiveAllOff", m_receiveAllOff);
  b("m_removeAllOn", m_removeAllOn)("m_removeAllOff", m_removeAllOff);
  b.On("OnClickReceiveAll", &UIPostPopup::OnClickReceiveAll).On("OnClickRemoveAll", &UIPostPopup::OnClickRemoveAll);
}

void UIPostPopup::Initialize() {
  m_posts.WhenMade([this](UIPostItem& row) { row.Clicked = [this](const Post& post) { OpenInfoPopup(post); }; });
  m_infoPopup->Finished = [this](const RewardResult& reward) {
    UpdateList();
    OpenGetItemPopup(reward);
  };
}

void UIPostPopup::OnShow(bool) {
  // Mail may have changed on the server in the meantime, so it is fetched again. The connection
  // lasts until OnHide, which drops it.
  m_resumed = Ui().Resumed.Connect([this] { Api().GetPostData(Alive(this, [this] { SetInfo(); })); });
  Start(CountDown());
}

void UIPostPopup::Close() {
  Accept();
  UIPopup::Close();
  Ui().Get<UISideMenu>()->UpdateNotice(UISideMenu::NoticeType::RightTap);
}

// --- The list

void UIPostPopup::SetInfo() {
  UpdateList();
  m_posts->ScrollToStart();
}

// Expired mail leaves first: the server refuses a whole request that names one.
void UIPostPopup::UpdateList() {
  RemoveExpiredPosts();
  m_posts.SetData(Player().PostInfos);
  UpdateButtons();
}

void UIPostPopup::UpdateButtons() {
  const PostUIDs uids = UIDsOfPlayer();
  ShowTwin(m_receiveAllOn, m_receiveAllOff, !uids.Unread.empty());
  ShowTwin(m_removeAllOn, m_removeAllOff, !uids.Received.empty());
  m_emptyGo->SetActive(Player().PostInfos.empty());
}

Task UIPostPopup::CountDown() {
  while (true) {
    co_await Seconds(1);
    // The list is set anew only when a mail has left; otherwise the shown rows just redraw their
    // time.
    if (RemoveExpiredPosts()) UpdateList();
    m_posts.ForEachShown([](UIPostItem& row, const Post&) { row.UpdateRemainTime(); });
  }
}

void UIPostPopup::OpenInfoPopup(const Post& post) {
  m_infoPopup->SetInfo(post);
  m_infoPopup->Open();
}

void UIPostPopup::OpenGetItemPopup(const RewardResult& reward) {
  // The info view passes an empty reward when nothing was collected, for example for a mail that
  // was received before.
  if (!reward) return;
  m_getItemPopup->SetInfo(reward);
  m_getItemPopup->Open();
}

// --- All mail at once

void UIPostPopup::OnClickReceiveAll() {
  Accept();
  UpdateList();
  const auto onReward = [this](const RewardResult& reward) {
    UpdateList();
    OpenGetItemPopup(reward);
  };
  // The UIDs are gathered here, after UpdateList, so that mail which has just expired is not among
  // them.
  Api().SendPostReceive(UIDsOfPlayer().Unread, Alive(this, onReward));
}

void UIPostPopup::OnClickRemoveAll() {
  Accept();
  UpdateList();
  Api().SendPostRemove(UIDsOfPlayer().Received, Alive(this, [this] { UpdateList(); }));
}

}  // namespace game
