/*
 * Checks guilds from their founding to their end: settings, positions, applications, the message
 * board, mail, and hunts with their rankings and seasons. RealGuild works with three guests in an
 * otherwise empty world, SimulatedGuilds with the players and guilds that the server plays itself.
 * Guests act through requests, while cash, level and campaign progress are written straight into
 * the stored accounts. Much of what happens hangs on the clock, so the order of advances and
 * requests in a test matters.
 */
#include <map>
#include <vector>

#include "gamedata/tables/GuildHuntRewardData.h"
#include "model/GuildRules.h"
#include "standin/GuestsTest.h"
#include "support/TempFolder.h"

using namespace game;
using namespace protocol;
using Reason = RequestErrorType;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

namespace {

class GuildGuests : public GuestsTest {
 protected:
  static constexpr std::int32_t kHunt = 1;

  static Text Uid(const Guest& player) { return player.Session.UID; }
  // Valid in each field, so a test can spoil one and know what was refused.
  static GuildCreateRequest Settings(GuildJoinType type = GuildJoinType::Nocondition) {
    return {.GuildEmblemIndex = 2, .Name = "Owls", .Notice = "Hoo", .RestrictionAccountLevel = 1, .JoinType = type};
  }
  // Carries the same five fields over, so founding and changing can be tested with the same
  // values.
  static GuildInfoChangeRequest ChangeTo(const GuildCreateRequest& to) {
    return {to.GuildEmblemIndex, to.Name, to.Notice, to.RestrictionAccountLevel, to.JoinType};
  }
  // Takes the server as a parameter because the restart test builds its own, outside the fixtures.
  // The account must already hold a cash entry.
  static void SetCash(GameServer& server, const char* id, std::int64_t count) {
    server.Change(id, [count](server::Account& account) {
      FindBy(account.Player->ItemInfos, &ItemInfo::ItemID, std::int32_t{ItemID::Cash})->Count = count;
    });
  }
  static std::int64_t CashOf(Guest& player) {
    return FindBy(player.Login()->ItemInfos, &ItemInfo::ItemID, std::int32_t{ItemID::Cash})->Count;
  }
  static Ref<GuildInfo> GuildOf(Guest& player) { return player.Get(GuildInfoRequest())->GuildInfo; }
  static Ref<GuildUserInfo> MembershipOf(Guest& player) { return player.Get(GuildUserInfoRequest())->GuildUserInfo; }
  static Uids Applicants(Guest& player) { return UidsOf(player.Get(GuildJoinUserListRequest())->PlayerList); }
  static Uids RecommendedGuilds(Guest& player) { return UidsOf(player.Get(GuildRecommendRequest())->GuildInfoList); }
  static auto Board(Guest& player) { return player.Get(GuildMessageBoardListRequest())->GuildBoardMessageInfoList; }

  static Ref<GuildHuntInfo> Season(Guest& player) { return player.Get(GuildHuntInfoRequest())->GuildHuntInfos[0]; }
  // Asks for the current season first, so after a season has ended the list is that of the new
  // one.
  static auto Plays(Guest& player, const Text& guild) {
    return player.Get(GuildHuntListRequest{guild, kHunt, Season(player)->SeasonID})->HuntList;
  }
  // Starts a hunt and fills in its outcome without reporting it, so a test can finish it later or
  // spoil the log. The damage that the boss has taken is what the hunt counts.
  static Ref<PlayLogInfo> StartHunt(Guest& player, std::int32_t damage) {
    const auto log = player.Get(GuildHuntStartRequest{.GuildHuntID = kHunt})->PlayLog;
    const auto boss = MakeRef(PlayLogGameCharacterInfo{.DamageTaken = damage});
    log->Enemy = MakeRef(PlayLogUserInfo{.GameCharacterLogInfoList = {boss}});
    log->IsPlayerWin = true;
    return log;
  }
  static auto Hunt(Guest& player, std::int32_t damage) {
    return player.Get(GuildHuntFinishRequest{StartHunt(player, damage)});
  }
};

// Ann leads an open guild, Bob is a member, and Cid has no guild. Nobody else is in the world.
class RealGuild : public GuildGuests {
 protected:
  // Founding has a price, so the cash must be there first. The guild is open, so Bob becomes a
  // member at once and needs no approval.
  RealGuild() {
    SetCash(Server, "ann", 1000);
    SetCash(Server, "cid", 1000);
    Owls = Ann.Get(GuildCreateRequest(Settings()))->GuildInfo->UID;
    Bob.Get(GuildJoinRequest{Owls});
  }
  // Sends the name unchanged, so switching to approval does not cost the price of a new name.
  void AskForApproval() { Ann.Get(ChangeTo(Settings(GuildJoinType::Approve))); }
  void Wait() { Clock::Advance(TimeSpan::FromHours(Constants.GuildJoinWaitTime)); }

