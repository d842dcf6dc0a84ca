/*
 * Plays the arena as its clients do, against a game server in the same process, and checks scores,
 * prices, rewards and seasons. A match takes three requests in order: the offers, a start that
 * names one of them and brings back play logs, and a finish that returns these logs with the
 * winners filled in and moves the scores. The helpers fill in the winners, so a test can choose
 * how a match ends. One fixture has two guests challenge each other, the other leaves a guest to
 * simulated players, and tests move the held clock to pass days and seasons.
 */
#include "core/Numbers.h"
#include "model/ArenaRules.h"
#include "standin/GuestsTest.h"
#include "standin/server/Fight.h"
#include "standin/server/arena/ArenaDefences.h"
#include "standin/server/arena/ArenaSeason.h"
#include "support/TempFolder.h"

using namespace game;
using namespace protocol;
using Reason = RequestErrorType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

// These are arena ids and at the same time values of ArenaType, on which the casts below rely. The
// normal arena is fought in one round, the global one in three.
constexpr std::int32_t kNormal = 1;
constexpr std::int32_t kGlobal = 2;

// The clock stands at noon of Wednesday, 1 May. The normal season ends on Monday, the global one on the 29th.
class ArenaServerTest : public GuestsTest {
 protected:
  static std::string Uid(const Guest& player) { return player.Session.UID; }
  // Null if the server does not list the arena, which is how the season tests see that it is
  // closed.
  static Ref<ArenaInfo> Info(Guest& player, std::int32_t arena = kNormal) {
    return FindBy(player.Get(ArenaInfoRequest())->ArenaList, &ArenaInfo::ArenaID, arena);
  }
  static std::int32_t Rank(Guest& player) {
    return FindBy(player.Get(ArenaInfoRequest())->RankingList, &ArenaRankingInfo::ArenaID, kNormal)->Rank;
  }
  static Uids Offered(Guest& player, std::int32_t arena = kNormal) {
    return UidsOf(player.Get(ArenaMatchingRequest{.ArenaID = arena})->MatchingList);
  }
  // A login brings the items afresh, so the count is the server's own. An item that is not among
  // them counts as 0.
  static std::int64_t Count(Guest& player, std::int32_t itemID) {
    const auto item = FindBy(player.Login()->ItemInfos, &ItemInfo::ItemID, itemID);
    return item ? item->Count : 0;
  }

  // The player's five characters, dealt out to the arena's parties.
  static List<Ref<DeckInfo>> Parties(Guest& player, std::int32_t arena, DeckType (*deckOf)(ArenaType, int)) {
    const auto type = static_cast<ArenaType>(arena);
    List<Ref<DeckInfo>> parties;
    for (int round = 0; round < ArenaRoundCount(type); ++round) {
      parties.push_back(MakeRef(DeckInfo{.Type = deckOf(type, round)}));
    }
    const auto characters = Card(player, Uid(player))->CharacterList;
    // Dealt in turn, so that no character stands in two parties. A single party gets all five;
    // three parties get 0 and 3, 1 and 4, and 2. The player needs at least five characters.
    for (std::size_t i = 0; i < 5; ++i) {
      const DeckGameCharacterInfo member{static_cast<std::int32_t>(i), characters[i]->UID};
      parties[i % parties.size()]->Deck.push_back(MakeRef(DeckGameCharacterInfo(member)));
    }
    return parties;
  }
  static void Defend(Guest& player, std::int32_t arena = kNormal) {
    player.Get(DeckSaveRequest{Parties(player, arena, ArenaDefenceDeck)});
  }

