/*
 * Opens messages, toasts and tooltips, acts on them with simulated taps and the back key, and
 * checks what is seen and which callbacks ran. The ways out of a message go through Leave(), which
 * turns one message and one action into a list of events in the order they happened. The waits of
 * 0.3 s let a popup finish opening or closing before the next step looks at it.
 */
#include "support/UiTest.h"
#include "ui/messages/UIMessagePopup.h"
#include "ui/messages/UIMessagePopupInPopup.h"
#include "ui/messages/UITooltip.h"
#include "ui/routes/InfoRoutes.h"

using namespace game;
using ::testing::ElementsAre;

namespace {

class MessageTest : public UiTest {
 protected:
  MessageTest() { Enter(); }

  // What happens from the tap or key on, in order.
  std::vector<std::string> Leave(MessageSettings settings, const std::function<void()>& act) {
    // The callbacks hold this list by reference, so they have to run before Leave() returns.
    std::vector<std::string> story;
    // Notes whether the popup still counted as open when the callback ran: "ok" alone means it no
    // longer did, "ok, still open" that it did.
    const auto tell = [&](std::string what) {
      return [&story, what] { story.push_back(what + (Ui().IsPopupOpened() ? ", still open" : "")); };
    };
    settings.ok = tell("ok");
    settings.cancel = tell("cancel");
    Ui().Ask(settings);
    person.Wait(0.3f);
    act();
    person.Wait(0.3f);
    // An empty list therefore means that the message closed without running a callback.
    if (Ui().IsPopupOpened()) story.push_back("stays");
    return story;
  }
  std::function<void()> Tap(const std::string& what) {
    return [this, what] { person.Tap(what); };
  }
};

TEST_F(MessageTest, WhatIsLeftEmptyGetsTheUsualText) {
  Ui().Ask({});
  person.Wait(0.3f);
  for (const char* key : {"ui_main_13", "common_ui_desc_01", "ui_main_03"}) {
    EXPECT_TRUE(person.Sees(Texts().GetString(key))) << key;
  }
  EXPECT_FALSE(person.Sees("m_buttonCancel"));
  EXPECT_FALSE(person.Sees("m_buttonXGo"));
}

TEST_F(MessageTest, WaysToLeave) {
  const MessageSettings question{.cancelButton = true, .closeButton = true};
  const MessageSettings notice{.closeButton = true, .closeRunsOk = true};
  const auto back = [this] { person.Back(); };
  const auto beside = [this] { person.TapAt({0, 600}); };
  EXPECT_THAT(Leave(question, Tap("m_buttonOk")), ElementsAre("ok"));
  EXPECT_THAT(Leave(question, Tap("m_buttonCancel")), ElementsAre("cancel, still open"));
  EXPECT_THAT(Leave(question, Tap("m_buttonXGo")), ElementsAre("cancel, still open"));
  EXPECT_THAT(Leave(notice, Tap("m_buttonXGo")), ElementsAre("ok, still open"));
  EXPECT_THAT(Leave(question, beside), ElementsAre("cancel, still open"));
  // The back key closes a question without an answer: neither callback runs.
  EXPECT_THAT(Leave(question, back), ElementsAre());
  EXPECT_THAT(Leave(notice, back), ElementsAre("ok, still open"));
  // Without a close button only the buttons lead out.
  EXPECT_THAT(Leave({}, beside), ElementsAre("stays"));
  EXPECT_THAT(Leave({}, back), ElementsAre("stays"));
}

TEST_F(MessageTest, AnAnswerMayAskTheNextQuestion) {
  // The second message is asked from within the first one's callback, while that one is on its way
  // out. Waiting a full second would reveal a late close that takes the new message along.
  Ui().Ask({.message = "First", .ok = [] { Ui().Ask({.message = "Second"}); }});
  person.Wait(0.3f);
  person.Tap("m_buttonOk");
  person.Wait(1);
  EXPECT_TRUE(person.Sees("Second"));
  person.Tap("m_buttonOk");
  person.Wait(1);
  EXPECT_FALSE(person.Sees("Second"));
}

// The "OK" that opened the message lay in the same place.
TEST_F(MessageTest, AThumbThatTapsOnClosesWhatItIsToldAndAnswersNoQuestion) {
  const struct {
    MessageSettings Message;
    bool IsClosed;
  } kCases[] = {{{.message = "A notice"}, true}, {{.message = "A question", .ok = [] {}, .cancelButton = true}, false}};
  for (const auto& [message, isClosed] : kCases) {
    Ui().Ask({});
    person.Wait(1);
    const engine::Vec2 place = person.Find("m_buttonOk").WorldRect().Center() + engine::Vec2{20, 0};
    person.TapBlindly(place);
    Ui().Ask(message);
    const engine::Vec2 next = person.Find("m_buttonOk").WorldRect().Center();
    // The taps come at steps of 0.25 s. The check before the fourth one, 1 s in, finds the message
    // still open after three taps. The eighth comes at 2 s, and by then a notice has to be closed
    // but a question must not be.
    for (int taps = 0; taps < 8; ++taps) {
      person.Wait(0.25f);
      if (taps == 3) {
        EXPECT_TRUE(Ui().IsPopupOpened()) << message.message;
      }
      person.TapBlindly(next);
    }
    person.Wait(1);
    EXPECT_EQ(Ui().IsPopupOpened(), !isClosed) << message.message;
  }
}

TEST_F(MessageTest, AMessageInAPopupAnswersOnceAndLeavesTheStackAlone) {
  Ui().Open(InfoTextRoute{"ui_main_13", "common_ui_desc_01"});
  const auto below = Ui().GetCurrentPopup();
  int oks = 0;
  int cancels = 0;
  for (const char* button : {"m_buttonOk", "m_buttonXGo", "m_buttonCancel"}) {
    Ui().MessageInPopup().Open();
    // closeRunsOk is set, yet the totals below are one ok and two cancels: here the X button
    // counts as a cancel.
    Ui().MessageInPopup().SetMessagePopup(
        {.ok = [&] { ++oks; }, .cancel = [&] { ++cancels; }, .cancelButton = true, .closeRunsOk = true});
    person.Wait(0.3f);
    const Vec2 place = person.Find(button).WorldRect().Center();
    person.TapAt(place);
    // The second tap follows without a wait and must not run the callback again.
    person.TapAt(place);
    person.Wait(0.3f);
    EXPECT_FALSE(Ui().MessageInPopup().IsActive()) << button;
    EXPECT_EQ(Ui().GetCurrentPopup(), below) << button;
  }
  EXPECT_EQ(oks, 1);
  EXPECT_EQ(cancels, 2);
}

TEST_F(MessageTest, ANetworkErrorOffersOneWayOut) {
  bool retried = false;
  // Loading is on, so the error has to be seen and tapped in spite of it.
  Ui().OnLoadingActive(true);
  Ui().OpenErrorMessage("Again", [&] { retried = true; });
  person.Wait(0.3f);
  EXPECT_TRUE(person.Sees(Texts().GetString("error_message_network1")));
  person.Tap("Again");
  EXPECT_TRUE(retried);
}

TEST_F(MessageTest, TextsOfPlayersAreShownAsTheyAre) {
  Ui().Ask({.message = "<size=900>Ha", .isPlainText = true});
  person.Wait(0.3f);
  EXPECT_TRUE(person.Find("m_message").Get<engine::Label>()->Style().Plain);
}

TEST_F(MessageTest, AToastGoesByItself) {
  // The second toast is checked 1.5 s after it came, 3 s after the first, so a timer left over
  // from the first would have hidden it too early. It is gone at 2.5 s.
  Ui().ShowToastText("Saved");
  person.Wait(1.5f);
  Ui().ShowToastText("Saved again");
  person.Wait(1.5f);
  EXPECT_TRUE(person.Sees("Saved again"));
  person.Wait(1);
  EXPECT_FALSE(person.Sees("Saved again"));
}

TEST_F(MessageTest, ATooltipStaysOnTheScreenUntilTheNextTap) {
  // At x = 200 a bubble 470 wide would reach 670. It is moved left to -95, where it ends at 375.
  Ui().ShowTooltip(std::string(300, 'm') + " word", {200, 0});
  person.Wait(0.2f);
  const engine::Node& bubble = person.Find("m_tooltip");
  EXPECT_EQ(bubble.Size().X, 470);
  EXPECT_EQ(bubble.WorldPosition().X, -95);
  person.TapAt({0, 300});
  EXPECT_FALSE(bubble.IsActive());

  Ui().ShowTooltip("Short", {-300, 0});
  person.Wait(0.2f);
  EXPECT_LT(bubble.Size().X, 200);
  EXPECT_EQ(bubble.WorldPosition().X, -300);
  Ui().ShowTooltip("Short", {-300, 0});  // a second tap on the same widget
  person.Wait(0.2f);
  EXPECT_FALSE(bubble.IsActive());
}

TEST_F(MessageTest, AnExplanationIsOneLine) {
  EXPECT_TRUE(Ui().Open(InfoTextRoute{"ui_main_13", "common_ui_desc_01"}));
  person.Wait(0.3f);
  EXPECT_TRUE(person.Sees(Texts().GetString("common_ui_desc_01")));
  person.Tap("UICloseButton");
  person.Wait(0.3f);
  EXPECT_FALSE(Ui().IsOpen(UIType::kInfoPopup));
}

}  // namespace
