#include "core/Clock.h"
#include "engine/base/Device.h"
#include "net/NetworkTest.h"
#include "protocol/core/MessageType.h"
#include "shell/SoundManager.h"
#include "support/UiTest.h"
#include "ui/Story.h"
#include "ui/frame/EntryButton.h"
#include "ui/frame/SubMenus.h"
#include "ui/frame/UIMain.h"
#include "ui/frame/UIRateUsPopup.h"
#include "ui/frame/UISideMenu.h"
#include "ui/frame/UIVoziv.h"
#include "ui/kit/Kit.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/UINoticeBase.h"

using namespace game;
using ::testing::ElementsAre;
using ::testing::SizeIs;

namespace {

// What the frame stands around, and a few of the places to which it leads.
class FrameCampaign : public Screen<UIType::kCampaign> {
 public:
  // The side menu is a screen of its own, so the campaign has to close it along with itself.
  void Close() override {
    Screen::Close();
    Ui().Close(UIType::kSideMenu);
  }
  bool OnBackPressed() override { return false; }

 private:
  void OnOpen() override { OpenSubMenus(UIType::kCampaign); }
};
class FrameShop : public Screen<UIType::kShop> {};
class FrameEvent : public Screen<UIType::kEvent> {
 public:
  void Close() override {
    Screen::Close();
    CloseSideMenu();
  }
};
class FramePost : public Screen<UIType::kPost> {};
class FrameDungeon : public Screen<UIType::kInstanceDungeon> {};
// Keeps the continuation that comes with its route and runs it on closing. This is how the steps
// after a level-up get their turn.
class FrameLevelUp : public Screen<UIType::kAccountLevelup> {
 public:
  void Initialize() override { Ui().Answer<LevelUpRoute>(*this, &FrameLevelUp::Show); }

 private:
  void Show(const LevelUpRoute& route) { m_then = route.Then; }
  void Close() override {
    // The exchange empties m_then before the call, so a Close from within the continuation cannot
    // run it a second time. The continuation runs while this screen has not yet been closed.
    if (m_then) std::exchange(m_then, {})();
    Screen::Close();
  }

  std::function<void()> m_then;
};
// Nothing refers to these constants again; constructing them registers the classes, which the
// blueprints of the same names need.
const RegisterClass<FrameCampaign> kCampaign;
const RegisterClass<FrameShop> kShop;
const RegisterClass<FrameEvent> kEvent;
const RegisterClass<FramePost> kPost;
const RegisterClass<FrameDungeon> kDungeon;
const RegisterClass<FrameLevelUp> kLevelUp;

// Shared by all tests of this program and read by the notice whenever it is evaluated, so a test
// that sets it must set it back.
bool s_isFacilityDone = false;
const RegisterNotice kFacility("Facility", [] { return s_isFacilityDone; });

constexpr auto kRefused = SoundType::sfx_UI_button_onclick_false;

// Somebody of level 5 in the main scene, who has cleared 1-5.
class FrameTest : public UiTest {
 protected:
  // The order counts: server time and managers come first, then the network with its fake
  // transport, then the player, and EnterScene last. The network takes ownership of the server,
  // and the fixture keeps a plain pointer to it.
  FrameTest() : UiTest({"tests/ui/looks"}) {
    TimeUtility::SetServerBaseTime(Clock::UtcNow());
    SoundManager::Create();
    UserManager::Create();
    GuildManager::Create();
    InstanceDungeonManager::Create();
    AttendanceManager::Create();
    StageManager::Create();
    HalvenorNetworkManager::Create();
    auto server = std::make_unique<FakeServer>();
    Server = server.get();
    Network().SetTransport(std::move(server));
    Network().SetSessionData("me", "key");
    EditPlayer().Level = 5;
    EditPlayer().Nickname = "Kim";
    EditPlayer().LastClearedStage = 10105;
    EnterScene();
  }
  // The network goes first and takes the fake server with it, so Server must not be used from here
  // on. The managers follow in reverse order of creation.
  ~FrameTest() override {
    NetworkManager::Destroy();
    HalvenorNetworkManager::Destroy();
    StageManager::Destroy();
    AttendanceManager::Destroy();
    InstanceDungeonManager::Destroy();
    GuildManager::Destroy();
    UserManager::Destroy();
    SoundManager::Destroy();
  }

