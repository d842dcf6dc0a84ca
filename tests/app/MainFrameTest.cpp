/*
 * Taps the visible buttons of the three home screens one after the other and checks that each does
 * something and that Back returns from wherever it leads. To notice an effect, a test compares the
 * set of visible nodes and label texts before and after the tap. GoHome clears away what a tap has
 * opened, so every button is tried from the same state.
 */
#include <set>
#include <vector>

#include "app/GameTest.h"
#include "engine/FrameLoop.h"
#include "engine/controls/Button.h"
#include "engine/controls/Label.h"
#include "player/ClientDataManager.h"
#include "ui/UIManager.h"

namespace {

using game::Ui;
using game::UIType;

class MainFrame : public GameTest {
 protected:
  using Sight = std::set<std::string>;

  // What is shown of the screens, and what it says.
  Sight SeeAll() const {
    // A change shows only as a node that appears or vanishes or as a different label text; colour
    // and position are not compared.
    Sight seen;
    Add(person->Find("UI Root"), seen);
    return seen;
  }
  // Without what a tap has opened.
  void GoHome(UIType home) {
    // Closes one popup at a time and lets it go before asking for the next.
    while (Ui().IsPopupOpened()) {
      Ui().GetCurrentPopup()->Close();
      person->Wait(0.3f);
    }
    // Numbers below 100 are taken as screens and tried in turn. The main frame stays open, for the
    // home screens need it.
    constexpr int kFirstPopup = 100;
    for (int number = 0; number < kFirstPopup; ++number) {
      const auto screen = static_cast<UIType>(number);
      if (screen != UIType::kMain && Ui().IsOpen(screen)) Ui().Close(screen);
    }
    Ui().Open(home);
    // A toast left over would be part of the next "before" and, by vanishing, pass for an answer.
    person->WaitFor([this] { return !person->Sees("m_toast"); });
    person->Wait(0.3f);
  }

 private:
  static void Add(const engine::Node& node, Sight& seen) {
    // Stops at an inactive node, so nothing below it counts as seen even if active itself.
    if (!node.IsActive()) return;
    const auto label = node.Get<engine::Label>();
    seen.insert(node.Path() + (label ? label->GetText() : ""));
    for (const auto& child : node.Children()) Add(*child, seen);
  }
};

TEST_F(MainFrame, EveryButtonAnswers) {
  Start();
  ReachMainScene();
  // Tries a fresh player and one who has cleared 10110, as a button may answer differently once
  // its feature is open.
  for (const int cleared : {0, 10110}) {
    game::EditPlayer().LastClearedStage = cleared;
    for (const UIType home : {UIType::kCampaign, UIType::kContents, UIType::kVoziv}) {
      GoHome(home);
      const auto all = engine::Frames().Root().GetAllBelow<engine::Button>();
      // Copied before the first tap, because taps open and close screens while the loop runs. Weak
      // references do not keep a button alive.
      for (const auto& button : std::vector<engine::Weak<engine::Button>>(all.begin(), all.end())) {
        const engine::Node& node = button->GetNode();
        // The tab of the screen already open has nothing to change, so it is left out.
        const bool isTabOfHome = node.Find("m_chosen") && node.Find("m_chosen")->IsActive();
        if (!node.IsVisible() || isTabOfHome) continue;
        const Sight before = SeeAll();
        person->TapAt(node.WorldRect().Center());
        Settle();
        EXPECT_NE(SeeAll(), before) << node.Path() << " after " << cleared;
        GoHome(home);
      }
    }
  }
}

TEST_F(MainFrame, EveryRoadLeadsBack) {
  Start();
  ReachMainScene([](protocol::UserLoginResultMessage& player) { player.LastClearedStage = 10110; });
  for (const UIType home : {UIType::kCampaign, UIType::kContents, UIType::kVoziv}) {
    const auto isHome = [home] {
      // Home means more than the right screen: the frame and side menu are back, and neither the
      // ranking board nor a popup lies over them.
      return Ui().IsOpen(home) && Ui().IsOpen(UIType::kMain) && Ui().IsOpen(UIType::kSideMenu) &&
             !Ui().IsOpen(UIType::kRankingBoard) && !Ui().IsPopupOpened();
    };
    GoHome(home);
    const auto all = engine::Frames().Root().GetAllBelow<engine::Button>();
    for (const auto& button : std::vector<engine::Weak<engine::Button>>(all.begin(), all.end())) {
      const engine::Node& node = button->GetNode();
      if (!node.IsVisible() || node.Path().find("m_toggles") != std::string::npos) continue;
      person->TapAt(node.WorldRect().Center());
      Settle();
      // Allows up to three steps back but stops on arrival, since one more Back at home would
      // itself open something or leave.
      for (int steps = 0; steps < 3 && !isHome(); ++steps) Back();
      EXPECT_TRUE(isHome()) << node.Path();
      GoHome(home);
    }
  }
}

}  // namespace
