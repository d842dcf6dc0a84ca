/*
 * Runs tutorial chains over a small page and checks what each step shows, blocks and puts back.
 * Begin sends a trigger with a moment and an index; the matching record of kSteps starts a chain,
 * and NextTutorial leads on from step to step. TapAt and TapOn act as the player, clicks records
 * which page buttons really fired, and the visible text tells which step is on. Several chains run
 * with the time scale at 0, as in a frozen battle, so their waits must not depend on game time.
 */
#include "features/campaign/tutorial/TutorialManager.h"

#include "features/campaign/tutorial/UITutorial.h"
#include "shell/UserManager.h"
#include "support/DesignData.h"
#include "support/UiTest.h"

using namespace game;
using enum StartType;

namespace {

// left and right share a stack, so taking one out could shift the other. hero has a sort key of
// its own that must come back, and later is hidden, which does not satisfy a step that requires
// it.
constexpr const char* kPage = R"(
  <node name="Page" fill="parent" canvas="true">
    <stack dir="h" spacing="20" pos="0 -500" fit="both">
      <button name="left" size="200 100"/><button name="right" size="200 100"/>
    </stack>
    <scroll pos="0 450" size="300 300"><node anchor="top" size="300 900"><button name="row" anchor="top" size="300 200"/></node></scroll>
    <node name="hero" pos="-200 0" layer="UI" order="-3"/>
    <node name="later" hidden="true"/>
    <use blueprint="HubCard" name="card" picture="bounties/ground" figure="moll" title="mn_contents_bounty" line="mn_contents_bounty"/>
  </node>)";

// Each step shows a text of the game, by which the tests tell where the chain is.
constexpr const char* kSteps = R"(
    1 StartType=100 StartIndex=1 NextTutorial=2 TextPos=1 TextID=mn_tab_heroes Path=[Page/right] TouchContinue=1
    2 TextPos=2 TextID=mn_tab_town Path=[left]
    3 StartType=201 StartIndex=10101 NextTutorial=2 TextPos=1 TextID=mn_tab_letters WaitTime=2.0
    4 StartType=100 StartIndex=2 NextTutorial=999 TextPos=1 TextID=mn_tab_heroes Path=[nowhere] TouchContinue=1
    5 StartType=100 StartIndex=3 NextTutorial=2 RequireGameObject=Page/later
    6 StartType=100 StartIndex=4 NextTutorial=2 Path=[row] TouchContinue=1
    7 StartType=299 StartIndex=10101 NextTutorial=8 Path=[hero,right]
    8 Path=[left,right]
    10 StartType=100 StartIndex=5 NextTutorial=11
    11 StartIndex=-1 TextPos=1 TextID=mn_tab_town Path=[card] TouchContinue=1
  )";

class Tutorial : public UiTest {
 protected:
  Tutorial() : UiTest({"src/features/campaign"}) {
    UserManager::Create();
    TutorialManager::Create();
    // The page has to be written before its folder is added and the blueprint loaded.
    engine::WriteFile(looks.Path() / "TutorialTestPage.xml", kPage);
    engine::AddBlueprintFolder(looks.Path());
    const UIRoot& root =
        Register({{UIType::kTutorial, "Canvas/UITutorial"}, {UIType::kMessagePopup, "CanvasPopup/UIMessagePopup"}});
    page = engine::AnyBlueprint::Load("TutorialTestPage").Build(*root.GetNode().Find("Canvas"));
    for (Button* button : page->GetAllBelow<Button>()) {
      // Each click adds the button's name, so clicks shows order and repeats as well.
      button->OnClick = [this, button] { clicks += button->GetNode().Name(); };
    }
    person.NextFrame();
  }
  ~Tutorial() override {
    // Destroyed in the reverse order of creation.
    TutorialManager::Destroy();
    UserManager::Destroy();
  }

