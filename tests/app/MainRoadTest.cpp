/*
 * Plays the daily course of the game through its screens: choose a party, fight the campaign's
 * next stage, take the reward and move on. Around it stand the other endings: defeat, giving up, a
 * new chapter, a new level, a restart and a victory whose answer never arrives. Tests arrange the
 * player in the login answer through Arrive, act by taps, and compare the screens with the
 * requests that reached the server. TakeRequests empties the server's record, so the order of
 * those calls decides which requests a check sees.
 */
#include "app/GameTest.h"
#include "core/Records.h"
#include "player/ClientDataManager.h"
#include "protocol/Battle.h"
#include "protocol/Codec.h"
#include "protocol/core/MessageType.h"
#include "ui/UIManager.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using enum MessageType;

namespace {

constexpr int kTamsin = 1;
constexpr int kHettie = 4;

// What everybody plays every day: the campaign's next stage, a party, the battle, its reward.
class MainRoad : public GameTest {
 protected:
  void Arrive(const std::function<void(UserLoginResultMessage&)>& change = {}) {
    Start();
    ReachMainScene(change);
  }
  // Two strong heroes, and nobody in a party yet.
  static void BeTwo(UserLoginResultMessage& player) {
    player.CharacterInfos.resize(2);
    // Fixed uids let the tests name the members of a party in what was sent.
    player.CharacterInfos[0]->UID = "a1";
    player.CharacterInfos[1]->UID = "b2";
    for (const auto& hero : player.CharacterInfos) hero->Level = 30;
    // The decks could still name heroes just cut from the list, and the tests want to fill the
    // party themselves.
    for (const auto& deck : player.DeckList) deck->Deck.clear();
  }

  void Choose(int hero) { Tap("m_characters/Content/" + std::to_string(hero)); }
  void Fight() {
    Tap(kPlay);
    FightWithThisParty();
  }
  // Starts at the party screen, where a retry also leads; Fight comes from the campaign and has to
  // open it first.
  void FightWithThisParty() {
    Tap(kFight);
    person->WaitFor("UIBattleResult", 120);
    person->Wait(0.5f);
  }

  std::vector<GameServer::Exchange> TakeRequests() {
    auto all = server.TakeExchanges();
    // Leaves out exchanges that carry no request number, so the expected lists hold numbered
    // requests only.
    std::erase_if(all, [](const auto& exchange) { return exchange.RequestNum == 0; });
    return all;
  }
  static std::vector<MessageType> TypesOf(const std::vector<GameServer::Exchange>& requests) {
    std::vector<MessageType> types;
    for (const auto& request : requests) types.push_back(request.Message);
    return types;
  }
  static std::vector<std::string> MembersOf(const List<Ref<DeckGameCharacterInfo>>& deck) {
    std::vector<std::string> members;
    // Puts position and uid into one text, such as "0 a1", so that a failed comparison can be
    // read.
    for (const auto& member : deck) members.push_back(std::to_string(member->Position) + " " + member->UID.Str());
    return members;
  }
};

TEST_F(MainRoad, LeadsThroughAWonBattleToItsRewardAndTheNextStage) {
  Arrive(BeTwo);
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaign) && Ui().IsOpen(UIType::kMain));
  // An exact list in order: any further request made while entering the main scene fails here.
  EXPECT_THAT(TypesOf(TakeRequests()), ElementsAre(kDispatchInfoRequest, kCharacterShopInfoRequest, kFriendListRequest,
                                                   kFriendAddRequestListRequest, kRankingFirstAchieveListRequest));
  Look("1-campaign");

  Tap(kPlay);
  Choose(kTamsin);
  Choose(kHettie);
  Look("2-party");
  EXPECT_NE(TextOf("m_textTotalPower"), "0");

  person->Tap(kFight);
  // Waits for this reading of the clock, so that the picture and the requests are taken while the
  // battle is running.
  person->WaitFor("01:29");
  Look("3-battle");
  auto requests = TakeRequests();
  // Only the start has been sent so far; the finish is expected after the result.
  ASSERT_THAT(TypesOf(requests), ElementsAre(kChapterStartRequest));
  const auto start = Decode<ChapterStartReqeust>(requests[0].Payload);
  EXPECT_EQ(start->Chapter, 1);
  EXPECT_EQ(start->Stage, 10101);
  EXPECT_EQ(start->DeckType, DeckType::Chapter);
  EXPECT_THAT(MembersOf(start->Deck), ElementsAre("0 a1", "1 b2"));

  person->WaitFor("UIBattleResult", 120);
  person->Wait(0.5f);
  Look("4-result");
  EXPECT_TRUE(person->Sees("Victory!"));
  requests = TakeRequests();
  ASSERT_THAT(TypesOf(requests), ElementsAre(kChapterFinishRequest));
  const auto log = Decode<ChapterFinishRequest>(requests[0].Payload)->PlayLog;
  EXPECT_TRUE(log->IsPlayerWin);
  // The report must name the same party, in the same places, as the start did.
  EXPECT_THAT(MembersOf(log->Player->Deck), ElementsAre("0 a1", "1 b2"));

  Tap(kOnwards);
  Look("5-next-stage");
  EXPECT_EQ(TextOf("m_textStageNum"), "2");
}

