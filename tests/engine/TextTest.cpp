/*
 * Checks how marked-up text becomes letters with runs of style, and how a layout breaks such text
 * into lines. ReadTags takes the tags out and reports byte ranges, and TextLayout measures the
 * result at once, without a screen. Where a line may end depends on the language and the names
 * that were set last. Both are shared by all layouts, so each test that changes them sets them
 * back for the next one.
 */
#include <gmock/gmock.h>

#include "engine/draw/RichText.h"
#include "engine/draw/TextLayout.h"

using namespace engine;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

constexpr Color kWhite{255, 255, 255, 255};

TEST(RichText, TagsMayStayOpen) {
  const RichText open = ReadTags("<color=white>S001");
  EXPECT_EQ(open.Letters, "S001");
  EXPECT_THAT(open.Runs, ElementsAre(TextRun{0, 4, kWhite, {}, ""}));
  const RichText level = ReadTags("<size=14>Lv.</size>12");
  EXPECT_EQ(level.Letters, "Lv.12");
  // Only the stretch under the tag gets a run; the "12" behind it has no style of its own and is
  // covered by none.
  EXPECT_THAT(level.Runs, ElementsAre(TextRun{0, 3, {}, 14.0f, ""}));
}

TEST(RichText, TagsLieInEachOther) {
  // The size of 9999 is cut down to 200, the hex alpha 80 becomes 128, and the closing tag too
  // many vanishes without a trace in the letters.
  const RichText text = ReadTags("<color=#FF000080>a<size=9999><color=white>b</color></size>c</color></color>d");
  EXPECT_EQ(text.Letters, "abcd");
  const Color red{255, 0, 0, 128};
  EXPECT_THAT(text.Runs,
              ElementsAre(TextRun{0, 1, red, {}, ""}, TextRun{1, 2, kWhite, 200.0f, ""}, TextRun{2, 3, red, {}, ""}));
}

TEST(RichText, APictureTakesThePlaceOfALetter) {
  const RichText text = ReadTags("<sprite name=\"gold\"> 5");
  EXPECT_EQ(text.Letters, "\uFFFC 5");
  EXPECT_THAT(text.Runs, ElementsAre(TextRun{0, 3, {}, {}, "gold"}));
}

TEST(RichText, WhatIsNoTagIsText) {
  for (const char* text : {"a<b", "<", "1 < 2 > 0", "<hello>", "<color=nothing>x", "<size=big>", "</b>", "<color"}) {
    EXPECT_EQ(ReadTags(text).Letters, text);
    EXPECT_THAT(ReadTags(text).Runs, IsEmpty()) << text;
  }
}

TEST(RichText, AnEscapedTextKeepsItsLettersAndTheTagsAroundIt) {
  for (const std::string typed : {"a<size=99>b", "</color>x", "<lt>", "<<sprite=gold>>", "<"}) {
    const RichText text = ReadTags("<color=white>" + EscapeTags(typed) + "</color>!");
    EXPECT_EQ(text.Letters, typed + "!");
    // The last run ends where the typed text does, so a typed closing tag has not ended the colour
    // early, and the "!" stays outside.
    EXPECT_EQ(text.Runs.back().End, typed.size()) << typed;
    // The text may be split into several runs, so each is compared by its style and not by its
    // bounds.
    for (const TextRun& run : text.Runs) EXPECT_EQ(run, (TextRun{run.Begin, run.End, kWhite, {}, ""})) << typed;
  }
}

TEST(TextLayout, ItsSizeIsKnownAtOnce) {
  const TextStyle style{.Size = 20};
  const Vec2 line = TextLayout("five heroes set out", style).Size();
  // At 60% of its full width the sentence cannot stay on one line, but two are enough.
  const TextLayout broken("five heroes set out", style, line.X * 0.6f);
  EXPECT_EQ(broken.LineCount(), 2);
  EXPECT_LE(broken.Size().X, line.X * 0.6f);
  EXPECT_NEAR(broken.Size().Y, 2 * line.Y, 1);
  EXPECT_EQ(TextLayout("<size=40>x</size>", style).Size(), TextLayout("x", {.Size = 40}).Size());
  EXPECT_GT(TextLayout("<b>", {.Size = 20, .Plain = true}).Size().X, 20);
}

// Each line may end where `words` ends one, and a line is as long as the room allows.
void ExpectLinesOfWords(const char* language, const std::vector<std::string>& words, const std::string& between) {
  SetTextLanguage(language);
  std::string text;
  for (const std::string& word : words) text += (text.empty() ? "" : between) + word;
  for (const bool breaksWords : {false, true}) {
    const TextStyle style{.BreaksWords = breaksWords};
    for (std::size_t i = 0; i + 1 < words.size(); ++i) {
      // Room for one word and nearly all of the next.
      const std::string two = words[i] + between + words[i + 1];
      // Four units too few for both words force a break. If it falls between them, the broken text
      // is as wide as the wider word alone; a break inside a word would give another width.
      const float room = TextLayout(two, style).Size().X - 4;
      const TextLayout broken(two, style, room);
      EXPECT_EQ(broken.LineCount(), 2) << language << ": " << two;
      const float widest = std::max(TextLayout(words[i], style).Size().X, TextLayout(words[i + 1], style).Size().X);
      EXPECT_NEAR(broken.Size().X, widest, 1) << language << ": " << two;
    }
  }
  SetTextLanguage("en");
}