  bool Begin(StartType moment, int index) {
    const bool hasStarted = Tutorials().CheckAndStartTutorial(moment, index);
    person.Wait(0.1f);
    return hasStarted;
  }
  Vec2 PlaceOf(const char* name) const { return person.Find(name).WorldRect().Center(); }
  // Reads the text first: it stays for a moment, whatever the finger does.
  void TapAt(Vec2 place) {
    person.Wait(0.8f);
    person.TapAt(place);
  }
  void TapOn(const char* name) { TapAt(PlaceOf(name)); }
  bool IsLifted(const char* name) const {
    // A step lifts its target by giving it a sort key on the topmost layer; a node without a key
    // is not lifted.
    const engine::SortKey* key = person.Find(name).Sorting();
    return key && key->In == engine::Layer::kTopMostUI;
  }
  static bool IsShowing() { return Tutorials().IsShowingTutorial(); }

  DesignData data{{{"TutorialData", kSteps}}};
  // One folder for the whole run; each test writes the same page into it again.
  inline static TempFolder looks;
  // The canvas owns the page, this only points to it.
  Weak<Node> page;
  std::string clicks;
};

TEST_F(Tutorial, AChainStartsOnceAlsoAfterARestart) {
  // No record has index 10102, so nothing starts.
  EXPECT_FALSE(Begin(kStageBattleStart, 10102));
  EXPECT_TRUE(Begin(kStageBattleStart, 10101));
  // The entry is made up of moment and index: 201 * 10000 + 10101 = 2020101. It is there as soon
  // as the chain starts, not only at its end.
  EXPECT_THAT(UserManager::Instance()->SeenTutorialList(), ::testing::ElementsAre(2020101));
  Tutorials().InitTutorialManager();
  // Only a manager created anew after reopening the preferences shows that the list was really
  // saved.
  UserManager::Destroy();
  engine::ReopenPrefs();
  UserManager::Create();
  EXPECT_FALSE(Begin(kStageBattleStart, 10101));
  EXPECT_FALSE(IsShowing());
}

TEST_F(Tutorial, AStepWaitsForTheTapOnItsTargetAndPutsItBack) {
  // Measured before the step lifts the button, so that the same place can be expected afterwards.
  const Vec2 place = PlaceOf("right");
  Begin(kMainSceneStart, 1);
  EXPECT_EQ(person.Find("m_finger").WorldPosition(), place);
  EXPECT_EQ(person.Find("m_textBox").WorldPosition(), (Vec2{0, 210}));
  // With TouchContinue=1 only a tap on the target counts. A tap beside it, a drag off it, a drag
  // onto it and a pass from code all leave the step as it is.
  TapOn("left");
  person.Drag(place, PlaceOf("left"));
  person.Drag(PlaceOf("left"), place);
  Tutorials().SetTutorialPass();
  person.Wait(0.1f);
  EXPECT_TRUE(person.Sees("Heroes"));
  EXPECT_EQ(clicks, "");

  TapOn("right");
  EXPECT_EQ(clicks, "right");
  EXPECT_FALSE(IsLifted("right") || person.Sees("m_finger"));
  EXPECT_EQ(PlaceOf("right"), place);
  EXPECT_EQ(person.Find("m_textBox").WorldPosition(), (Vec2{0, -250}));
  EXPECT_TRUE(IsLifted("left"));
  person.TapAt(PlaceOf("left"));
  EXPECT_TRUE(IsShowing()) << "nobody has read it yet";
  // Step 2 has no TouchContinue, so a tap ends it without reaching the button.
  TapOn("left");
  EXPECT_EQ(clicks, "right") << "this step only shows its target";
  EXPECT_FALSE(IsShowing() || IsLifted("left"));
}

TEST_F(Tutorial, ScrollingOnTheTargetIsNoTap) {
  Begin(kMainSceneStart, 4);
  // 30 units stay within the row, which is 200 high, so the finger goes up on the target and still
  // must not count as a tap.
  person.Drag(PlaceOf("row"), PlaceOf("row") + Vec2{0, 30});
  EXPECT_FALSE(person.Sees("Town"));
  TapOn("row");
  EXPECT_TRUE(person.Sees("Town"));
}