TEST_F(MainRoad, ADefeatedPartyTriesAgainOrGrows) {
  // The heroes keep their first levels, too low for stage 10110. The chapter test below wins the
  // same stage at level 30.
  Arrive([](UserLoginResultMessage& player) { player.LastClearedStage = 10109; });
  Fight();
  Look("lost");
  EXPECT_TRUE(person->Sees("Defeat"));
  // A defeat must not move the progress.
  EXPECT_EQ(Player().LastClearedStage, 10109);
  Tap(kFightAgain);
  Look("lost-retry");
  FightWithThisParty();
  // The defeat's shortcuts are taken by index: the first leads to the heroes, the second to the
  // shop.
  Tap("m_textFailShortCut[0]");
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterMenu)) << "where heroes grow";

  Tap(kCampaignTab);
  Fight();
  Tap("m_textFailShortCut[1]");
  EXPECT_TRUE(person->Sees("Odds and Ends")) << "where gear is sold";
}

TEST_F(MainRoad, ABattleThatWasGivenUpCountsForNothing) {
  Arrive();
  Tap(kPlay);
  Tap(kFight);
  person->Wait(3);
  Tap("m_pauseButton");
  Tap("m_pausePanelExitButton");
  Look("given-up");
  // The number has not moved on, and the same stage can be fought and won right after.
  EXPECT_EQ(TextOf("m_textStageNum"), "1");
  Fight();
  EXPECT_TRUE(person->Sees("Victory!"));
}

TEST_F(MainRoad, TheEndOfAChapterBringsANewHeroAndAnotherPlace) {
  Arrive([](UserLoginResultMessage& player) {
    // One stage short of the chapter's end, so a single win brings both the new hero and chapter
    // 2.
    player.LastClearedStage = 10109;
    for (const auto& hero : player.CharacterInfos) hero->Level = 30;
  });
  Fight();
  Look("new-hero-result");
  EXPECT_TRUE(person->Sees("Wick joins you!"));
  Tap(kOnwards);
  Tap(kOk);  // to the new level
  Look("new-chapter-home");
  EXPECT_EQ(TextOf("m_textChapterNum"), "CHAPTER 2");
  EXPECT_EQ(TextOf("m_textStageNum"), "1");

  Tap(kPlay);
  Look("new-chapter-party");
  Choose(kTamsin);  // makes room
  // Finds the new hero by the level on its card: it joins at level 1, while the others were raised
  // to 30.
  Tap("<size=14>Lv.</size>1");
  Look("new-hero-party");
  person->Tap(kFight);
  person->Wait(6);
  Look("new-chapter-battle");
  person->WaitFor("UIBattleResult", 120);
  EXPECT_TRUE(person->Sees("Victory!"));
}

