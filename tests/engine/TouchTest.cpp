/*
 * Plays a person's finger on small pages and checks which control answers. Lay writes the page,
 * loads it under the root and returns its Story; presses then go through Input to the handlers,
 * which note a word each, and Take returns the words and empties the list. Many tests are about
 * taps that come too soon after the picture has changed: Spare announces such a change, and the
 * pauses between taps decide what counts. Pages stay under the root until they are destroyed, so
 * most loops that lay a new page destroy the old one at the end of a round.
 */
#include <SDL.h>

#include "Table.h"
#include "engine/Input.h"
#include "engine/Screen.h"
#include "engine/controls/Button.h"
#include "engine/controls/Label.h"
#include "engine/controls/TouchArea.h"

using namespace engine;
using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;
using ::testing::Not;
using ::testing::ThrowsMessage;

namespace {

// Lay writes class='Story' into each page, and this registration ties that name to the type.
const RegisterClass<Story> kStory;

class TouchTest : public TableTest {
 protected:
  // Taps on the middle. The next frame finds both the press and the release.
  static void TapDuringTheFrame() {
    // SDL reports the mouse in pixels of the window, while the pages count from the middle of the
    // screen.
    const Vec2 middle = Screen::Instance()->ToPixel({});
    for (const Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
      SDL_Event event{.button = {.type = type, .button = SDL_BUTTON_LEFT}};
      event.button.x = static_cast<int>(middle.X);
      event.button.y = static_cast<int>(middle.Y);
      // SDL copies the event into its queue, so the local one may go. No frame is run here, which
      // lets a test gather several taps before Input sees the first.
      SDL_PushEvent(&event);
    }
  }
};

TEST_F(TouchTest, APopupSwallowsTheTapsThatMissIt) {
  Story& story = Lay(R"(
    <backdrop fill="parent" click="Say ground"/>
    <button id="shop" sprite="button" size="200 80" pos="0 300" click="Say shop"/>
    <node id="popup" fill="parent">
      <image id="veil" tint="#00000080" fill="parent"/>
      <image tint="#FFFFFF" size="400 300"><button id="yes" sprite="button" size="200 80" click="Say yes"/></image>
    </node>)");
  EXPECT_THAT([&] { person.Tap("shop"); }, ThrowsMessage<PersonError>(HasSubstr("veil lies on")));
  person.TapAt({0, 300});
  // The picture reaches 200 to the side and 150 up, the button only 100 and 40, so this place is
  // on the one and beside the other.
  person.TapAt({150, 100});   // on the popup, beside its button
  person.TapAt({-500, 100});  // on a bar beside the picture
  EXPECT_THAT(story.Take(), IsEmpty());
  person.Tap("yes");
  person.Find("popup").Hide();
  person.Tap("shop");
  EXPECT_THAT(story.Take(), ElementsAre("yes", "shop"));
}

TEST_F(TouchTest, WhatIsDrawnInFrontIsTouchedFirst) {
  Story& story = Lay(R"(
    <button id="a" sprite="button" size="200 80" click="Say a" order="3"/>
    <button id="b" sprite="button" size="200 80" click="Say b" order="0"/>)");
  // The four taps go from order 3 against 0, to -1 against 0, to a higher layer that outweighs its
  // order of -5, and at last to no sorting at all, where the later sibling lies in front.
  person.TapAt({});
  person.Find("a").SetSorting({Layer::kUI, -1});
  person.TapAt({});
  person.Find("a").SetSorting({Layer::kFrontUI, -5});
  person.TapAt({});
  person.Find("a").ClearSorting();
  person.Find("b").ClearSorting();
  person.TapAt({});
  EXPECT_THAT(story.Take(), ElementsAre("a", "b", "a", "b"));
}

TEST_F(TouchTest, AClickIsPressAndReleaseOnTheSameThing) {
  Story& story = Lay(R"(
    <button id="left" sprite="button" size="200 80" pos="-200 0" click="Say left"/>
    <button id="right" sprite="button" size="200 80" pos="200 0" click="Say right"/>)");
  const Vec2 left{-200, 0};
  person.Drag(left, {200, 0});
  person.Drag(left, {-200, 200});
  EXPECT_THAT(story.Take(), IsEmpty());
  person.Press(left);
  EXPECT_LT(person.Find("left").Scale().X, 1);
  // The finger leaves the button and comes back before it lets go, which still makes a click.
  person.Slide({-200, 200});
  person.Slide(left);
  person.Release();
  EXPECT_EQ(person.Find("left").Scale().X, 1);
  // The button ends at -300 and 40, so this is one unit inside. If the touched area shrank with
  // the picture, the release would miss it.
  person.TapAt({-299, 39});  // its very corner, though it gets smaller under the finger
  EXPECT_THAT(story.Take(), ElementsAre("left", "left"));
}

TEST_F(TouchTest, WhatDoesNotTakeATapLeavesItToWhatIsAround) {
  Story& story = Lay(R"(
    <image tint="#FFFFFF" size="600 600" click="Say card">
      <button id="off" sprite="button" size="200 80" pos="0 200" click="Say off" enabled="false"/>
      <image id="picture" sprite="sword" size="80 80"/>
      <button id="on" sprite="button" size="200 80" pos="0 -200" click="Say on"><text text="Go" fill="parent"/></button>
    </image>)");
  // A disabled button and a picture without a click pass the tap on to the card around them, and
  // the label passes it to its button.
  for (const char* what : {"off", "picture", "Go"}) person.Tap(what);
  EXPECT_THAT(story.Take(), ElementsAre("card", "card", "on"));
  Get<Button>("off").SetEnabled(true);
  person.Tap("off");
  EXPECT_THAT(story.Take(), ElementsAre("off"));
}

TEST_F(TouchTest, ALongPressIsNoClick) {
  Story& story = Lay(R"(<button id="card" sprite="button" size="200 80" click="Say click" hold="Say hold"/>)");
  // After 0.3 seconds the release is still a click. After a full second the hold has been told,
  // and the release adds no click to it.
  person.Hold("card", 0.3f);
  person.Hold("card", 1);
  EXPECT_THAT(story.Take(), ElementsAre("click", "hold"));
  person.Press({});
  // Sliding off the button ends the hold as well as the click, however long the finger stays down
  // afterwards.
  person.Slide({0, 200});  // thought better of it
  person.Wait(1);
  person.Release();
  EXPECT_THAT(story.Take(), IsEmpty());
}

TEST_F(TouchTest, ADragEndsOnWhatLiesUnderTheFinger) {
  Story& story = Lay(R"(
    <image id="slot" tint="#444444" size="100 100" pos="200 0" drop="Say drop"/>
    <image id="hero" tint="#FFFFFF" size="100 100" pos="-200 0" press="Say press" release="Say release"/>)");
  auto& hero = Get<TouchArea>("hero");
  // From here on the hero itself cannot be what lies under the finger. It keeps the press that it
  // already has, so its own release still comes.
  hero.On(Touch::kDragBegin, [&](const TouchEvent&) { person.Find("hero").SetTouchable(false); });
  hero.On(Touch::kDragEnd,
          [&](const TouchEvent& event) { story.Say(event.Under->Name() + " takes " + event.Pressed->Name()); });
  person.DragOnto("hero", "slot");
  // The order is part of the promise: the pressed thing hears of the release first, then the slot
  // of the drop, and the end of the drag comes last.
  EXPECT_THAT(story.Take(), ElementsAre("press", "release", "drop", "slot takes hero"));
  EXPECT_EQ(Input::Instance()->Position().X, 200);
}

TEST_F(TouchTest, TheControlPressedLastIsKnownUntilAPressMissesAll) {
  Lay(R"(<button id="card" sprite="button" size="200 80" click="Say card"/><image tint="#111111" size="100 100" pos="0 300"/>)");
  person.Tap("card");
  EXPECT_EQ(Input::Instance()->Selected(), &person.Find("card"));
  // The picture has no handler, so this press reaches no control and clears the selection, which
  // had outlived the release of the card.
  person.TapAt({0, 300});
  EXPECT_FALSE(Input::Instance()->Selected());
}

TEST_F(TouchTest, ABrokenHandlerEndsNothing) {
  Story& story = Lay(R"(
    <button id="broken" sprite="button" size="200 80" pos="0 200" click="Break"/>
    <button id="good" sprite="button" size="200 80" click="Say good"/>
    <button id="leave" sprite="button" size="200 80" pos="0 -200" click="Leave"/>)");
  // The error of the handler comes back to the test as a PersonError that names the button. The
  // next tap shows that Input still works.
  EXPECT_THAT([&] { person.Tap("broken"); }, ThrowsMessage<PersonError>(HasSubstr("broken: a broken button")));
  person.Tap("good");
  EXPECT_THAT(story.Take(), ElementsAre("good"));
  person.Tap("leave");  // destroys the button while it is told of the click
  EXPECT_FALSE(person.Sees("good"));
}

TEST_F(TouchTest, TheCameraMovesTheWorldButNoCanvas) {
  Story& story = Lay(R"(
    <image tint="#FFFFFF" size="100 100" click="Say world"/>
    <node canvas="true" fill="parent"><image tint="#FF0000" size="100 100" pos="0 300" click="Say canvas"/></node>)");
  // With the camera at 200 the world's picture is seen at -200, while the canvas stays where it
  // was. The last tap, on the old place of the picture, finds nothing.
  Screen::Instance()->SetCamera({200, 0});
  person.TapAt({-200, 0});
  person.TapAt({0, 300});
  person.TapAt({0, 0});
  EXPECT_THAT(story.Take(), ElementsAre("world", "canvas"));
}

// Somebody taps without looking while one button makes way for another.
TEST_F(TouchTest, QuickTapsInOnePlaceSpareWhatHasComeUnderTheFinger) {
  const std::string sell = R"(<button sprite="button" size="200 80" click="Say new"><text text="Sell"/></button>)";
  const std::string dear =
      R"(<button deliberate="true" sprite="button" size="200 80" click="Say new"><text text="Sell"/></button>)";
  const std::string veil = R"(<image fill="parent" click="Say new"/>)";
  // The first case loses one tap: 0.45 seconds after the change is too early, 0.9 is not. News
  // costs two taps. The button that must be meant refuses even the fourth, 1.8 seconds after the
  // change, because it asks for a pause between taps, and 0.45 is too short where 0.7 will do. A
  // tap 60 units away from the last place is not spared.
  const struct {
    const char* What;
    std::string Next;
    float Pause;
    Vec2 Place;
    std::size_t Counted;  // of the four taps that follow
    bool IsNews = false;
  } kCases[] = {{"another button", sell, 0.45f, {}, 3},
                {"news", sell, 0.45f, {}, 2, true},
                {"a button that must be meant", dear, 0.45f, {}, 0},
                {"the same after a look", dear, 0.7f, {}, 4},
                {"a veil", veil, 0.45f, {40, 0}, 3},
                {"after a look", veil, 0.7f, {}, 4},
                {"in another place", veil, 0.45f, {0, 60}, 4}};
  for (const auto& [what, next, pause, place, counted, isNews] : kCases) {
    SCOPED_TRACE(what);
    Story& story = Lay(R"(
      <button id="old" sprite="button" size="200 80" click="Say old"><text text="Buy"/></button>
      <node id="new" fill="parent" hidden="true">)" +
                       next + "</node>");
    // A long pause keeps the taps of the round before from counting as haste in this one.
    person.Wait(1);
    person.TapBlindly({});
    EXPECT_THAT(story.Take(), ElementsAre("old"));
    person.Find("old").Hide();
    story.GetNode().Find("new")->Show();
    // The change is announced after the new button is shown and before the next tap, as a game
    // would do it.
    Input::Instance()->Spare(isNews ? Input::kNews : Input::kNext);
    for (int i = 0; i < 4; ++i) {
      person.Wait(pause);
      person.TapBlindly(place);
    }
    EXPECT_EQ(story.Take().size(), counted);
    // The page would otherwise lie under the next one and take part in its touches.
    story.Destroy();
  }
}

TEST_F(TouchTest, WhatComesNextIsSparedAsLong) {
  Story& story = Lay(R"(
    <button id="old" sprite="button" size="200 80" click="Say old"/>
    <image id="veil" fill="parent" click="Say veil" hidden="true"/>
    <button id="yes" sprite="button" size="200 80" click="Say yes" hidden="true"><text text="Yes"/></button>)");
  person.TapBlindly({});
  for (const char* next : {"veil", "yes"}) {
    story.GetNode().Find(next)->Show();
    // Each call begins a new period. The taps fall 0.15, 0.3 and 0.45 seconds after it, and
    // without the second call the last ones would reach the button.
    Input::Instance()->Spare();
    for (int i = 0; i < 3; ++i) {
      person.Wait(0.15f);
      person.TapBlindly({});
    }
  }
  EXPECT_THAT(story.Take(), ElementsAre("old"));
}

// Menus answer a quick finger, but a double tap is one tap.
TEST_F(TouchTest, ADoubleTapDoesNothingOnTheScreenThatItOpens) {
  const std::pair<std::string, bool> kCases[] = {
      {"0 0", true}, {"0 60", true} /* only its second half meets the new button */, {"0 0", false}};
  // The old button spans -40 to 40. A new one at 60 spans 20 to 100, so the tap at 10 misses its
  // place and those at 30 hit it. In each case one of the two later taps counts, whether the menu
  // was announced or not.
  for (const auto& [place, isAnnounced] : kCases) {
    Story& story = Lay(R"(
      <button id="old" sprite="button" size="200 80" click="Say old"/>
      <button id="new" sprite="button" size="200 80" click="Say new" hidden="true" pos=")" +
                       place + "\"/>");
    person.Wait(1);
    person.TapBlindly({0, 10});
    person.Find("old").Hide();
    story.GetNode().Find("new")->Show();
    if (isAnnounced) Input::Instance()->Spare(Input::kMenu);
    for (int i = 0; i < 2; ++i) {
      person.Wait(0.15f);
      person.TapBlindly({0, 30});
    }
    EXPECT_THAT(story.Take(), ElementsAre("old", "new")) << place;
    story.Destroy();
  }
}

// A popup may ask one question after another with the same buttons.
TEST_F(TouchTest, TheNextQuestionIsNotAnsweredInHaste) {
  Story& story = Lay(R"(<button deliberate="true" sprite="button" size="200 80" click="Say yes"/>)");
  for (const float slip : {0.0f, 12.0f}) {  // a finger that rests on a button seldom lies still
    person.Wait(1);
    person.PressBlindly({});
    // The press lasts 0.7 seconds and ends 0 or 12 units from where it began. Neither the length
    // nor the slip may make Input forget where the finger was.
    person.Slide({slip, 0}, 0.7f);
    person.Release();
    Input::Instance()->Spare();
    // Ten taps at 0.3 seconds never leave the pause that a deliberate button asks for, so three
    // seconds of tapping confirm nothing.
    for (int i = 0; i < 10; ++i) {
      person.Wait(0.3f);
      person.TapBlindly({});
    }
    EXPECT_THAT(story.Take(), ElementsAre("yes")) << slip;
  }
}

TEST_F(TouchTest, AFingerThatFellBesideAButtonMayTapAgainAtOnceUnlessItWasCovered) {
  for (const bool isCovered : {false, true}) {
    Story& story = Lay(R"(
      <button deliberate="true" sprite="button" size="200 80" click="Say buy"/>
      <image id="show" fill="parent" hidden="true"/>)");
    story.GetNode().Find("show")->SetActive(isCovered);
    person.Wait(1);
    // The button ends at 40, so this tap falls five units beside it. With the picture shown it
    // lands on that instead, and the finger has not yet seen the button.
    person.TapBlindly({0, 45});
    story.GetNode().Find("show")->Hide();
    person.Wait(0.15f);
    person.TapBlindly({});
    EXPECT_EQ(story.Take().size(), isCovered ? 0U : 1U);
    story.Destroy();
  }
}

TEST_F(TouchTest, AFingerThatSlipsOnAPopupThatHasJustOpenedBuysNothing) {
  Story& story = Lay(R"(
    <button sprite="button" size="700 700" click="Say open"/>
    <image id="popup" fill="parent" hidden="true">
      <button deliberate="true" sprite="button" size="200 80" click="Say buy"/>
    </image>)");
  person.TapBlindly({});
  story.GetNode().Find("popup")->Show();
  Input::Instance()->Spare();
  // The first tap misses the button by 15 units but lands on the new popup. It must not pass for a
  // near miss that allows the second tap, 0.4 seconds after the opening, to buy.
  for (const Vec2 place : {Vec2{0, 55}, Vec2{0, 20}}) {
    person.Wait(0.2f);
    person.TapBlindly(place);
  }
  EXPECT_THAT(story.Take(), ElementsAre("open"));
}

TEST_F(TouchTest, QuickTapsThatScatterPressNothingThatAppearsUnderThem) {
  for (const char* show :
       {R"(<image id="show" fill="parent"/>)", R"(<image id="show" fill="parent" click="Say skip"/>)"}) {
    Story& story =
        Lay(R"(<button deliberate="true" sprite="button" size="200 200" click="Say buy"/>)" + std::string(show));
    person.Wait(1);
    // The first two taps hit the cover, which then goes, and the last two hit the button. They lie
    // 60 units apart, so the distance alone must not make them count as meant.
    for (const float y : {30.0f, -30.0f, 30.0f, -30.0f}) {
      person.TapBlindly({0, y});
      person.Wait(0.2f);
      if (y < 0) story.GetNode().Find("show")->Hide();
    }
    // The second cover may report a skip, so only the purchase is ruled out.
    EXPECT_THAT(story.Take(), Not(Contains("buy"))) << show;
    story.Destroy();
  }
}

TEST_F(TouchTest, TapsThatALongFrameHasGatheredGetAFrameEach) {
  Story& story = Lay(R"(
    <button sprite="button" size="200 80" click="Say below"/>
    <button id="top" sprite="button" size="200 80" click="Say tap"/>)");
  // Four presses and four releases now wait in the queue, and each frame below takes one pair of
  // them.
  for (int i = 0; i < 4; ++i) TapDuringTheFrame();
  for (int i = 0; i < 2; ++i) {
    person.NextFrame();
    EXPECT_THAT(story.Take(), ElementsAre("tap"));
  }
  // The others were made before this could be seen.
  person.Find("top").Hide();
  // The two taps left over were aimed at the button that is now hidden. They must be dropped, not
  // handed to the one below it.
  Frames().Step(FrameLoop::kLongestFrame);
  person.NextFrame();
  EXPECT_THAT(story.Take(), IsEmpty());
}

TEST_F(TouchTest, ASlowMachineAsksForNoLongerLook) {
  Story& story = Lay(R"(
    <button deliberate="true" sprite="button" size="200 80" click="Say buy"/>
    <button id="item" sprite="button" size="200 80" click="Say item"/>)");
  constexpr float kFrame = 0.11f;
  TapDuringTheFrame();
  Frames().Step(kFrame);
  person.Find("item").Hide();
  // Five frames of 0.11 seconds make 0.55, which is look enough for a deliberate button. Counting
  // frames instead of time would ask more of a slow machine than of a fast one.
  for (int i = 0; i < 5; ++i) Frames().Step(kFrame);
  TapDuringTheFrame();
  Frames().Step(kFrame);
  EXPECT_THAT(story.Take(), ElementsAre("item", "buy"));
}

TEST_F(TouchTest, AQuickFingerBuysOnAfterATapOnTheLoadingLayer) {
  Story& story = Lay(R"(
    <button deliberate="true" sprite="button" size="200 80" click="Say buy"/>
    <image id="loading" fill="parent" hidden="true"/>)");
  Node& loading = *story.GetNode().Find("loading");
  for (const bool isLoading : {true, false, true, false}) {
    loading.SetActive(isLoading);
    // Called once the layer is gone, this says that the button under it is an old acquaintance.
    // Without it a tap 0.3 seconds after the last would be too quick for a deliberate button.
    if (!isLoading) Input::Instance()->Uncover(loading);
    person.TapBlindly({});
    person.Wait(0.3f);
  }
  EXPECT_THAT(story.Take(), ElementsAre("buy", "buy"));
}

TEST_F(TouchTest, AFingerThatRollsSidewaysOnAListTaps) {
  Story& story = Lay(R"(
    <scroll size="300 300"><node size="300 900"><button sprite="button" size="200 80" click="Say buy"/></node></scroll>)");
  // The list scrolls up and down only, so 15 units sideways remain a tap, while 20 units upwards
  // become a scroll and cost the click.
  person.Drag({}, {15, 0});
  EXPECT_THAT(story.Take(), ElementsAre("buy"));
  person.Drag({}, {0, 20});
  EXPECT_THAT(story.Take(), ElementsAre());
}

TEST_F(TouchTest, AFingerThatDragsMeansWhatItHolds) {
  Story& story = Lay(R"(
    <button id="old" sprite="button" size="200 80" click="Say old"/>
    <image id="new" tint="#FFFFFF" size="200 80" press="Say press" drag="Say drag" release="Say release" hidden="true"/>)");
  person.TapBlindly({});
  story.GetNode().Find("new")->Show();
  Input::Instance()->Spare();
  person.PressBlindly({});
  // The press is held back, since the picture has only just appeared under the finger. Once the
  // finger drags, it clearly means the picture, and the press is told late but before the drag.
  EXPECT_THAT(story.Take(), ElementsAre("old"));
  person.Slide({50, 0}, 0);
  person.Release();
  EXPECT_THAT(story.Take(), ElementsAre("press", "drag", "release"));
}

TEST_F(TouchTest, AQuickFingerFindsTheNeighbour) {
  Story& story = Lay(R"(
    <button sprite="button" size="40 40" pos="-20 0" click="Say less"/>
    <button sprite="button" size="40 40" pos="20 0" click="Say more"/>)");
  // The buttons meet at zero, and both were there from the start. The change of place between
  // quick taps is therefore no reason to spare either.
  for (const float x : {-20.0f, 20.0f, 20.0f, -20.0f}) person.TapBlindly({x, 0});
  EXPECT_THAT(story.Take(), ElementsAre("less", "more", "more", "less"));
}

// The thumb shakes on the edge between two new buttons.
TEST_F(TouchTest, TwoNeighboursAreNotSparedForEver) {
  Story& story = Lay(R"(
    <button id="less" sprite="button" size="40 40" pos="-20 0" click="Say less" hidden="true"/>
    <button id="more" sprite="button" size="40 40" pos="20 0" click="Say more" hidden="true"/>
    <button id="old" sprite="button" size="200 80" click="Say old"><text text="Buy"/></button>)");
  person.TapBlindly({});
  person.Find("old").Hide();
  for (const char* next : {"less", "more"}) story.GetNode().Find(next)->Show();
  for (int i = 0; i < 40; ++i) {
    person.Wait(0.2f);
    person.TapBlindly({i % 2 == 0 ? -8.0f : 8.0f, 0});
  }
  // The list holds the tap on the old button too, so 41 entries are possible and up to seven taps
  // may be lost. If each new neighbour began the period again, nearly all would be.
  EXPECT_GE(story.Take().size(), 34U);
}

TEST_F(TouchTest, WhatADragBringsUnderTheFingerIsMeant) {
  Story& story = Lay(R"(
    <scroll id="list" size="200 100"><stack anchor="top" size="200 0" fit="v">
      <button sprite="button" size="200 100" click="Say first"/><image tint="#FF0000" size="200 100" click="Say second"/>
    </stack></scroll>)");
  person.TapBlindly({});
  // The finger carries the list up by 100, the height of one entry, and so puts the second where
  // the first was. The person did this on purpose, so the tap that follows at once must count.
  person.Drag({0, -20}, {0, 80}, 0.1f);
  person.TapBlindly({});
  EXPECT_THAT(story.Take(), ElementsAre("first", "second"));
}

}  // namespace
