#include <memory>
#include <stdexcept>

#include "app/services/ServicesTest.h"
#include "core/Clock.h"
#include "shell/StringBagStorage.h"
#include "shell/SystemManager.h"
#include "shell/phone/Phone.h"
#include "standin/phone/StandInAdConsent.h"
#include "ui/services/ADManager.h"

using namespace game;
using testing::_;
using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

namespace {

class Adverts : public ServicesTest {
 protected:
  void Offer() {
    // The callback adds to the fixture's counter, so a test sees how often it ran and not merely
    // that it did.
    Ads().ShowRewardBasedVideoAd(protocol::ADType::FastAutoBattle, [this] { ++rewards; });
    person->Wait(0.5f);
  }
  bool SeesNotReady() const { return person->Sees(Texts().GetString("ui_general_error_not_ready")); }

  int rewards = 0;
};

TEST_F(Adverts, OnlyAWatchedVideoPaysAndTheNextOneIsLoaded) {
  struct Case {
    const char* Button;
    int Rewards;
    std::vector<std::string> Events;
  };
  Script("advert", "");
  Start();
  ReachMainScene();
  for (const Case& one :
       {Case{"Watch to the end", 1, {"shown", "reward received"}},
        Case{"Watch in background", 1, {"shown", "reward received"}}, Case{"Close without the reward", 0, {"shown"}},
        Case{"It does not play", 0, {"failed to show"}}}) {
    SCOPED_TRACE(one.Button);
    // All cases share one run of the game, so the count starts anew for each.
    rewards = 0;
    Offer();
    Look("advert");
    EXPECT_TRUE(person->Sees("m_loading"));
    Tap(one.Button);
    EXPECT_EQ(rewards, one.Rewards);
    EXPECT_THAT(log.Take("analytics: advert "), ElementsAreArray(one.Events));
    EXPECT_FALSE(person->Sees("m_loading"));
    // Holds after a refused or failed video too, as the next one has been loaded by then.
    EXPECT_TRUE(Ads().CanShowRewardBasedVideoAd());
  }
}

TEST_F(Adverts, NoneIsWatchedForARewardThatTheNewDayWouldDrop) {
  Start();
  ReachMainScene();
  // With a new day begun, the wish is answered by the message that leads to the login, before any
  // video is shown.
  Clock::Advance(TimeSpan::FromDays(1));
  Offer();
  EXPECT_TRUE(person->Sees(Texts().GetString("error_message_newday")));
  EXPECT_THAT(log.Take("analytics: advert "), IsEmpty());
  EXPECT_EQ(rewards, 0);
}

TEST_F(Adverts, AfterAFailedLoadTheNextWishLoadsAgain) {
  // The first load fails and the second succeeds. The first offer finds nothing ready and sets off
  // the new load, from which the second offer is paid.
  Script("advert-load", "fail,ok");
  StartUpToTheTerms();
  Offer();
  EXPECT_TRUE(SeesNotReady());
  EXPECT_FALSE(person->Sees("m_loading"));
  EXPECT_EQ(rewards, 0);
  Offer();
  EXPECT_EQ(rewards, 1);
}

TEST_F(Adverts, ThereAreNoneBeforeTheLoginScene) {
  Start();
  Offer();
  EXPECT_EQ(rewards, 0);
  EXPECT_THAT(log.Take("adverts: "), IsEmpty());
}

TEST_F(Adverts, TheyWaitForTheConsentWhichADeviceIsAskedOnce) {
  Script("consent", "");
  StartUpToTheTerms();
  Look("consent");
  Offer();
  // Only the key and the user are set while the form is open. Neither the start nor a load may
  // come before the answer, not even when an advert is wished for.
  EXPECT_THAT(log.Take("adverts: "), ElementsAre("no key", "user " + engine::Device::UniqueId()));
  Tap("No, thanks");
  EXPECT_THAT(log.Take("adverts: "), ElementsAre("consent refused", "started", "loading"));

  StartUpToTheTerms();
  EXPECT_FALSE(person->Sees("No, thanks"));
  // The two wildcards stand for the key and the user. The refusal is remembered from the run
  // before, so it is logged without a form.
  EXPECT_THAT(log.Take("adverts: "), ElementsAre(_, _, "consent refused", "started", "loading"));

  // A second visit to the login scene starts nothing anew.
  Scenes().ChangeScene(SceneType::kLogin);
  person->Wait(2);
  EXPECT_THAT(log.Take("adverts: "), IsEmpty());
}

TEST_F(Adverts, TheyStartWithConsentAndWhenItIsUnknown) {
  StartUpToTheTerms();
  EXPECT_THAT(log.Take("adverts: "), ElementsAre(_, _, "consent given", "started", "loading"));
  Script("consent", "error");
  StartUpToTheTerms();
  // No consent line appears when the service reports an error, yet the adverts start all the same.
  EXPECT_THAT(log.Take("adverts: "), ElementsAre(_, _, "started", "loading"));
}

TEST_F(Adverts, TheyAlsoStartWhenTheConsentServiceThrows) {
  // Each of the two services throws at a different step, one when the consent is looked up and the
  // other when its form is to be shown.
  struct BrokenUpdate : StandInAdConsent {
    void UpdateInfo(bool, std::function<void(const std::string&)>) override { throw std::runtime_error("broken"); }
  };
  struct BrokenForm : StandInAdConsent {
    void ShowFormIfRequired(std::function<void(const Answer&)>) override { throw std::runtime_error("broken"); }
  };
  std::unique_ptr<AdConsent> services[] = {std::make_unique<BrokenUpdate>(), std::make_unique<BrokenForm>()};
  for (auto& service : services) {
    Start();
    // Put in place right after the start, before the login scene asks for consent.
    // StartUpToTheTerms would already have passed that point.
    Phone<AdConsent>::Use(std::move(service));
    person->WaitFor("UITermPopup", 30);
    EXPECT_THAT(log.Take("adverts: "), ElementsAre(_, _, "started", "loading"));
  }
}

TEST_F(Adverts, TheBackKeyDoesNotReachTheGameBehindTheConsentForm) {
  Script("consent", "");
  StartUpToTheTerms();
  int backKeys = 0;
  const Connection counter = SystemManager::Instance()->OnBackPressedCallback.Connect([&] { ++backKeys; });
  person->Back();
  // The form keeps the first key press to itself. Once it is answered, the next press reaches the
  // game and is the only one counted.
  EXPECT_EQ(backKeys, 0);
  Tap("Yes, I agree");
  person->Back();
  EXPECT_EQ(backKeys, 1);
}

}  // namespace
