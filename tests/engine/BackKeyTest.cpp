/*
 * Checks that a shown SystemView keeps the back key from OnBack, also when a press that is still
 * held has just opened it.
 */
#include <SDL_keycode.h>

#include "Table.h"
#include "engine/Input.h"
#include "engine/SystemView.h"

using namespace engine;

namespace {

using BackKeyTest = TableTest;

TEST_F(BackKeyTest, AViewOfTheSystemTakesItEvenWhileItIsHeld) {
  Lay(R"(<image id="view" fill="parent"/>)");
  Node& view = person.Find("view");
  view.Add<SystemView>();
  int backs = 0;
  const auto showView = Input::Instance()->OnBack.Connect([&] {
    ++backs;
    view.Show();
  });
  person.Back();
  EXPECT_EQ(backs, 0);

  // Hidden again, the view leaves the next press to OnBack.
  view.Hide();
  person.NextFrame();
  person.HoldKey(SDLK_ESCAPE, 0.5f);
  EXPECT_EQ(backs, 1);
}

}  // namespace
