/*
 * Checks the simulated players that fill a server: their cards, victories, rankings, logins and
 * friendships, as a real player sees them. Ann asks the server over the protocol, and the expected
 * values come from the same tables that the server uses. Stored victories and arena fights are
 * also given to the replay judge, which has to confirm them. Tests about time move the shared
 * clock and ask again. The last tests add the simulated accounts to a store themselves or restart
 * a server on one file, to see that real players keep what they had.
 */
#include <set>

#include "core/Numbers.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/StageInfoData.h"
#include "standin/GuestsTest.h"
#include "standin/server/Fight.h"
#include "standin/server/PlayLogs.h"
#include "standin/server/simulated/SimulatedAccounts.h"
#include "support/TempFolder.h"
#include "tools/judge/ReplayJudge.h"

using namespace game;
using namespace protocol;
using Reason = RequestErrorType;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

namespace {

// These values are also cast to RankingType to ask for a tower's ranking, so the two enums have to
// agree on them.
constexpr StageType kTowers[] = {StageType::kInfinite, StageType::kHalvenor, StageType::kVoziv, StageType::kDaruzed,
                                 StageType::kOutlaw};

// What the validation worker says of a battle that the server has fought, to the last number.
std::string Objection(const LogicDataManager& data, const Ref<PlayLogInfo>& start, PlayLogInfo report) {
  report.BundleVersion = "1";  // Without one the judge would not look.
  // Returns an empty text for a confirmed battle and the judge's reason otherwise, so that a
  // failed comparison prints the reason. The report is taken by value, which keeps the version set
  // above out of the caller's log.
  const Verdict verdict = ReplayJudge(data, {.IncludeArena = true, .CheckDetail = true, .Epsilon = 0})
                              .Judge({.Server = start, .User = MakeRef(std::move(report))});
  return verdict.What == Verdict::Kind::kTrue ? "" : "not found true: " + verdict.Reason;
}

class SimulatedPlayers : public GuestsTest {
 protected:
  const auto& Rows() const { return Data.SimulatedPlayers.SimulatedPlayerDataDict(); }
  // Gives the ID of the first row that passes the test. It throws when there is none, so a changed
  // table cannot leave a test without a subject.
  template <class Test>
  std::string FirstWho(Test test) const {
    for (const auto& [id, row] : Rows()) {
      if (test(row)) return std::to_string(id);
    }
    throw DataError("the table has no such player");
  }

  // Each of the stage's parties has won it, truly, for a player whom the answer tells too.
  void ExpectVictories(PlayType type, const StageInfoData& stage) {
    SCOPED_TRACE("stage " + std::to_string(stage.ID) + ": see SimulatedPlayerData.xml");
    const auto answer = Ann.Get(PlayLogRequest{type, stage.ID});
    // Several victories of one party count once here.
    std::set<std::int32_t> parties;
    for (const auto& log : answer->PlayLogList) {
      parties.insert(log->TypeID);
      EXPECT_TRUE(log->IsPlayerWin);
      EXPECT_FALSE(log->Enemy->BasicInfo->Nickname.IsEmpty());
      // A report does not tell the collection and the research, so the judge gets them from the winner's card.
      const auto winner = FindBy(answer->PlayerInfoList, &PlayerInfo::UID, log->Player->BasicInfo->UserUID);
      // This has to be filled in before the judge is asked. The same log then serves as the start
      // and as the report, so what is judged is whether the stored outcome follows from the stored
      // start.
      log->Player->EncyclopediaList = {winner->Encyclopedia};
      log->Player->FacilityList = winner->FacilityList;
      EXPECT_EQ(Objection(Data, log, *log), "");
    }
    // A PartyCount of 0 means one party: 0 and 1 both need one stored victory, 2 needs two.
    EXPECT_THAT(parties, SizeIs(std::max(stage.PartyCount, 1))) << "a party has no stored victory";
  }

  // Takes the heart that waits. False when there is none.
  bool CollectHeart(const std::string& uid) {
    FriendsOf(Ann);
    return Ann.Ask(FriendReceiveLifeRequest{{uid}}) == Guest::kGood;
  }

