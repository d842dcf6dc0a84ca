/*
 * Starts the game with a scenario file and checks that the account it describes has every gate
 * open and can reach each listed main screen.
 */
#include "app/Contents.h"
#include "app/GameTest.h"
#include "gamedata/Data.h"
#include "gamedata/tables/ContentLimitData.h"
#include "ui/kit/Tap.h"

using namespace game;

namespace {

// The game with a server of its own, which gives a new player what a scenario says.
class Scenario : public GameTest {
 protected:
  void ArriveWith(const char* scenario) {
    engine::Settings::Set("server", "");
    engine::Settings::Set("scenario", ProjectPath("content/scenarios") / scenario);
    Start();
    ReachMainScene();
    // Goes back from one popup after another until none is left, since they would lie over the
    // tabs.
    for (Settle(); Ui().IsPopupOpened(); Back()) {  // the notices
    }
  }
};

TEST_F(Scenario, EverythingOpensEveryGateAndEveryMainScreen) {
  ArriveWith("everything.plist");
  for (int gate = 1; gate <= static_cast<int>(ContentLimitDataType::kSideMenu); ++gate) {
    const auto content = static_cast<ContentLimitDataType>(gate);
    // A negative stage marks a gate that opens for nobody, so it may stay locked.
    const bool isForNobody = Data().ContentLimitDataStorage()->GetLimitStage(content) < 0;
    EXPECT_TRUE(isForNobody || !IsLocked(content)) << "gate " << gate;
  }
  for (const ContentOnScreen& content : kContentsOnScreen) {
    Tap(content.Tab);
    // Without an entry the tab itself is the screen, so there is nothing to go back from.
    if (*content.Entry) Tap(content.Entry);
    EXPECT_TRUE(Ui().IsOpen(content.Screen)) << static_cast<int>(content.Screen);
    if (*content.Entry) Back();
    Tap(kCampaignTab);
  }
}

}  // namespace
