/*
 * Plays the events of an advert client by hand and checks what the controller makes of their
 * order. A test finishes a load, asks for a video and fires rewards, failures or closings, with
 * pauses of the app in between. Results come back through callbacks in later frames, so the tests
 * move the frames on before they look. The counts of loads and shows tell whether the controller
 * asked the client too often or too seldom.
 */
#include <memory>
#include <optional>
#include <stdexcept>

#include "shell/phone/AdMediation.h"
#include "shell/phone/Phone.h"
#include "support/LogLines.h"
#include "support/UiTest.h"
#include "ui/services/QORVAdController.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A mediation client that does nothing by itself: each test fires its events in the order that it needs.
struct HandMediation : AdMediation {
  std::string Name() const override { return "hand"; }
  void SetSdkKey(const std::string&) override {}
  void SetUserID(const std::string&) override {}
  void SetHasUserConsent(bool) override {}
  void Initialize() override {}
  bool IsInitialized() const override { return true; }
  void LoadRewardedAd(const std::string&) override { ++Loads; }
  bool IsRewardedAdReady(const std::string&) const override { return IsReady; }
  void ShowRewardedAd(const std::string&) override {
    // Cleared before the throw, so a video that fails to begin is used up as well and a new load
    // is needed.
    IsReady = false;
    if (IsBroken) throw std::runtime_error("broken");
    ++Shows;
  }
  void FinishLoad() {
    // The video must count as ready before the event goes out, because a waiting show begins
    // inside this very call.
    IsReady = true;
    OnLoaded({});
  }

  int Loads = 0;
  int Shows = 0;
  bool IsReady = false;
  bool IsBroken = false;
};

class AdController : public UiTest {
 protected:
  AdController() {
    auto made = std::make_unique<HandMediation>();
    // The plain pointer is kept because the ownership moves to Phone in the next line. The client
    // has to be in place before the controller is initialized.
    client = made.get();
    Phone<AdMediation>::Use(std::move(made));
    controller.emplace().InitializeSDK();
  }
  ~AdController() override { Phone<AdMediation>::Use(nullptr); }

  // Success and error texts go into one list, so a test sees the number and the order of the
  // results at once.
  void Show(float resultDelay = 0) {
    const auto onResult = [this](bool isSuccess, const std::string& error) {
      results.push_back(isSuccess ? "success" : error);
    };
    controller->ShowRewardedVideo(
        onResult, [this] { ++closes; }, resultDelay);
  }
  void LoadAndShow(float resultDelay = 0) {
    client->FinishLoad();
    Show(resultDelay);
  }
  static void Pause(bool isPaused) { engine::Screen::Instance()->Pause(isPaused); }

  LogLines log;
  HandMediation* client = nullptr;
  std::optional<QORVAdController> controller;
  std::vector<std::string> results;
  int closes = 0;
};

TEST_F(AdController, ARewardIsHandedOverOnceAndAFrameLater) {
  LoadAndShow();
  client->OnRewardReceived({});
  EXPECT_THAT(results, IsEmpty());
  person.NextFrame();
  EXPECT_THAT(results, ElementsAre("success"));

  // A second reward, a second closing and a return from the background all come after the result,
  // and none may repeat it.
  client->OnRewardReceived({});
  client->OnHidden({});
  client->OnHidden({});
  Pause(true);
  Pause(false);
  person.Wait(0.1f);
  EXPECT_THAT(results, ElementsAre("success"));
  EXPECT_EQ(closes, 1);
}

TEST_F(AdController, ARewardIsHeldInTheBackgroundAlsoWhenTheNextLoadFails) {
  LoadAndShow();
  Pause(true);
  client->OnRewardReceived({});
  client->OnHidden({});
  // The failure belongs to the next load and must not replace the reward that is still held back.
  client->OnLoadFailed({"", "no video"});
  person.Wait(1);
  EXPECT_THAT(results, IsEmpty());
  // The return alone delivers nothing; the result comes with the next frame.
  Pause(false);
  EXPECT_THAT(results, IsEmpty());
  person.NextFrame();
  EXPECT_THAT(results, ElementsAre("success"));
}

TEST_F(AdController, AReturnFromTheBackgroundLeavesASuccessOnItsWay) {
  LoadAndShow(0.5f);
  client->OnRewardReceived({});
  Pause(true);
  Pause(false);
  // The delay is 0.5: after 0.4 the result is still out, after 0.6 it is there. The pause in
  // between neither hurries nor drops it.
  person.Wait(0.4f);
  EXPECT_THAT(results, IsEmpty());
  person.Wait(0.2f);
  EXPECT_THAT(results, ElementsAre("success"));
}

TEST_F(AdController, AFailureInTheSameFrameReplacesTheSuccess) {
  LoadAndShow();
  client->OnRewardReceived({});
  // The success is still waiting for its frame, so the failure can take its place, and the caller
  // hears one result.
  client->OnDisplayFailed({"", "black screen"});
  person.Wait(0.1f);
  EXPECT_THAT(results, ElementsAre("black screen"));
}

TEST_F(AdController, AShowWithoutAVideoWaitsForTheRunningLoad) {
  // Initializing again must not begin a second load while the first is running.
  controller->InitializeSDK();
  Show();
  EXPECT_EQ(client->Loads, 1);
  client->FinishLoad();
  EXPECT_EQ(client->Shows, 1);
  client->OnHidden({});
  EXPECT_EQ(client->Loads, 2);
  // The waiting show was used up by the first video, so this load only makes the next one ready.
  client->FinishLoad();
  EXPECT_EQ(client->Shows, 1);
}

TEST_F(AdController, AShowWhoseLoadFailedDoesNotBeginLaterByItself) {
  Show();
  client->OnLoadFailed({"", "no video"});
  person.NextFrame();
  EXPECT_THAT(results, ElementsAre("no video"));
  // The failed show has had its answer and is forgotten; a later load must not start a video that
  // nobody is waiting for.
  controller->LoadRewardedAd();
  client->FinishLoad();
  EXPECT_EQ(client->Shows, 0);
}

TEST_F(AdController, AClientThatThrowsCountsAsAFailedDisplay) {
  client->IsBroken = true;
  LoadAndShow();
  person.NextFrame();
  // The caller gets a fixed text and the log gets the message of the exception. The second load
  // shows that the controller recovers by itself.
  EXPECT_THAT(results, ElementsAre("the video did not begin"));
  EXPECT_THAT(log.Take("the advert service failed: "), ElementsAre("broken"));
  EXPECT_EQ(client->Loads, 2);
}

}  // namespace
