/*
 * Tries the shared building blocks of screens on a small tavern: tabs, rows, a gauge, a checked
 * name field, confirmed spending, gates and greying. The fixture opens the tavern once per test,
 * and the tests act on it by tapping and typing or call the kit's functions directly. The round
 * button appears only while the name is fit, so a test that pays must type a name first.
 */
#include <SDL_keycode.h>

#include "support/DesignData.h"
#include "support/UiTest.h"
#include "ui/kit/Kit.h"
#include "ui/kit/StringUtility.h"
#include "ui/kit/UIInputFieldChecker.h"

using namespace game;

namespace {

class Guest : public engine::Component {
 public:
  void Setup(const std::string& name) { GetNode().Get<Label>()->SetText(name); }
};
const RegisterClass<Guest> kGuest;

// A whole screen, as most are: tabs, rows, a name to be typed, something to pay for.
class Tavern : public Screen<UIType::kShop> {
 public:
  // Ties names in the look to members and click handlers; they must match those used there.
  void Bind(engine::Binder& b) override {
    b("m_tabOns", m_tabOns)("m_content", m_content)("m_guestTemplate", m_guestTemplate)("m_gauge", m_gauge);
    b("m_name", m_name)("m_button", m_button)("m_buttonOff", m_buttonOff);
    b.On("OnClickTab", &Tavern::OnClickTab).On("OnClickRound", &Tavern::OnClickRound);
    b.On("OnClickSilent", &Tavern::OnClickSilent);
  }
  int Rounds = 0;

 protected:
  // Sets the limits of the name, 2 to 8 characters, and draws the first tab, since no tab is shown
  // until one is chosen.
  void OnOpen() override {
    m_name->SetInfo(2, 8);
    OnClickTab(0);
  }

 private:
  void OnClickTab(int tab) {
    // Both lists live just for this call. The rows can do with that because Setup puts the name
    // into the label right away.
    const List<std::string> early{"Ada", "Ben", "Cleo"};
    const List<std::string> late{"Dora"};
    ShowOnly(m_tabOns, tab);
    ShowRows(*m_content, m_guestTemplate, tab == 0 ? early : late, [](Guest& row, auto& name) { row.Setup(name); });
    m_gauge->SetValue(Share(tab == 0 ? 3 : 1, 4));
  }
  void OnClickRound() {
    if (Rounds == 2) return Refuse("ui_main_29");
    Accept();
    // The round is counted in the callback, not at the tap: it runs after the player has confirmed
    // and the 100 gold could be paid.
    ConfirmSpend("ui_main_53", {ItemID::Gold, 100}, Alive(this, [this] { ++Rounds; }));
  }
  void OnClickSilent() { RefuseSaying("Who are you?"); }

  List<Weak<Node>> m_tabOns;
  Weak<Node> m_content;
  Blueprint<Guest> m_guestTemplate;
  Weak<Gauge> m_gauge;
  Weak<UIInputFieldChecker> m_name;
  Weak<Node> m_button;
  Weak<Node> m_buttonOff;
};
const RegisterClass<Tavern> kTavern;

class KitTest : public UiTest {
 protected:
  KitTest() : UiTest({"tests/ui/looks"}) {
    Register({{UIType::kShop, "Canvas/Tavern"},
              {UIType::kMessagePopup, "CanvasPopup/UIMessagePopup"},
              {UIType::kBuyCurrencyConfirm, "CanvasPopup/UIBuyCurrencyConfirmPopup"}});
    tavern = &*Ui().Open<Tavern>();
    person.NextFrame();
  }
  // Empties the field from code, types like a person and taps elsewhere to leave it. The field
  // needs the first tap, or the keys would not reach it.
  void TypeName(const std::string& name) {
    person.Tap("m_name");
    tavern->GetNode().Find("m_name")->Get<UIInputFieldChecker>()->SetText("");
    person.Type(name);
    person.TapAt({0, 640});
  }
  // Waits after the tap, so that popups have time to come or go before the next look.
  void Tap(const std::string& what) {
    person.Tap(what);
    person.Wait(0.4f);
  }

