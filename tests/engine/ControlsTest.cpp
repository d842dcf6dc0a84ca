/*
 * Lays out toggles and sliders from snippets of XML, works them through a simulated person, and
 * compares what is seen, what a control holds and what it tells. The change attributes write into
 * the story that Lay returns, and Take hands over the entries noted since the last Take. A change
 * by touch or by Set is told; one by SetSilently is not.
 */
#include "Table.h"
#include "engine/controls/Image.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Toggle.h"

using namespace engine;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class ControlsTest : public TableTest {};

TEST_F(ControlsTest, AToggleShowsAndTellsItsState) {
  Story& story = Lay(R"(
    <toggle id="sound" sprite="check-off" size="60 60" shown-on="mark" shown-off="cross" change="SayOn">
      <image id="mark" sprite="check"/><image id="cross" sprite="close"/>
    </toggle>)");
  EXPECT_TRUE(person.Sees("cross"));
  person.Tap("sound");
  EXPECT_TRUE(person.Sees("mark"));
  EXPECT_FALSE(person.Sees("cross"));
  // Set tells its change as a tap does, while SetSilently brings the mark back without a third
  // entry in the story.
  Get<Toggle>("sound").Set(false);
  Get<Toggle>("sound").SetSilently(true);
  EXPECT_TRUE(person.Sees("mark"));
  EXPECT_THAT(story.Take(), ElementsAre("on", "off"));
}

TEST_F(ControlsTest, AGroupKeepsExactlyOneOn) {
  Story& story = Lay(R"(
    <node size="600 100" group="true">
      <toggle id="a" sprite="tab" size="100 60" pos="-200 0" change="SayOn"/>
      <toggle id="b" sprite="tab" size="100 60" change="SayOn"/>
    </node>)");
  EXPECT_TRUE(Get<Toggle>("a").IsOn());
  person.Tap("a");
  EXPECT_THAT(story.Take(), IsEmpty());
  person.Tap("b");
  EXPECT_FALSE(Get<Toggle>("a").IsOn());
  EXPECT_THAT(story.Take(), ElementsAre("off", "on"));
  // Silence covers the whole group: b goes off as well, and neither toggle tells of it.
  Get<Toggle>("a").SetSilently(true);
  EXPECT_FALSE(Get<Toggle>("b").IsOn());
  Get<Toggle>("a").Set(false);
  EXPECT_TRUE(Get<Toggle>("a").IsOn());
  EXPECT_THAT(story.Take(), IsEmpty());
}

TEST_F(ControlsTest, ASliderFollowsTheFingerAndTellsEachChange) {
  Story& story = Lay(R"(
    <slider id="volume" size="400 40" change="SayValue" bar="fill" handle="knob">
      <image id="fill" tint="#00FF00" fill="h" size="0 10"/><image id="knob" sprite="knob" size="40 40"/>
    </slider>
    <slider id="count" size="400 40" pos="0 -200" min="1" max="5" whole="true"/>)");
  // The track runs from -200 to 200, so the finger lies a quarter along it: (-100 + 200) / 400.
  person.Press({-100, 0});
  EXPECT_THAT(story.Take(), ElementsAre("25%"));
  EXPECT_EQ(person.Find("fill").Size().X, 100);
  EXPECT_EQ(person.Find("knob").WorldPosition().X, -100);
  person.Slide({900, 50}, 0.1f);
  person.Release();
  EXPECT_EQ(story.Take().back(), "100%");
  Get<Slider>("volume").SetSilently(7);
  EXPECT_EQ(Get<Slider>("volume").Value(), 1);
  EXPECT_THAT(story.Take(), IsEmpty());

  // The finger is at 180 / 400 = 0.45 of the track: 1 + 0.45 * 4 = 2.8, which becomes 3 because
  // the slider is whole.
  person.TapAt({-20, -200});  // a little left of the middle
  EXPECT_EQ(Get<Slider>("count").Value(), 3);
}

}  // namespace