  static ArenaStartReqeust Challenge(Guest& player, const std::string& target, std::int32_t arena = kNormal) {
    // Asked only for its effect on the server: a start is refused unless its target is among the
    // player's offers.
    Offered(player, arena);
    return {arena, target, Parties(player, arena, ArenaAttackDeck), ArenaStartType::kMatching, ArenaPriceType::KFree};
  }
  // The server finds the opponent through the record of the old match, so that record's id stands
  // where a challenge has the player's, and no offers are asked for.
  static ArenaStartReqeust Revenge(Guest& player, const Text& playUid) {
    return {kNormal, playUid, Parties(player, kNormal, ArenaAttackDeck), ArenaStartType::kRevenge,
            ArenaPriceType::KFree};
  }
  // Starts the match, and makes up a report in which these rounds are won.
  static ArenaFinishRequest Report(Guest& player, const ArenaStartReqeust& start, const List<int>& wonRounds) {
    // The match is open on the server from here on, but the finish is only returned and not yet
    // sent. Tests use the time between to look at tickets, change the report or let a season end.
    const auto logs = player.Get(start)->PlayLogs;
    for (const auto& log : logs) {
      log->IsPlayerWin = wonRounds.Contains(log->TypeID);
      // False names, so that a test can see that the server keeps its own and not those of the
      // report.
      log->Player = log->Enemy = MakeRef(PlayLogUserInfo{.BasicInfo = MakeRef(UserBasicInfo{.Nickname = "made up"})});
    }
    return {logs, start.MatchingUID, start.StartType, start.PriceType};
  }
  static Ref<ArenaFinishResult> Beat(Guest& player, const Guest& target) {
    return player.Get(Report(player, Challenge(player, Uid(target)), {0}));
  }
  static Ref<ArenaFinishResult> LoseTo(Guest& player, const Guest& target) {
    return player.Get(Report(player, Challenge(player, Uid(target)), {}));
  }

  // "title rank" for each mail of the normal arena, after a new login.
  static std::vector<std::string> RewardMails(Guest& player) {
    player.Login();
    std::vector<std::string> mails;
    const auto mailbox = player.Get(PostDataRequestMessage());
    for (const auto& mail : mailbox->PostList) {
      const std::string& title = mail->Title->StringValue;
      if (!title.starts_with("mail_arena_")) continue;
      EXPECT_THAT(mail->RewardList, testing::Not(IsEmpty()));
      mails.push_back(title + " " + mail->Description->StringParam.Str());
    }
    return mails;
  }
};

// Two guests on the sample data. Bob has a defence from the start and can be challenged; Ann has
// none until she saves one or attacks. The server is declared before the guests because they are
// created on it.
class RealOpponents : public ArenaServerTest {
 protected:
  RealOpponents() { Defend(Bob); }
  void Give(std::int32_t itemID, std::int64_t count) {
    Server.Change("ann", [&](server::Account& account) {
      FindOrAdd(account.Player->ItemInfos, &ItemInfo::ItemID, itemID)->Count = count;
    });
  }

  GameServer Server{SampleGame()};
  Guest Ann = Newcomer(Server, "ann");
  Guest Bob = Newcomer(Server, "bob");
};

TEST_F(RealOpponents, OnlyThoseWithADefenceAreOffered) {
  Guest cid = Newcomer(Server, "cid");
  // She enters the arena but saves no defence, so she can be ranked but not challenged.
  Info(cid);
  EXPECT_THAT(Offered(Ann), ElementsAre(Uid(Bob)));
  EXPECT_THAT(Offered(Ann, kGlobal), IsEmpty());
  EXPECT_THAT(Offered(Bob), IsEmpty());
  EXPECT_EQ(Ann.Ask(Challenge(Ann, Uid(cid))), Reason::kArenaMatchingNotExists);

  Beat(Ann, Bob);
  const auto offer = Bob.Get(ArenaMatchingRequest{.ArenaID = kNormal})->MatchingList[0];
  EXPECT_EQ(offer->UID, Uid(Ann)) << "the attack party has become her defence";
  EXPECT_EQ(offer->Score, 1020);
  EXPECT_THAT(offer->PlayUserInfo->Deck, SizeIs(5));
  EXPECT_EQ(Truncate(offer->PlayUserInfo->CombatPower), Card(Bob, Uid(Ann))->CombatPower);

  Bob.Get(UserDeleteRequestMessage());
  EXPECT_THAT(Offered(cid), ElementsAre(Uid(Ann)));
  EXPECT_THAT(UidsOf(cid.Get(ArenaRankingRequest{kNormal})->RankingList), ElementsAre(Uid(Ann), Uid(cid)));
}