  GameServer Server{SampleGame()};
  Guest Ann = Newcomer(Server, "ann");
  Guest Bob = Newcomer(Server, "bob");
  Guest Cid = Newcomer(Server, "cid");
  Text Owls;
};

TEST_F(RealGuild, FoundingNeedsMoreThanThePriceAndFitSettings) {
  // Each function spoils one field of valid settings. The names have one and nine characters or
  // contain markup, and the notice is empty or has 81 characters.
  const std::function<void(GuildCreateRequest&)> mistakes[] = {
      [](auto& request) { request.Name = "A"; },
      [](auto& request) { request.Name = "NineChars"; },
      [](auto& request) { request.Name = "<b>Hi"; },
      [](auto& request) { request.Notice = ""; },
      [](auto& request) { request.Notice = std::string(81, 'x'); },
      [](auto& request) { request.GuildEmblemIndex = 0; },
      [](auto& request) { request.GuildEmblemIndex = 5; },
      [](auto& request) { request.RestrictionAccountLevel = 2; },
      [](auto& request) { request.JoinType = {}; },
  };
  for (const auto& mistake : mistakes) {
    GuildCreateRequest request = Settings();
    mistake(request);
    // The difference of the two addresses is the index of the mistake, which names the failing
    // case.
    EXPECT_EQ(Cid.Ask(request), Reason::kGuildUpdateFailed) << &mistake - mistakes;
    EXPECT_EQ(Ann.Ask(ChangeTo(request)), Reason::kGuildUpdateFailed) << &mistake - mistakes;
  }
  EXPECT_EQ(CashOf(Cid), 1000);
  EXPECT_EQ(CashOf(Ann), 1000 - Constants.GuildCreatePrice);
  // These settings are valid, so what is refused is the second guild.
  EXPECT_EQ(Ann.Ask(Settings()), Reason::kGuildJoinAlreadyGuildMember);

  // Having exactly the price is not enough; one more is needed.
  SetCash(Server, "cid", Constants.GuildCreatePrice);
  EXPECT_EQ(Cid.Ask(Settings()), Reason::kUserCashNotEnough);
  SetCash(Server, "cid", Constants.GuildCreatePrice + 1);
  EXPECT_NE(Cid.Get(Settings())->GuildInfo->UID, Owls);
}

TEST_F(RealGuild, OnlyANewNameCostsAndEveryProfileShowsIt) {
  GuildCreateRequest settings = Settings();
  settings.GuildEmblemIndex = 4;
  const std::int64_t before = CashOf(Ann);
  // A new emblem under the old name is free.
  Ann.Get(ChangeTo(settings));
  EXPECT_EQ(CashOf(Ann), before);
  settings.Name = "Larks";
  Ann.Get(ChangeTo(settings));
  EXPECT_EQ(CashOf(Ann), before - Constants.GuildNameChangePrice);
  // Bob sent nothing himself; his profile follows the guild's settings, both in his own login and
  // on the card that Cid sees.
  EXPECT_EQ(Bob.Login()->GuildName, "Larks");
  EXPECT_EQ(Card(Cid, Uid(Bob))->GuildEmblemIndex, 4);
}

TEST_F(RealGuild, EachPositionMayDoOnlyWhatItsButtonsOffer) {
  // Run twice, with Bob as a member and then as an elder, because these five actions stay with the
  // leader in both cases.
  const auto expectNoLeader = [&] {
    EXPECT_EQ(Bob.Ask(ChangeTo(Settings())), Reason::kGuildUserPositionError);
    EXPECT_EQ(Bob.Ask(GuildDisbandRequest()), Reason::kGuildUserPositionError);
    EXPECT_EQ(Bob.Ask(GuildUserKickRequest{Uid(Ann)}), Reason::kGuildUserPositionError);
    EXPECT_EQ(Bob.Ask(GuildElderAppointRequest{Uid(Ann), false}), Reason::kGuildUserPositionError);
    EXPECT_EQ(Bob.Ask(GuildLeaderDelegateRequest{Uid(Ann)}), Reason::kGuildUserPositionError);
  };
  // Needed for Cid's request to wait in the list instead of making Cid a member at once.
  AskForApproval();
  Cid.Get(GuildJoinRequest{Owls});
  expectNoLeader();
  EXPECT_EQ(Bob.Ask(GuildSendPostRequest{"Hello"}), Reason::kGuildUserPositionError);
  EXPECT_EQ(Bob.Ask(GuildJoinAcceptRequest{{Uid(Cid)}, true}), Reason::kGuildUserPositionError);
  // A plain member gets a good answer with an empty list, not an error.
  EXPECT_THAT(Applicants(Bob), IsEmpty());

  Ann.Get(GuildElderAppointRequest{Uid(Bob), true});
  expectNoLeader();
  Bob.Get(GuildSendPostRequest{"Hello"});
  EXPECT_THAT(Applicants(Bob), ElementsAre(Uid(Cid)));

  // The leader can neither leave nor be kicked, not even by their own hand. The position has to be
  // handed over first.
  EXPECT_EQ(Ann.Ask(GuildLeaveRequest()), Reason::kGuildUserPositionError);
  EXPECT_EQ(Ann.Ask(GuildUserKickRequest{Uid(Ann)}), Reason::kGuildUserPositionError);
  Ann.Get(GuildLeaderDelegateRequest{Uid(Bob)});
  EXPECT_EQ(MembershipOf(Ann)->GuildPosition, GuildPosition::Member);
  // Bob joined after Ann but stands first, because he is the leader now. Ann has become a plain
  // member, not an elder.
  EXPECT_THAT(UidsOf(Cid.Get(GuildUserInfoListRequest{Owls})->GuildUserInfoList), ElementsAre(Uid(Bob), Uid(Ann)));
}

TEST_F(RealGuild, ALeaderHasNoSayOverTheMembersOfAnotherGuild) {
  // Cid leads a guild of their own, so the position is right and the refusal is about Bob, who is
  // not in it.
  Cid.Get(Settings());
  EXPECT_EQ(Cid.Ask(GuildUserKickRequest{Uid(Bob)}), Reason::kGuildManagementKickUserInvalidID);
  EXPECT_EQ(Cid.Ask(GuildElderAppointRequest{Uid(Bob), true}), Reason::kGuildManagementKickUserInvalidID);
  EXPECT_EQ(Cid.Ask(GuildLeaderDelegateRequest{Uid(Bob)}), Reason::kGuildManagementKickUserInvalidID);
  // Accepting takes a list, so the request itself is good, and Bob, who never applied, is named as
  // failed.
  EXPECT_THAT(Cid.Get(GuildJoinAcceptRequest{{Uid(Bob)}, true})->FailedList, SizeIs(1));
  EXPECT_EQ(MembershipOf(Bob)->GuildUID, Owls);
}

TEST_F(RealGuild, AMemberWhoWasSentAwayHasNoGuildAndWaits) {
  // Started while Bob is still a member and finished after he was sent away. He gets his reward,
  // but the hunt does not count for the guild.
  const auto battle = StartHunt(Bob, 500);
  Ann.Get(GuildUserKickRequest{Uid(Bob)});
  EXPECT_FALSE(GuildOf(Bob));
  EXPECT_THAT(Board(Bob), IsEmpty());
  EXPECT_THAT(Bob.Get(GuildHuntFinishRequest{battle})->RewardResult->ItemInfos, Not(IsEmpty()));
  EXPECT_THAT(Plays(Ann, Owls), IsEmpty());
  EXPECT_TRUE(Bob.Login()->GuildName.IsEmpty());
  // The waiting time holds for founding a guild as well as for joining one.
  EXPECT_EQ(Bob.Ask(GuildJoinRequest{Owls}), Reason::kGuildJoinNotTime);
  EXPECT_EQ(Bob.Ask(Settings()), Reason::kGuildJoinNotTime);
  Wait();
  EXPECT_EQ(Bob.Get(GuildJoinRequest{Owls})->GuildInfo->MemberCount, 2);
}

TEST_F(RealGuild, ADisbandedGuildIsNotFoundButStaysInTheRanking) {
  // Without a hunt the guild would not stand in the ranking that is checked at the end.
  Hunt(Bob, 500);
  Ann.Get(GuildDisbandRequest());
  EXPECT_TRUE(MembershipOf(Bob)->GuildUID.IsEmpty());
  EXPECT_THAT(RecommendedGuilds(Cid), IsEmpty());
  EXPECT_THAT(Cid.Get(GuildSearchRequest{Owls})->SearchResultList, IsEmpty());
  EXPECT_EQ(Cid.Ask(GuildJoinRequest{Owls}), Reason::kGuildJoinPrevent);
  EXPECT_TRUE(Cid.Get(GuildHuntRankingRequest())->GuildInfoList[0]->IsDisband);
}

TEST_F(RealGuild, ApplicationsThatDoNotFitFailAloneAndStay) {
  const int limit = GuildLevelRow(Data, 1)->MemberLimit;
  // Ann and Bob are in, and this adds limit - 3 more, which leaves one place. With a limit of 10,
  // i runs from 2 to 8, and the guild has 9 members. It must happen before approval is required,
  // so that these guests walk straight in.
  for (int i = 2; i < limit - 1; ++i) Newcomer(Server, std::to_string(i)).Get(GuildJoinRequest{Owls});
  AskForApproval();
  Guest dan = Newcomer(Server, "dan");
  // An application gets a good answer without a guild; joining an open guild returns the guild.
  EXPECT_FALSE(Cid.Get(GuildJoinRequest{Owls})->GuildInfo);
  EXPECT_EQ(Cid.Ask(GuildJoinRequest{Owls}), Reason::kGuildJoinAlreadyRequested);
  dan.Get(GuildJoinRequest{Owls});

  // Cid takes the last place. Dan is named as failed, and the application stays in the list until
  // it is declined.
  EXPECT_THAT(Ann.Get(GuildJoinAcceptRequest{{Uid(Cid), Uid(dan)}, true})->FailedList, ElementsAre(Uid(dan)));
  EXPECT_EQ(MembershipOf(Cid)->GuildUID, Owls);
  EXPECT_EQ(GuildOf(Ann)->MemberCount, limit);
  EXPECT_THAT(Applicants(Ann), ElementsAre(Uid(dan)));
  Ann.Get(GuildJoinAcceptRequest{{Uid(dan)}, false});
  EXPECT_THAT(Applicants(Ann), IsEmpty());
}

TEST_F(RealGuild, ApplicationsAreLimitedAndEndWithTimeOrWithAnotherGuild) {
  AskForApproval();
  for (int i = 0; i < Constants.GuildJoinRequestDailyMax; ++i) {
    Cid.Get(GuildJoinRequest{Owls});
    // Declining clears the list, so the next request is not refused as a repeated one. It still
    // counts towards Cid's daily limit.
    Ann.Get(GuildJoinAcceptRequest{{Uid(Cid)}, false});
  }
  EXPECT_EQ(Cid.Ask(GuildJoinRequest{Owls}), Reason::kGuildJoinRequestMax);
  // Fills the guild's list with other applicants, up to what it can receive.
  for (int i = 0; i < Constants.GuildJoinReceiveMax; ++i)
    Newcomer(Server, std::to_string(i)).Get(GuildJoinRequest{Owls});
  // Cid may apply again on the new day, so the refusal now comes from the guild's full list. The
  // others' requests must live longer than a day for this.
  Clock::Advance(TimeSpan::FromDays(1));
  EXPECT_EQ(Cid.Ask(GuildJoinRequest{Owls}), Reason::kGuildJoinTargetRequestMax);

  // The old applications have expired and make room for Cid's.
  Clock::Advance(TimeSpan::FromHours(Constants.GuildJoinRequestExpireTime));
  Cid.Get(GuildJoinRequest{Owls});
  EXPECT_THAT(Applicants(Ann), ElementsAre(Uid(Cid)));
  // Founding a guild withdraws the application that was still open elsewhere.
  Cid.Get(Settings());
  EXPECT_THAT(Applicants(Ann), IsEmpty());
}

TEST_F(RealGuild, TheBoardAndTheMailHaveDailyLimits) {
  // 101 characters are one example of too long. The refused message does not use up any of the
  // daily number, which the loop then spends in full.
  EXPECT_EQ(Bob.Ask(GuildAddMessageRequest{std::string(101, 'x')}), Reason::kGuildUpdateFailed);
  for (int i = 0; i < Constants.GuildBoardDailyMax; ++i) Bob.Get(GuildAddMessageRequest{"old"});
  EXPECT_EQ(Bob.Ask(GuildAddMessageRequest{"old"}), Reason::kGuildMessageDailyMax);
  EXPECT_THAT(Board(Ann), SizeIs(Constants.GuildBoardDailyMax));
  // A text of one character is refused and does not spend the one mail of the day.
  EXPECT_EQ(Ann.Ask(GuildSendPostRequest{"x"}), Reason::kGuildUpdateFailed);
  // Markup is allowed here, unlike in a guild's name, and reaches the members unchanged. The
  // sender gets the mail too.
  Ann.Get(GuildSendPostRequest{"<b>Hunt!"});
  EXPECT_EQ(Ann.Ask(GuildSendPostRequest{"Again"}), Reason::kGuildPostDailyMax);
  for (Guest* member : {&Ann, &Bob}) {
    const auto mail = FindBy(member->Get(PostDataRequestMessage())->PostList, &PostInfo::PostType, PostType::kFriend);
    EXPECT_EQ(mail->Description->StringValue, "<b>Hunt!");
  }

  // The old messages have left the board by now, and both daily limits have started again.
  Clock::Advance(TimeSpan::FromDays(Constants.GuildBoardExpiredDay));
  Ann.Get(GuildSendPostRequest{"Again"});
  Bob.Get(GuildAddMessageRequest{"new"});
  ASSERT_THAT(Board(Ann), SizeIs(1));
  EXPECT_EQ(Board(Ann)[0]->UID, Uid(Bob));
}

TEST_F(RealGuild, ADeletedLeaderLeavesTheGuildToTheNextMember) {
  Ann.Get(UserDeleteRequestMessage());
  EXPECT_EQ(MembershipOf(Bob)->GuildPosition, GuildPosition::Leader);
  EXPECT_EQ(GuildOf(Bob)->MemberCount, 1);
  // Bob was the last member, and with him the guild disappears from the recommendations.
  Bob.Get(UserDeleteRequestMessage());
  EXPECT_THAT(RecommendedGuilds(Cid), IsEmpty());
}

TEST_F(RealGuild, AHuntCountsAtItsFinishAndPaysItsStep) {
  EXPECT_THAT(Cid.Login()->GuildUserInfo->GuildHuntCountInfos, SizeIs(1)) << "also without a guild";
  EXPECT_EQ(Cid.Ask(GuildHuntStartRequest{.GuildHuntID = kHunt}), Reason::kGuildInfoNotExists);
  Server.Change("bob", [](server::Account& account) { account.Player->LastClearedStage = 10107; });
  // Cash and progress are edited in the store, so this login comes before the hunts whose answers
  // are checked.
  Bob.Login();
  const auto tokens = [](const Ref<GuildHuntFinishResult>& result) {
    return FindBy(result->RewardResult->ItemInfos, &ItemInfo::ItemID, 46)->Count;
  };
  const std::int32_t firstStep = Data.GuildHuntRewardDataStorage()->GetGuildHuntRewardData(1)->RequiredDamage;
  // Starting does not use up a hunt. The two finished below do, and this third one is then refused
  // at its finish.
  const auto spare = StartHunt(Bob, 1);
  // The required damage is the last value that still belongs to the step: exactly firstStep pays
  // 10, and one more point pays 20.
  EXPECT_EQ(tokens(Hunt(Bob, firstStep)), 10);
  // Answer holds the latest reply, so this has to be read before Bob's next request.
  EXPECT_TRUE(FindBy(Bob.Answer->UpdateInfo->MissionList, &MissionInfo::MissionID, 110));
  EXPECT_EQ(tokens(Hunt(Bob, firstStep + 1)), 20);
  EXPECT_EQ(Bob.Ask(GuildHuntFinishRequest{spare}), Reason::kGuildHuntCountNotEnough);
  EXPECT_EQ(Bob.Ask(GuildHuntStartRequest{.GuildHuntID = kHunt}), Reason::kGuildHuntCountNotEnough);

  Clock::Advance(TimeSpan::FromDays(1));
  EXPECT_EQ(Bob.Login()->GuildUserInfo->GuildHuntCountInfos[0]->HuntCount, 0);
  const auto withoutBoss = StartHunt(Bob, 1);
  // Without an enemy in the log there is no damage to count.
  withoutBoss->Enemy = nullptr;
  EXPECT_EQ(Bob.Ask(GuildHuntFinishRequest{withoutBoss}), Reason::KPlayLogInvalid);
}

TEST_F(RealGuild, RankingsAndRecordsStartAnewWithEachSeason) {
  // The settings are the same as those of Ann's guild, so two guilds may share a name. The UID
  // tells them apart.
  const Text larks = Cid.Get(Settings())->GuildInfo->UID;
  Hunt(Bob, 400);
  Hunt(Ann, 600);
  Hunt(Bob, 300);
  // -1 stands for a guild that has not hunted in this season.
  EXPECT_EQ(Cid.Get(GuildHuntRankingRequest{larks})->MyGuildRank, -1);
  Hunt(Cid, 2000);
  const auto ranking = Ann.Get(GuildHuntRankingRequest{Owls});
  EXPECT_THAT(UidsOf(ranking->GuildInfoList), ElementsAre(larks, Owls));
  // Ranks count from 0, so 1 is the second place, behind the guild with 2000. The total is 400 +
  // 600 + 300 = 1300.
  EXPECT_EQ(ranking->MyGuildRank, 1);
  EXPECT_EQ(ranking->MyGuildTotalDamage, 1300);
  const auto members = Ann.Get(GuildHuntUserRankingRequest{Owls})->GuildHuntInfoList;
  ASSERT_THAT(UidsOf(members), ElementsAre(Uid(Bob), Uid(Ann)));
  // Members are ranked by their sum, so Bob's 400 + 300 = 700 beats Ann's 600.
  EXPECT_EQ(members[0]->Damage, 700);
  const auto season = Season(Ann);
  // The best user goes by a single hunt: Ann's 600 beats Bob's best of 400, although his sum is
  // higher.
  EXPECT_EQ(Bob.Get(GuildHuntBestUserRequest{Owls, kHunt, season->SeasonID})->PlayerInfo->UID, Uid(Ann));
  const auto own = Bob.Get(GuildHuntInfoRequest())->MyGuildHuntInfoDict.At(kHunt);
  ASSERT_THAT(own, SizeIs(2));
  EXPECT_EQ(own[0]->Damage, 300) << "the latest stands first";
  const GuildHuntPlayLogRequest report{kHunt, season->SeasonID, own[0]->PlayUID};
  // A log can be read by another member of the guild, but Cid, from a different one, gets a good
  // answer without a log.
  EXPECT_EQ(Ann.Get(report)->PlayLog->Player->BasicInfo->UserUID, Uid(Bob));
  EXPECT_FALSE(Cid.Get(report)->PlayLog) << "of another guild";

  // Moves the clock to the exact moment of the end, which already belongs to the next season.
  Clock::Advance(season->ExpiredTime - Clock::UtcNow());
  EXPECT_THAT(Ann.Get(GuildHuntRankingRequest{Owls})->GuildInfoList, IsEmpty());
  EXPECT_EQ(Ann.Ask(GuildHuntBestUserRequest{Owls, kHunt, season->SeasonID + 1}), Reason::kGuildHuntBestUserNotExists);
  // The first hunt of the new season. After it, the list holds this play alone, and the report of
  // the old season is gone.
  Hunt(Ann, 50);
  EXPECT_THAT(Plays(Ann, Owls), SizeIs(1));
  EXPECT_FALSE(Ann.Get(report)->PlayLog) << "the old logs leave the store";
}

TEST_F(GuildGuests, AGuildOutlivesARestart) {
  // Declared before both servers, so the folder is still there when they are destroyed.
  const TempFolder folder;
  Text guild;
  {
    GameServer server(SampleGame(folder.Path() / "accounts.data"));
    Guest ann = Newcomer(server, "ann");
    SetCash(server, "ann", 1000);
    guild = ann.Get(Settings(GuildJoinType::Approve))->GuildInfo->UID;
    ann.Get(GuildAddMessageRequest{"Hello"});
    Hunt(ann, 500);
    Newcomer(server, "bob").Get(GuildJoinRequest{guild});
  }
  const GameServer server(WithSimulatedPlayers(folder.Path() / "accounts.data"));
  // The account comes from the store, so joining again with the same ID and password must also get
  // a good answer.
  Guest ann = Newcomer(server, "ann");
  EXPECT_EQ(GuildOf(ann)->Name, "Owls");
  EXPECT_THAT(Board(ann), SizeIs(1));
  EXPECT_THAT(Plays(ann, guild), SizeIs(1));
  EXPECT_THAT(Applicants(ann), SizeIs(1));
  EXPECT_THAT(RecommendedGuilds(ann), Contains("G101")) << "an older store gets the simulated guilds";
}

class SimulatedGuilds : public GuildGuests {
 protected:
  // Enough cash for the test that founds a guild; the others join one that exists.
  SimulatedGuilds() { SetCash(Server, "ann", 1000); }