TEST_F(Tutorial, AFrozenBattlesChainWaitsInRealTimeAndRestoresTheSpeed) {
  ClientDataManager::SaveDoubleSpeed(true);
  Begin(kStageBattleStart, 10101);
  engine::Frames().SetTimeScale(0);
  TapAt({});
  // Step 3 waits 2.0 seconds before the next one: at 1.9 touch is still locked, at 2.1 the text is
  // there, although the time scale is 0.
  person.Wait(1.9f);
  EXPECT_TRUE(Ui().IsTouchDisabled());
  EXPECT_FALSE(person.Sees("Town"));
  person.Wait(0.2f);
  EXPECT_FALSE(Ui().IsTouchDisabled());
  EXPECT_TRUE(person.Sees("Town"));
  // Tap and pass both come too early. They do not end the step by 0.5 seconds, but they are not
  // lost either: by 0.7 it is over.
  person.TapAt({});
  Tutorials().SetTutorialPass();
  person.Wait(0.5f);
  EXPECT_TRUE(IsShowing()) << "another tap would undo the first";
  person.Wait(0.2f);
  EXPECT_FALSE(IsShowing());
  // 1.5 is the saved double speed, so the end of the chain restores the player's setting and not
  // plain 1.
  EXPECT_EQ(engine::Frames().TimeScale(), 1.5f);
}

TEST_F(Tutorial, ANewMainSceneFreesTouchAndTimeAndStopsTheChain) {
  Begin(kStageBattleStart, 10101);
  engine::Frames().SetTimeScale(0);
  TapAt({});
  Tutorials().InitTutorialManager();
  EXPECT_FALSE(Ui().IsTouchDisabled());
  EXPECT_EQ(engine::Frames().TimeScale(), 1);
  // Longer than the 2.0 seconds of step 3, so a wait that had survived would show step 2 by now.
  person.Wait(3);
  EXPECT_FALSE(IsShowing() || IsLifted("left"));
}

TEST_F(Tutorial, ATriggerThatStartsNothingLeavesTheRunningChainAlone) {
  Begin(kMainSceneStart, 1);
  Begin(kStageBattleStart, 10101);
  engine::Frames().SetTimeScale(0);
  // This chain was seen in the first line, so the trigger starts nothing. The battle's chain must
  // keep its text, and Skip must still set time going again.
  EXPECT_FALSE(Begin(kMainSceneStart, 1));
  EXPECT_TRUE(person.Sees("Letters"));
  person.Tap("Skip");
  EXPECT_EQ(engine::Frames().TimeScale(), 1);
}

TEST_F(Tutorial, ATapThatStartsAnotherChainDoesNotCountForIt) {
  // The new chain's first step has the same button as its target, so the tap that starts it could
  // be taken for the tap it waits for.
  person.Find("right").Get<Button>()->OnClick = [] { Tutorials().CheckAndStartTutorial(kMainSceneStart, 1); };
  TapOn("right");
  person.Wait(0.1f);
  EXPECT_TRUE(person.Sees("Heroes"));
  person.Find("right").Get<Button>()->OnClick = [] { Tutorials().CheckAndStartTutorial(kStageBattleStart, 10101); };
  // Here the tap would also finish a step of the old chain. The new chain must show its own first
  // step, and the old target must be put back.
  TapOn("right");
  person.Wait(0.1f);
  EXPECT_TRUE(person.Sees("Letters"));
  EXPECT_FALSE(IsLifted("right"));
}

TEST_F(Tutorial, AMissingTargetOrStepLocksNobodyIn) {
  // Step 4 points to a node that does not exist and to a step 999 that does not either, so a tap
  // anywhere ends the chain.
  Begin(kMainSceneStart, 2);
  EXPECT_FALSE(person.Sees("m_finger"));
  TapAt({});
  EXPECT_FALSE(IsShowing());

  Begin(kMainSceneStart, 1);
  person.Find("right").Hide();
  TapAt({});
  EXPECT_TRUE(person.Sees("Town"));
}

TEST_F(Tutorial, ATargetThatIsDisabledLocksNobodyIn) {
  Begin(kMainSceneStart, 1);
  // A disabled button fires no click, yet the tap on it has to move the chain on.
  person.Find("right").Get<Button>()->SetEnabled(false);
  TapOn("right");
  EXPECT_TRUE(person.Sees("Town"));
}