TEST_F(RealOpponents, AMatchMovesBothScoresAndBothGetItsRecord) {
  EXPECT_EQ(Rank(Bob), 1);
  const auto won = Beat(Ann, Bob);
  // Ann goes from 1000 to 1020 and Bob to 980. The target's change is given as what it loses: 20
  // here, and -10 for the ten points that Bob gains below, when he comes to 990.
  EXPECT_THAT((std::vector{won->ScoreChanged, won->Ranking, won->TargetScore, won->TargetScoreChanged}),
              ElementsAre(20, 1, 980, 20));
  const auto lost = LoseTo(Ann, Bob);
  EXPECT_THAT((std::vector{lost->ScoreChanged, lost->Ranking, lost->TargetScore, lost->TargetScoreChanged}),
              ElementsAre(-10, 1, 990, -10));
  EXPECT_GT(won->RewardResult->ItemInfos[0]->Count, lost->RewardResult->ItemInfos[0]->Count);
  EXPECT_EQ(Rank(Bob), 2);

  for (Guest* side : {&Ann, &Bob}) {
    const auto records = Info(*side)->ArenaLogList;
    ASSERT_THAT(records, SizeIs(2));
    // Both sides hold the same records, oldest first, and the change is the attacker's in Bob's
    // list too.
    EXPECT_EQ(records[0]->ScoreChanged, 20);
    EXPECT_EQ(records[1]->ScoreChanged, -10);
    EXPECT_EQ(records[1]->PlayerUID, Uid(Ann));
    const auto logs = side->Get(ArenaPlayLogRequest{.PlayUIDs = records[1]->PlayUIDList})->PlayLogs;
    ASSERT_THAT(logs, SizeIs(1));
    EXPECT_FALSE(logs[0]->IsPlayerWin);
    EXPECT_EQ(logs[0]->Enemy->BasicInfo->Nickname, Card(Ann, Uid(Bob))->Nickname);
  }
}

TEST_F(RealOpponents, NobodyFallsBelowZeroAndOldRecordsGo) {
  Give(ItemID::ArenaTicket, 100);
  const auto first = Report(Ann, Challenge(Ann, Uid(Bob)), {});
  Ann.Get(first);
  Ref<ArenaFinishResult> last;
  for (int match = 0; match < 51; ++match) {
    auto start = Challenge(Ann, Uid(Bob));
    start.PriceType = ArenaPriceType::kTicket;
    last = Ann.Get(Report(Ann, start, {0}));
  }
  // Bob won the first match and stood at 1010. Fifty defeats at 20 points leave him 10, so the
  // last one can take only 10, while Ann still gets her 20.
  EXPECT_THAT((std::vector{last->ScoreChanged, last->TargetScore, last->TargetScoreChanged}), ElementsAre(20, 0, 10));
  EXPECT_EQ(LoseTo(Bob, Ann)->ScoreChanged, 0);
  // 53 matches were played and twenty records are kept. The play logs of the first match are gone
  // with its record.
  EXPECT_THAT(Info(Ann)->ArenaLogList, SizeIs(20));
  EXPECT_THAT(Ann.Get(ArenaPlayLogRequest{.PlayUIDs = {first.PlayLogs[0]->PlayUID}})->PlayLogs, IsEmpty());
}

