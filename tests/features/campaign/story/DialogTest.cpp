/*
 * Plays dialogues from short text records and watches the screen as a person would. Play sets up
 * the table, forgets what was seen and triggers the first record; the tests then wait until touch
 * is free, tap on, and compare texts, pictures and positions. Each run of the end action adds one
 * to endings, and the mark that a dialogue was seen lives in the preferences. The last two tests
 * leave this path: one uses the preview, the other checks the sample data against the pictures.
 */
#include "features/campaign/story/DialogMain.h"
#include "features/campaign/story/DialogManager.h"
#include "features/campaign/story/UIDialog.h"
#include "gamedata/Data.h"
#include "shell/SoundManager.h"
#include "shell/SpriteManager.h"
#include "shell/UserManager.h"
#include "support/DesignData.h"
#include "support/UiTest.h"

using namespace game;

namespace {

class Dialog : public UiTest {
 protected:
  Dialog() : UiTest({"src/features/campaign", "content/characters"}) { DialogManager::Create(); }
  ~Dialog() override {
    // LogicDataManager is created only in the last test, but it is destroyed here with the others
    // so that no test inherits it.
    DialogManager::Destroy();
    SoundManager::Destroy();
    UserManager::Destroy();
    LogicDataManager::Destroy();
  }

  // Plays these records. The first one starts at moment 201 of stage 10101.
  void Play(const std::string& records) {
    // The text goes on with the fields of record 1; further records begin on a new line with their
    // own ID. emplace drops the tables of an earlier Play, so one test can play several.
    data.emplace(DesignData::Tables{{"DialogueData", "1 StartType=201 StartIndex=10101 " + records}});
    // The screen is registered once and then kept, so nodes found after one Play are still there
    // after the next.
    if (!Ui().GetUI(UIType::kDialog)) Register({{UIType::kDialog, "Canvas/UIDialog"}});
    // Without this, a dialogue that a test has played to its end would not start again.
    engine::Prefs().RemoveAll();
    // A failed ASSERT leaves only Play; the test itself goes on.
    ASSERT_TRUE(Trigger());
  }
  bool Trigger() {
    return OpenDialogue(StartType::kStageBattleStart, 10101, [this] { ++endings; });
  }
  void WaitUntilFree() {
    // Touch is disabled while pictures move in, and for a moment after a line. A tap in that time
    // would be lost.
    person.WaitFor([] { return !Ui().IsTouchDisabled(); });
  }
  void TapOn() {
    WaitUntilFree();
    person.TapAt({0, 0});
  }
  bool Says(const char* key) const { return person.Sees(Texts().GetString(key)); }
  std::string PictureOf(std::string_view what) const { return person.Find(what).Get<Image>()->PictureName(); }

