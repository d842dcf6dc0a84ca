/*
 * Types, composes and taps into three fields and compares the committed text, which the field
 * holds, with the shown text, which its label holds. The two differ while letters are being
 * composed, while a field is masked and while a hint is shown. The fixture starts each test with
 * the caret in the field "name" and an empty story.
 */
#include "engine/controls/InputField.h"

#include <SDL_keycode.h>

#include "Table.h"
#include "engine/controls/Label.h"

using namespace engine;
using ::testing::ElementsAre;

namespace {

class InputFieldTest : public TableTest {
 protected:
  InputFieldTest() {
    person.Tap("name");
    m_story.Take();
  }
  std::string Shown() { return Get<Label>("name").GetText(); }

  // Has to stay above m_name, which looks up a field that exists only after Lay.
  Story& m_story = Lay(R"(
    <input id="name" size="300 60" limit="6" hint="Your name" change="SayText" done="Say done"/>
    <input id="secret" size="300 60" pos="0 300" masked="true"/>
    <input id="letter" size="300 200" pos="0 -300" multiline="true"/>)");
  InputField& m_name = Get<InputField>("name");
};

TEST_F(InputFieldTest, KoreanIsPutTogetherBeforeItIsText) {
  person.Type("A");
  // Each composition replaces the one before it, so the label follows along while the field's own
  // text stays "A".
  for (const char* letters : {"ㅎ", "하", "한"}) {
    person.Compose(letters);
    EXPECT_EQ(Shown(), std::string("A") + letters);
    EXPECT_EQ(m_name.GetText(), "A");
  }
  person.PressKey(SDLK_BACKSPACE);  // belongs to the letters on their way
  EXPECT_EQ(m_name.GetText(), "A");
  // The tap is inside the field, near its right end; the next letters still land directly after
  // the A.
  person.TapAt({140, 0});  // so does the caret
  person.Type("한");
  person.Compose("그");
  person.TapAt({0, 500});  // what was begun is kept
  EXPECT_EQ(m_name.GetText(), "A한그");
  EXPECT_THAT(m_story.Take(), ElementsAre("\"A\"", "\"A한\"", "\"A한그\"", "done"));
}

TEST_F(InputFieldTest, AWholeSentenceMayBeOnItsWay) {
  // Fourteen kana take 42 bytes in UTF-8, more than the 32 that the text of a plain
  // SDL_TextEditingEvent holds.
  const std::string sentence = "わたしたちのぎるどへようこそ";
  person.Tap("letter");
  person.Compose(sentence);
  EXPECT_EQ(Get<Label>("letter").GetText(), sentence);
  person.TapAt({0, 500});
  EXPECT_EQ(Get<InputField>("letter").GetText(), sentence);
}

TEST_F(InputFieldTest, AMaskedFieldShowsAStarForEachLetter) {
  person.Tap("secret");
  person.Type("한a😀");
  person.Compose("그");
  // Stars count letters, not bytes: 3, 1 and 4 bytes are committed, and the letter still being
  // composed gets a star too.
  EXPECT_EQ(Get<Label>("secret").GetText(), "****");
  person.Type("그");
  // The label gives the place relative to itself, so the field's own position is added.
  const Vec2 afterFirstStar = Get<Label>("secret").CaretAt(1).Center() + Vec2{0, 300};
  person.TapAt(afterFirstStar);
  person.Type("b");
  EXPECT_EQ(Get<InputField>("secret").GetText(), "한ba😀그");
}

TEST_F(InputFieldTest, AKeyIsReportedOnlyWhileNoFieldIsWrittenInto) {
  std::string keys;
  const auto listener = Input::Instance()->OnKey.Connect([&](int key) { keys += static_cast<char>(key); });
  person.PressKey(SDLK_1);
  person.TapAt({0, 500});
  person.PressKey(SDLK_2);
  EXPECT_EQ(keys, "2");
}

TEST_F(InputFieldTest, TheLimitCountsAsTheServerDoes) {
  person.Type("ab한😀cd");
  // 1 + 1 + 1 + 2 + 1 fills the limit of 6, as in UTF-16, and the d is dropped.
  EXPECT_EQ(m_name.GetText(), "ab한😀c");  // the face counts twice
  person.PressKey(SDLK_LEFT);
  person.PressKey(SDLK_BACKSPACE);
  EXPECT_EQ(m_name.GetText(), "ab한c");
  person.PressKey(SDLK_HOME);
  person.PressKey(SDLK_DELETE);
  // Delete took the a and left three letters, so exactly three more fit.
  person.Type("xyz");
  EXPECT_EQ(m_name.GetText(), "xyzb한c");
}

TEST_F(InputFieldTest, ACheckerMayWriteBack) {
  // The clean text is written back silently, or the listener would be called again from within
  // itself.
  m_name.OnChange = [this](const std::string& text) {
    std::string clean = text;
    std::erase(clean, '!');
    m_name.SetSilently(clean);
  };
  person.Type("a!b");
  EXPECT_EQ(m_name.GetText(), "ab");
  person.PressKey(SDLK_LEFT);
  person.Type("!c");
  EXPECT_EQ(m_name.GetText(), "acb") << "the caret stays where it was written";
  // The text shrinks under the caret, which must not stay behind its new end.
  m_name.SetSilently("");
  person.Type("c");
  EXPECT_EQ(m_name.GetText(), "c");
}

TEST_F(InputFieldTest, OnlyALetterHasLines) {
  m_name.OnText("a\nb");
  EXPECT_EQ(m_name.GetText(), "ab");
  person.PressKey(SDLK_RETURN);
  EXPECT_THAT(m_story.Take(), ElementsAre("\"ab\"", "done"));
  person.Tap("letter");
  person.Type("one");
  person.PressKey(SDLK_RETURN);
  person.Type("two");
  EXPECT_EQ(Get<InputField>("letter").GetText(), "one\ntwo");
  // The caret goes from the end of "two" to the end of "one".
  person.PressKey(SDLK_UP);
  person.Type("!");
  EXPECT_EQ(Get<InputField>("letter").GetText(), "one!\ntwo");
}

TEST_F(InputFieldTest, BackLeavesTheFieldFirst) {
  int backs = 0;
  const auto connection = Input::Instance()->OnBack.Connect([&backs] { ++backs; });
  // Holding the key counts as one press: it leaves the field, and the rest of the hold is not told
  // as a back.
  person.HoldKey(SDLK_AC_BACK, 0.5f);
  EXPECT_EQ(backs, 0);
  EXPECT_EQ(Shown(), "Your name");
  person.Back();
  EXPECT_EQ(backs, 1);
}

}  // namespace