TEST_F(RealOpponents, ThePriceIsCheckedAtTheStartAndTakenOnceAtTheFinish) {
  const auto report = Report(Ann, Challenge(Ann, Uid(Bob)), {0});
  EXPECT_EQ(Info(Ann)->FreeTicketCount, 5);
  auto withTicket = report;
  withTicket.PriceType = ArenaPriceType::kTicket;
  // The price has to be the one named at the start. The refusal leaves the match open, as the
  // right report still counts below.
  EXPECT_EQ(Ann.Ask(withTicket), Reason::kArenaInvalidMatching);
  // The finish reaches the server twice, yet it takes one ticket and gives the 20 points once.
  Server.Next({.What = GameServer::Fault::Kind::kRepeat});
  Ann.Get(report);
  EXPECT_EQ(Ann.Ask(report), Reason::kArenaPlayLogNotFind);
  EXPECT_EQ(Info(Ann)->FreeTicketCount, 4);
  EXPECT_EQ(Info(Ann)->Score, 1020);

  // Four more matches use up the free tickets: 5 less 1 less 4.
  for (int match = 0; match < 4; ++match) Beat(Ann, Bob);
  auto start = Challenge(Ann, Uid(Bob));
  EXPECT_EQ(Ann.Ask(start), Reason::kArenaFreeTicketNotEnough);
  start.PriceType = ArenaPriceType::kTicket;
  Give(ItemID::ArenaTicket, 0);
  EXPECT_EQ(Ann.Ask(start), Reason::kArenaTicketNotEnough);

  Give(ItemID::Cash, 100);
  EXPECT_EQ(Ann.Ask(ArenaTicketBuyRequest{kGlobal}), Reason::kArenaBuyGlobalTicket);
  Ann.Get(ArenaTicketBuyRequest{kNormal});
  EXPECT_EQ(Count(Ann, ItemID::Cash), 70);
  const auto paid = Report(Ann, start, {});
  // The bought ticket is still there after the start; the finish takes it.
  EXPECT_EQ(Count(Ann, ItemID::ArenaTicket), 1);
  Ann.Get(paid);
  EXPECT_EQ(Count(Ann, ItemID::ArenaTicket), 0);

  EXPECT_EQ(Ann.Ask(ArenaFreeTicketByADRequest{kNormal, ADType::PVPGlobal}), Reason::kADRequestInvalidType);
  Ann.Get(ArenaFreeTicketByADRequest{kNormal, ADType::PVPNormal});
  EXPECT_EQ(Info(Ann)->FreeTicketCount, 1);
}

TEST_F(RealOpponents, RefreshesAreFreeAtFirstAndANewDayRenewsThem) {
  Give(ItemID::Cash, 15);
  const ArenaMatchingRequest refresh{.ArenaID = kNormal, .IsRefresh = true};
  for (int times = 0; times < 4; ++times) Ann.Get(refresh);
  // Three refreshes were free and the fourth cost 10 of the 15. The 5 that are left do not pay for
  // another.
  EXPECT_EQ(Count(Ann, ItemID::Cash), 5);
  EXPECT_EQ(Ann.Ask(refresh), Reason::kUserCashNotEnough);
  Beat(Ann, Bob);

  Clock::Advance(TimeSpan::FromDays(1));
  const auto info = Info(Ann);
  // Tickets and free refreshes are back at 5 and 3, while the score from the victory stays.
  EXPECT_THAT((std::vector{info->FreeTicketCount, info->MatchingResetCount, info->Score}), ElementsAre(5, 3, 1020));
}

TEST_F(RealOpponents, TwoRoundsOfThreeWinAGlobalMatch) {
  Defend(Bob, kGlobal);
  EXPECT_EQ(Ann.Get(Report(Ann, Challenge(Ann, Uid(Bob), kGlobal), {1}))->ScoreChanged, -10);
  EXPECT_EQ(Ann.Get(Report(Ann, Challenge(Ann, Uid(Bob), kGlobal), {0, 2}))->ScoreChanged, 20);
  EXPECT_EQ(Info(Ann)->Score, 1000) << "the other arena";

  auto start = Challenge(Ann, Uid(Bob), kGlobal);
  auto report = Report(Ann, start, {0});
  // The report now claims two victories, but with one log in two places; each round needs a log of
  // its own.
  report.PlayLogs[1] = report.PlayLogs[0];
  EXPECT_EQ(Ann.Ask(report), Reason::kPlayLogNotExists) << "the won round twice";
  report.PlayLogs = {report.PlayLogs[0]};
  EXPECT_EQ(Ann.Ask(report), Reason::KPlayLogInvalid) << "the won round alone";
  start.DeckInfos[1]->Deck = start.DeckInfos[0]->Deck;
  EXPECT_EQ(Ann.Ask(start), Reason::kDeckInvalid) << "one party twice";
}