  GameServer Server{WithSimulatedPlayers()};
  Guest Ann = Newcomer(Server, "ann");
};

TEST_F(SimulatedGuilds, OnlyThoseThatTakeThePlayerAreRecommendedButSearchFindsAll) {
  EXPECT_THAT(RecommendedGuilds(Ann), ElementsAre("G101", "G102", "G103"));
  EXPECT_EQ(Ann.Ask(GuildJoinRequest{"G104"}), Reason::kGuildJoinPrevent);
  EXPECT_EQ(Ann.Ask(GuildJoinRequest{"G105"}), Reason::kGuildJoinLimitMember);
  EXPECT_EQ(Ann.Ask(GuildJoinRequest{"G106"}), Reason::kGuildJoinPrevent) << "the level is too low";
  // A player listed in two rows can belong to just one guild, so the other would report fewer
  // members than its row has. The emblem must also be open at the guild's level.
  for (const auto& [id, row] : Data.SimulatedGuilds.SimulatedGuildDataDict()) {
    const auto guild = Ann.Get(GuildSearchRequest{"G" + std::to_string(id)})->SearchResultList[0];
    EXPECT_EQ(guild->MemberCount, std::ssize(row.Members)) << id << ": somebody stands in two guilds";
    EXPECT_TRUE(IsGuildEmblemOpen(Data, guild->Level, guild->EmbelmIndex)) << id;
  }
  // At level 5 Ann meets the condition of G106, which refused her before.
  Server.Change("ann", [](server::Account& account) { account.Player->Level = 5; });
  EXPECT_THAT(RecommendedGuilds(Ann), Contains("G106"));
}

TEST_F(SimulatedGuilds, AnApplicationIsAcceptedAfterAMinute) {
  Ann.Get(GuildJoinRequest{"G103"});
  Clock::Advance(TimeSpan::FromSeconds(59));
  EXPECT_TRUE(MembershipOf(Ann)->GuildUID.IsEmpty());
  // No request falls into these 30 days. The login finds the application accepted, so what was due
  // in between is made up for.
  Clock::Advance(TimeSpan::FromDays(30));
  EXPECT_EQ(Ann.Login()->GuildName, "Ringers");
}

TEST_F(SimulatedGuilds, MembersWriteOnTheBoardAndHuntEachDay) {
  const auto guild = Ann.Get(GuildJoinRequest{"G101"})->GuildInfo;
  // Ann is in the member list too, but she has not hunted.
  const std::size_t others = guild->MemberUIDs.size() - 1;
  // Each of the others hunts once a day: three plays each on the third day, and five each after
  // two more.
  ASSERT_THAT(Plays(Ann, "G101"), SizeIs(3 * others)) << "it is the third day of the season";
  Clock::Advance(TimeSpan::FromDays(2));
  const auto plays = Plays(Ann, "G101");
  EXPECT_THAT(plays, SizeIs(5 * others));
  const auto log = Ann.Get(GuildHuntPlayLogRequest{.PlayUID = plays[0]->PlayUID})->PlayLog;
  EXPECT_THAT(log->Player->GameCharacterLogInfoList, SizeIs(5));
  // The damage in the list and the damage in the stored log must agree, since the log is made for
  // a battle that nobody played.
  EXPECT_EQ(log->Enemy->GameCharacterLogInfoList[0]->DamageTaken, plays[0]->Damage);
  EXPECT_THAT(Ann.Get(GuildHuntRankingRequest{"G101"})->GuildInfoList, SizeIs(Data.SimulatedGuilds.Size()));

  Ann.Get(GuildAddMessageRequest{"Hello"});
  const auto board = Board(Ann);
  EXPECT_GT(board.size(), 3U);
  // The board runs from old to new, so the newest message stands last, while hunts have the latest
  // first.
  EXPECT_EQ(board.back()->Message, "Hello");
  for (const auto& message : board) EXPECT_THAT(guild->MemberUIDs, Contains(message->UID));
}

TEST_F(SimulatedGuilds, PlayersWithoutAGuildApplyOrWalkInButNobodyComesTwice) {
  Ann.Get(Settings(GuildJoinType::Approve));
  // Nobody applies at the moment of founding; a minute later there are two applicants.
  EXPECT_THAT(Applicants(Ann), IsEmpty());
  Clock::Advance(TimeSpan::FromMinutes(1));
  const Uids applicants = Applicants(Ann);
  ASSERT_THAT(applicants, SizeIs(2));
  Ann.Get(GuildJoinAcceptRequest{{applicants[0]}, true});
  Ann.Get(GuildJoinAcceptRequest{{applicants[1]}, false});
  EXPECT_THAT(Applicants(Ann), IsEmpty());

  // Once the guild is open, players walk in without applying.
  Ann.Get(ChangeTo(Settings()));
  const Text guildUid = GuildOf(Ann)->UID;
  Clock::Advance(TimeSpan::FromDays(1));
  // Ann, the accepted applicant and three who walked in. The declined one does not come back, even
  // though the guild is open now.
  EXPECT_THAT(Ann.Get(GuildUserInfoListRequest{guildUid})->GuildUserInfoList, SizeIs(5));
  const auto guild = GuildOf(Ann);
  EXPECT_EQ(guild->MemberCount, 5);
  EXPECT_THAT(guild->MemberUIDs, Not(Contains(applicants[1])));
  // The accepted applicant has hunted on both days and the three others once: 2 + 3 = 5. Ann has
  // not hunted.
  EXPECT_THAT(Plays(Ann, guild->UID), SizeIs(5)) << "one of the four has been a member for two days";
}

TEST_F(SimulatedGuilds, TheRewardStepsSpanTheCampaign) {
  std::map<std::int32_t, std::vector<std::int32_t>> damagesByStage;
  const auto ranking = Ann.Get(GuildHuntRankingRequest());
  for (const auto& guild : ranking->GuildInfoList) {
    // Groups the damage by the stage that the player has reached in the campaign, read from the
    // player's card.
    for (const auto& play : Plays(Ann, guild->UID)) damagesByStage[Card(Ann, play->UID)->Stage].push_back(play->Damage);
  }
  const auto allExceed = [this](std::int32_t step) {
    const std::int32_t end = Data.GuildHuntRewardDataStorage()->GetGuildHuntRewardData(step)->RequiredDamage;
    // Each alone would pass for an empty list. operator[] creates one for a stage where nobody
    // stands, so the check for emptiness keeps such a stage from passing unnoticed.
    return AllOf(Not(IsEmpty()), testing::Each(testing::Gt(end)));
  };
  // Each hunt from this stage must go beyond the first step, since damage equal to its limit would
  // still belong to it.
  EXPECT_THAT(damagesByStage[10107], allExceed(1));
  EXPECT_THAT(damagesByStage[10309], allExceed(3)) << "these parties wear equipment, and fill the last bar";
}

}  // namespace
