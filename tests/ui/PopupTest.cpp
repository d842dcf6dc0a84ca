/*
 * Runs the popup stack with three small popups and two screens of its own. Opening a popup moves
 * it to the front and puts a blur or a dim behind it; closing one plays an animation, blocks
 * touches meanwhile and leaves the backing on a little longer. The tests step through these times
 * with waits and read the order of the nodes, the flags of the backings and the counters of the
 * popups.
 */
#include "engine/look/Binder.h"
#include "support/UiTest.h"
#include "ui/UIPopupInPopup.h"
#include "ui/routes/InfoRoutes.h"

using namespace game;
using engine::Node;

namespace {

// Counts how often opening and closing came to their end, and makes CloseWithBackings() callable
// from a test.
template <UIType type>
class TestPopup : public Popup<type> {
 public:
  void Bind(engine::Binder& b) override { b.Optional("m_panel", m_panel); }
  void Leave() { this->CloseWithBackings(); }

  engine::Weak<UIPopupInPopup> m_panel;
  int Entered = 0;
  int Left = 0;

 protected:
  void OnOpenEnd() override { ++Entered; }
  void OnCloseEnd() override { ++Left; }
};
class PopupA : public TestPopup<UIType::kOption> {};
class PopupB : public TestPopup<UIType::kPost> {};
class PopupC : public TestPopup<UIType::kMission> {};
class ScreenOne : public Screen<UIType::kMain> {};
class Hub : public Screen<UIType::kVoziv> {
  bool OnBackPressed() override { return false; }
};

const engine::RegisterClass<PopupA> kA;
const engine::RegisterClass<PopupB> kB;
const engine::RegisterClass<PopupC> kC;
const engine::RegisterClass<ScreenOne> kOne;
const engine::RegisterClass<Hub> kHub;
const engine::RegisterClass<UIPopupInPopup> kPanel;

// Three popups, the first with a panel inside, over two screens.
class PopupTest : public UiTest {
 protected:
  PopupTest() : UiTest({"tests/ui/looks"}) {
    // kGuild has no entry here, which WhatTheSceneLacksOpensNothing relies on.
    m_root = Register({{UIType::kMain, "Canvas/ScreenOne"},
                       {UIType::kVoziv, "Canvas/Hub"},
                       {UIType::kOption, "CanvasPopup/PopupA"},
                       {UIType::kPost, "CanvasPopup/PopupB"},
                       {UIType::kMission, "CanvasPopup/PopupC"}});
  }
  template <class T>
  T& Open() {
    return *Ui().Open<T>();
  }
  // From the back to the front: * is the blur, - the dim, and A, B and C are popups.
  std::string Layers() const {
    std::string layers;
    for (const auto& child : m_root->m_canvasPopup->Children()) layers += LetterOf(*child);
    return layers;
  }
  // The two backings are told by address, a popup by the last letter of its node's name: "PopupA"
  // gives A.
  char LetterOf(const Node& node) const {
    if (m_root->m_blurBack == &node) return '*';
    return m_root->m_dimBack == &node ? '-' : node.Name().back();
  }
  bool IsBlurred() const { return m_root->m_blurBack->IsActive(); }
  bool IsDimmed() const { return m_root->m_dimBack->IsActive(); }
  bool IsBlocked() const { return m_root->m_popupTouchDisable->IsActive(); }
  // Long enough for a popup to open or close, but shorter than the roughly 0.3 s that the backings
  // stay after it.
  void Settle() { person.Wait(0.25f); }