  DesignData data{{"ContentLimitData", "7 ConditionValue=10105\n8 ConditionValue=0\n9 ConditionValue=-1"},
                  {"StageInfoDataModified", "10105 StageType=1"}};
  Tavern* tavern = nullptr;
};

TEST_F(KitTest, TabsRowsAndGauge) {
  EXPECT_TRUE(person.Sees("Ada") && person.Sees("Cleo"));
  person.Tap("Late");
  EXPECT_TRUE(person.Sees("Dora") && person.Sees("m_tabOns[1]"));
  EXPECT_FALSE(person.Sees("Ben") || person.Sees("Cleo") || person.Sees("m_tabOns[0]"));
  person.Tap("Early");
  EXPECT_TRUE(person.Sees("Cleo"));
  EXPECT_EQ(person.Find("m_gauge").Get<Gauge>()->Value(), 0.75f);
  // A share of nothing counts as complete instead of dividing by zero, and 7 of 5 is held at 1.
  EXPECT_EQ(Share(0, 0), 1);
  EXPECT_EQ(Share(7, 5), 1);
}

TEST_F(KitTest, OnlyAFitNameLetsThePlayerGoOn) {
  const std::string length = Texts().GetString("ui_general_error_length", 2, 8);
  const std::string special = Texts().GetString("ui_nickname_error_special");
  EXPECT_FALSE(person.Sees("m_button"));
  // Length is counted in characters, not bytes: the three Korean ones take nine bytes in UTF-8 and
  // still fit into eight. A space or an emoji is refused even when the length is right, while an
  // underscore passes.
  const std::vector<std::pair<std::string, std::string>> names{{"a", length},  {"a b", special}, {"ab", ""},
                                                               {"한국어", ""}, {"a_1", ""},      {"smile😀", special}};
  for (const auto& [name, fault] : names) {
    TypeName(name);
    EXPECT_EQ(person.Sees("m_button"), fault.empty()) << name;
    EXPECT_NE(person.Sees("m_button"), person.Sees("m_buttonOff")) << name;
    EXPECT_TRUE(fault.empty() || person.Sees(fault)) << name;
    // Lets the message disappear, so that the next name is not judged by the last one's fault.
    person.Wait(2.1f);
  }
  // The ninth character is not taken, so a name that is too long cannot arise by typing.
  TypeName("ninechars");
  EXPECT_EQ(person.Find("m_name").Get<UIInputFieldChecker>()->GetText(), "ninechar");
  person.Tap("m_name");
  // The caret goes to the end first; eight backspaces then empty the field, which is too short.
  person.PressKey(SDLK_END);
  for (int i = 0; i < 8; ++i) person.PressKey(SDLK_BACKSPACE);
  EXPECT_TRUE(person.Sees(length) && person.Sees("m_buttonOff"));
}

TEST_F(KitTest, AnUnfitNameIsToldAtOnceButOnlyToWhoTypedIt) {
  // Text set by code is one character short of the minimum, yet nothing is said. The typed "!"
  // makes two, so the length is right and the complaint is about the character, before the field
  // is left.
  person.Find("m_name").Get<UIInputFieldChecker>()->SetText("a");
  EXPECT_FALSE(person.Sees("m_toast"));
  person.Tap("m_name");
  person.Type("!");
  EXPECT_TRUE(person.Sees(Texts().GetString("ui_nickname_error_special")));
}

TEST_F(KitTest, ANodeIsMovedJustInsideAnother) {
  struct Case {
    Vec2 Size, From;
    BoundCheck Axes;
    Vec2 To;
  };
  Node& base = engine::Frames().Root().AddChild("base");
  base.SetSize({200, 200});
  Node& object = engine::Frames().Root().AddChild("object");
  // The base reaches 100 from its middle, so an object of 20 may stand at most 90 away. A single
  // axis leaves the other at 150. What is larger than the base is laid against its lower bounds,
  // from whichever side it came: 50 - 150 = -100.
  for (const Case& c : {Case{{20, 20}, {5, -5}, BoundCheck::kBoth, {5, -5}},
                        {{20, 20}, {150, -150}, BoundCheck::kBoth, {90, -90}},
                        {{20, 20}, {-150, 150}, BoundCheck::kHorizontal, {-90, 150}},
                        {{20, 20}, {-150, 150}, BoundCheck::kVertical, {-150, 90}},
                        {{300, 300}, {400, -400}, BoundCheck::kBoth, {50, 50}}}) {
    object.SetSize(c.Size);
    object.SetOffset(c.From);
    SetBoundInRect(object, base, c.Axes);
    EXPECT_EQ(object.Offset(), c.To) << c.From.X;
  }
}

TEST_F(KitTest, APictureFollowsTheLanguage) {
  using enum SupportLanguage;
  // The last two languages have no picture of their own and get the English one. The language is
  // set before each sign is built, and the sign takes its picture's natural size.
  for (const auto& [language, picture] :
       {std::pair{kEnglish, "panel"}, {kKorean, "row"}, {kJapanese, "cell"}, {kChineseTC, "panel"}, {kThai, "panel"}}) {
    Texts().SetCurrentLanguage(language);
    const Node& sign = engine::AnyBlueprint::Load("TavernSign").Build(engine::Frames().Root());
    EXPECT_EQ(sign.Get<Image>()->PictureName(), picture);
    EXPECT_EQ(sign.Size(), engine::FindPicture(picture)->NaturalSize());
  }
}

TEST_F(KitTest, PayingNeedsAWillAndThePrice) {
  TypeName("Kim");
  // One gold short of the price: confirming brings up the shop's message and counts no round. With
  // exactly 100 the same steps succeed.
  EditPlayer().SetPrimaryCount(ItemID::Gold, 99);
  Tap("A round");
  Tap("OK");
  EXPECT_TRUE(person.Sees(Texts().GetString("mn_nom_shop_09")));
  EXPECT_EQ(tavern->Rounds, 0);
  Tap("UICloseButton");
  EditPlayer().SetPrimaryCount(ItemID::Gold, 100);
  Tap("A round");
  Tap("OK");
  EXPECT_EQ(tavern->Rounds, 1);
  EXPECT_FALSE(Ui().IsPopupOpened());
}

TEST_F(KitTest, WhatCannotBeEnteredSaysWhy) {
  const std::string closed = Texts().GetString("ui_main_29");
  // One stage before the required 10105 the gate holds but does not claim to be closed; that
  // message is kept for the value -1, met further below.
  EditPlayer().LastClearedStage = 10104;
  EXPECT_FALSE(Gated(ContentLimitDataType::kBounty));
  EXPECT_FALSE(person.Sees(closed));
  EditPlayer().LastClearedStage = 10105;
  EXPECT_TRUE(Gated(ContentLimitDataType::kBounty));
  EXPECT_TRUE(Gated(ContentLimitDataType::kDispatch));
  EXPECT_FALSE(Gated(ContentLimitDataType::kSubChapter));
  EXPECT_TRUE(person.Sees(closed));
}

TEST_F(KitTest, AMarkExplainsItselfUntilTheNextTap) {
  const std::string text = Texts().GetString("ui_main_53");
  Tap("Help");
  EXPECT_TRUE(person.Sees(text));
  // The second tap on the mark itself only closes the text and does not open it again.
  Tap("Help");
  EXPECT_FALSE(person.Sees(text));
  Tap("Help");
  Tap("Late");
  EXPECT_FALSE(person.Sees(text));
}

TEST_F(KitTest, GreyAndBack) {
  Node& branch = *person.Find("Tavern").Find("m_button");
  Label& text = *branch.GetAllBelow<Label>().at(0);
  const engine::Color before = text.Tint();
  SetGrey(branch, true);
  // Greying twice must not take the grey for the original colour, or the way back below would
  // restore the wrong tint.
  SetGrey(branch, true);
  EXPECT_EQ(text.Tint().R, text.Tint().B);
  EXPECT_TRUE(branch.Get<Image>()->IsGrey());
  SetGrey(branch, false);
  EXPECT_EQ(text.Tint(), before);
  EXPECT_FALSE(branch.Get<Image>()->IsGrey());
}

}  // namespace