TEST_F(Tutorial, ARequiredObjectThatNeverComesEndsTheChain) {
  Begin(kMainSceneStart, 3);
  TapAt({});
  // The wait for the object is given up after about two seconds.
  person.Wait(2.1f);
  EXPECT_FALSE(IsShowing());
}

TEST_F(Tutorial, TheNextStepWaitsForTheRequiredObjectAndOnlySkipCanBeTapped) {
  Begin(kMainSceneStart, 3);
  EXPECT_FALSE(person.Sees("m_textBox"));
  TapAt({});
  // 1 second plus the 0.8 in TapOn make 1.8, still short of the limit that the test above shows.
  person.Wait(1);
  TapOn("left");
  EXPECT_EQ(clicks, "");
  EXPECT_TRUE(person.Sees("Skip"));
  EXPECT_FALSE(person.Sees("Town"));
  // A second, visible child of that name; the hidden one from the page stays where it is.
  page->AddChild("later");
  person.NextFrame();
  EXPECT_TRUE(person.Sees("Town"));
}

TEST_F(Tutorial, AnErrorPopupLiesAboveTheLessonWhichWaitsForIt) {
  Begin(kMainSceneStart, 1);
  bool isRetried = false;
  Ui().OpenErrorMessage("Again", [&] { isRetried = true; });
  person.Wait(0.5f);
  // The popup lies over the page, so this tap must neither click the button nor finish the step.
  TapOn("right");
  person.Tap("Again");
  person.Wait(0.5f);
  EXPECT_TRUE(isRetried);
  EXPECT_TRUE(person.Sees("Heroes"));
  EXPECT_EQ(clicks, "");
}

TEST_F(Tutorial, TheFingerDragsFromALiftedCharacterToTheTargetAgainAndAgain) {
  engine::Frames().SetTimeScale(0);
  Begin(kTutorialUseActiveSkill, 10101);
  EXPECT_TRUE(IsLifted("hero") && IsLifted("right"));
  const auto isFingerOn = [this](const char* name) {
    return [this, name] { return (person.Find("m_finger").WorldPosition() - PlaceOf(name)).Length() < 1; };
  };
  // Time stands still, yet the finger must go to and fro; being seen at hero again proves that the
  // drag repeats.
  for (const char* name : {"hero", "right", "hero"}) person.WaitFor(isFingerOn(name), 1);
  TapAt({});
  EXPECT_TRUE(IsLifted("hero")) << "the next step has two paths too";
  TapAt({});
  // The exact key returns, not just any on that layer, or hero would be drawn in another order
  // than before.
  EXPECT_EQ(*person.Find("hero").Sorting(), (engine::SortKey{engine::Layer::kUI, -3}));
  EXPECT_EQ(engine::Frames().TimeScale(), 1);
}

TEST_F(Tutorial, AContentButtonIsUnlockedBeforeTheTextAndTheFingerCome) {
  const auto isGrey = [this] { return person.Find("card/m_picture").Get<Image>()->IsGrey(); };
  Begin(kMainSceneStart, 5);
  TapAt({});
  // The unlocking ends between 1.4 and 1.6 seconds. Until then the picture is grey and touch is
  // locked, so nobody can tap the card too early.
  person.Wait(1.4f);
  EXPECT_TRUE(isGrey() && Ui().IsTouchDisabled() && person.Sees("m_unlockEffect"));
  EXPECT_FALSE(person.Sees("Town") || person.Sees("m_finger"));
  person.Wait(0.2f);
  EXPECT_FALSE(isGrey() || Ui().IsTouchDisabled() || person.Sees("m_unlockEffect"));
  EXPECT_TRUE(person.Sees("Town") && person.Sees("m_finger"));
}

TEST_F(Tutorial, TheFirstStepCanWaitForTheCoverOfTheSceneChange) {
  // The third argument holds the first step back for about a second.
  Tutorials().CheckAndStartTutorial(kMainSceneStart, 1, true);
  person.Wait(0.9f);
  EXPECT_FALSE(person.Sees("Heroes"));
  person.Wait(0.1f);
  EXPECT_TRUE(person.Sees("Heroes"));
}

}  // namespace