TEST_F(RealOpponents, ADefeatIsAvengedOnce) {
  LoseTo(Ann, Bob);
  Beat(Ann, Bob);
  // Oldest first: in record 0 Bob held out, in record 1 he was beaten, so only the second gives
  // him a revenge.
  const auto records = Info(Bob)->ArenaLogList;
  EXPECT_EQ(Bob.Ask(Revenge(Bob, records[0]->PlayUID)), Reason::kArenaRevengeNotAllow) << "he has won that one";
  EXPECT_EQ(Ann.Ask(Revenge(Ann, records[1]->PlayUID)), Reason::kArenaRevengeNotAllow) << "her own attack";
  EXPECT_EQ(Bob.Ask(Revenge(Bob, "unknown")), Reason::kArenaLogNotFind);

  // Ann had 1000 - 10 + 20 = 1010 and gains 10, because Bob loses again. A lost revenge is used up
  // all the same.
  EXPECT_EQ(Bob.Get(Report(Bob, Revenge(Bob, records[1]->PlayUID), {}))->TargetScore, 1020);
  EXPECT_TRUE(Info(Bob)->ArenaLogList[1]->IsRevenged);
  EXPECT_EQ(Bob.Ask(Revenge(Bob, records[1]->PlayUID)), Reason::kArenaAlreadyRevenged);
}

TEST_F(RealOpponents, ADefenceIsFoughtAsItWasShown) {
  const auto grow = [this](const char* id) {
    Server.Change(id, [](server::Account& account) { ++account.Player->CharacterInfos[0]->Level; });
  };
  const auto levelFought = [this](Guest& attacker, const ArenaStartReqeust& start) {
    attacker.Get(Report(attacker, start, {0}));
    // The last exchange is the finish just sent, and it carries the battle in encoded form. No
    // other request may come between the two, or the last exchange would be a different one.
    const auto battle = Decode<ValidationLogInfo>(FromBase64Url(Server.TakeExchanges().back().Battles.at(0)));
    return battle->Server->Enemy->GameCharacterLogInfoList[0]->GameCharacter->Level;
  };
  // The offers are made while Bob's first character has level 1, so his growth afterwards does not
  // reach this match.
  const auto challenge = Challenge(Ann, Uid(Bob));
  grow("bob");
  EXPECT_EQ(levelFought(Ann, challenge), 1);

  grow("ann");
  // Bob looks at her between two growths, at level 2, and that is what he meets in his revenge,
  // although she has reached level 3 by then.
  Card(Bob, Uid(Ann));
  grow("ann");
  EXPECT_EQ(levelFought(Bob, Revenge(Bob, Info(Bob)->ArenaLogList[0]->PlayUID)), 2);
}

TEST_F(RealOpponents, RewardsComeOnceByTheRankAtThatTime) {
  Beat(Ann, Bob);
  Clock::Advance(TimeSpan::FromDays(1));
  // Ann led by 1020 to 980 when the day turned. These two victories put Bob ahead by the same
  // scores, which must not change the reward for the day before.
  Beat(Bob, Ann);
  Beat(Bob, Ann);
  EXPECT_THAT(RewardMails(Ann), ElementsAre("mail_arena_daily_title 1"));
  EXPECT_THAT(RewardMails(Ann), SizeIs(1));
  EXPECT_THAT(RewardMails(Bob), ElementsAre("mail_arena_daily_title 2"));

  const DateTime seasonEnd = Info(Ann)->ExpireTime;
  EXPECT_EQ(seasonEnd, DateTime::From(2030, 5, 6, Constants.DailyRefreshTime));
  Clock::Hold(seasonEnd + TimeSpan::FromDays(15));
  const auto mails = RewardMails(Ann);
  // Five daily resets lie between noon of 1 May and the season's end, from 2 to 6 May: the first
  // mail says rank 1, the other four say rank 2. The season's mail is the sixth, and the fifteen
  // days after it add none.
  EXPECT_EQ(std::ranges::count(mails, "mail_arena_daily_title 2"), std::ssize(mails) - 2);
  EXPECT_THAT(mails, SizeIs(6)) << "the days up to the season's end, and the season";
  EXPECT_EQ(mails.back(), "mail_arena_season_title 2");
}