TEST(TextLayout, LinesEndWhereReadersExpectIt) {
  ExpectLinesOfWords("en", {"seven", "heroes", "wandered"}, " ");
  ExpectLinesOfWords("kr", {"마을을", "개인정보처리방침에", "동의합니다"}, " ");
  ExpectLinesOfWords("th", {"ภาษา", "ประเทศ", "อังกฤษ"}, "");  // words without a space between them
  ExpectLinesOfWords("th", {"ตอบ", "จริง ๆ"}, "");             // the sign that repeats a word stays behind it
  ExpectLinesOfWords("jp", {"冒", "険", "者"}, "");
  ExpectLinesOfWords("jp", {"スープ", "と", "ハチミツ"}, "");
  ExpectLinesOfWords("jp", {"はい、", "この", "手紙を", "受け取ります！", "「スープ」を"}, "");
  ExpectLinesOfWords("tw", {"冒", "險", "者"}, "");
  SetTextNames({"โอโด", "海蒂"});  // otherwise a line would end in the middle of them
  ExpectLinesOfWords("th", {"ถึง", "โอโด", "และ"}, "");
  ExpectLinesOfWords("tw", {"和", "海蒂", "冒", "險"}, "");
  // The names would otherwise still steer the line ends of the cases below.
  SetTextNames({});
  // What a colour marks is the name of one thing.
  ExpectLinesOfWords("en", {"Tap", "<color=red>Level up</color>", "now"}, " ");
  ExpectLinesOfWords("jp", {"この", "<color=red>光っている英雄</color>"}, "");
  ExpectLinesOfWords("tw", {"冒", "<color=red>冒險者</color>", "冒"}, "");
}

TEST(TextLayout, ANameIsBrokenOnlyBetweenItsParts) {
  struct Case {
    const char* Language;
    const char* Name;
    int Lines;
  };
  // A part ends at a dot or a space, or behind a describing word as in the third name. The second
  // name has no such place, so it keeps to one line.
  for (const auto& [language, name, lines] : {Case{"jp", "ヘティ・スネア", 2},
                                              {"jp", "スケップ母さん", 1},
                                              {"jp", "やかんのカディル", 2},
                                              {"tw", "海蒂·繩奈爾", 2},
                                              {"th", "เฮ็ตตี สแนร์", 2},
                                              {"en", "Hettie Snare", 2}}) {
    SetTextLanguage(language);
    const TextStyle style{.BreaksWords = false, .WholeWords = true};
    // The room is a little too small for the whole name. A name that may not be broken sticks out
    // of it and still counts as one line.
    EXPECT_EQ(TextLayout(name, style, TextLayout(name, style).Size().X - 4).LineCount(), lines) << name;
  }
  SetTextLanguage("en");
}

TEST(TextLayout, OnlyAWordThatIsTooLongIsBroken) {
  SetTextLanguage("kr");
  // The room holds six syllables, while the word below has nine.
  const float room = TextLayout("개인정보처리", {}).Size().X;
  EXPECT_EQ(TextLayout("개인정보처리방침에", {.BreaksWords = false}, room).LineCount(), 1);
  const TextLayout broken("개인정보처리방침에 나도 동의합니다", {}, room);
  // The long word gives a line of six syllables and a rest of three, the rest shares its line with
  // the second word, and the third word takes the last line.
  EXPECT_EQ(broken.LineCount(), 3);
  EXPECT_LE(broken.Size().X, room + 1);
  SetTextLanguage("jp");
  EXPECT_LE(TextLayout("あのスーパーマーケット", {}, room).Size().X, room + 1);
  // A phrase or a coloured stretch is no word: it is broken in any label.
  for (const char* text : {"もこもこしたのが", "<color=red>英雄の長い話</color>"}) {
    EXPECT_EQ(TextLayout(text, {.BreaksWords = false}, room).LineCount(), 2) << text;
  }
  SetTextLanguage("en");
}

TEST(TextLayout, AnythingMayBeATextOfAnotherPlayer) {
  // The second text begins with bytes that UTF-8 does not allow, and the third stops in the middle
  // of a letter. Neither they nor the odd sizes and names may upset the layout.
  for (const char* text : {"", "\xFF\xFEx", "\xE4\xB8", "<size=-5>x", "\n\n", "<sprite name=\"\">"}) {
    EXPECT_GE(TextLayout(text, {}, 10).Size().Y, 0) << text;
  }
  // Each has a place where a line may end, but no letter does, behind a word that is longer than the line.
  std::string syllables;
  std::string marks;
  for (int i = 0; i < 60; ++i) {
    syllables += "가";
    // This sign is a combining mark: it joins the letter before it, so a row of them offers no
    // border between letters.
    marks += "\u0903";
  }
  for (const char* language : {"kr", "jp", "en"}) {
    SetTextLanguage(language);
    for (const bool isPlain : {true, false}) {
      for (const std::string& text :
           {syllables + "\u200B!!漢字", syllables + "|나!!漢字", marks + "\U0001F3FB\u093E漢字"}) {
        // More than one line shows that the search for a line end got past the long word instead
        // of giving up there.
        EXPECT_GT(TextLayout(text, {.Plain = isPlain}, 400).LineCount(), 1) << text;
      }
    }
  }
  SetTextLanguage("en");
}

}  // namespace
