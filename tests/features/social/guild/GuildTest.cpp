/*
 * Tests the guild screens: searching, joining and founding a guild, its members, settings and
 * mail, the message board and the rankings. Tests inside a guild begin with OpenGuildAs or
 * OpenMembersAs, which fill MyGuild() directly and then open the screen. From there the answers of
 * the fake server change that state, and the tests check what is drawn and what was asked. Several
 * move the clock by 61 seconds, since lists younger than a minute are shown again without a
 * request.
 */
#include <gmock/gmock.h>

#include "engine/draw/RichText.h"
#include "features/social/SocialTest.h"
#include "features/social/guild/UIGuild.h"
#include "features/social/guild/UIGuildEmblemItem.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Post.h"
#include "ui/routes/GuildRoutes.h"

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;
using enum MessageType;

namespace {

// Guilds of level 1, 2 and 3 have room for 5, 6 and 7 members, and open 3, 5 and 8 emblems.
class GuildTest : public SocialTest {
 protected:
  GuildTest() {
    EditPlayer().GuildUserInfo = MakeRef(GuildUserInfo{.UID = "me", .GuildPosition = GuildPosition::Member});
    EditPlayer().GuildJoinRequestCountInfo = MakeRef<CountInfo>();
    // Screens::Ask is shared by the whole program. Here it opens the real popup, and the
    // destructor puts an empty function in its place so that nothing calls into a UI that is gone.
    Screens::Ask = [](MessageSettings popup) { Ui().Ask(std::move(popup)); };
  }
  ~GuildTest() override {
    Screens::Ask = [](const MessageSettings&) {};
  }

  // The uid is the name too.
  static Ref<GuildInfo> SomeGuild(const std::string& uid) {
    // The numbers matter to the tests: 250 of the 500 experience points of level 1 fill half the
    // gauge, and level 5 is the middle one of the allowed restrictions 1, 5 and 9.
    return MakeRef(GuildInfo{.UID = uid,
                             .Name = uid,
                             .Notice = "Hoot",
                             .Level = 1,
                             .Exp = 250,
                             .EmbelmIndex = 2,
                             .MemberCount = 1,
                             .JoinType = GuildJoinType::Approve,
                             .RestrictionAccountLevel = 5,
                             .MemberUIDs = {"ann"}});
  }
  static GuildUserInfoListResult MembersOfOwls(const std::vector<std::string>& uids) {
    GuildUserInfoListResult answer{.playerInfoList = Everybody(uids)};
    for (const std::string& uid : uids) {
      // These entries are in the order of the uids, so a test can change a member's position by
      // the index of the uid it passed.
      answer.GuildUserInfoList.push_back(
          MakeRef(GuildUserInfo{.UID = uid, .GuildUID = "Owls", .GuildPosition = GuildPosition::Member}));
    }
    return answer;
  }