  // Also called a second time by a test that has emptied the root, to enter the scene afresh. The
  // half second leaves time for what opening sets off, such as the first request for mail.
  void EnterScene() {
    Register({{UIType::kMain, "Canvas/UIMain"},
              {UIType::kSideMenu, "Canvas/UISideMenu"},
              {UIType::kContents, "Canvas/UIContents"},
              {UIType::kVoziv, "Canvas/UIVoziv"},
              {UIType::kCampaign, "Canvas/FrameCampaign"},
              {UIType::kShop, "Canvas/FrameShop"},
              {UIType::kEvent, "Canvas/FrameEvent"},
              {UIType::kPost, "Canvas/FramePost"},
              {UIType::kInstanceDungeon, "Canvas/FrameDungeon"},
              {UIType::kAccountLevelup, "Canvas/FrameLevelUp"},
              {UIType::kRateUS, "CanvasPopup/UIRateUsPopup"},
              {UIType::kMessagePopup, "CanvasPopup/UIMessagePopup"}});
    Ui().Open(UIType::kCampaign);
    person.Wait(0.5F);
  }
  void Tap(std::string_view what) {
    person.Tap(what);
    person.NextFrame();
  }
  // How often this was asked of the server since the last look.
  int Asked(protocol::MessageType type) {
    // Counts one type but clears the whole record, so requests of other types made before this
    // call can no longer be counted.
    const auto count = std::ranges::count(Server->Requests, type, &FakeServer::Request::Type);
    Server->Requests.clear();
    return static_cast<int>(count);
  }
  // True if exactly this one of the four homes is open, the main frame is open too, and the tab
  // belonging to the home is the chosen one. A second home left open behind it makes this false.
  bool IsAt(UIType home) const {
    for (const UIType other : {UIType::kCampaign, UIType::kContents, UIType::kVoziv, UIType::kShop}) {
      if (Ui().IsOpen(other) != (other == home)) return false;
    }
    return Ui().IsOpen(UIType::kMain) &&
           person.Find("m_toggles[" + Digit(UIMain::TabOf(home)) + "]").Get<EntryButton>()->IsChosen();
  }
  static std::string Digit(BottomToggleType tab) { return std::to_string(static_cast<int>(tab)); }
  static bool Plays(SoundType music) { return SoundManager::Instance()->IsPlayingBGM(music); }
  static std::string Says(const char* key) { return Texts().GetString(key); }

