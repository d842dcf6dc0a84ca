/*
 * Builds the shared widgets for a player with known belongings and compares their texts, pictures
 * and visibility with worked examples. Design rows in the fixture decide names, chapters and
 * units, and the helpers find a part inside a widget by name, hidden or not. The reward and
 * message cases also follow the order of closing and calling back, where an action may open the
 * same popup again. The badge and shortcut cases at the end use sources that are registered by
 * globals before the tests start and keep their counts for the whole run.
 */
#include <vector>

#include "core/Format.h"
#include "core/TimeUtility.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "model/ItemFactory.h"
#include "support/DesignData.h"
#include "support/UiTest.h"
#include "ui/kit/Spend.h"
#include "ui/messages/UITooltip.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/ShortcutManager.h"
#include "ui/widgets/UICharacterItem.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UIGetItemPopup.h"
#include "ui/widgets/UIItemIcon.h"
#include "ui/widgets/UIMissionItem.h"
#include "ui/widgets/UINeedCurrencyBar.h"
#include "ui/widgets/UINoticeBase.h"
#include "ui/widgets/UIRemainTimeText.h"
#include "ui/widgets/UIStatusView.h"

using namespace game;
using protocol::RewardResultInfo;
using ::testing::ElementsAre;

namespace {

// A player with 12,345 gold and 1,234,567 chimes; Tock (1) and a keepsake of his (31), a spoon to wear (10101).
class WidgetsTest : public UiTest {
 protected:
  WidgetsTest() {
    Give(ItemID::Gold, 12345);
    Give(ItemID::Cash, 1234567);
  }
  static void Give(int id, std::int64_t count) { EditPlayer().GiveItemInfos(Stack(id, count)); }
  static Ref<protocol::ItemInfo> Stack(int id, std::int64_t count) {
    return MakeRef(protocol::ItemInfo{.ItemID = id, .Count = count});
  }
  static Ref<protocol::ItemInfo> Spoon(int grade = 3, int strengthen = 0) {
    const auto spoon = Stack(10101, 1);
    spoon->Equipment = MakeRef(protocol::EquipmentInfo{
        .UID = "spoon", .DataID = 10101, .EquipedCharacterUID = "tock", .Grade = grade, .Strengthen = strengthen});
    return spoon;
  }

  template <class Widget>
  static Widget& Make() {
    // The look has to bear the same name as the widget's class.
    return engine::Blueprint<Widget>::Load(TypeName<Widget>()).Spawn(engine::Frames().Root());
  }
  // Looks through the images and then the labels below the widget, hidden ones included. The last
  // match wins, so a label comes before an image of the same name. A missing part throws instead
  // of passing for a hidden one.
  static engine::Node& Part(const engine::Component& widget, std::string_view name) {
    const engine::Node* found = nullptr;
    for (const engine::Image* image : widget.GetNode().GetAllBelow<engine::Image>()) {
      if (image->GetNode().Name() == name) found = &image->GetNode();
    }
    for (const engine::Label* label : widget.GetNode().GetAllBelow<engine::Label>()) {
      if (label->GetNode().Name() == name) found = &label->GetNode();
    }
    if (!found) throw AbsentError(std::string(name));
    return const_cast<engine::Node&>(*found);
  }
  static bool Shows(const engine::Component& widget, std::string_view name) { return Part(widget, name).IsVisible(); }
  static std::string Text(const engine::Component& widget, std::string_view name) {
    return Part(widget, name).Get<engine::Label>()->GetText();
  }
  static engine::Image& Picture(const engine::Component& widget, std::string_view name) {
    return *Part(widget, name).Get<engine::Image>();
  }