// As on everybody's own machine: the game brings its server along.
TEST_F(MainRoad, ProgressIsThereAfterARestart) {
  engine::Settings::Reset();
  TurnStoryOff();
  Arrive();
  Fight();
  Stop();
  engine::Settings::Reset();
  TurnStoryOff();
  Start();
  // The second run goes in through the touch screen itself, without the step that can arrange the
  // player. The stage shown at the end has to come from what the first run saved.
  person->WaitFor("m_touchScreen", 30);
  Tap("m_touchScreen");
  WaitForMainScene();
  EXPECT_EQ(TextOf("m_textStageNum"), "2");
}

TEST_F(MainRoad, WhoeverHasComeThisFarAnswersThePhoneAndChoosesAName) {
  engine::Settings::Set("standin.notifications", "");
  Arrive([](UserLoginResultMessage& player) {
    // With 10106 cleared, the next win is the one that brings up the question for a name.
    player.LastClearedStage = 10106;
    for (const auto& hero : player.CharacterInfos) hero->Level = 40;
  });
  Fight();
  Tap(kOnwards);
  Look("name");
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaign) && Ui().IsOpen(UIType::kNickname));
  // The request for permission has to wait until the name popup is closed.
  EXPECT_FALSE(person->Sees("Allow")) << "one question after the other";
  Tap("m_okOn");
  person->WaitFor([] { return !Ui().IsOpen(UIType::kNickname); });
  Settle();
  Look("permission");
  person->Back();  // The key must not reach the game behind the panel.
  person->Wait(0.5f);
  // Had Back reached the game, a popup would be open now. The tap below also needs the panel to be
  // still there.
  EXPECT_FALSE(Ui().IsPopupOpened());
  Tap("Allow");
}

TEST_F(MainRoad, ANewLevelIsGreetedBackHome) {
  Arrive([](UserLoginResultMessage& player) {
    // With 39 experience on the account, one win is enough for level 2.
    FindBy(player.ItemInfos, &ItemInfo::ItemID, std::int32_t{ItemID::AccountEXP})->Count = 39;
  });
  Fight();
  Tap(kOnwards);
  Look("level-up");
  EXPECT_EQ(TextOf("m_textLevel"), "2");
}

// Runs the same victory once for each way in which the server's answer can fail.
class UnheardVictory : public MainRoad, public ::testing::WithParamInterface<GameServer::Fault::Kind> {};

TEST_P(UnheardVictory, IsToldAgainAndPaysOnce) {
  Arrive(BeTwo);
  Tap(kPlay);
  Choose(kTamsin);
  Choose(kHettie);
  Tap(kFight);
  // Drops the start request, so that the two counted below are both attempts to report the
  // victory.
  TakeRequests();
  // Set after the start has been dealt with, so the fault meets the report at the battle's end.
  server.Next({.What = GetParam()});
  person->WaitFor("UIMessagePopup", 120);
  person->Wait(0.5f);
  Look("not-heard");
  Tap(kTryAgain);
  person->WaitFor("UIBattleResult");
  const auto requests = TakeRequests();
  ASSERT_EQ(requests.size(), 2U);
  // The retry repeats the first request byte for byte under the same number, so it counts as the
  // same report and not as a second victory.
  EXPECT_EQ(requests[0].Payload, requests[1].Payload);
  EXPECT_EQ(requests[0].RequestNum, requests[1].RequestNum);
  // If the server had paid for both attempts, its gold would exceed what the client shows.
  const std::int64_t gold = Player().GetItemCount(ItemID::Gold);
  ChangeAccount([gold](UserLoginResultMessage& player) {
    EXPECT_EQ(FindBy(player.ItemInfos, &ItemInfo::ItemID, std::int32_t{ItemID::Gold})->Count, gold);
  });
}

// The names go by position: index 0 is the dropped answer. They must follow if the values are
// reordered or extended.
INSTANTIATE_TEST_SUITE_P(MainRoad, UnheardVictory,
                         ::testing::Values(GameServer::Fault::Kind::kDrop, GameServer::Fault::Kind::kFail),
                         [](const auto& one) { return one.index == 0 ? "AnswerLost" : "ServerError"; });

}  // namespace