  // A ConditionValue of -1 keeps a content closed and 0 leaves it open from the start; another
  // number is the stage that must be cleared. With 10105 cleared, the row with 10105 is open and
  // the one with 10108 is not.
  DesignData data{{"ContentLimitData", R"(
                    2 ConditionValue=-1
                    3 ConditionValue=0
                    4 ConditionValue=10105
                    7 ConditionValue=10108
                    17 ConditionValue=0
                    20 ConditionValue=0
                    25 ConditionValue=0
                    28 ConditionValue=-1
                    35 ConditionValue=10101)"},
                  {"StageInfoDataModified", "10108 StageType=1"},
                  {"ItemDataModified", "4 Name=gold\n5 Name=chimes"},
                  {"AccountLevelData", "5 NextAccountLevelExp=1000"}};
  // Owned by the network, not by the fixture.
  FakeServer* Server = nullptr;
};

TEST_F(FrameTest, TabsLeadFromHomeToHomeWithTheirMusic) {
  EXPECT_TRUE(IsAt(UIType::kCampaign));
  EXPECT_TRUE(Plays(SoundType::bgm_main));
  Tap("m_toggles[1]");
  EXPECT_TRUE(IsAt(UIType::kContents));
  EXPECT_TRUE(Plays(SoundType::bgm_content));
  Tap("m_toggles[3]");
  EXPECT_TRUE(IsAt(UIType::kVoziv));
  EXPECT_TRUE(person.Sees("UISideMenu"));

  // CanPlay is false for a short while after a sound has played. The wait lets the last tab's
  // sound pass, so that the next check can tell whether the new tap made one.
  person.Wait(0.3F);
  Tap("m_toggles[3]");  // where the player is already
  EXPECT_TRUE(SoundManager::Instance()->CanPlay(SoundType::sfx_UI_bottom_menu));
  Tap("m_toggles[4]");  // closed
  // False here means that the refusal has just been heard.
  EXPECT_FALSE(SoundManager::Instance()->CanPlay(kRefused));
  EXPECT_TRUE(person.Sees(Says("ui_main_29")));
  EXPECT_TRUE(IsAt(UIType::kVoziv));
  EXPECT_TRUE(Plays(SoundType::bgm_voziv));

  // A home has nothing to go back to, so Back asks about leaving and keeps the home open.
  person.Back();
  person.Wait(0.3F);
  EXPECT_TRUE(person.Sees(Says("ui_main_53")));  // leave the game?
  EXPECT_TRUE(IsAt(UIType::kVoziv));
}

TEST_F(FrameTest, TheMusicBehindTheContentsHubPlaysOnce) {
  LeaveContentsHub();
  EXPECT_TRUE(Plays(SoundType::bgm_content));
  // The music runs by the clock: two minutes later it has ended and has not started over.
  Clock::Advance(TimeSpan::FromMinutes(2));
  EXPECT_FALSE(Plays(SoundType::bgm_content));
}

TEST_F(FrameTest, TheChosenTabStaysRaisedWhenTheFrameComesBack) {
  // The campaign's tab is the raised one at the start. Its scale is taken before the frame is
  // hidden, and a tab that is not chosen serves as comparison afterwards.
  const auto scaleOf = [this](const std::string& tab) { return person.Find(tab).Find("m_move")->Scale().X; };
  const float raised = scaleOf("m_toggles[2]");
  Ui().Get<UIMain>()->Hide();
  Ui().Get<UIMain>()->Show();
  person.Wait(0.5F);
  EXPECT_EQ(scaleOf("m_toggles[2]"), raised);
  EXPECT_LT(scaleOf("m_toggles[1]"), raised);
}

TEST_F(FrameTest, TheTopBarFollowsThePlayer) {
  struct Case {
    int Level;
    int Experience;
    float Width;
  };
  // Level 5 needs 1000, so 250 fills a quarter of 183.0285, about 45.757. With 1200 the bar stops
  // at full width, and level 99, which has no row in the table, shows a full bar as well.
  for (const auto& [level, experience, width] :
       {Case{5, 250, 45.757F}, {5, 1200, 183.0285F}, {99, 0, 183.0285F}, {5, 0, 0}}) {
    EditPlayer().Level = level;
    EditPlayer().SetPrimaryCount(ItemID::AccountEXP, experience);
    Ui().UpdateCurrency(false);
    EXPECT_NEAR(person.Find("m_accountExpBar").Find("m_fill")->Size().X, width, 0.001F) << experience;
  }
  // Passing true has the power worked out anew from the characters owned. The player has none
  // here, so the stored 77 gives way to 0.
  EditPlayer().TotalPower = 77;  // of heroes who have left since
  Ui().UpdateCurrency(true);
  EXPECT_EQ(person.Find("m_textTotalPower").Get<Label>()->GetText(), "0");
  EXPECT_TRUE(person.Sees("Kim"));
  EditPlayer().LastClearedStage = 0;  // a newcomer has no side menu, and no name yet
  Ui().Open(UIType::kCampaign);
  EXPECT_FALSE(person.Sees("Kim") || person.Sees("UISideMenu"));
}

TEST_F(FrameTest, MoneyIsHeardWhenItGoes) {
  constexpr auto kSpent = SoundType::sfx_UI_money_purchase;
  EditPlayer().SetPrimaryCount(ItemID::Cash, 5);
  // The last argument decides about the sound: with false CanPlay stays true, as nothing was
  // played, and with true it turns false.
  EditPlayer().DecreaseItem(ItemID::Cash, 1, false);
  EXPECT_TRUE(SoundManager::Instance()->CanPlay(kSpent));
  person.Wait(0.3F);
  EditPlayer().DecreaseItem(ItemID::Cash, 1, true);
  EXPECT_FALSE(SoundManager::Instance()->CanPlay(kSpent));
}

TEST_F(FrameTest, MailIsFetchedAgainAfterHalfAMinute) {
  constexpr auto kMail = protocol::MessageType::kPostDataRequest;
  // The fixture's opening of the side menu made this request. Reading it here also clears the
  // record for the counts below.
  EXPECT_EQ(Asked(kMail), 1);
  const auto reopenAfter = [this](float seconds) {
    Ui().Close(UIType::kSideMenu);
    person.Wait(seconds);
    Ui().Open(UIType::kSideMenu);
    person.Wait(0.2F);
    return Asked(kMail);
  };
  // After 20 seconds the last request is too recent. Another 11 bring the sum to over 31, past the
  // half minute. Resumed then asks at once, without regard to the time.
  EXPECT_EQ(reopenAfter(20), 0);
  EXPECT_EQ(reopenAfter(11), 1);
  Ui().Resumed();
  person.Wait(0.2F);
  EXPECT_EQ(Asked(kMail), 1);

  EXPECT_FALSE(person.Sees("m_rightTapNotices[0]"));
  // Less than a second has passed since the last request, yet the letter must be known once the
  // post has been opened and closed.
  Server->Answers(protocol::PostDataResultMessage{.PostList = {MakeRef<protocol::PostInfo>()}});
  Tap("m_buttons[4]");
  person.Wait(0.2F);
  EXPECT_TRUE(Ui().IsOpen(UIType::kPost));
  Ui().Close(UIType::kPost);
  EXPECT_TRUE(person.Sees("m_rightTapNotices[0]"));
}

TEST_F(FrameTest, AFoldedGroupStaysFolded) {
  EXPECT_TRUE(person.Sees("m_leftButtons") && person.Sees("m_rightButtons"));
  Tap("m_leftFold");
  EXPECT_FALSE(person.Sees("m_leftButtons") || person.Sees("m_leftFold"));
  // Throws away every widget and builds the scene again, so the fold can survive only if it is
  // kept outside the widgets.
  engine::Frames().Root().DestroyChildren();
  EnterScene();
  EXPECT_FALSE(person.Sees("m_leftButtons"));
  EXPECT_TRUE(person.Sees("m_rightButtons"));
  Tap("m_leftUnfold");
  EXPECT_TRUE(person.Sees("m_leftButtons"));
}

TEST_F(FrameTest, TheSideMenuLeadsAwayAndBack) {
  Tap("m_buttons[1]");  // missions: closed
  EXPECT_TRUE(person.Sees(Says("ui_main_29")));
  EXPECT_TRUE(IsAt(UIType::kCampaign));

  // Leaves from a home other than the one the scene starts with. Coming back to it shows that the
  // frame remembers where the player was.
  Tap("m_toggles[3]");
  Tap("m_buttons[3]");
  EXPECT_TRUE(Ui().IsOpen(UIType::kEvent));
  EXPECT_FALSE(Ui().IsOpen(UIType::kMain) || Ui().IsOpen(UIType::kSideMenu));
  person.Back();
  EXPECT_TRUE(IsAt(UIType::kVoziv));
  EXPECT_TRUE(Ui().IsOpen(UIType::kSideMenu));
}

TEST_F(FrameTest, ContentsOpenWithTheirStages) {
  Tap("m_toggles[1]");
  EXPECT_TRUE(person.Sees("m_entries[0]/m_lock"));
  EXPECT_FALSE(person.Sees("m_entries[2]/m_lock"));
  // The first entry waits for stage 10108, so the tap is refused with a sound and the hub stays
  // open.
  Tap("m_entries[0]");
  EXPECT_FALSE(SoundManager::Instance()->CanPlay(kRefused));
  EXPECT_TRUE(IsAt(UIType::kContents));

  Tap("m_entries[2]");  // no dungeon is open today
  EXPECT_TRUE(person.Sees(Says("ui_main_29")));
  EXPECT_FALSE(Ui().IsOpen(UIType::kInstanceDungeon));
  // The third entry has no lock but also needs a dungeon that has not expired. The time is the
  // server's, and the hub is opened again to take in the new list.
  const DateTime tomorrow = TimeUtility::ServerBaseUtcNow() + TimeSpan::FromDays(1);
  EditPlayer().InstanceDungeonList = {MakeRef(protocol::InstanceDungeonInfo{.ExpireTime = tomorrow})};
  Ui().Open(UIType::kContents);
  EXPECT_TRUE(person.Sees("m_uiNotices[1]"));  // somebody has noticed
  Tap("m_entries[2]");
  EXPECT_TRUE(Ui().IsOpen(UIType::kInstanceDungeon));
}

TEST_F(FrameTest, AGuildIsLookedForOnceAMinute) {
  constexpr auto kMembership = protocol::MessageType::kGuildUserInfoRequest;
  // Waits before the visit, so the seconds given are the pause since the last one.
  const auto visitAfter = [this](float seconds) {
    person.Wait(seconds);
    Ui().Close(UIType::kVoziv);
    Ui().Open(UIType::kVoziv);
    person.Wait(0.2F);
    return Asked(kMembership);
  };
  // The second visit comes about 50 seconds after the request, the third about 61, past the
  // minute. Once a membership is known, even 70 seconds bring no new request.
  EXPECT_EQ(visitAfter(0), 1);
  EXPECT_EQ(visitAfter(50), 0);
  EXPECT_EQ(visitAfter(11), 1);
  EditPlayer().GuildUserInfo = MakeRef(protocol::GuildUserInfo{.GuildUID = "bells"});
  EXPECT_EQ(visitAfter(70), 0);
}

TEST_F(FrameTest, NewsFromATownHouseReachTheTab) {
  Tap("m_toggles[3]");
  EXPECT_FALSE(person.Sees("m_toggles[3]/m_uiNotices[3]"));
  s_isFacilityDone = true;
  // The flag alone changes nothing on screen; this call has the town evaluate its notices, and the
  // mark must also travel up to the tab.
  Ui().Get<UIVoziv>()->UpdateNotice(UIVoziv::NoticeType::Facility);
  EXPECT_TRUE(person.Sees("m_entries[2]/m_uiNotices[1]") && person.Sees("m_toggles[3]/m_uiNotices[3]"));
  // Reached even when an expectation above fails, because EXPECT does not end the test.
  s_isFacilityDone = false;
}

TEST_F(FrameTest, NewsOfTheGuildReachTheTabWithTheMembership) {
  const auto membership = MakeRef(protocol::GuildUserInfo{.GuildUID = "bells"});
  membership->GuildHuntCountInfos = {MakeRef(protocol::GuildHuntCountInfo{.HuntID = 1})};
  // The answer lies ready, but the membership is not asked for until the town opens, so the tab
  // has no mark before the tap.
  Server->Answers(protocol::GuildUserInfoResult{.GuildUserInfo = membership});
  EXPECT_FALSE(person.Sees("m_toggles[3]/m_uiNotices[3]"));
  Tap("m_toggles[3]");
  person.Wait(0.5F);
  EXPECT_TRUE(person.Sees("m_toggles[3]/m_uiNotices[3]"));
}

TEST_F(FrameTest, AGoodWordIsAskedForOnceAfterAVictory) {
  struct Visit {
    int Cleared;
    bool HasWon;
    bool IsAsked;
  };
  std::string page;
  const auto before = engine::SetUrlOpener([&page](const std::string& url) { page = url; });
  NetworkConfig::StoreURL = "https://example.invalid/store";
  // The question needs stage 10301 and a victory: 10300 is too early, and the first visit at 10301
  // follows a defeat. At 10302 it has been asked already.
  for (const auto& [cleared, hasWon, isAsked] :
       {Visit{10300, true, false}, {10301, false, false}, {10301, true, true}, {10302, true, false}}) {
    EditPlayer().LastClearedStage = cleared;
    EditPlayer().PlayLog = MakeRef(protocol::PlayLogInfo{.IsPlayerWin = hasWon});
    // Set before each visit, so that opening the campaign counts as coming from a battle's result.
    Ui().ClosedUIType = UIType::kBattleResult;
    Ui().Open(UIType::kCampaign);
    person.Wait(0.5F);
    EXPECT_EQ(Ui().IsOpen(UIType::kRateUS), isAsked) << cleared;
    if (isAsked) person.Tap(Says("ui_rate_button"));
    person.Wait(0.5F);
  }
  EXPECT_EQ(page, NetworkConfig::StoreURL);
  // The opener writes to the local page, so the former one must be back before this test ends.
  engine::SetUrlOpener(before);
}

TEST_F(FrameTest, ANewLevelComesBeforeAllElse) {
  // This victory would bring up the question for a good word, if the reward and then the lesson
  // did not take precedence.
  EditPlayer().LastClearedStage = 10301;
  EditPlayer().PlayLog = MakeRef(protocol::PlayLogInfo{.IsPlayerWin = true});
  EditPlayer().LevelUpRewards = {MakeRef<protocol::RewardResultInfo>()};
  Ui().ClosedUIType = UIType::kBattleResult;
  Ui().Open(UIType::kCampaign);
  person.Wait(0.5F);
  EXPECT_TRUE(Ui().IsOpen(UIType::kAccountLevelup));
  EXPECT_FALSE(Ui().IsPopupOpened());

  std::vector<int> taught;
  // Notes the stage and returns true, which tells the caller that a lesson has begun and nothing
  // more should follow.
  TellStory({.StartTutorial = [&taught](StartType, int stage) { return taught.push_back(stage), true; }});
  // Closing the level-up screen runs its continuation, which goes on to the lesson.
  person.Back();
  EXPECT_FALSE(Ui().IsOpen(UIType::kAccountLevelup) || Ui().IsPopupOpened());
  EXPECT_THAT(taught, ElementsAre(Player().GetCurrentStageID()));
  // Without rewards the campaign goes straight to the lesson, the second one noted.
  EditPlayer().LevelUpRewards.clear();
  Ui().ClosedUIType = UIType::kBattleResult;
  Ui().Open(UIType::kCampaign);
  EXPECT_THAT(taught, SizeIs(2));
  EXPECT_FALSE(Ui().IsPopupOpened()) << "a lesson comes before the good word";
  // Drops the callback before the vector it refers to is gone.
  TellStory({});
}

}  // namespace