TEST_F(RealOpponents, ANewSeasonBeginsWithACleanBoardAndKnowsTheLastWinners) {
  Defend(Bob, kGlobal);
  Ann.Get(Report(Ann, Challenge(Ann, Uid(Bob), kGlobal), {}));
  EXPECT_THAT(Ann.Get(ArenaGlobalWinnerRequest())->PlayerInfoList, IsEmpty());
  const auto late = Report(Ann, Challenge(Ann, Uid(Bob), kGlobal), {0, 1});
  const auto winners = [this] { return UidsOf(Ann.Get(ArenaGlobalWinnerRequest())->PlayerInfoList); };
  Clock::Hold(Info(Ann, kGlobal)->ExpireTime);
  EXPECT_FALSE(Info(Ann, kGlobal));
  EXPECT_THAT(winners(), ElementsAre(Uid(Bob), Uid(Ann)));
  // The global arena stays closed from its end in May through the last minute of the month, and
  // opens at midnight.
  Clock::Hold(DateTime::From(2030, 5, 31, 23, 59));
  EXPECT_FALSE(Info(Ann, kGlobal));
  Clock::Advance(TimeSpan::FromMinutes(1));

  const auto info = Info(Ann, kGlobal);
  EXPECT_EQ(info->Season, 2);
  EXPECT_EQ(info->Score, 1000);
  EXPECT_EQ(info->ExpireTime, DateTime::From(2030, 6, 28, Constants.DailyRefreshTime));
  EXPECT_THAT(info->ArenaLogList, IsEmpty());
  EXPECT_EQ(Ann.Get(late)->ScoreChanged, 0) << "the places of the old season are settled";
  EXPECT_EQ(Info(Ann, kGlobal)->Score, 1000);
  EXPECT_THAT(winners(), ElementsAre(Uid(Bob), Uid(Ann)));

  Clock::Hold(DateTime::From(2099, 12, 30, 23));
  // The weekly end would lie after the arena's last day, so the earlier of the two counts. An hour
  // later the arena is no longer listed.
  EXPECT_EQ(Info(Ann)->ExpireTime, DateTime::From(2099, 12, 31)) << "the arena's own end";
  Clock::Advance(TimeSpan::FromHours(1));
  EXPECT_THAT(Ann.Get(ArenaInfoRequest())->ArenaList, IsEmpty());
  EXPECT_EQ(Ann.Ask(ArenaMatchingRequest{.ArenaID = kNormal}), Reason::kArenaExpired);
}

TEST_F(RealOpponents, ARefusedRequestLeavesTheRankingAsItWas) {
  const ArenaStartReqeust unknown{.ArenaID = kNormal, .PriceType = ArenaPriceType::KFree};
  EXPECT_EQ(Ann.Ask(unknown), Reason::kArenaInvalidMatching) << "after it has put her on the board";
  EXPECT_THAT(UidsOf(Bob.Get(ArenaRankingRequest{kNormal})->RankingList), ElementsAre(Uid(Bob)));
}

TEST_F(ArenaServerTest, RanksFarDownAreKnownAndOutliveARestart) {
  const TempFolder folder;
  const auto settings = SampleGame(folder.Path() / "accounts.data");
  {
    const GameServer server(settings);
    for (int number = 1; number <= 120; ++number) {
      Guest player = Newcomer(server, std::to_string(number));
      // All newcomers have the same score, so whoever came earlier stands higher.
      EXPECT_EQ(Rank(player), number);
    }
  }
  const GameServer server(settings);
  Guest player(server, "110");
  player.Login();
  EXPECT_EQ(Rank(player), 110);
  EXPECT_THAT(player.Get(ArenaRankingRequest{kNormal})->RankingList, SizeIs(100));
}