  std::optional<DesignData> data;
  int endings = 0;
};

TEST_F(Dialog, ShowsOneLineATapAndIsMarkedAsSeenOnlyAtItsEnd) {
  Play("BubbleType=3 SpeechText=[dialogue_2_1,dialogue_2_2] NextDialogue=2\n2 BubbleType=3 NextDialogue=99");
  EXPECT_TRUE(Says("dialogue_2_1"));
  person.TapAt({0, 0});
  person.Back();
  EXPECT_TRUE(Says("dialogue_2_1")) << "a tap right after a line does not count, and the back key never does";
  TapOn();
  EXPECT_TRUE(Says("dialogue_2_2"));
  // This tap leads to record 2, which has no text. The dialogue is not over yet, so it may still
  // be triggered and the end action has not run.
  TapOn();
  EXPECT_FALSE(Says("dialogue_2_2"));
  EXPECT_TRUE(Dialogs().CheckDialog(StartType::kStageBattleStart, 10101, false));
  EXPECT_EQ(endings, 0);

  // Record 99 does not exist, and that ends the dialogue. The mark bears the ID of the first
  // record, 1, and outlasts reopening the preferences.
  TapOn();
  EXPECT_EQ(endings, 1);
  EXPECT_FALSE(Ui().IsOpen(UIType::kDialog) || Ui().IsTouchDisabled());
  engine::ReopenPrefs();
  EXPECT_EQ(engine::Prefs().GetInt("m_dialogDataKey1"), 1);
  EXPECT_FALSE(Trigger());
}

TEST_F(Dialog, SkippingMarksItAsSeenAndRunsTheEndActionOnce) {
  Play("BubbleType=3 SpeechText=[dialogue_2_1,dialogue_2_2]");
  WaitUntilFree();
  person.Tap("Skip");
  person.Wait(1);
  EXPECT_EQ(endings, 1);
  EXPECT_FALSE(Ui().IsTouchDisabled());
  EXPECT_FALSE(Trigger());
}

TEST_F(Dialog, ALineWithoutABubbleShowsNothingAndTheTapGoesOn) {
  // No BubbleType means no bubble, even with a text, and a portrait without a picture stays
  // hidden.
  Play("SpeechText=[dialogue_1_1] PortraitLeft=nobody PortraitLeftEmotion=2");
  EXPECT_FALSE(Says("dialogue_1_1") || person.Sees("m_left/m_character"));
  TapOn();
  EXPECT_EQ(endings, 1);
}

TEST_F(Dialog, ASpeakerSlidesInStaysAndIsReplaced) {
  // The right speaker is the same in all three records, so he must slide in once and then stay
  // where he is.
  const std::string rest = " PortraitRight=odo PortraitRightName=ch_name_2 BubbleType=3";
  const std::string tamsin = " PortraitLeft=tamsin PortraitLeftName=ch_name_1" + rest;
  Play("NextDialogue=2 SpeechType=1 SpeechText=[dialogue_1_1] PortraitLeftEmotion=1" + tamsin +
       "\n2 NextDialogue=3 SpeechType=2 SpeechText=[dialogue_2_1]" + tamsin +
       "\n3 SpeechText=[dialogue_3_1] PortraitLeft=tock PortraitLeftName=ch_name_3" + rest);
  const Node& left = person.Find("m_left/m_character");
  const Node& right = person.Find("m_right/m_character");
  // Before any time has passed, the speaker stands half his width beyond -500; from there he
  // slides to -230.
  EXPECT_EQ(left.Offset().X, -left.Size().X / 2 - 500);
  EXPECT_FALSE(Says("dialogue_1_1"));
  WaitUntilFree();
  EXPECT_EQ(left.Offset().X, -230);
  EXPECT_EQ(right.Offset().X, 230);
  // SpeechType 1 makes the left one the speaker, so the right one is drawn at 0.85 of the height.
  EXPECT_FLOAT_EQ(right.Size().Y, left.Size().Y * 0.85f);
  EXPECT_EQ(PictureOf("m_left/m_character/m_emotion"), "Dialog/Portrait/tamsin_anger");
  EXPECT_TRUE(person.Sees("m_left/m_namePlate/m_nameBack[1]") && person.Sees("m_right/m_namePlate/m_nameBack[0]"));

  TapOn();
  EXPECT_TRUE(Says("dialogue_2_1")) << "the same speakers cause no wait";
  EXPECT_FALSE(person.Sees("m_emotion"));

  TapOn();
  // The old speaker leaves before the new one comes: after 0.2 seconds it is still tamsin, already
  // beyond -500.
  person.Wait(0.2f);
  EXPECT_EQ(PictureOf("m_left/m_character"), "Dialog/Portrait/tamsin");
  EXPECT_LT(left.Offset().X, -500);
  EXPECT_EQ(right.Offset().X, 230);
  WaitUntilFree();
  EXPECT_EQ(PictureOf("m_left/m_character"), "Dialog/Portrait/tock");
  EXPECT_EQ(left.Offset().X, -230);
}

TEST_F(Dialog, TheBubbleAndItsTailFollowTheRecord) {
  const struct {
    const char* Record;
    const char* Bubble;
    const char* Tail;
    // 31 and 32 use the bubble of type 3. Their last digit sets the height only over a cutscene;
    // without one, 31 stays at 151.3 like 3. SpeechType 2 picks tail 1, SpeechType 1 tail 2, and
    // none tail 0.
    float Y;
  } cases[] = {
      {"BubbleType=31 SpeechType=2 Cutscene=belfry", "m_dialogBubbles[2]", "m_topBubbleTails[1]", -381},
      {"BubbleType=32 SpeechType=1 Cutscene=belfry", "m_dialogBubbles[2]", "m_bubbleTails[2]", 310},
      {"BubbleType=31 SpeechType=2", "m_dialogBubbles[2]", "m_bubbleTails[1]", 151.3f},
      {"BubbleType=3", "m_dialogBubbles[2]", "m_bubbleTails[0]", 151.3f},
      {"BubbleType=2", "m_dialogBubbles[1]", "", 151.3f},
  };
  for (const auto& [record, bubble, tail, y] : cases) {
    SCOPED_TRACE(record);
    Play(record);
    EXPECT_TRUE(person.Sees(bubble));
    EXPECT_EQ(person.Find("m_bubbleGroup").Offset().Y, y);
    // The names of all visible tail groups are joined, so a second one left over from the previous
    // case fails the comparison too.
    std::string tails;
    for (const auto& child : person.Find("m_bubbleGroup").Children()) {
      if (child->IsActive() && child->Name().find("Tails") != std::string::npos) tails += child->Name();
    }
    EXPECT_EQ(tails, tail);
  }
}

TEST_F(Dialog, ACutsceneMovesInFromTheSideThatItsTensDigitNames) {
  constexpr float kBeyondEdge = (1334 + 1768) / 2;
  // 0 and 50 start in place; 30 and 40 start at (1334 + 1768) / 2 = 1551 above or below zero.
  const std::pair<int, Vec2> cases[] = {
      {0, {}}, {10, {-1000, 0}}, {20, {1000, 0}}, {30, {0, -kBeyondEdge}}, {40, {0, kBeyondEdge}}, {50, {}}};
  for (const auto& [type, start] : cases) {
    Play(Format("Cutscene=belfry CutsceneDuration=0.5 CutsceneType={0}", type));
    EXPECT_EQ(person.Find("m_cutScene").Offset(), start) << type;
    WaitUntilFree();
    EXPECT_EQ(person.Find("m_cutScene").Offset(), Vec2{}) << type;
  }
}

TEST_F(Dialog, ACutsceneFadesInWhileItMovesButOnlyAfterAShakeInPlace) {
  // In 121 the tens digit 2 moves the picture in while its parent shakes. In 101 the tens digit is
  // 0, so the picture itself shakes and the parent keeps still.
  Play("Cutscene=belfry CutsceneDuration=1.0 CutsceneType=121");
  const Node& picture = person.Find("m_cutScene");
  person.Wait(0.42f);
  EXPECT_GT(picture.Alpha(), 0);
  EXPECT_NE(person.Find("m_cutsceneObjects").Offset(), Vec2{});

  Play("Cutscene=belfry CutsceneDuration=1.0 CutsceneType=101 BubbleType=1 SpeechText=[dialogue_1_1]");
  // After 0.92 of 1.0 seconds the picture is still invisible and the bubble held back; 0.2 seconds
  // later the line is there.
  person.Wait(0.92f);
  EXPECT_EQ(picture.Alpha(), 0);
  EXPECT_NE(picture.Offset(), Vec2{});
  EXPECT_EQ(person.Find("m_cutsceneObjects").Offset(), Vec2{});
  EXPECT_FALSE(Says("dialogue_1_1"));
  person.Wait(0.2f);
  EXPECT_TRUE(Says("dialogue_1_1"));
  person.Wait(1);
  EXPECT_EQ(picture.Alpha(), 1);
}

TEST_F(Dialog, ThePreviewPlaysASeenDialogueAgainAndMarksNone) {
  // The mark would stop a normal trigger. It is removed after opening so that the loop can tell
  // whether the preview sets it again.
  engine::Prefs().SetInt("m_dialogDataKey7", 1);
  DialogMain::Open(StartType::kStageBattleBefore, 10105);
  engine::Prefs().RemoveAll();
  for (int round = 0; round < 2; ++round) {
    WaitUntilFree();
    EXPECT_TRUE(Says("dialogue_7_1"));
    TapOn();
    TapOn();
    EXPECT_FALSE(engine::Prefs().Has("m_dialogDataKey7"));
    person.Tap("Play");
  }
  EXPECT_FALSE(Data().CharacterDataStorage());

  DialogMain::Open(StartType::kStageBattleBefore, 7);
  EXPECT_TRUE(person.Sees("No dialogue starts at moment 200 of stage 7."));
}

TEST_F(Dialog, EveryPictureThatTheSampleDialoguesNameExists) {
  TextResourcesLoader loader;
  LogicDataManager::Create().LoadLogicData(loader);
  const auto expectPortrait = [](const std::string& name, int emotion) {
    // The emotion is the index here, so the sample data may only use 0 to 3.
    constexpr const char* kEndings[] = {"", "_anger", "_joy", "_panic"};
    EXPECT_NE(DialogManager::GetPortrait(name + kEndings[emotion]), "") << name << ' ' << emotion;
  };
  for (const auto& [id, record] : Data().DialogueDataStorage()->DialogueDataDict()) {
    SCOPED_TRACE(id);
    if (!record.Cutscene.empty()) {
      EXPECT_NE(DialogManager::GetCutscene(record.Cutscene), "");
      // A record with a cutscene is checked for that picture alone; each other one needs a
      // background and two portraits.
      continue;
    }
    EXPECT_NE(Sprites().GetMainBackgroundSprite(record.Background), "");
    expectPortrait(record.PortraitLeft, record.PortraitLeftEmotion);
    expectPortrait(record.PortraitRight, record.PortraitRightEmotion);
  }
}

}  // namespace