  // Declared before Ann, who is created on it and has to be destroyed first.
  GameServer Server{WithSimulatedPlayers()};
  Guest Ann = Newcomer(Server, "ann");
};

TEST_F(SimulatedPlayers, HaveACardAndPartiesAndCannotBeLoggedInTo) {
  std::set<std::string> names;
  for (const auto& [id, row] : Rows()) {
    SCOPED_TRACE(id);
    const auto card = Ann.Get(FriendSearchReqeust{"HV" + std::to_string(id)})->SearchResultList[0];
    // The insertion fails for a nickname that an earlier row has used, so this demands that the
    // names differ.
    EXPECT_TRUE(names.insert(card->Nickname).second);
    // The profile image is the DataID of a character written as text, and that character has to be
    // on the card.
    EXPECT_TRUE(FindBy(card->CharacterList, &GameCharacterInfo::DataID, ParseInt(card->ProfileImage).value()));
    EXPECT_LE(card->Level, Constants.MaxAccountLevel);
    EXPECT_THAT(card->Deck->Deck, SizeIs(5));
    EXPECT_GE(card->EquipmentList.size(), 5U);
    EXPECT_LE(card->EquipmentList.size(), 25U) << "five characters with five slots";
    for (const DeckType type : {DeckType::InfiniteNormal, DeckType::InfiniteHalvenor, DeckType::ArenaDefence,
                                DeckType::ArenaDefenceGlobalMulty03}) {
      EXPECT_THAT(FindBy(card->DeckList, &DeckInfo::Type, type)->Deck, Not(IsEmpty())) << NameOf(type);
    }
  }
  // Asks once without an ID and once with that of a simulated player. Both get the answer for an
  // unknown user.
  for (const std::string& id : {std::string(), FirstWho([](const auto&) { return true; })}) {
    EXPECT_EQ(Guest(Server).Ask(UserLoginRequestMessage{.ID = id, .Password = ""}), Reason::kUserNotExists);
  }
}

TEST_F(SimulatedPlayers, HaveReallyWonEveryCampaignStageButTheLast) {
  for (const auto& stage : Data.StageInfoDataStorage()->GetTypeStages(StageType::kChapter)) {
    // The limit itself is left out: nobody has won that stage, which the line after the loop
    // checks.
    if (stage->ID < Constants.CampaignStageLimit) ExpectVictories(PlayType::Chapter, *stage);
  }
  EXPECT_THAT(Ann.Get(PlayLogRequest{PlayType::Chapter, Constants.CampaignStageLimit})->PlayLogList, IsEmpty());
}

TEST_F(SimulatedPlayers, HaveReallyWonTheFirstFloorsOfEachTower) {
  for (const StageType tower : kTowers) {
    for (const auto& floor : Data.StageInfoDataStorage()->GetTypeStages(tower)) {
      if (floor->StageSubType <= 3) ExpectVictories(PlayType::InfiniteDungeon, *floor);
    }
    EXPECT_THAT(Ann.Get(RankingListReqeust{static_cast<RankingType>(tower)})->RankingList, Not(IsEmpty()));
  }
}

TEST_F(SimulatedPlayers, WereFirstEverywhereButInTheLastChapter) {
  // Asks the server anew at each call, so the calls after Ann's win see its effect.
  const auto firstOnes = [this] { return Ann.Get(RankingFirstAchieveListReqeust())->AchieveList; };
  const auto stages = Data.StageInfoDataStorage();
  const auto last = stages->GetStageInfoData(Constants.CampaignStageLimit);
  for (std::int32_t chapter = 1; chapter <= last->ChapterNumber; ++chapter) {
    const auto first = FindBy(firstOnes(), &RankingFirstAchieveInfo::RankingIndex, stages->GetChapterMaxStage(chapter));
    // Both sides are truth values. With 5 chapters, the first four need an entry from the past,
    // and the fifth must have none.
    EXPECT_EQ(first && first->ClearTime < Clock::UtcNow(), chapter < last->ChapterNumber) << chapter;
    EXPECT_THAT(Ann.Get(ChapterPlayStatusRequest{chapter})->PlayInfoList, Not(IsEmpty()));
  }
  EXPECT_TRUE(FindBy(firstOnes(), &RankingFirstAchieveInfo::RankingType, RankingType::InfiniteNormal));

  // Puts Ann right behind the stage that the last one requires, so she may start it without
  // playing the campaign.
  Server.Change("ann", [&](server::Account& account) { account.Player->LastClearedStage = last->ConditionStageIndex; });
  Win(Ann, last->ID);
  EXPECT_EQ(FindBy(firstOnes(), &RankingFirstAchieveInfo::RankingIndex, last->ID)->UID, Ann.Session.UID);
  // She passes them all at once, since no simulated player has cleared that stage.
  EXPECT_EQ(Ann.Get(RankingListReqeust{RankingType::Chapter})->RankingList[0]->UID, Ann.Session.UID);
}

TEST_F(SimulatedPlayers, RankAboveAPlayerWhoReachesTheirFloorLater) {
  const auto log = Ann.Get(InfiniteDungeonStartReqeust{.InfiniteDungeonID = 30, .Stage = 30001})->PlayLog;
  // No battle is fought here: the log from the start is marked as won and sent back.
  log->IsPlayerWin = true;
  Ann.Get(InfiniteDungeonFinishRequest{.PlayLog = log});
  const auto ranks = Ann.Get(RankingListReqeust{RankingType::InfiniteNormal})->RankingList;
  // Ann and the one before her have the same score of 30001. Ann arrived there later and so comes
  // last.
  EXPECT_EQ(ranks.back()->UID, Ann.Session.UID);
  EXPECT_EQ(ranks[ranks.size() - 2]->Score, 30001) << "somebody else is on that floor";
}

TEST_F(SimulatedPlayers, LogInAsTheClockMoves) {
  // Somebody whose LoginMinutes are less than a day, so that the last login can never lie 24 hours
  // back, however far the clock moves.
  const std::string uid = FirstWho([](const auto& row) { return row.LoginMinutes < 24 * 60; });
  const DateTime before = Card(Ann, uid)->LastLogin;
  EXPECT_LE(before, Clock::UtcNow());
  Clock::Advance(TimeSpan::FromDays(30));
  const TimeSpan ago = Clock::UtcNow() - Card(Ann, uid)->LastLogin;
  // After 30 days without a request the last login must have moved along, yet must not lie in the
  // future.
  EXPECT_TRUE(ago >= TimeSpan() && ago < TimeSpan::FromDays(1));
}

TEST_F(SimulatedPlayers, ThreeAskANewcomerOnceAndAFriendSendsAHeartEachDay) {
  const Uids askers = Received(Ann);
  ASSERT_THAT(askers, SizeIs(3));
  Ann.Get(FriendAcceptRequest{.FriendUIDList = {askers[0]}, .IsAccept = true});
  Ann.Get(FriendAcceptRequest{.FriendUIDList = {askers[1], askers[2]}, .IsAccept = false});
  // 1 and 23 hours make a full day, so each round begins at the same time of day. The second try,
  // an hour after the first, finds nothing.
  for (int day = 0; day < 3; ++day) {
    EXPECT_TRUE(CollectHeart(askers[0])) << day;
    Clock::Advance(TimeSpan::FromHours(1));
    EXPECT_FALSE(CollectHeart(askers[0])) << day;
    Clock::Advance(TimeSpan::FromHours(23));
  }
  // The two who were declined do not ask again, even at a login three days later.
  Ann.Login();
  EXPECT_THAT(Received(Ann), IsEmpty());
}

TEST_F(SimulatedPlayers, MostAcceptARequestWithinAMinute) {
  const Uids asked = Recommended(Ann);
  constexpr std::size_t kRequests = 20;
  for (std::size_t i = 0; i < kRequests; ++i) Ann.Get(FriendAddRequest{asked.at(i)});
  // Nobody accepts at the moment of asking, so the friends found below have come with the clock.
  EXPECT_THAT(FriendsOf(Ann), IsEmpty());

  Clock::Advance(TimeSpan::FromMinutes(1));
  const Uids friends = FriendsOf(Ann);
  // 20 * 3 / 4 is 15, so at least 16 have to accept.
  EXPECT_GT(friends.size(), kRequests * 3 / 4);
  // The other requests still wait, and there is at least one: 17 friends leave 3 requests.
  // Together with the check above this allows 16 to 19 friends.
  EXPECT_THAT(Sent(Ann), testing::AllOf(Not(IsEmpty()), SizeIs(kRequests - friends.size())));
  EXPECT_TRUE(CollectHeart(friends.at(0)));
}

TEST_F(SimulatedPlayers, HaveAcceptedWhileThePlayerWasAwayForLong) {
  const std::string uid = FirstWho([](const auto& row) { return row.AcceptSeconds > 0; });
  Ann.Get(FriendAddRequest{uid});
  // One hour longer than a request lasts. The acceptance has to count from its own moment, before
  // the expiry, though the server is asked only afterwards.
  Clock::Advance(TimeSpan::FromHours(Constants.FriendsRequestExpireTime + 1));
  EXPECT_THAT(FriendsOf(Ann), ElementsAre(uid));
}

TEST_F(SimulatedPlayers, StandBehindARealPlayerWhoIsSeenAsHeIsNow) {
  Guest bob = Newcomer(Server, "bob");
  const auto his = bob.Login();
  // A real player is recommended before the simulated ones.
  EXPECT_EQ(Recommended(Ann).front(), his->UID.Str());
  EXPECT_THAT(UidsOf(Ann.Get(FriendSearchReqeust{his->CSID})->SearchResultList), ElementsAre(his->UID.Str()));
  Ann.Get(FriendAddRequest{his->UID});
  Clock::Advance(TimeSpan::FromHours(1));
  EXPECT_THAT(FriendsOf(Ann), IsEmpty()) << "nobody accepts for a real player";
  bob.Get(FriendAcceptRequest{.FriendUIDList = {Ann.Session.UID}, .IsAccept = true});
  // A simulated friend has a heart ready without being asked, as the test above shows, but a real
  // one has to send it.
  EXPECT_FALSE(CollectHeart(his->UID));
  bob.Get(FriendSendLifeRequest{{Ann.Session.UID}});
  EXPECT_TRUE(CollectHeart(his->UID));

  // Bob fights with a single character, his fifth, in slot 2. The card must then show that party
  // in place of the one he began with.
  Win(bob, 10101, {MakeRef(DeckGameCharacterInfo{2, his->CharacterInfos[4]->UID})});
  const auto card = Ann.Get(FriendListRequest())->FriendList[0];
  EXPECT_EQ(card->Stage, 10101);
  EXPECT_THAT(UidsOf(card->Deck->Deck), ElementsAre(his->CharacterInfos[4]->UID.Str()));
  EXPECT_THAT(UidsOf(Ann.Get(RankingListReqeust{RankingType::Chapter})->RankingList), Contains(his->UID.Str()));
  // His victory is listed before those of the simulated players, who have won this stage too.
  EXPECT_EQ(Ann.Get(PlayLogRequest{PlayType::Chapter, 10101})->PlayerInfoList[0]->UID, his->UID);
  EXPECT_EQ(Ann.Get(ChapterPlayStatusRequest{1})->PlayInfoList[0]->UID, his->UID);
}

using SimulatedAccounts = GuestsTest;

// Three servers use the same file one after another: one without simulated players, one that adds
// them and one that finds them there. Each has to be gone before the next opens the file, hence
// the blocks.
TEST_F(SimulatedAccounts, AreAddedOnceToAStoreWhoseRealPlayersKeepAll) {
  const TempFolder folder;
  const auto file = folder.Path() / "accounts.data";
  const auto bytesOfAnn = [](GameServer& server) {
    std::string bytes;
    server.Change("ann", [&](server::Account& account) { bytes = Encode(account); });
    return bytes;
  };
  std::string before;
  {
    GameServer server(SampleGame(file));
    Guest ann = Newcomer(server, "ann");
    EXPECT_THAT(Recommended(ann), IsEmpty());
    EXPECT_THAT(Received(ann), IsEmpty());
    // Opens stage 10110 for her without the nine before it.
    server.Change("ann", [](server::Account& account) { account.Player->LastClearedStage = 10109; });
    Win(ann, 10110);
    before = bytesOfAnn(server);
  }
  std::string asked;
  {
    GameServer server(WithSimulatedPlayers(file));
    // Compared before Ann sends a request, so only the adding of the simulated accounts could have
    // changed her record.
    EXPECT_EQ(bytesOfAnn(server), before);
    Guest ann = Newcomer(server, "ann");
    const auto firstOnes = ann.Get(RankingFirstAchieveListReqeust())->AchieveList;
    // The simulated players bring victories of this stage as well, but they do not take her first
    // place.
    EXPECT_EQ(FindBy(firstOnes, &RankingFirstAchieveInfo::RankingIndex, 10110)->UID, ann.Session.UID);
    asked = Recommended(ann).at(0);
    ann.Get(FriendAddRequest{asked});
  }
  const GameServer server(WithSimulatedPlayers(file));
  Guest ann = Newcomer(server, "ann");
  EXPECT_THAT(Sent(ann), ElementsAre(asked));
  // Everybody is listed once, and Ann makes the one more. Had the second start added the accounts
  // again, the list would be longer.
  EXPECT_THAT(ann.Get(RankingListReqeust{RankingType::Chapter})->RankingList, SizeIs(Data.SimulatedPlayers.Size() + 1));
}

TEST_F(SimulatedAccounts, CanFightEachOther) {
  // This store has no file, so the accounts live in memory only.
  server::Store store(Data, {});
  server::AddSimulatedAccounts(Data, store);
  server::Transaction records(store);
  // The whole ranking by campaign stage: its front has come furthest, its back least far.
  const auto ranking = server::Accounts(records).Whole(server::lists::Ranking(RankingType::Chapter));
  const auto sideOf = [&](const server::Account& account) {
    return PartyOf(Data, account, FindBy(account.Player->DeckList, &DeckInfo::Type, DeckType::ArenaDefence)->Deck);
  };
  const auto best = sideOf(*ranking.front());
  const auto beginner = sideOf(*ranking.back());
  // Both take each side once, so the stronger party has to win by its strength and not because it
  // attacks.
  for (const bool isBestAttacking : {true, false}) {
    const auto start = MakeRef(PlayLogInfo{.Seed = 7,
                                           .Player = isBestAttacking ? best : beginner,
                                           .Enemy = isBestAttacking ? beginner : best,
                                           .Type = PlayType::Arena});
    const auto log = server::Fight(Data, *start);
    EXPECT_EQ(log->IsPlayerWin, isBestAttacking);
    EXPECT_EQ(log->Enemy->BasicInfo->UserUID, start->Enemy->BasicInfo->UserUID);
    EXPECT_EQ(Objection(Data, start, *log), "");
  }
}

}  // namespace
