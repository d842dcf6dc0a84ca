/*
 * Checks the home screen of the campaign: the progress bar, the end of the stages, the idle box
 * that fills with time, and the guide. Progress is set in the login data or changed later in the
 * player's data, and the box is filled by moving the clock or the time of the last claim. Results
 * are read from the screen, the player's data and the server's record of requests.
 */
#include "app/GameTest.h"
#include "core/Clock.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"
#include "protocol/core/MessageType.h"
#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"

using namespace game;

namespace {

// The home screen.
class Campaign : public GameTest {
 protected:
  void Arrive(int lastClearedStage = 0) {
    Start();
    ReachMainScene([=](protocol::UserLoginResultMessage& player) { player.LastClearedStage = lastClearedStage; });
  }
};

TEST_F(Campaign, ShowsHowFarThePlayerIs) {
  // The bar grows evenly, by about 28.93 for a cleared stage: 3 stages give 86.78 and 9 give
  // 260.35. The marker stands 5 further on.
  struct Case {
    int LastCleared;
    float Bar;
    bool IsBoss;
  };
  Arrive();
  for (const Case& one : {Case{0, 0, false}, {10103, 86.78f, false}, {10109, 260.35f, true}}) {
    EditPlayer().LastClearedStage = one.LastCleared;
    // The current stage is kept apart from the last cleared one, so it is worked out again before
    // the screen opens.
    EditPlayer().UpdateCurrentStageInofs();
    Ui().Open(UIType::kCampaign);
    person->NextFrame();
    EXPECT_NEAR(person->Find("m_stageMarker").Offset().X, one.Bar + 5, 0.01) << one.LastCleared;
    EXPECT_EQ(person->Sees("m_bossGo"), one.IsBoss) << one.LastCleared;
    EXPECT_EQ(person->Sees("m_textStageNum"), !one.IsBoss) << one.LastCleared;
  }
}

TEST_F(Campaign, EndsWithTheLastStageThatThereIs) {
  Arrive();
  EditPlayer().LastClearedStage = Player().GameConstants().CampaignStageLimit;
  Tap(kPlay);
  EXPECT_TRUE(person->Sees(Texts().GetString("message_stage_limit_arrival")));
  EXPECT_FALSE(Ui().IsOpen(UIType::kCharacterSelect));
}

TEST_F(Campaign, TheIdleBoxIsEmptied) {
  Arrive(10103);
  const std::int64_t gold = Player().Gold();
  Tap("m_autoBattleRewardImage");
  EXPECT_TRUE(person->Sees("m_noneItemGo")) << "not yet a minute";
  Tap(kOk);

  Clock::Advance(TimeSpan::FromMinutes(65));
  person->Wait(1);
  Look("idle-full");
  EXPECT_TRUE(person->Sees("m_autoBattleRewardObjectList[3]"));
  // Empties the record, so that the claim is the one request counted below.
  server.TakeExchanges();
  Tap("m_autoBattleRewardImage");
  Look("idle-claim");
  const auto requests = server.TakeExchanges();
  ASSERT_EQ(requests.size(), 1U);
  EXPECT_EQ(requests[0].Message, protocol::MessageType::kChapterAutoBattleRewardRequest);
  EXPECT_EQ(requests[0].Payload, "");
  // The seconds run on, so only hours and minutes are compared: 65 minutes are 01:05.
  EXPECT_TRUE(TextOf("m_textTime").starts_with("01:05:"));
  EXPECT_GT(Player().Gold(), gold);
  Tap(kOk);
  EXPECT_FALSE(person->Sees("m_autoBattleRewardObjectList[0]"));
}

TEST_F(Campaign, ANewLevelFollowsTheBox) {
  Start();
  ReachMainScene([](protocol::UserLoginResultMessage& player) {
    player.LastClearedStage = 10103;
    // Ten hours in the box are enough to lift the player above level 1.
    player.LastAutoBattleRewardClaimTime = player.LastAutoBattleRewardClaimTime - TimeSpan::FromHours(10);
  });
  Tap("m_autoBattleRewardImage");
  Tap(kOk);
  Look("idle-level");
  EXPECT_TRUE(Ui().IsOpen(UIType::kAccountLevelup));
  EXPECT_GT(Player().Level, 1);
  Tap(kOk);
  EXPECT_TRUE(person->Sees(kPlay));
}

TEST_F(Campaign, TheGuideRewardsOneStepAfterTheOther) {
  Arrive(10103);
  const std::int64_t gold = Player().Gold();
  const std::string first = TextOf("m_guideMissionItem/m_textTitle");
  Tap("Take it");
  Look("guide");
  EXPECT_GT(Player().Gold(), gold);
  EXPECT_NE(TextOf("m_guideMissionItem/m_textTitle"), first);
}

}  // namespace
