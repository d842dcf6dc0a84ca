/*
 * Plays guild life by taps: joining, hunting, leaving, founding a guild and handling its
 * applicants and mail, among simulated players who act as the clock moves on. Most tests arrive in
 * town with enough cash and enter the guild from there; the helpers then expect the screen on
 * which the one before has ended. Time never has to be waited for, as Pass() moves the clock and
 * lets the game react. Some checks read the player's own data next to the screen, because both
 * must agree.
 */
#include "app/StageTest.h"
#include "core/Clock.h"
#include "core/Numbers.h"
#include "core/Records.h"
#include "engine/draw/RichText.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "protocol/core/MessageType.h"
#include "shell/SoundManager.h"
#include "ui/widgets/UINoticeBase.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using enum MessageType;

namespace {

// The guild entry works once this stage is cleared; the last test arrives with 10106 and finds it
// locked.
constexpr int kStageThatOpensGuilds = 10107;

class GuildByTaps : public StageTest {
 protected:
  GuildByTaps() : StageTest(World::kWithSimulatedPlayers) {}

  void ArriveInTown(int lastClearedStage = kStageThatOpensGuilds) {
    Arrive(lastClearedStage, [](UserLoginResultMessage& player) {
      FindOrAdd(player.ItemInfos, &ItemInfo::ItemID, ItemID::Cash)->Count = 1000;
    });
    Tap(kRealmTab);
    // Throws away the requests of the login, so that a later TakeRequests() lists only what came
    // after the arrival.
    server.TakeExchanges();
  }
  void EnterGuild() { Tap("m_entries[4]"); }
  void Write(std::string_view text) {
    Tap("m_inputField");
    person->Type(text);
    Tap("m_okOn");
  }
  void Pass(TimeSpan time) {
    Clock::Advance(time);
    Settle();
  }

