/*
 * Checks that reusing the last picture gives the same pixels as drawing anew. Once the main scene
 * is there, a step in the draw phase compares both canvases and counts the frames that changed,
 * stood still or came out wrong.
 */
#include <algorithm>

#include "app/GameTest.h"
#include "engine/FrameLoop.h"
#include "engine/Screen.h"
#include "engine/draw/Painter.h"

namespace {

// Draws each frame twice: on a canvas that leaves alone what it already shows, and on a new one.
class StillScreen : public GameTest {
 protected:
  void WatchEachFrame() {
    engine::Frames().Add(engine::Phase::kDraw, [this] {
      engine::Canvas anew(m_kept.Width(), m_kept.Height());
      Draw(m_kept);
      Draw(anew);
      // Both drawings share the textures, so their frame ends after the second one.
      m_textures.EndFrame();
      ++(m_kept.TakeChange() ? moving : still);
      if (!std::equal(anew.Pixels(), anew.Pixels() + anew.Width() * anew.Height(), m_kept.Pixels())) ++wrong;
    });
  }

  int moving = 0;
  int still = 0;
  int wrong = 0;

 private:
  void Draw(engine::Canvas& canvas) {
    canvas.Clear();
    engine::Painter painter(canvas, m_textures, 1);
    const engine::DrawList list = engine::Screen::Instance()->List();
    for (const engine::DrawItem& item : list.Items()) {
      painter.Begin(item);
      for (const auto& component : item.Of->Components()) component->OnDraw(painter);
    }
    canvas.Pixels();
  }

  engine::Canvas m_kept{750, 1334};
  engine::Textures m_textures;
};

TEST_F(StillScreen, ShowsWhatANewDrawingWould) {
  Start();
  ReachMainScene([](protocol::UserLoginResultMessage& player) { player.LastClearedStage = 10110; });
  WatchEachFrame();
  for (const char* tab : {kHeroesTab, kContentsTab, kRealmTab, kShopTab, kCampaignTab}) Tap(tab);
  // Without enough still frames, a count of zero wrong ones would say little about reuse.
  EXPECT_GT(still, 20);
  Tap("Missions");
  Back();
  Tap(kPlay);
  person->Tap(kFight);
  person->WaitFor("01:28");
  EXPECT_GT(moving, 120);
  EXPECT_EQ(wrong, 0);
}

}  // namespace
