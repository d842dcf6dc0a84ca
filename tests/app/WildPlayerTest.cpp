#include <cstdlib>
#include <random>
#include <vector>

#include "app/GameTest.h"
#include "engine/FrameLoop.h"
#include "engine/controls/Button.h"
#include "engine/controls/Toggle.h"
#include "net/client/NetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/UIManager.h"

using namespace game;

namespace {

// A child with the phone, on a bad line. Another SEED in the environment is another child.
class WildPlayer : public GameTest {
 protected:
  using Kind = GameServer::Fault::Kind;

  WildPlayer() : GameTest(World::kWithSimulatedPlayers) {}

  int Pick(int count) { return static_cast<int>(m_random() % static_cast<unsigned>(count)); }

  template <class Target>
  static void AddPlaces(std::vector<engine::Vec2>& places) {
    for (const Target* target : engine::Frames().Root().GetAllBelow<Target>()) {
      if (target->GetNode().IsVisible()) places.push_back(target->GetNode().WorldRect().Center());
    }
  }
  void DoAnything() {
    constexpr Kind kFaults[] = {Kind::kLose,   Kind::kDrop,        Kind::kCut,  Kind::kGarble,
                                Kind::kRepeat, Kind::kDropSession, Kind::kFail, Kind::kRefuse};
    if (Pick(40) == 0) {
      server.Next({.What = kFaults[Pick(std::size(kFaults))], .Error = protocol::RequestErrorType::kSessionKeyInvalid},
                  1 + Pick(3));
    }
    std::vector<engine::Vec2> places;
    AddPlaces<engine::Button>(places);
    AddPlaces<engine::Toggle>(places);
    if (places.empty() || Pick(10) == 0) {
      person->Back();
    } else {
      const engine::Vec2 place = places[static_cast<std::size_t>(Pick(static_cast<int>(places.size())))];
      for (int taps = Pick(4) == 0 ? 2 : 1; taps > 0; --taps) person->TapAt(place);
    }
    person->Wait(static_cast<float>(Pick(3) == 0 ? Pick(90) : Pick(12)) / 60);
    if (Pick(50) == 0) person->Wait(15);
  }
  // While a request is on its way or tried again, the server may know more than the client.
  bool IsHome() const {
    return Network().IsIdle() && Ui().IsOpen(UIType::kCampaign) && Ui().IsOpen(UIType::kMain) &&
           !Ui().IsPopupOpened() && Scenes().IsSceneLoadedCompletly() && !Ui().IsOpen(UIType::kAccountLevelup);
  }

  static constexpr int kSteps = 400;
  std::mt19937 m_random{7};
};

TEST_F(WildPlayer, FindsNoWayToBreakTheGame) {
  if (const char* seed = std::getenv("SEED")) m_random.seed(static_cast<unsigned>(std::atoi(seed)));
  Start();
  ReachMainScene([](protocol::UserLoginResultMessage& player) {
    player.LastClearedStage = 10103;
    for (const auto& hero : player.CharacterInfos) hero->Level = 40;
  });
  for (int i = 0; i < kSteps; ++i) DoAnything();
  for (int i = 0; i < 5000 && !IsHome(); ++i) DoAnything();
  Look("wild-player");
  ASSERT_TRUE(IsHome());
  ChangeAccount([](const protocol::UserLoginResultMessage& player) {
    for (const auto& item : player.ItemInfos) {
      EXPECT_EQ(Player().GetItemCount(item->ItemID), item->Count) << item->ItemID;
    }
    EXPECT_EQ(player.LastClearedStage, Player().LastClearedStage);
  });
}

}  // namespace