TEST(ArenaSeason, EndsAtTheDailyResetAfterItsPeriod) {
  struct Case {
    ArenaSeasonType Type;
    int Period, StartDay;
    const char *Now, *End;
  };
  // The moment of the reset already belongs to the next season: at 04:59:59 a day has one second
  // left, at 05:00:00 it lasts until tomorrow. A start day moves the boundary: 3 makes a week end
  // on a Wednesday, 15 makes three months end on the 15th.
  const Case cases[] = {
      {ArenaSeasonType::kDay, 1, 0, "2030-05-01 04:59:59", "2030-05-01 05:00:00"},
      {ArenaSeasonType::kDay, 1, 0, "2030-05-01 05:00:00", "2030-05-02 05:00:00"},
      {ArenaSeasonType::kWeek, 1, 3, "2030-05-01 05:00:00", "2030-05-08 05:00:00"},
      {ArenaSeasonType::kWeek, 2, 0, "2023-01-09 00:00:00", "2023-01-15 05:00:00"},
      {ArenaSeasonType::kMonth, 1, 0, "2030-05-01 04:00:00", "2030-05-01 05:00:00"},
      {ArenaSeasonType::kMonth, 3, 15, "2030-10-15 05:00:00", "2031-01-15 05:00:00"},
  };
  for (const Case& c : cases) {
    const ArenaInfoData arena{.SeasonType = c.Type, .SeasonPeriod = c.Period, .SeasonStartDay = c.StartDay};
    EXPECT_EQ(server::ArenaSeasonEnd(arena, DateTime::Parse(c.Now), 5).ToString(), c.End) << c.Now;
  }
}

// A player who has just cleared the stage that opens the arena.
class SimulatedOpponents : public ArenaServerTest {
 protected:
  // Ann must have joined before her account can be changed, so this stands in the body, which runs
  // after the members are made.
  SimulatedOpponents() {
    Server.Change("ann", [](server::Account& account) {
      account.Player->LastClearedStage = 10108;
      for (const auto& character : account.Player->CharacterInfos) character->Level = 5;
    });
  }

  GameServer Server{{.DesignData = ProjectPath("content/LogicData")}};
  Guest Ann = Newcomer(Server, "ann");
};

TEST_F(SimulatedOpponents, SomeOfTheOffersCanBeBeatenAndSomeCannot) {
  Defend(Ann);
  Ref<PlayLogUserInfo> party;
  Server.Change("ann", [&](server::Account& account) { party = server::DefenceOf(Data, account, ArenaType::kNormal); });
  for (int refresh = 0; refresh < 3; ++refresh) {
    const auto offers = Ann.Get(ArenaMatchingRequest{.ArenaID = kNormal, .IsRefresh = true})->MatchingList;
    ASSERT_THAT(offers, SizeIs(5));
    const auto winsOfTen = [&](const ArenaMatchingInfo& offer) {
      EXPECT_NEAR(offer.Score, 1000, 100);
      PlayLogInfo start{.Player = party, .Enemy = offer.PlayUserInfo, .Type = PlayType::Arena};
      int wins = 0;
      // Ten seeds give ten fights between the same two parties. The first offer has to be a hard
      // one, with fewer than five victories, and the last a beatable one, with five or more.
      for (start.Seed = 1; start.Seed <= 10; ++start.Seed) wins += server::Fight(Data, start)->IsPlayerWin ? 1 : 0;
      return wins;
    };
    EXPECT_LT(winsOfTen(*offers.front()), 5) << offers.front()->UID.Str();
    EXPECT_GE(winsOfTen(*offers.back()), 5) << offers.back()->UID.Str();
    EXPECT_EQ(Offered(Ann), UidsOf(offers)) << "they stay without a refresh";
  }
}

