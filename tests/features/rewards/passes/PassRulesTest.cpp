/*
 * Checks how far a pass is filled and which of its rewards can be taken. Pass 1 follows the
 * chapters of the campaign, pass 2 a plain gauge. Hold gives the player one pass and has the
 * manager start again from it, after which the tests read markers, states or the lists of received
 * rewards.
 */
#include "features/rewards/passes/PassRules.h"
#include "player/PassManager.h"
#include "support/DesignData.h"
#include "support/UiTest.h"

using namespace game;
using ::testing::ElementsAre;
using ::testing::FloatEq;

namespace {

// Lies outside the range of a fill, so a marker that is off differs from one that is on but empty.
constexpr float kOff = -1;

struct PassRules : UiTest {
  // The tables are a member and thus ready before this body runs. They also outlive the manager,
  // which is destroyed before them.
  PassRules() { PassManager::Create(); }
  ~PassRules() override { PassManager::Destroy(); }

  static void Hold(int passID, int gauge) {
    EditPlayer().PassList = {MakeRef(protocol::PassInfo{.PassID = passID, .Guage = gauge})};
    PassManager::Instance()->InitLogin();
  }
  static std::vector<float> Fills(int passID) {
    std::vector<float> fills;
    for (const auto& tier : TiersOf(passID)) {
      const PassMarker marker = MarkerOf(*tier, static_cast<int>(fills.size()));
      fills.push_back(marker.IsOn ? marker.Fill : kOff);
    }
    return fills;
  }

  DesignData data{{"ChapterInfoData", "2 Chapter=2 StageNumber=10\n3 Chapter=3 StageNumber=1"}, {"PassData", R"(
      10 passID=1 passGaugeType=1 passGaugeTier=0
      11 passID=1 passGaugeType=1 passGaugeTier=1
      12 passID=1 passGaugeType=1 passGaugeTier=2
      13 passID=1 passGaugeType=1 passGaugeTier=5
      20 passID=2 passGaugeType=2 passGaugeTier=100
      25 passID=2 passGaugeType=2 passGaugeTier=200
      27 passID=2 passGaugeType=2 passGaugeTier=400)"}};
};

// Stage 4 of 10 means 3 steps of 9, a fill of 1/3. A chapter of one stage has no steps to divide
// by and counts as full. With gauge 2 the third marker is on although the player still stands in
// chapter 2.
TEST_F(PassRules, TheGaugeOfAChapterPassFillsWithTheStagesOfTheChapter) {
  Hold(1, 1);
  EditPlayer().CurrentChapter = 2;
  EditPlayer().CurrentStageNum = 4;
  EXPECT_THAT(Fills(1), ElementsAre(1, FloatEq(1.0f / 3), kOff, kOff));
  EditPlayer().CurrentChapter = 3;
  EditPlayer().CurrentStageNum = 1;
  EXPECT_THAT(Fills(1), ElementsAre(1, 1, 1, kOff)) << "a chapter of one stage";
  Hold(1, 2);
  EditPlayer().CurrentChapter = 2;
  EditPlayer().CurrentStageNum = 10;
  EXPECT_THAT(Fills(1), ElementsAre(1, 1, 0, kOff)) << "the campaign's last stage is won";
}

// At 250 the tier of 100 is full, and that of 200 has 50 of the 200 points up to 400, so 0.25. The
// last tier has no next one and is full once reached.
TEST_F(PassRules, TheGaugeOfOtherPassesFillsTowardsTheNextTierOfTheList) {
  const std::pair<int, std::vector<float>> cases[] = {
      {40, {kOff, kOff, kOff}}, {100, {0, kOff, kOff}}, {250, {1, 0.25f, kOff}}, {999, {1, 1, 1}}};
  for (const auto& [gauge, fills] : cases) {
    Hold(2, gauge);
    EXPECT_EQ(Fills(2), fills) << gauge;
  }
  Hold(2, 40);
  EXPECT_FALSE(IsCurrent(*TiersOf(2)[0], 0)) << "below the first tier";
}

// A gauge of 3 lies between the tiers 2 and 5, so row 13 stays closed. The free reward 11 was
// taken before and must not be added twice; 10 and 12 follow behind it.
TEST_F(PassRules, TakingAllBetweenTwoTiersTakesEveryReachedOne) {
  Hold(1, 3);
  const auto pass = Player().PassList[0];
  pass->ReceivedFreeRewardList = {11};
  EXPECT_EQ(StateOf(*TiersOf(1)[1], protocol::PassRewardType::kFree), PassItemState::Check);
  EXPECT_EQ(StateOf(*TiersOf(1)[1], protocol::PassRewardType::kPremium), PassItemState::Enable);
  EXPECT_EQ(StateOf(*TiersOf(1)[3], protocol::PassRewardType::kFree), PassItemState::Disable);
  PassManager::Instance()->AddAllPassRewards(1);
  EXPECT_THAT(pass->ReceivedFreeRewardList, ElementsAre(11, 10, 12));
  EXPECT_THAT(pass->ReceivedPremiumRewardList, ElementsAre(10, 11, 12));
}

}  // namespace