  // ValueType=1 makes buffs 5 and 6 percentages. Mission 8 has a stage, 10507, as its goal, and
  // the stage row puts it in chapter 5.
  DesignData data{DesignData::Tables{
      {"CharacterDataModified", "1 Icon=tock Realm=2 Grade=3 Name=ch_name_1"},
      {"ItemDataModified",
       "4 Name=gold\n 5 Name=chimes\n 29 Name=fork\n 31 UseType=3 SubCategory=1 Name=it_nomal_31 "
       "Desc=mission_title_101\n"
       "10101 MainCategory=1 SubCategory=1 Icon=equip_01 ItemGrade=3"},
      {"BuffData", "1 StatType=1 ValueType=0\n 5 StatType=6 ValueType=1\n 6 StatType=7 ValueType=1"},
      {"MissionData",
       "7 Type=1 ClearConditionType=3 ClearIndex=2 RewardAmount=40 Title=t\n"
       "8 Type=3 ClearConditionType=1001 ClearIndex=10507 RewardIndex=4 RewardAmount=9 Title=t"},
      {"StageInfoDataModified", "10507 StageType=1 ChapterNumber=5"},
  }};
};

// --- Costs

TEST_F(WidgetsTest, ACostIsRedUntilItCanBePaid) {
  EXPECT_EQ(UICurrency::GetCurrencyString(ItemID::Gold, 20000).Text, "<color=#FF502E>12.3K</color>/20K");
  // Exactly the amount owned is enough.
  EXPECT_TRUE(UICurrency::GetCurrencyString(ItemID::Gold, 12345).IsEnough);
  EXPECT_EQ(UICurrency::GetCurrencySpriteString(ItemID::Cash, 1500)->Text,
            "<sprite name=\"5\"><color=#FFD200>1,234,567</color>/1,500");
  // No item or a cost of zero gives no cost at all, which the bar below uses to leave a place
  // empty.
  EXPECT_FALSE(UICurrency::GetCurrencySpriteString(ItemID::None, 5));
  EXPECT_FALSE(UICurrency::GetCurrencySpriteString(ItemID::Gold, 0));
}

TEST_F(WidgetsTest, ThreeCostsArePayableWhenAllAre) {
  auto& bar = Make<UINeedCurrencyBar>();
  const auto gold = [](int need) { return UICurrency::GetCurrencySpriteString(ItemID::Gold, need); };
  const auto isAble = [&](const auto& first, const auto& second, const auto& third) {
    bar.SetInfo(first, second, third);
    return bar.IsAble;
  };
  // The empty middle place is hidden and does not count against paying.
  EXPECT_TRUE(isAble(gold(10), gold(0), gold(20)));
  EXPECT_FALSE(Shows(bar, "m_textCurrency[1]"));
  EXPECT_FALSE(isAble(gold(10), gold(0), gold(99999)));
  EXPECT_FALSE(isAble(gold(0), gold(10), gold(10)));  // as it always was without a first one
  EXPECT_FALSE(Shows(bar, "m_textCurrency[0]"));
}

TEST_F(WidgetsTest, OnlyAGainIsSeenInTheBar) {
  Enter();
  auto& bar = *Ui().Open<UICurrency>();
  bar.SetInfo({ItemID::Gold, ItemID::Cash});
  EXPECT_FALSE(Shows(bar, "m_textCurrencyValues[2]"));
  Give(ItemID::Gold, 100000);
  // The bar learns of the gain from this signal: 12,345 + 100,000 = 112,345 reads 112.3K, and only
  // gold gets its effect.
  Player().CurrencyChanged(true);
  EXPECT_EQ(Text(bar, "m_textCurrencyValues[0]"), "112.3K");
  EXPECT_TRUE(Shows(bar, "m_effects[0]"));
  EXPECT_FALSE(Shows(bar, "m_effects[1]"));
  person.Wait(1);
  EXPECT_FALSE(Shows(bar, "m_effects[0]"));
  EditPlayer().DecreaseItem(ItemID::Gold, 5, false);
  Player().CurrencyChanged(true);
  EXPECT_FALSE(Shows(bar, "m_effects[0]"));
}

// --- Characters

struct WidgetsCharacterTest : WidgetsTest {
  // Row 1 of the character table is Tock. The members below are built before this runs, Mine
  // first, since Record is made from it.
  WidgetsCharacterTest() { Mine->GameCharacterInfo->DataID = 1; }
  UICharacterItem& Show(int grade) {
    Mine->SetGrade(grade);
    Icon.Setup(Record, false);
    return Icon;
  }
  Ref<TempCharacterInfo> Mine = MakeRef<TempCharacterInfo>();
  Ref<UICharacterItemData> Record = MakeRef<UICharacterItemData>(Mine);
  UICharacterItem& Icon = Make<UICharacterItem>();
};

TEST_F(WidgetsCharacterTest, TheFrameTellsTheGrade) {
  struct Look {
    int Grade;
    bool Edge, Top;
    const char* Star;
  };
  // The edge shows at grades 3 and 9, and from 10 on the second line takes the place of the first.
  // What exceeds 10 picks the star: 13 - 10 gives "star/3", while 10 itself has none.
  for (const auto& [grade, edge, top, star] :
       {Look{1, false, false, ""}, Look{2, false, false, ""}, Look{3, true, false, ""}, Look{9, true, false, ""},
        Look{10, false, true, ""}, Look{13, false, true, "star/3"}}) {
    Show(grade);
    EXPECT_EQ(Shows(Icon, "m_strengthenEdge"), edge) << grade;
    EXPECT_EQ(Shows(Icon, "m_lineGos[0]"), !top) << grade;
    EXPECT_EQ(Shows(Icon, "m_lineGos[1]"), top) << grade;
    EXPECT_EQ(top ? Picture(Icon, "m_strengthenStar").PictureName() : "", star) << grade;
  }
  EXPECT_FALSE(Icon.GetNode().Get<engine::Button>()->IsEnabled());
}

TEST_F(WidgetsCharacterTest, TheLevelThatCountsIsShown) {
  struct Case {
    int Level, SyncLevel;
    bool SyncCheck;
    const char* Text;
  };
  // The higher of the two levels is expected each time: 12 over 1, 7 over 0, 50 over 30, 60 over
  // 50.
  for (const auto& [level, sync, check, text] :
       {Case{1, 12, false, "12"}, Case{7, 0, false, "7"}, Case{30, 50, true, "50"}, Case{60, 50, true, "60"}}) {
    Mine->SetLevel(level);
    Mine->GameCharacterInfo->SyncLevel = sync;
    Icon.Setup(Record, check);
    EXPECT_EQ(Text(Icon, "m_textLevel"), std::string("<size=14>Lv.</size>") + text);
  }
  // SyncLevel was last set to 50, yet level 0 hides the label.
  Mine->SetLevel(0);
  Icon.Setup(Record, false);
  EXPECT_FALSE(Shows(Icon, "m_textLevel"));
}

TEST_F(WidgetsCharacterTest, OnlyADisabledOneIsGrey) {
  using State = UICharacterItemData::CheckState;
  Mine->IsLevelSyncCharacter = true;
  const auto colorOf = [&](State state, bool syncCheck) {
    Record->SetState(state);
    Icon.Setup(Record, syncCheck);
    EXPECT_EQ(Picture(Icon, "m_profileImage").IsGrey(), state == State::Disable);
    return Part(Icon, "m_textLevel").Get<engine::Label>()->Tint();
  };
  // The tint of a synced character's level. It gives way to the plain colour under the sync check
  // and to grey when disabled.
  const engine::Color trainee{145, 255, 255, 255};
  EXPECT_EQ(colorOf(State::Enable, false), trainee);
  EXPECT_EQ(colorOf(State::CantUse, false), trainee);
  EXPECT_EQ(colorOf(State::Enable, true), engine::Color());
  EXPECT_EQ(colorOf(State::Disable, false), (engine::Color{128, 128, 128, 255}));
}

// --- Items and rewards

TEST_F(WidgetsTest, AnItemShowsItsCountAndItsKind) {
  auto& icon = Make<UIItemIcon>();
  const auto countOf = [&](int id, std::int64_t count) {
    icon.Setup(id, count);
    return Text(icon, "m_textValue");
  };
  EXPECT_EQ(countOf(ItemID::Gold, 1), "");
  EXPECT_EQ(countOf(ItemID::Gold, 2), "2");
  EXPECT_EQ(countOf(ItemID::Gold, 12345), "12.3K");
  EXPECT_EQ(countOf(ItemID::Cash, 12345), "12,345");

  icon.Setup(ItemFactory::Create(Spoon(3, 2)));
  EXPECT_TRUE(Shows(icon, "m_gradeEdgeGo"));
  EXPECT_EQ(Picture(icon, "m_imageStrengthen").PictureName(), "star/2");

  icon.Setup(31, 1);  // a character's piece in place of the picture, and back
  EXPECT_FALSE(Shows(icon, "m_ImageItem"));
  EXPECT_EQ(Picture(icon, "m_profileImage").PictureName(), "CharacterSprites/Profile/tock");
  // The same icon is used again, so the portrait and the grade edge of the earlier items have to
  // go.
  icon.Setup(ItemID::Gold, 1);
  EXPECT_TRUE(Shows(icon, "m_ImageItem"));
  EXPECT_FALSE(Shows(icon, "m_profileImage"));
  EXPECT_FALSE(Shows(icon, "m_gradeEdgeGo"));
}

TEST_F(WidgetsTest, ATapTellsWhatAnItemIs) {
  Enter();
  Make<UIItemIcon>().Setup(31, 1);
  person.Tap("UIItemIcon");
  person.Wait(0.3f);
  const auto roots = engine::Frames().Root().GetAllBelow<UIRoot>();
  const std::string text = Text(*roots.front()->m_tooltip, "m_textTooltip");
  // Only the end is compared: the text of the row's Desc key after a colon.
  EXPECT_THAT(text, ::testing::EndsWith(": Fight Tamsin Peel campaign battles"));
}

TEST_F(WidgetsTest, AGreyItemKeepsTheGroundOfAHighGrade) {
  auto& icon = Make<UIItemIcon>();
  for (const int grade : {4, 7}) {
    const auto spoon = ItemFactory::Create(Spoon(grade));
    spoon->IsDiable = true;
    icon.Setup(spoon);
    const auto& ground = Picture(icon, "m_gradeBackImage");
    // Grade 7 keeps its ground untinted and greys the picture instead; grade 4 is tinted and not
    // greyed.
    EXPECT_EQ(ground.IsGrey(), grade == 7);
    EXPECT_EQ(ground.Tint() == engine::Color(), grade == 7);
  }
}

std::vector<std::string> Said(const RewardList& rewards) {
  std::vector<std::string> cells;
  for (const auto& cell : rewards) {
    // A cell without an item stands for a character.
    cells.push_back(cell->Item ? Format("{0} x{1}", cell->Item->ItemID(), cell->Item->Count()) : "hero");
  }
  return cells;
}

TEST_F(WidgetsTest, SeveralAnswersTogetherStackTheirItems) {
  const auto first = MakeRef(RewardResultInfo{.ItemInfos = {Stack(4, 100), Stack(29, 2)}});
  // Gold from both answers adds up to 100 + 50 = 150, but equipment keeps one cell per piece, so
  // two spoons stay two.
  const auto second = MakeRef(RewardResultInfo{.ItemInfos = {Stack(4, 50), Spoon(), Spoon()}});
  EXPECT_THAT(Said(RewardsOf(List<Ref<RewardResultInfo>>{first, second})),
              ElementsAre("4 x150", "29 x2", "10101 x1", "10101 x1"));
  // Stacking must not add into the answers themselves; they stay as they were.
  EXPECT_EQ(first->ItemInfos[0]->Count, 100);
  const auto twice = MakeRef(RewardResultInfo{.ItemInfos = {Stack(4, 1), Stack(4, 2)},
                                              .CharacterInfos = {MakeRef(protocol::GameCharacterInfo{.DataID = 1})}});
  // A single answer is not stacked, and its characters come before its items.
  EXPECT_THAT(Said(RewardsOf(twice)), ElementsAre("hero", "4 x1", "4 x2"));
  EXPECT_THAT(Said(RewardsOf(List<Ref<protocol::RewardInfo>>{
                  MakeRef(protocol::RewardInfo{.RewardType = protocol::RewardType::kNone}),
                  MakeRef(protocol::RewardInfo{protocol::RewardType::Item, 29, 3}),
                  MakeRef(protocol::RewardInfo{protocol::RewardType::Character, 1, 1})})),
              ElementsAre("29 x3", "hero"));
}

TEST_F(WidgetsTest, WhatWasDismantledShowsAfterTheFirstClose) {
  Enter();
  int closed = 0;
  const auto spoon = ItemFactory::Create(Spoon());
  const auto reward = MakeRef(RewardResultInfo{.ItemInfos = {Stack(4, 100)}});
  EXPECT_TRUE(Ui().Open(RewardRoute{.Reward = reward, .Equipment = {spoon}, .Then = [&] { ++closed; }}));
  // Set after opening and shown once the first reward is closed: 7 + 1 forks stack to 8.
  Ui().Get<UIGetItemPopup>()->SetQuickAutoDimissItems(UIType::kFastAutoBattleConfirm, {Stack(29, 7), Stack(29, 1)});
  person.Wait(0.3f);
  // The spoon was made as worn by "tock"; opening the reward clears that on the very object passed
  // in.
  EXPECT_FALSE(spoon->IsEquipped());
  EXPECT_TRUE(person.Sees("100"));

  person.Tap("OK");
  // Lands while the first showing gives way to the second, and must not close the second as well.
  person.TapBlindly(person.Find("OK").WorldRect().Center());  // a double tap
  person.Wait(0.3f);
  EXPECT_EQ(closed, 1);
  EXPECT_TRUE(person.Sees("8"));
  person.Tap("OK");
  person.Wait(0.3f);
  EXPECT_EQ(closed, 1);
  EXPECT_FALSE(Ui().IsPopupOpened());

  Ui().Open(RewardRoute{.Reward = reward});
  Ui().Get<UIGetItemPopup>()->SetQuickAutoDimissItems(UIType::kFastAutoBattleConfirm, {});
  person.Wait(0.3f);
  person.Tap("OK");
  person.Wait(0.3f);
  EXPECT_FALSE(Ui().IsPopupOpened());  // nothing was dismantled
}

TEST_F(WidgetsTest, APopupThatItsOwnActionOpensAnewStays) {
  using Action = std::function<void()>;
  const auto ask = [](Action then) { Ui().Ask({.cancel = then, .cancelButton = true, .closeButton = true}); };
  const auto tell = [](Action then) { Ui().Ask({.ok = then, .closeButton = true, .closeRunsOk = true}); };
  const auto spend = [](Action then) { ConfirmSpendSaying("Pay?", {ItemID::Gold, 1}, then); };
  const auto reward = [](Action then) {
    Ui().Open(RewardRoute{.Reward = MakeRef(RewardResultInfo{.ItemInfos = {Stack(4, 100)}}), .Then = then});
  };
  const auto tap = [this](const char* what) { return [this, what] { person.Tap(what); }; };
  // Each row names a way to open a popup with an action, and a way to leave it that runs this
  // action.
  const struct {
    const char* Name;
    std::function<void(Action)> Open;
    Action Leave;
  } cases[] = {{"cancel", ask, tap("m_buttonCancel")},
               {"close button", ask, tap("m_buttonXGo")},
               {"tap beside it", ask,
                [this] {
                  person.TapAt({0, 600});
                }},
               {"back key", tell, [this] { person.Back(); }},
               {"spend", spend, tap("OK")},
               {"reward", reward, tap("OK")}};
  Enter();
  for (const auto& one : cases) {
    SCOPED_TRACE(one.Name);
    int secondActions = 0;
    // Leaving the first popup opens the same kind again from its own action; leaving that one adds
    // to the count.
    one.Open([&] { one.Open([&] { ++secondActions; }); });
    for (const int expected : {0, 1}) {
      person.Wait(0.5f);
      // The first popup's closing must not take the new one along. A failure here ends the test,
      // since there would be nothing left to tap.
      ASSERT_TRUE(Ui().IsPopupOpened());
      one.Leave();
      EXPECT_EQ(secondActions, expected);
    }
    person.Wait(0.5f);
    EXPECT_FALSE(Ui().IsPopupOpened());
  }
}

TEST_F(WidgetsTest, AClosedRewardPopupRunsNoAction) {
  Enter();
  int actions = 0;
  Ui().Open(RewardRoute{.Reward = MakeRef<RewardResultInfo>(), .Then = [&] { ++actions; }});
  // The first Close() runs the action, once. The next comes without a pause, during the closing,
  // and the last after it; neither runs it again.
  for (const float pause : {0.5f, 0.0f, 0.5f}) {  // open, closing, closed
    person.Wait(pause);
    Ui().Close(UIType::kGetItem);
    EXPECT_EQ(actions, 1);
  }
}

// --- Stats, time, missions

TEST_F(WidgetsTest, StatsStandBesideThoseOfTheNextLevel) {
  auto& view = Make<UIStatusView>();
  // Pairs of buff and value, now and at the next level. Buff 5 is a percentage, so 0.125 reads
  // 12.5%; buff 6 is only in the second list, so its left side reads 0%.
  view.SetInfo({{5, 0.125f}, {1, 350}}, {{5, 0.2f}, {1, 400}, {6, 0.05f}});
  const auto row = [&](int i) {
    return Text(view, Format("m_textValues[{0}]", i)) + " > " + Text(view, Format("m_textNextValues[{0}]", i));
  };
  EXPECT_EQ(row(0), "12.5% > 20.0%");
  EXPECT_EQ(row(1), "350 > 400");
  EXPECT_EQ(row(2), "0% > 5.0%");
  EXPECT_FALSE(Shows(view, "m_textValues[3]"));
}

TEST_F(WidgetsTest, ACountdownEndsOnce) {
  // 7384 s is 2 h, 3 min and 4 s; with less than 86400 s the day part is left out.
  EXPECT_EQ(UIRemainTimeText::Text(TimeSpan::FromSeconds(86400 + 7384)), "1d 02:03:04");
  EXPECT_EQ(UIRemainTimeText::Text(TimeSpan::FromSeconds(86399)), "23:59:59");
  auto& item = Make<UIMissionItem>();
  const engine::Weak<engine::Label> label = Part(item, "m_textTitle").Get<engine::Label>().Get();
  int ended = 0;
  const auto start = [&](int seconds) {
    const DateTime end = TimeUtility::ServerBaseUtcNow() + TimeSpan::FromSeconds(seconds);
    return item.Start(UIRemainTimeText::UpdateRemainTime(end, label, [&ended] { ++ended; }));
  };
  // An end already past runs the action at once, without a frame in between.
  start(-5);
  EXPECT_EQ(ended, 1);
  start(3);
  EXPECT_EQ(label->GetText(), "00:00:03");
  // Two seconds past the end: the text stops at zero and the action has run just once more.
  person.Wait(5);
  EXPECT_EQ(label->GetText(), "00:00:00");
  EXPECT_EQ(ended, 2);
  // Stopped before its end, it runs no action.
  start(3).Stop();
  person.Wait(5);
  EXPECT_EQ(ended, 2);
}

TEST_F(WidgetsTest, AStageMissionCountsWithinItsChapter) {
  auto& item = Make<UIMissionItem>();
  const auto progressOf = [&](int mission, int count) {
    item.Setup(MakeRef(protocol::MissionInfo{.MissionID = mission, .Count = count}));
    return Text(item, "m_textProgress") + (person.Sees("m_receiveButton") ? " done" : "");
  };
  EXPECT_EQ(progressOf(7, 1), "1/2");
  // The goal 10507 counts as 7 within chapter 5, so 10503 is 3. An earlier chapter counts as 0 and
  // a later one as all 7, which also brings the button.
  EXPECT_EQ(progressOf(8, 10503), "3/7");
  EXPECT_EQ(progressOf(8, 10409), "0/7");
  EXPECT_EQ(progressOf(8, 10600), "7/7 done");
}

// --- Badges and shortcuts

bool g_hasMail = false;
int g_asked = 0;
const RegisterNotice kMail("TestMail", [] { return g_hasMail; });
// Stands for the two others, asked in this order.
const RegisterNotice kMenu("TestMenu", {"TestMail", "TestBroken"});
const RegisterNotice kBroken("TestBroken", []() -> bool { throw AbsentError("no such row"); });
// A second source under the same name. It counts how often it is asked and says no each time,
// since the count is above 0.
const RegisterNotice kAsked("TestMail", [] { return ++g_asked < 0; });

TEST_F(WidgetsTest, ABadgeShowsWhatItsSourcesSayNow) {
  auto& badge = engine::Frames().Root().AddChild("badge").Add<UINoticeBase>();
  auto& glow = engine::Frames().Root().AddChild("glow");
  badge.LinkedObjects = {nullptr, glow};
  badge.UpdateAllNotices();
  EXPECT_FALSE(badge.IsActive() || glow.IsActive());  // it stands for nothing

  badge.AddNotice([] { return IsNoticeOn("TestMenu"); });
  g_hasMail = true;
  badge.UpdateAllNotices();
  EXPECT_TRUE(badge.IsActive() && glow.IsActive());
  EXPECT_EQ(g_asked, 0);  // the first yes was enough

  g_hasMail = false;
  // Both sources of TestMail are asked and say no, then TestBroken throws, and the badge keeps its
  // last state.
  badge.UpdateAllNotices();  // one source fails: nothing changes
  EXPECT_TRUE(badge.IsActive());
  EXPECT_EQ(g_asked, 1);
}

std::string g_pressed;
constexpr auto kToHub = static_cast<ShortcutType>(7000);
constexpr auto kToBounty = static_cast<ShortcutType>(7001);
const RegisterShortcut kHub(kToHub, [] { g_pressed += "hub "; });
// Goes by way of kToHub, whose action runs first.
const RegisterShortcut kBounty(kToBounty, kToHub, [] { g_pressed += "bounty"; });

TEST(ShortcutManager, TakesTheWayThroughOtherScreens) {
  // The first three leave no trace in g_pressed; 7001 alone gives "hub bounty".
  for (const int number : {0, 311, 12345, 7001}) {
    ShortcutManager::Create().OnClickShortCut(static_cast<ShortcutType>(number));
  }
  EXPECT_EQ(g_pressed, "hub bounty");
}

}  // namespace