TEST_F(SimulatedOpponents, TheyAttackADefenceWithinMinutesAndThenAFewTimesADay) {
  Info(Ann);
  Clock::Advance(TimeSpan::FromHours(1));
  EXPECT_THAT(Info(Ann)->ArenaLogList, IsEmpty()) << "she has no defence";

  for (const std::int32_t arena : {kNormal, kGlobal}) {
    Defend(Ann, arena);
    EXPECT_THAT(Info(Ann, arena)->ArenaLogList, IsEmpty());
    Clock::Advance(TimeSpan::FromMinutes(5));
    const auto info = Info(Ann, arena);
    ASSERT_THAT(info->ArenaLogList, SizeIs(1));
    // In a record the player is the attacker, so this victory is Ann's defeat and costs her 20
    // points.
    EXPECT_TRUE(info->ArenaLogList[0]->IsPlayerWin) << "so that she can try a revenge";
    EXPECT_EQ(info->Score, 980);
    const auto logs = Ann.Get(ArenaPlayLogRequest{.PlayUIDs = info->ArenaLogList[0]->PlayUIDList})->PlayLogs;
    ASSERT_THAT(logs, SizeIs(ArenaRoundCount(static_cast<ArenaType>(arena))));
    EXPECT_GT(logs[0]->Enemy->GameCharacterLogInfoList[0]->DamageTaken, 0) << "it was really fought";
  }

  Clock::Advance(TimeSpan::FromDays(1));
  const auto records = Info(Ann)->ArenaLogList;
  EXPECT_THAT(records, SizeIs(testing::AllOf(testing::Ge(4), testing::Le(7))));
  // Asking again adds nothing: attacks come with the time that passes, not with the requests.
  EXPECT_THAT(Info(Ann)->ArenaLogList, SizeIs(records.size()));
  EXPECT_EQ(Ann.Ask(Revenge(Ann, records[0]->PlayUID)), Guest::kGood);
}

TEST_F(SimulatedOpponents, TheyRestBetweenTwoGlobalSeasons) {
  Defend(Ann, kGlobal);
  Clock::Hold(DateTime::From(2030, 5, 30));
  Info(Ann);
  // Ann asks nothing from 30 May until 13:00 on 1 June, so the attacks of that time are first seen
  // together, and none of them may be dated in the pause.
  Clock::Hold(DateTime::From(2030, 6, 1, 1));
  Guest bob = Newcomer(Server, "bob");
  Info(bob);
  Clock::Advance(TimeSpan::FromHours(12));
  const auto records = Info(Ann, kGlobal)->ArenaLogList;
  EXPECT_THAT(records, testing::Not(IsEmpty()));
  for (const auto& record : records) EXPECT_GE(record->PlayTime, DateTime::From(2030, 6, 1));
}

TEST_F(ArenaServerTest, AServerThatIsNewBetweenTwoGlobalSeasonsKnowsWinners) {
  Clock::Hold(DateTime::From(2030, 5, 30));
  // The server starts in the pause, before any global season could be played on it, and still has
  // to name three winners.
  const GameServer server(WithSimulatedPlayers());
  Guest player = Newcomer(server, "ann");
  EXPECT_FALSE(Info(player, kGlobal));
  EXPECT_THAT(player.Get(ArenaGlobalWinnerRequest())->PlayerInfoList, SizeIs(3));
  Clock::Hold(DateTime::From(2030, 6, 1));
  EXPECT_TRUE(Info(player, kGlobal));
}

TEST_F(SimulatedOpponents, LaterAttacksAreWonAndLostWhateverThePlayersStage) {
  Server.Change("ann", [](server::Account& account) {
    account.Player->LastClearedStage = 10305;
    for (const auto& character : account.Player->CharacterInfos) character->Level = 14;
  });
  Defend(Ann);
  Defend(Ann, kGlobal);
  Clock::Advance(TimeSpan::FromDays(2));
  Info(Ann);
  Clock::Advance(TimeSpan::FromDays(2));
  for (const std::int32_t arena : {kNormal, kGlobal}) {
    const auto records = Info(Ann, arena)->ArenaLogList;
    // The flag tells the attacker's view, so this counts Ann's defeats.
    const auto lost = std::ranges::count_if(records, [](const auto& record) { return record->IsPlayerWin; });
    EXPECT_GE(lost, 3) << "arena " << arena;
    EXPECT_GE(std::ssize(records) - lost, 3) << "arena " << arena;
  }
}

TEST_F(SimulatedOpponents, TheFirstAttackOnADefenceThatNobodyBeatsIsOneDefeat) {
  Server.Change("ann", [](server::Account& account) {
    for (const auto& character : account.Player->CharacterInfos) character->Level = 100;
  });
  Defend(Ann);
  Clock::Advance(TimeSpan::FromMinutes(5));
  const auto info = Info(Ann);
  EXPECT_THAT(info->ArenaLogList, SizeIs(1));
  // One repelled attack brings Ann 10 points; a second would have made it 1020.
  EXPECT_EQ(info->Score, 1010);
}

}  // namespace