  void JoinOpenGuild() {
    EnterGuild();
    Tap("Earlyish");
    Look("guild-before-joining");
    Tap("m_joinGo");
    // A failed ASSERT leaves only this helper, and the test that called it goes on.
    ASSERT_TRUE(Ui().IsOpen(UIType::kGuild));
  }
  void WriteOnBoard() {
    Tap("m_buttonBoard");
    Tap("m_buttonWrite");
    // The tag must come back as typed letters and must not colour the message. The board is closed
    // and opened again before the check.
    Write("<color=red>hi");
    Back();
    Tap("m_buttonBoard");
    Look("guild-board");
    EXPECT_EQ(TextOf("m_myMessage/m_textMessage"), "<color=red>hi");
    EXPECT_TRUE(person->Sees("m_otherMessage"));
    Back();
  }
  void Hunt() {
    EXPECT_TRUE(person->Sees("m_huntNotice"));
    Tap("m_buttonHunt");
    Tap("m_buttonStartHunt");
    Choose({1, 2, 3, 4, 5});
    // Read before the fight, since the reward is checked as a gain and not as a fixed amount.
    const auto tokens = Player().GetItemCount(ItemID::GuildToken);
    Tap(kFight);
    // The gauge must move during the fight, before there is a result. Sees() comes first because
    // TextOf() needs a label that is there.
    person->WaitFor([this] { return person->Sees("m_currentGaugeText") && TextOf("m_currentGaugeText") != "0"; }, 30);
    WaitForResult();
    Look("guild-hunt-result");
    EXPECT_GT(Player().GetItemCount(ItemID::GuildToken), tokens);
    Tap(kOnwards);
  }
  // Needs a finished hunt, as it opens the first entry of the own list. The three steps back lead
  // from the report to the guild's screen, where the notice that Hunt() found must now be gone.
  void ReadOwnHuntReport() {
    Tap("m_buttonMyHunts");
    Tap("m_huntItems[0]/m_buttonBattleLog");
    EXPECT_TRUE(Ui().IsOpen(UIType::kBattleReportPopup));
    Back();
    Back();
    Back();
    EXPECT_FALSE(person->Sees("m_huntNotice"));
  }
  void FindSelfOnLeaderBoard() {
    // The damage of the own first hunt, which the members' list must show in the same number
    // format.
    const auto damage = MyGuild().MyGuildHuntInfoDict.At(GuildManager::kBaseHuntID)[0]->Damage;
    Tap("m_buttonLeaderBoard");
    EXPECT_NE(TextOf("m_myGuildRankItem/m_textDamage"), "-");
    Tap("m_tabMembers");
    Look("guild-leader-board");
    EXPECT_TRUE(person->Sees(ToFormatString(damage)));
    EXPECT_FALSE(person->Sees("-")) << "the own row has a rank";
    Back();
  }
  void Leave() {
    Tap("m_buttonInfo");
    Tap("Leave");
    Tap(kOk);
    EXPECT_TRUE(Ui().IsOpen(UIType::kVoziv) && Ui().IsOpen(UIType::kMain) && !Ui().IsOpen(UIType::kGuild));
  }
  void FoundGuildThatApproves() {
    Tap("m_buttonCreate");
    Tap("m_buttonName");
    Write("Owls");
    // One step on from the join type that the form starts with. Without this tap players walk in
    // unasked, as a later test relies on; with it they wait as applicants.
    Tap("m_nextJoinType");
    Tap("m_createOn");
    ASSERT_TRUE(Ui().IsOpen(UIType::kGuild));
  }
  // Returns the new member's nickname.
  std::string AcceptApplicant() {
    Tap("m_buttonInfo");
    EXPECT_TRUE(person->Sees("m_joinListNotice"));
    Tap("Applicants");
    Look("guild-applicants");
    // The name is copied before the tap, while the applicant is still in the list.
    const std::string nickname = MyGuild().JoinRquestPlayerList[0]->Nickname;
    Tap("m_buttonAccept");
    Back();
    return nickname;
  }
  void DoWithMember(const std::string& nickname, const char* button) {
    Tap(nickname);
    Tap(button);
    Tap(kOk);
  }
};

TEST_F(GuildByTaps, APlayerJoinsHuntsAndLeavesAndThenFoundsAGuildAndHandsItOver) {
  ArriveInTown();
  JoinOpenGuild();
  WriteOnBoard();
  Hunt();
  ReadOwnHuntReport();
  FindSelfOnLeaderBoard();
  Leave();

  EnterGuild();
  Tap("m_buttonCreate");
  // Right after leaving, the button answers only with a waiting text. An hour later the same
  // button leads to the form for a new guild.
  EXPECT_TRUE(SeesText("ui_guild_join_application_waiting"));
  Pass(TimeSpan::FromHours(1));
  // Taken just before the founding, so that the difference of 300 checked below covers nothing
  // from the hunt.
  const auto cashBefore = Player().Cash();
  FoundGuildThatApproves();
  Pass(TimeSpan::FromMinutes(2));
  const std::string member = AcceptApplicant();
  DoWithMember(member, "m_buttonElder");
  EXPECT_TRUE(person->Sees("m_elder"));
  Tap("Guild mail");
  Write("Welcome!");
  // The sender is a member too and gets exactly one copy of the mail.
  EXPECT_EQ(std::ranges::count(Player().PostInfos, PostType::kFriend, [](const auto& post) { return post->PostType; }),
            1);
  DoWithMember(member, "m_buttonLeader");
  Look("guild-handed-over");
  // The former leader is now an ordinary member, who may leave but not disband, and no longer has
  // a notice about applicants.
  EXPECT_TRUE(person->Sees("Leave") && !person->Sees("Disband"));
  EXPECT_FALSE(IsNoticeOn("GuildJoinList"));

  // The tuple holds copies, so the state from before outlives the login that replaces the player's
  // data. The guild has to be entered again before the second call, as its details are fetched on
  // entering.
  const auto state = [] {
    const GuildUserInfo& own = *Player().GuildUserInfo;
    return std::tuple(own.GuildUID.Str(), Player().GuildName, own.GuildPosition, own.DailyMessageCount,
                      own.DailyPostCount, MyGuild().GetHuntCount(GuildManager::kBaseHuntID)->HuntCount,
                      MyGuild().GuildInfo->MemberCount, Player().Cash());
  };
  const auto before = state();
  EXPECT_EQ(Player().Cash(), cashBefore - 300);
  LogInAgain();
  Tap(kRealmTab);
  EnterGuild();
  EXPECT_EQ(state(), before);
}

TEST_F(GuildByTaps, AnAcceptedApplicantGoesFromTheTownStraightIntoTheGuildAndItsShop) {
  ArriveInTown();
  EnterGuild();
  EXPECT_THAT(TakeRequests(), ElementsAre(kGuildUserInfoRequest, kGuildRecommendRequest));
  Tap("Ringers");
  // This guild takes applications, so the tap does not open it as it did with the other one; the
  // answer comes while the clock moves on.
  Tap("m_joinGo");
  Tap(kOk);
  Back();
  Pass(TimeSpan::FromMinutes(2));
  server.TakeExchanges();
  EnterGuild();
  // The first request is the same as without a guild. Its answer now names one, so the guild and
  // its members are fetched in place of the recommendations.
  EXPECT_THAT(TakeRequests(), ElementsAre(kGuildUserInfoRequest, kGuildInfoRequest, kGuildUserInfoListRequest));
  EXPECT_EQ(Player().GuildName, "Ringers");
  const auto hasMusic = [] { return SoundManager::Instance()->IsPlayingBGM(SoundType::bgm_voziv); };
  EXPECT_TRUE(hasMusic());
  Pass(TimeSpan::FromMinutes(2));
  EXPECT_FALSE(hasMusic()) << "it plays once";

  Tap("m_buttonShop");
  EXPECT_TRUE(person->Sees("The Guild Cupboard"));
  Back();
  Back();
  EXPECT_TRUE(Ui().IsOpen(UIType::kVoziv) && !Ui().IsOpen(UIType::kGuild));
  EXPECT_TRUE(IsNoticeOn("Guild")) << "today's hunt waits";
}

TEST_F(GuildByTaps, AGuildMailIsPlainTextInTheMailbox) {
  ArriveInTown();
  EnterGuild();
  FoundGuildThatApproves();
  Tap("m_buttonInfo");
  Tap("Guild mail");
  Write("<size=90>Hunt {0} &lt;now");
  Back();
  Back();
  Tap(kCampaignTab);
  Tap("Mail");
  Tap("To everybody in Owls");
  Look("guild-mail");
  // The label's text is read the way it is drawn, and the remaining letters must be the typed
  // ones: the tag, the {0} and the &lt; all stay as they are.
  EXPECT_EQ(engine::ReadTags(TextOf("m_textDescription")).Letters, "<size=90>Hunt {0} &lt;now");
}

TEST_F(GuildByTaps, ALeaderFindsTheApplicantsBadgeOnEntering) {
  ArriveInTown();
  EnterGuild();
  FoundGuildThatApproves();
  EXPECT_FALSE(person->Sees("m_applicantsNotice"));
  // The player is out of the guild while the applicants come, so the badge must be found by
  // entering and not by staying.
  Back();
  Pass(TimeSpan::FromMinutes(2));
  EnterGuild();
  EXPECT_TRUE(person->Sees("m_applicantsNotice"));
}

TEST_F(GuildByTaps, PlayersWhoHaveWalkedInAreInTheListAsSoonAsTheyAreCounted) {
  ArriveInTown();
  EnterGuild();
  Tap("m_buttonCreate");
  Tap("m_buttonName");
  Write("Owls");
  Tap("m_createOn");
  // The members are looked at once early on, so that a list kept from then would be shorter than
  // the count after the 40 seconds.
  Tap("m_buttonInfo");
  Back();
  Back();
  Pass(TimeSpan::FromSeconds(40));
  EnterGuild();
  const GuildInfo& guild = *MyGuild().GuildInfo;
  EXPECT_GT(guild.MemberCount, 1);
  EXPECT_EQ(std::ssize(*MyGuild().GetGuildUserInfoList(guild.UID)), guild.MemberCount);
}

TEST_F(GuildByTaps, APlayerWhoWasSentAwayMeanwhileGetsTheJoinScreen) {
  ArriveInTown();
  // The client believes in a guild that the server does not know, and still holds an applicant
  // from it. Entering must clear both, or the town would keep showing a notice.
  Player().GuildUserInfo->GuildUID = "gone";
  MyGuild().JoinRquestPlayerList = {MakeRef<PlayerInfo>()};
  EnterGuild();
  EXPECT_TRUE(Ui().IsOpen(UIType::kGuildJoin) && person->Sees("Earlyish"));
  EXPECT_FALSE(MyGuild().HasGuild() || IsNoticeOn("Guild"));
}

TEST_F(GuildByTaps, TheGuildIsLockedOneStageEarlier) {
  ArriveInTown(kStageThatOpensGuilds - 1);
  EnterGuild();
  EXPECT_FALSE(Ui().IsOpen(UIType::kGuildJoin));
}

}  // namespace
