/*
 * Checks the rewards for stars and the campaign stages that need more than one party. A battle
 * takes two steps: a start request, whose answer carries the log that the server keeps, and a
 * finish request that hands the log back with its outcome filled in. The helpers play no battle
 * but set that outcome themselves. Server.Change moves the player along the campaign where a test
 * needs a later stage.
 */
#include <gmock/gmock.h>

#include "gamedata/Enums.h"
#include "protocol/Battle.h"
#include "standin/Guest.h"
#include "standin/server/Account.h"

using namespace game;
using namespace protocol;
using Reason = RequestErrorType;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int kTwoParties = 10209;
constexpr int kFirstFloor = 30001;

// A player whose next campaign stage needs two parties.
class StarsAndParties : public ::testing::Test {
 protected:
  StarsAndParties() {
    // The account has to exist before it can be changed, and the login comes last so that the
    // session starts from the changed account.
    Player.Join();
    Server.Change("guest", [](server::Account& account) { account.Player->LastClearedStage = kTwoParties - 1; });
    Player.Login();
  }

  // Returns the items that the win pays.
  std::vector<int> WinSideStage(std::size_t survivors) {
    const auto log = Player.Get(SubCampaignChapterStartReqeust{.SubCampaignChapterID = 1, .Stage = 40101})->PlayLog;
    log->IsPlayerWin = true;
    log->Player = MakeRef<PlayLogUserInfo>();
    // Here the number of characters in the log decides the stars, so one empty entry can stand for
    // all of them.
    log->Player->GameCharacterLogInfoList.assign(survivors, MakeRef<PlayLogGameCharacterInfo>());
    std::vector<int> items;
    const auto answer = Player.Get(SubCampaignChapterFinishRequest{log});
    for (const auto& item : answer->RewardResult->ItemInfos) items.push_back(item->ItemID);
    return items;
  }
  Ref<PlayLogInfo> Fight(int party, bool isWon = true) {
    // The deck types of the parties follow one another: party 0 is ChapterMultiParty01 and party 2
    // is ChapterMultiParty03.
    const auto deck = static_cast<DeckType>(static_cast<int>(DeckType::ChapterMultiParty01) + party);
    const auto log = Player.Get(ChapterStartReqeust{.Chapter = 2, .Stage = kTwoParties, .DeckType = deck})->PlayLog;
    log->IsPlayerWin = isWon;
    return log;
  }
  Reason Finish(List<Ref<PlayLogInfo>> logs) { return Player.Ask(ChapterMultiPartyFinishRequest{std::move(logs)}); }

  GameServer Server{SampleGame()};
  Guest Player{Server};
};

// The number of survivors goes 2, 4, 1, 3, 5. Two earn the first payment, four the next one
// without repeating the first, and five the last. The runs with one and three survivors bring
// nothing that was not paid before.
TEST_F(StarsAndParties, EachStarPaysOnceWhenItIsFirstEarned) {
  EXPECT_THAT(WinSideStage(2), ElementsAre(ItemID::CharacterEXP));
  EXPECT_THAT(WinSideStage(4), ElementsAre(ItemID::Gold));
  EXPECT_THAT(WinSideStage(1), IsEmpty());
  EXPECT_THAT(WinSideStage(3), IsEmpty()) << "the worse run took no star away";
  EXPECT_THAT(WinSideStage(5), ElementsAre(ItemID::Cash));
}

TEST_F(StarsAndParties, AStageIsClearedByOneWonLogOfEachParty) {
  constexpr Reason kRefused = Reason::kChapterStageInvalidPartyCount;
  // One log is too few, whether it comes in this request or in the one for stages with a single
  // party.
  EXPECT_EQ(Finish({Fight(0)}), kRefused);
  EXPECT_EQ(Player.Ask(ChapterFinishRequest{Fight(0)}), kRefused);
  EXPECT_EQ(Finish({Fight(0), Fight(1, false)}), kRefused);
  EXPECT_EQ(Finish({Fight(0, false), Fight(1)}), kRefused);
  EXPECT_EQ(Finish({Fight(0), Fight(2)}), kRefused);
  EXPECT_EQ(Finish({Fight(0), Fight(1), Fight(2)}), kRefused);
  // Two logs make the right number but are of the same party.
  EXPECT_NE(Finish({Fight(0), Fight(0)}), Reason::kNoError);
  // A battle of the third party passed off as the second. The number is right, but the log differs
  // from the one that the server kept at the start.
  const auto renamed = Fight(2);
  renamed->TypeID = 1;
  EXPECT_EQ(Finish({Fight(0), renamed}), Reason::kPlayLogNotMatched);

  // The order of the logs does not matter, and the refusals above have not spoilt the stage.
  EXPECT_EQ(Finish({Fight(1), Fight(0)}), Reason::kNoError);
  EXPECT_EQ(Player.Login()->LastClearedStage, kTwoParties);
}

TEST_F(StarsAndParties, ALogOfAnotherStageDoesNotCount) {
  // The second party's log of stage 10209. Below it fills the gap between the first and the third
  // party of stage 10309, so the parties look complete and only the stage gives it away.
  const auto old = Fight(1);
  Server.Change("guest", [](server::Account& account) { account.Player->LastClearedStage = 10308; });
  List<Ref<PlayLogInfo>> logs;
  for (const DeckType deck : {DeckType::ChapterMultiParty01, DeckType::ChapterMultiParty03}) {
    logs.push_back(Player.Get(ChapterStartReqeust{.Chapter = 3, .Stage = 10309, .DeckType = deck})->PlayLog);
    logs.back()->IsPlayerWin = true;
  }
  logs.push_back(old);
  EXPECT_EQ(Finish(logs), Reason::kChapterStageInvalidPartyCount);
}

TEST_F(StarsAndParties, TheLogsOfOneVictoryAreKeptAndDroppedTogether) {
  EXPECT_EQ(Finish({Fight(0), Fight(1)}), Reason::kNoError);
  std::vector<std::size_t> listed;
  for (int floor = kFirstFloor; floor < kFirstFloor + 10; ++floor) {
    const auto log = Player.Get(InfiniteDungeonStartReqeust{30, floor})->PlayLog;
    log->IsPlayerWin = true;
    // A second battle on the same floor, started while that is still allowed. By the time it is
    // finished the floor has been cleared, so it is refused and adds no victory.
    const auto again = Player.Get(InfiniteDungeonStartReqeust{30, floor})->PlayLog;
    again->IsPlayerWin = true;
    Player.Get(InfiniteDungeonFinishRequest{log});
    EXPECT_EQ(Player.Ask(InfiniteDungeonFinishRequest{again}), Reason::kInfiniteDungeonStageNotOpened);
    listed.push_back(Player.Get(PlayLogRequest{PlayType::Chapter, kTwoParties})->PlayLogList.size());
  }
  // Two logs and the wins of eight floors still fit. The ninth win pushes out the oldest victory,
  // and both its logs go at once: a 1 in this list would mean half a victory.
  EXPECT_THAT(listed, ElementsAre(2, 2, 2, 2, 2, 2, 2, 2, 0, 0));
}

TEST_F(StarsAndParties, AWinOutlastsAnyNumberOfDefeatsOfTheNextParty) {
  const auto first = Fight(0);
  // These battles are started and never finished. The first log has to stay among those that the
  // server remembers, however many starts follow it.
  for (int tries = 0; tries < 30; ++tries) Fight(1, false);
  EXPECT_EQ(Finish({first, Fight(1)}), Reason::kNoError);
}

}  // namespace