  engine::Weak<UIRoot> m_root;
};

TEST_F(PopupTest, ThreePopupsShareTwoBackings) {
  EXPECT_EQ(Layers(), "*-ABC");
  auto& a = Open<PopupA>();
  auto& b = *Ui().Get<PopupB>();
  Ui().Open(b.SetBlur(false));
  Open<PopupA>();
  // C was never opened and stays at the back; the dim lies under B, which was opened without blur,
  // and the blur under A, which came to the front again.
  EXPECT_EQ(Layers(), "C-B*A");
  EXPECT_EQ(Ui().GetCurrentPopup().Get(), &a);
  Settle();

  a.Close();
  EXPECT_EQ(Ui().GetCurrentPopup().Get(), &b);
  EXPECT_EQ(Layers().back(), 'B');
  Settle();
  EXPECT_TRUE(IsBlurred() && IsDimmed());

  b.Close();
  // The blur outlives A as long as B is open. Both backings go after the last popup, between 0.29
  // and 0.34 s later.
  person.Wait(0.29f);
  EXPECT_TRUE(IsBlurred() && IsDimmed());
  person.Wait(0.05f);
  EXPECT_FALSE(IsBlurred() || IsDimmed());

  Open<PopupB>();  // it remembers its backing
  EXPECT_TRUE(IsDimmed() && !IsBlurred());
}

TEST_F(PopupTest, OneThatFollowsSoonKeepsItsBacking) {
  Open<PopupB>();
  Settle();
  Ui().Close(UIType::kPost);
  person.Wait(0.2f);
  EXPECT_FALSE(m_root->m_blurBack->IsTouchable()) << "what lies below answers again";
  // C comes 0.2 s after B began to close. The wait ends 0.5 s after that close, when the backing
  // would have been gone had its end not been called off.
  Open<PopupC>();
  person.Wait(0.3f);
  EXPECT_TRUE(IsBlurred() && m_root->m_blurBack->IsTouchable());
}

TEST_F(PopupTest, OneThatHandsOverToAScreenTakesTheBlurAlong) {
  Open<PopupB>();
  auto& c = Open<PopupC>();
  Settle();
  c.Leave();
  // B is still open below, and yet the blur goes at once.
  EXPECT_FALSE(IsBlurred());
}

TEST_F(PopupTest, AClosingPopupBlocksTouchesUntilItIsGone) {
  auto& a = Open<PopupA>();
  EXPECT_TRUE(a.IsAnimating());
  Settle();
  EXPECT_FALSE(a.IsAnimating());
  EXPECT_EQ(a.Entered, 1);
  a.Close();
  // A second call while it closes must not end it twice: Left comes to 1.
  a.Close();
  EXPECT_TRUE(IsBlocked() && a.IsActive());
  Settle();
  EXPECT_FALSE(IsBlocked() || a.IsActive());
  EXPECT_EQ(a.Left, 1);

  a.Close();  // of a hidden one: nothing
  EXPECT_FALSE(IsBlocked());
}

TEST_F(PopupTest, ReopenedWhileItClosesItStays) {
  auto& a = Open<PopupA>();
  Settle();
  a.Close();
  person.NextFrame();
  Open<PopupA>();
  EXPECT_FALSE(IsBlocked());
  // Outlasts the close that was broken off; had it run on, Left would be 1 and the popup hidden.
  person.Wait(1);
  EXPECT_TRUE(a.IsActive() && !a.IsAnimating() && IsBlurred());
  EXPECT_EQ(a.Left, 0);
}

TEST_F(PopupTest, ItClosesOverAPausedBattle) {
  // With game time at a standstill the animations have to run on real time.
  engine::Frames().SetTimeScale(0);
  auto& a = Open<PopupA>();
  Settle();
  a.Close();
  person.Wait(0.5f);
  EXPECT_FALSE(IsBlocked() || a.IsActive() || IsBlurred());
}

TEST_F(PopupTest, ATapBesideItClosesTheForemost) {
  auto& a = Open<PopupA>();
  auto& b = Open<PopupB>();
  Settle();
  person.TapAt({0, 0});
  EXPECT_EQ(Ui().GetCurrentPopup().Get(), &b);
  person.TapAt({0, 500});
  EXPECT_EQ(Ui().GetCurrentPopup().Get(), &a);
  person.TapAt({0, 500});  // blocked: the other one still closes
  EXPECT_EQ(Ui().GetCurrentPopup().Get(), &a);
}

TEST_F(PopupTest, TheBackKeyGoesFromTheInnermostOutwards) {
  auto& one = Open<ScreenOne>();
  Open<Hub>();  // lets it pass
  auto& a = Open<PopupA>();
  person.Back();  // still opening: nothing at all
  Settle();
  a.m_panel->Open();
  Settle();
  EXPECT_TRUE(a.IsActive() && a.m_panel->IsActive());

  const auto back = [&] {
    person.Back();
    Settle();
    return std::string(a.m_panel->IsActive() ? "panel " : "") + (a.IsActive() ? "popup " : "") +
           (one.IsActive() ? "screen" : "");
  };
  EXPECT_EQ(back(), "popup screen");
  Ui().OnLoadingActive(true);
  EXPECT_EQ(back(), "popup screen");
  Ui().OnLoadingActive(false);
  EXPECT_EQ(back(), "screen");
  // Hub returns false for the key, so it goes on to ScreenOne behind it.
  EXPECT_EQ(back(), "");
  EXPECT_EQ(back(), "");
}

TEST_F(PopupTest, WhatTheSceneLacksOpensNothing) {
  EXPECT_FALSE(Ui().Open(UIType::kGuild));
  EXPECT_FALSE(Ui().Close(UIType::kGuild));
  EXPECT_FALSE(Ui().Open(InfoTextRoute{}));
  EXPECT_EQ(Ui().ClosedUIType, UIType::kInvalid);
}

}  // namespace
