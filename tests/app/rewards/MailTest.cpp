/*
 * Checks the mailbox by what the player sees and by the requests that the taps cause, in their
 * order. The fixture arrives in the main scene before each test, and opening the mailbox clears
 * the requests made so far, so later checks see only what the test itself has sent. Some tests
 * change the mails on the server behind the client's back, which the client learns at its next
 * fetch.
 */
#include "app/rewards/RewardsTest.h"
#include "features/rewards/mail/UIPostItem.h"
#include "player/ClientDataManager.h"
#include "protocol/core/MessageType.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using ::testing::IsEmpty;
using enum MessageType;

namespace {

constexpr const char* kGift = "Welcome to Halvenor";
constexpr const char* kBasket = "A basket on your doorstep";
constexpr const char* kLetter = "A word between us";

// The mailbox with the three welcome mails.
class Mailbox : public RewardsTest {
 protected:
  Mailbox() { Arrive(); }

  void Open() {
    Tap("Mail");
    TakeRequests();
  }
  void ChangeMails(const std::function<void(List<Post>&)>& change) {
    // Touches only the server's account. The client keeps its own list until it fetches the mails
    // again.
    server.Change(UserManager::Instance()->User().userID.Str(), [&](server::Account& mine) { change(mine.Mails); });
  }
  void LetTheFirstExpireInAMinute() {
    ChangeMails([](List<Post>& mails) { mails[0]->ExpiredTime = Clock::UtcNow() + TimeSpan::FromMinutes(1); });
  }
  void Resume() {
    Ui().Resumed();
    Settle();
  }
};

TEST_F(Mailbox, AGiftIsCollectedOnceAndThenDeleted) {
  Open();
  const auto heroes = Player().TempCharacterInfos.size();
  Tap(kGift);
  EXPECT_TRUE(person->Sees("m_fewRewards"));
  Back();
  // Looking at a gift and closing it sends nothing, as its reward is still to be collected.
  EXPECT_THAT(TakeRequests(), IsEmpty());
  Tap(kGift);
  Tap("Take it");
  Tap(kOk);
  EXPECT_EQ(Player().TempCharacterInfos.size(), heroes + 1);
  Tap(kGift);
  EXPECT_TRUE(person->Sees("m_fewRewards/UIRewardItem/m_checkGo"));
  Tap("Delete");
  EXPECT_THAT(TakeRequests(), ElementsAre(kPostReceiveRequest, kPostRemoveRequest));
  EXPECT_EQ(CountShown<UIPostItem>(), 2U);
}

TEST_F(Mailbox, DeletingAnUnreadGiftCollectsItFirst) {
  Open();
  Tap(kBasket);
  EXPECT_TRUE(person->Sees("m_manyRewards"));
  Tap("Delete");
  // One tap sends both requests, the collecting first, because a removed mail could no longer give
  // its reward.
  EXPECT_THAT(TakeRequests(), ElementsAre(kPostReceiveRequest, kPostRemoveRequest));
  EXPECT_TRUE(person->Sees("m_getItemPopup"));
  Back();
  EXPECT_TRUE(Ui().IsOpen(UIType::kPost));
  EXPECT_FALSE(person->Sees(kBasket));
}

TEST_F(Mailbox, ASecondTapOnDeleteWhileTheViewClosesSendsNothing) {
  Open();
  Tap(kLetter);
  // Noted beforehand, because the button belongs to a view that is closing when the second tap
  // comes.
  const engine::Vec2 button = person->Find("Delete").WorldPosition();
  person->Tap("Delete");
  // Two mails left of three means that the removal has been answered, while the view may still be
  // on its way out.
  person->WaitFor([] { return Player().PostInfos.size() == 2; });
  person->TapAt(button);
  Settle();
  EXPECT_THAT(TakeRequests(), ElementsAre(kPostReceiveRequest, kPostRemoveRequest));
}

TEST_F(Mailbox, ClosingAnUnreadLetterMarksItRead) {
  Open();
  Tap(kLetter);
  Back();
  // A letter without a reward has nothing to collect, so closing it is enough to mark it read. The
  // same request serves for that.
  EXPECT_THAT(TakeRequests(), ElementsAre(kPostReceiveRequest));
  EXPECT_FALSE(person->Sees("m_infoPopup") || person->Sees("m_getItemPopup"));
  Tap("Delete read mail");
  EXPECT_FALSE(person->Sees(kLetter));
  // The unopened gift stays, and with no read mail left the button goes to its off state.
  EXPECT_TRUE(person->Sees(kGift) && person->Sees("m_removeAllOff"));
}

TEST_F(Mailbox, AMailThatExpiresLeavesTheListAndItsView) {
  // Has to come before Open, which fetches the mails together with their expiry times.
  LetTheFirstExpireInAMinute();
  Open();
  Tap(kGift);
  Clock::Advance(TimeSpan::FromMinutes(1));
  // The clock has jumped, but the list notices it only as the game runs on, a little over a second
  // here.
  person->Wait(1.1f);
  EXPECT_EQ(CountShown<UIPostItem>(), 2U);
  Tap("Take it");
  EXPECT_FALSE(person->Sees("m_infoPopup"));
  EXPECT_THAT(TakeRequests(), IsEmpty());
}

TEST_F(Mailbox, CollectingAllPassesOverAMailThatHasJustExpired) {
  LetTheFirstExpireInAMinute();
  Open();
  Clock::Advance(TimeSpan::FromMinutes(1));
  // Noted before the first tap, since by the second one something else may lie over the button.
  const engine::Vec2 takeAll = person->Find("Take all").WorldRect().Center();
  person->TapAt(takeAll);
  person->Wait(0.1f);
  person->TapBlindly(takeAll);  // a double tap
  Settle();
  EXPECT_TRUE(person->Sees("m_getItemPopup"));
}

TEST_F(Mailbox, IsFetchedAgainOnReturnFromTheBackground) {
  Open();
  Tap(kGift);
  // Removes the last mail, not the gift whose view is open, so that view still has its mail after
  // the fetch.
  ChangeMails([](List<Post>& mails) { mails.pop_back(); });
  Resume();
  EXPECT_THAT(TakeRequests(), ElementsAre(kPostDataRequest));
  EXPECT_EQ(CountShown<UIPostItem>(), 2U);
  Tap("Take it");
  EXPECT_TRUE(Player().PostInfos[0]->IsReceived) << "the view was opened before the fetch";
}

}  // namespace