  // The guild "Owls" has the members "ann" and "me".
  void OpenGuildAs(GuildPosition position) {
    MyGuild().GuildInfo = SomeGuild("Owls");
    // No leader is set here, because the next line writes the wanted position.
    MyGuild().InitGuildUserInfos(MyGuild().GuildInfo, /*isLeader=*/false);
    Player().GuildUserInfo->GuildPosition = position;
    const auto members = MembersOfOwls({"ann", "me"});
    MyGuild().UpdateGuildUserInfos("Owls", members.playerInfoList, members.GuildUserInfoList);
    // Without this the info panel would fetch the members just put in, and tests that queue no
    // answer for it would fail.
    MyGuild().IsGuildUserListForceUpdate = false;
    Open(UIType::kGuild);
  }
  void OpenMembersAs(GuildPosition position, const std::vector<std::string>& applicants = {}) {
    OpenGuildAs(position);
    // Leaders and elders also fetch the applicants when the panel opens. A plain member doesn't,
    // and an answer queued for one would be left over for the next request.
    if (position != GuildPosition::Member)
      Server->Answers(GuildJoinUserListResult{.PlayerList = Everybody(applicants)});
    Tap("m_buttonInfo");
    TakeRequests();
  }
  // Draws the panel again after a test has changed the guild behind its back.
  void RedrawMembers() { Ui().Get<UIGuild>()->OnPanel(UIGuild::GuildPanelEnum::kInfo); }
  void OpenJoinScreen(const Guilds& recommended = {}) {
    Ui().Open(GuildJoinRoute{.Recommended = recommended});
    person.Wait(0.5F);
  }
  // Replaces the text of the field in front, and confirms it.
  void Write(std::string_view text) {
    // A popup may hold several fields, of which the first visible one is taken, so one has to be
    // visible.
    const auto fields = Ui().GetCurrentPopup()->GetNode().GetAllBelow<InputField>();
    (*std::ranges::find_if(fields, &InputField::IsVisible))->SetText(text);
    // Gives the popup a frame to notice the text before its confirm button is tapped.
    person.NextFrame();
    Tap("m_okOn");
  }
  bool SeesPlainly(std::string_view text) {
    // A plain label shows tags as typed letters, so a player's text can't style the screen.
    return person.Sees(text) && person.Find(text).Get<engine::Label>()->Style().Plain;
  }
};

// --- Without a guild

TEST_F(GuildTest, GuildsAreSearchedByTheirIdAndALevelBeyondTheTableCountsAsTheLast) {
  OpenJoinScreen();
  EXPECT_TRUE(SeesText("ui_guild_none_found"));
  Tap("m_buttonSearch");
  EXPECT_TRUE(SeesText("ui_guild_search_placeholder"));
  EXPECT_THAT(TakeRequests(), IsEmpty());

  const auto full = SomeGuild("<b>Full");
  full->MemberCount = 5;
  const auto newer = SomeGuild("Newer");
  // The table ends at level 3, so level 9 gets that row's limit and shows 1/7. The other guild is
  // full with 5 of 5, and its count is coloured.
  newer->Level = 9;
  Server->Answers(GuildSearchResult{.SearchResultList = {full, newer}});
  Tap("m_searchField");
  person.Type("G42");
  Tap("m_buttonSearch");
  EXPECT_EQ(Sent<GuildSearchRequest>()->GuildCSID, "G42");
  EXPECT_THAT(TextsOf("m_textMembers"), ElementsAre("<color=#FF8200>5</color>/5", "1/7"));
  EXPECT_TRUE(SeesPlainly("<b>Full"));
  EXPECT_FALSE(SeesText("ui_guild_none_found"));
}

TEST_F(GuildTest, AnApplicationThatWaitsLeavesThePlayerWithoutAGuild) {
  OpenJoinScreen({SomeGuild("Owls")});
  Server->Answers(MembersOfOwls({"ann"}));
  Tap("UIGuildInfoItem");
  EXPECT_THAT(TextsOf("m_textNickName"), ElementsAre("ann"));
  // A result without a guild means that the leader still has to decide.
  Server->Answers(GuildJoinResult{});
  Tap("m_joinGo");
  EXPECT_TRUE(SeesText("ui_guild_join_application_pending"));
  EXPECT_FALSE(MyGuild().HasGuild() || Ui().IsOpen(UIType::kGuild));
  Tap("m_buttonOk");
  TakeRequests();

  *EditPlayer().GuildJoinRequestCountInfo = {.LastCheckTime = Now(), .Count = 2};
  // Two applications have been counted today, which is the daily limit, so the next is turned down
  // without a request.
  Tap("UIGuildInfoItem");
  Tap("m_joinGo");
  EXPECT_TRUE(SeesText("ui_guild_join_application_limit_today"));
  EXPECT_THAT(TakeRequests(), IsEmpty()) << "the members are less than a minute old";
}

TEST_F(GuildTest, FoundingNeedsTheWaitANameAndMoreCashThanItCosts) {
  Give(ItemID::Cash, 300);
  Player().GuildUserInfo->JoinDateTime = Now() - TimeSpan::FromHours(23);
  OpenJoinScreen();
  Tap("m_buttonCreate");
  EXPECT_TRUE(SeesText("ui_guild_join_application_waiting"));
  // Exactly 24 hours after the last joining the wait is over; 23 were too few.
  Player().GuildUserInfo->JoinDateTime = Now() - TimeSpan::FromHours(24);
  Tap("m_buttonCreate");
  Tap("m_buttonName");
  Write("Owls");
  // The price is 300 and the player has exactly that, which isn't enough. One more is needed, and
  // after founding that one is left.
  EXPECT_FALSE(person.Sees("m_createOn"));

  Back();
  Give(ItemID::Cash, 1);
  Tap("m_buttonCreate");
  EXPECT_FALSE(person.Sees("m_createOn")) << "the name was dropped with the popup";
  Tap("m_buttonName");
  Write("Owls");
  Tap("m_previousJoinType");
  // The choices go round: the step before level 1 is level 9.
  Tap("m_previousLevel");
  Server->Answers(GuildCreateResult{.GuildInfo = SomeGuild("Owls")});
  Tap("m_createOn");
  const auto sent = Sent<GuildCreateRequest>();
  EXPECT_EQ(sent->Name, "Owls");
  EXPECT_EQ(sent->Notice, Texts().GetString("ui_guild_notice_placeholder"));
  // Untouched choices are sent with their defaults: the first emblem, and the placeholder as the
  // notice.
  EXPECT_EQ(sent->GuildEmblemIndex, 1);
  EXPECT_EQ(sent->JoinType, GuildJoinType::Prevent);
  EXPECT_EQ(sent->RestrictionAccountLevel, 9);
  EXPECT_EQ(Player().Cash(), 1);
  EXPECT_EQ(Player().GuildUserInfo->GuildPosition, GuildPosition::Leader);
  EXPECT_TRUE(Ui().IsOpen(UIType::kGuild) && !Ui().IsOpen(UIType::kGuildJoin));
}

// --- Members and settings

TEST_F(GuildTest, EachPositionHasItsOwnButtons) {
  const struct {
    GuildPosition Position;
    const char* Buttons;  // settings, applicants, mail, leave, disband
  } cases[] = {{GuildPosition::Member, "---x-"}, {GuildPosition::Elder, "-xxx-"}, {GuildPosition::Leader, "xxx-x"}};
  for (const auto& [position, expected] : cases) {
    OpenMembersAs(position);
    std::string buttons;
    // Writes one sign for each button in the order of the array, so a case reads as a row of five.
    for (int i = 0; i < 5; ++i) buttons += person.Sees(Format("m_buttonGos[{0}]", i)) ? 'x' : '-';
    EXPECT_EQ(buttons, expected);
    Tap("m_members/Content/UIGuildUserInfoItem");
    EXPECT_EQ(person.Sees("m_buttonKick"), position == GuildPosition::Leader);
    Back();
  }
}

TEST_F(GuildTest, AMemberWhoWasHandedTheLeadMeanwhileGetsItsButtonsAndTheGuildAsItIsNow) {
  OpenGuildAs(GuildPosition::Member);
  Clock::Advance(TimeSpan::FromSeconds(61));
  auto members = MembersOfOwls({"me", "ann"});
  members.GuildUserInfoList[0]->GuildPosition = GuildPosition::Leader;
  // A copy, so that the new name can reach the screen only through the server's answer and not
  // through the shared object.
  const auto renamed = MakeRef<GuildInfo>(*MyGuild().GuildInfo);
  renamed->Name = "Larks";
  // Answers are used up in the order of the requests. The changed position makes the screen fetch
  // the guild again, and as a leader the player then asks for the applicants too.
  Server->Answers(members).Answers(GuildInfoResult{.GuildInfo = renamed}).Answers(GuildJoinUserListResult{});
  Tap("m_buttonInfo");
  EXPECT_TRUE(person.Sees("Disband") && person.Sees("Larks"));
  EXPECT_FALSE(person.Sees("Leave"));
}

TEST_F(GuildTest, AnElderWhoWasDismissedMeanwhileLosesHisButtonsAndTheApplicants) {
  OpenMembersAs(GuildPosition::Elder, {"a"});
  Back();
  Clock::Advance(TimeSpan::FromSeconds(61));
  // No third answer is queued: as a plain member again, the player doesn't ask for applicants, and
  // the old ones are cleared.
  Server->Answers(MembersOfOwls({"ann", "me"})).Answers(GuildInfoResult{.GuildInfo = MyGuild().GuildInfo});
  Tap("m_buttonInfo");
  EXPECT_TRUE(person.Sees("Leave"));
  EXPECT_FALSE(person.Sees("Guild mail"));
  EXPECT_THAT(MyGuild().JoinRquestPlayerList, IsEmpty());
}

TEST_F(GuildTest, TheMemberCountFollowsTheList) {
  OpenGuildAs(GuildPosition::Member);
  Clock::Advance(TimeSpan::FromSeconds(61));
  Server->Answers(MembersOfOwls({"ann", "me", "new"}));
  Tap("m_buttonInfo");
  // The guild itself still said 1 member. The count comes from the fetched list, and since the
  // player's position is the same, the guild isn't fetched again.
  EXPECT_EQ(TextOf("m_textMembers"), "3/5");
  EXPECT_THAT(TakeRequests(), ElementsAre(kGuildUserInfoListRequest));
}

TEST_F(GuildTest, TheScreenClosesForAPlayerWhoWasSentAwayOrWhoseGuildWasDisbandedMeanwhile) {
  // In the first list the player is missing, and the second is empty. Both end the membership.
  for (const auto& members : {MembersOfOwls({"ann"}), MembersOfOwls({})}) {
    OpenGuildAs(GuildPosition::Member);
    Clock::Advance(TimeSpan::FromSeconds(61));
    Server->Answers(members).Answers(GuildInfoResult{});
    Tap("m_buttonInfo");
    EXPECT_TRUE(SeesText("ui_guild_membership_ended"));
    EXPECT_FALSE(MyGuild().HasGuild() || Ui().IsOpen(UIType::kGuild));
  }
}

TEST_F(GuildTest, TheLeaderIsToldWhenTheMemberWhomHePromotesHasLeft) {
  OpenMembersAs(GuildPosition::Leader);
  Tap("ann");
  for (const char* button : {"m_buttonElder", "m_buttonLeader"}) {
    Tap(button);
    // This refusal is shown as a member who has left. The player keeps the lead, and the member
    // list no longer counts as fresh, so that the next look fetches it.
    Server->Refuses(4201);
    Tap("m_buttonOk");
    EXPECT_TRUE(SeesText("ui_guild_member_has_left"));
    Back();
  }
  EXPECT_TRUE(MyGuild().MayDo(GuildAction::kDisband));
  EXPECT_FALSE(MyGuild().IsGuildUserListFresh("Owls"));
}

TEST_F(GuildTest, TheGaugeShowsTheExperienceAndIsFullAtTheTopLevel) {
  OpenMembersAs(GuildPosition::Member);
  EXPECT_EQ(TextOf("m_textExp"), "250/500");
  EXPECT_NEAR(person.Find("m_expGauge/m_fill").Size().X, 231.88, 0.01);
  // The top level needs no more experience, so there is no number to show and the bar takes its
  // full width, twice the half seen above.
  MyGuild().GuildInfo->Level = 3;
  RedrawMembers();
  person.NextFrame();
  EXPECT_EQ(TextOf("m_textExp"), "-");
  EXPECT_NEAR(person.Find("m_expGauge/m_fill").Size().X, 463.75, 0.01);
}

TEST_F(GuildTest, DisbandingAsksWithTheEscapedNameAndEndsTheMembership) {
  OpenMembersAs(GuildPosition::Leader, {"a"});
  // This name goes into the middle of a formatted message, where a plain label is no help, so its
  // tags have to be escaped.
  MyGuild().GuildInfo->Name = "<b>Owls";
  Tap("m_buttonGos[4]");
  EXPECT_THAT(TextOf("m_message"), HasSubstr(engine::EscapeTags("<b>Owls")));
  Tap("m_buttonOk");
  EXPECT_THAT(TakeRequests(), ElementsAre(kGuildDisbandRequest));
  EXPECT_FALSE(MyGuild().HasGuild() || Ui().IsOpen(UIType::kGuild));
  EXPECT_THAT(MyGuild().JoinRquestPlayerList, IsEmpty());
}

TEST_F(GuildTest, AnApplicantWhoCouldNotBeAcceptedGoesOnWaiting) {
  OpenMembersAs(GuildPosition::Elder, {"a", "b", "c"});
  Tap("m_buttonGos[1]");
  Server->Answers(GuildJoinAcceptResult{.FailedList = {"b"}});
  Tap("m_buttonAcceptAll");
  EXPECT_THAT(Sent<GuildJoinAcceptRequest>()->UserUIDList, ElementsAre("a", "b", "c"));
  EXPECT_THAT(TextOf("m_textApplications"), HasSubstr(" 1"));
  // The two members plus a and c make 4. b was refused by the server, so b isn't counted and
  // remains as the one applicant.
  EXPECT_EQ(MyGuild().GuildInfo->MemberCount, 4);
  EXPECT_TRUE(SeesText("ui_guild_application_ended"));

  auto members = MembersOfOwls({"ann", "me", "a", "c"});
  // Index 1 is "me". MembersOfOwls makes everybody a plain member, which would take the player's
  // rights away when this list arrives.
  members.GuildUserInfoList[1]->GuildPosition = GuildPosition::Elder;
  Server->Answers(members);
  // Closing the popup after an answer fetches the members again, hence the list queued just
  // before.
  Back();
  EXPECT_THAT(TextsOf("m_textNickName"), ElementsAre("ann", "me", "a", "c"));
  TakeRequests();

  // A fifth member fills the guild on the client without a request to the server.
  MyGuild().AcceptJoinRequests({"fifth"}, {});
  Tap("m_buttonGos[1]");
  EXPECT_FALSE(person.Sees("m_buttonAcceptAll") || person.Sees("m_buttonRefuseAll")) << "the guild is full";
  Back();
  EXPECT_THAT(TakeRequests(), IsEmpty()) << "nothing was answered";

  Tap("m_buttonGos[1]");
  // When a single applicant fails because the guild is full, the message speaks of the member
  // limit.
  Server->Answers(GuildJoinAcceptResult{.FailedList = {"b"}});
  Tap("m_buttonAccept");
  EXPECT_TRUE(SeesText("ui_guild_join_application_limit_member"));
  TakeRequests();
  Server->Answers(GuildJoinAcceptResult{});
  Tap("m_buttonRefuse");
  EXPECT_FALSE(Sent<GuildJoinAcceptRequest>()->IsAccept);
  EXPECT_TRUE(SeesText("ui_guild_no_applicants"));
}

TEST_F(GuildTest, ARenameIsPaidAndSentAtOnceWithoutTheOtherEdits) {
  Give(ItemID::Cash, 150);
  OpenMembersAs(GuildPosition::Leader);
  Tap("m_buttonGos[0]");
  Tap("m_nextJoinType");
  Tap("m_buttonName");
  Write("Larks");
  EXPECT_EQ(Sent<GuildInfoChangeRequest>()->Name, "Larks");
  // The join type changed above isn't confirmed yet, so the rename goes out with the old one. The
  // name costs 100 of the 150.
  EXPECT_EQ(Sent<GuildInfoChangeRequest>()->JoinType, GuildJoinType::Approve);
  EXPECT_EQ(Player().GuildName, "Larks");
  EXPECT_EQ(Player().Cash(), 50);
  TakeRequests();

  // Takes the join type back to what it was, so confirming finds no difference, sends nothing and
  // just closes the popup.
  Tap("m_previousJoinType");
  Tap("OK");
  EXPECT_THAT(TakeRequests(), IsEmpty()) << "nothing else has changed";
  EXPECT_FALSE(Ui().IsPopupOpened());

  Tap("m_buttonGos[0]");
  // From 5 the first step leads to 9 and the second goes round to 1. Like the notice, this costs
  // nothing.
  Tap("m_nextLevel");
  Tap("m_nextLevel");
  Tap("m_buttonNotice");
  Write("<i>Early");
  Tap("OK");
  EXPECT_EQ(Sent<GuildInfoChangeRequest>()->RestrictionAccountLevel, 1);
  EXPECT_EQ(TextOf("m_textRequiredLevel"), "1");
  EXPECT_TRUE(SeesPlainly("<i>Early"));
  EXPECT_EQ(Player().Cash(), 50);
}

TEST_F(GuildTest, OnlyEmblemsThatTheGuildsLevelOpensCanBeChosen) {
  OpenMembersAs(GuildPosition::Leader);
  // Index 0 stands for no emblem, so none may carry the check mark.
  MyGuild().GuildInfo->EmbelmIndex = 0;
  MyGuild().GuildInfo->Notice = {};
  Tap("m_buttonGos[0]");
  Tap("m_buttonEmblem");
  EXPECT_FALSE(person.Sees("m_checkGo"));
  const auto items = person.Find("m_emblemPopup").GetAllBelow<UIGuildEmblemItem>();
  ASSERT_EQ(items.size(), 12U);
  std::string levels;
  // The last character of an item's label is the level that opens it. Three open at level 1, two
  // more at level 2, and the rest show 3, including the last four, which the table doesn't reach.
  for (const auto* item : items) levels += item->GetNode().GetAllBelow<engine::Label>()[0]->GetText().back();
  EXPECT_EQ(levels, "111223333333");

  // The indexes start at 0 but emblems at 1. The first tap picks emblem 3; the second hits emblem
  // 4, which needs level 2, and leaves the choice as it was.
  for (const std::size_t index : {2U, 3U}) person.TapAt(items[index]->GetNode().WorldRect().Center());
  Tap("m_buttonChoose");
  Tap("OK");
  EXPECT_EQ(Sent<GuildInfoChangeRequest>()->GuildEmblemIndex, 3);
  EXPECT_EQ(Sent<GuildInfoChangeRequest>()->Notice, Texts().GetString("ui_guild_notice_placeholder"))
      << "no server takes an empty one";
  EXPECT_EQ(Player().GuildEmblemIndex, 3);
}

TEST_F(GuildTest, TheDaysLastMailIsSentAndTheNextRefused) {
  OpenMembersAs(GuildPosition::Elder);
  Tap("m_buttonGos[2]");
  // Sending a mail is followed by a request for the player's own post, which takes the second
  // answer.
  Server->Answers(GuildSendPostResult{}).Answers(PostDataRequestMessage::Result{});
  Write("Hunt tonight");
  EXPECT_EQ(Sent<GuildSendPostRequest>()->Message, "Hunt tonight");
  TakeRequests();
  Tap("m_buttonGos[2]");
  Write("And tomorrow");
  // GuildPostDailyMax is 1, so the second mail is stopped before it is sent.
  EXPECT_TRUE(SeesText("ui_guild_messageboard_error_limit"));
  EXPECT_THAT(TakeRequests(), IsEmpty());
}

// --- Message board

TEST_F(GuildTest, TheBoardShowsWritersAgesAndTypedTagsAndKeepsTheDailyLimit) {
  OpenGuildAs(GuildPosition::Member);
  const auto written = [](const char* uid, int daysAgo) {
    // A message carries no time of writing. Its age follows from the expiry, 7 days after it was
    // written: one from 3 days ago expires in 4.
    return MakeRef(
        GuildBoardMessageInfo{.UID = uid, .Message = "Hi", .ExpiredTime = Now() + TimeSpan::FromDays(7 - daysAgo)});
  };
  Server->Answers(GuildMessageBoardListResult{.GuildBoardMessageInfoList = {written("gone", 3), written("ann", 2)}});
  Tap("m_buttonBoard");
  Tap("m_buttonWrite");
  Write("<color=red>hi");
  EXPECT_TRUE(SeesPlainly("<color=red>hi"));
  // "gone" is no longer a member, so there is no name to show for it. The player's new message is
  // added at the end.
  EXPECT_THAT(TextsOf("m_textNickName"), ElementsAre(Texts().GetString("ui_character_unknown_name"), "ann", "me"));
  EXPECT_THAT(TextsOf("m_textAge"), ElementsAre(HasSubstr("3"), HasSubstr("2"), "<color=#3CFF00>just now"));
  EXPECT_TRUE(person.Sees("m_myMessage"));

  Tap("m_buttonWrite");
  // The server may refuse although the client still counts one message as left. The text then
  // isn't added, and the board stays at 3.
  Server->Refuses(4015);
  Write("Too much");
  EXPECT_EQ(TextOf("m_message"), Texts().GetString("ui_guild_messageboard_error_limit"));
  EXPECT_EQ(MyGuild().GuildBoardMessageInfoList.size(), 3U);
  Back();
  // The writing popup is still open behind the message, so this can send at once. It is the second
  // message of the day, after which the button no longer opens the popup.
  Write("The second");
  Tap("m_buttonWrite");
  EXPECT_FALSE(Ui().IsPopupOpened());
}

TEST_F(GuildTest, ATapBesideAMessageDoesNotLoseIt) {
  OpenGuildAs(GuildPosition::Member);
  Server->Answers(GuildMessageBoardListResult{});
  Tap("m_buttonBoard");
  Tap("m_buttonWrite");
  Tap("m_inputField");
  person.Type("Hunt tonight");
  // A tap outside the popup closes it, but the draft is kept for the next opening and dropped once
  // it is sent.
  person.TapAt({0, 600});
  person.Wait(0.5F);
  EXPECT_FALSE(Ui().IsPopupOpened());
  Tap("m_buttonWrite");
  Tap("m_okOn");
  EXPECT_EQ(Sent<GuildAddMessageRequest>()->Message, "Hunt tonight");
  Tap("m_buttonWrite");
  EXPECT_FALSE(person.Sees("m_okOn")) << "the next one begins empty";
}

TEST_F(GuildTest, ALongBoardOpensAtItsNewestMessage) {
  OpenGuildAs(GuildPosition::Member);
  GuildMessageBoardListResult answer;
  for (int i = 1; i <= 30; ++i) {
    // More messages than fit on the screen, so the last one can be tapped only if the board has
    // scrolled to its end.
    answer.GuildBoardMessageInfoList.push_back(
        MakeRef(GuildBoardMessageInfo{.UID = "ann", .Message = std::to_string(i), .ExpiredTime = Now()}));
  }
  Server->Answers(answer);
  Tap("m_buttonBoard");
  EXPECT_NO_THROW(person.Tap("30"));
}

// --- Leader board

TEST_F(GuildTest, WithoutAHuntThereIsNoLeaderBoardAndNoHuntPanel) {
  OpenGuildAs(GuildPosition::Member);
  for (const char* button : {"m_buttonLeaderBoard", "m_buttonHunt"}) {
    // An empty result means that no hunt is running. The button then shows a toast and leaves the
    // player on the same screen.
    Server->Answers(GuildHuntInfoResult{});
    Tap(button);
    EXPECT_THAT(TakeRequests(), ElementsAre(kGuildHuntInfoRequest));
    EXPECT_TRUE(SeesText("mn_subcampaign_toast_01") && person.Sees(button));
  }
}

TEST_F(GuildTest, BothRankingsAreSortedByDamageAndKeptForAMinute) {
  OpenGuildAs(GuildPosition::Member);
  const Guilds guilds{SomeGuild("Weak"), SomeGuild("Strong")};
  guilds[0]->TotalDamage = 10;
  guilds[1]->TotalDamage = 900;
  guilds[1]->IsDisband = true;
  Server->Answers(GuildHuntInfoResult{.GuildHuntInfos = {MakeRef(GuildHuntInfo{.HuntID = 1})}});
  // The rank -1 says that the player's guild has none, so its own row below the ranking shows a
  // dash for rank and damage.
  Server->Answers(GuildHuntRankingResult{.GuildInfoList = guilds, .MyGuildRank = -1});
  Tap("m_buttonLeaderBoard");
  EXPECT_THAT(TextsOf("m_textName"), ElementsAre("Strong", "Weak", "Owls"));
  EXPECT_THAT(TextsOf("m_textDamage"), ElementsAre("900", "10", "-"));
  EXPECT_THAT(TextsOf("m_textRank"), ElementsAre("-"));

  const auto play = [](const char* uid, int damage) {
    return MakeRef(GuildHuntPlayInfo{.UID = uid, .Damage = damage});
  };
  Server->Answers(GuildHuntUserRankingResult{.GuildHuntInfoList = {play("ann", 7)}});
  Tap("m_tabMembers");
  // The player hasn't played, so the ranking holds ann alone and the 0 is from the player's own
  // row.
  EXPECT_THAT(TextsOf("m_textDamage"), ElementsAre("7", "0"));
  TakeRequests();
  Tap("m_tabGuilds");
  // This guild was disbanded, so its details aren't asked for and the message comes at once.
  Tap("Strong");
  EXPECT_TRUE(SeesText("ui_guild_search_not_found"));
  Tap("m_tabMembers");
  EXPECT_THAT(TakeRequests(), IsEmpty());

  Clock::Advance(TimeSpan::FromSeconds(61));
  Server->Answers(GuildHuntUserRankingResult{.GuildHuntInfoList = {play("ann", 7), play("me", 8)}});
  Tap("m_tabMembers");
  // The player appears twice: first in the ranking with 8 damage, and again in the row of their
  // own beneath it.
  EXPECT_THAT(TextsOf("m_textNickName"), ElementsAre("me", "ann", "me"));
  EXPECT_THAT(TextsOf("m_textDamage"), ElementsAre("8", "7", "8"));
}

}  // namespace
