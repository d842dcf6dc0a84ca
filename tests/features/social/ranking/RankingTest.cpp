/*
 * Checks the ranking board, the popup with the rewards for first achievements, and the functions
 * that turn a stage number into text. The fixture sets the server's answers, and they must stand
 * ready before the tap or opening that asks for them. Popup and board are on screen together, so a
 * test that taps in the popup has to say which of the two it means. Badges are followed from the
 * single reward up to the button on the board.
 */
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "features/social/SocialTest.h"
#include "features/social/ranking/Rankings.h"
#include "shell/SpriteManager.h"

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using ::testing::SizeIs;

namespace {

class RankingTest : public SocialTest {
 protected:
  // The players "p1", "p2" and so on hold the ranks with these stages.
  void AnswerRanking(RankingType type, const std::vector<int>& stages) {
    RankingListResult answer;
    for (const int stage : stages) {
      // The rank is the place in the list, counted before the row is added: stages {10305, 10210}
      // make "p1" first with 10305 and "p2" second with 10210.
      const int rank = static_cast<int>(answer.RankingList.size()) + 1;
      answer.PlayerList.push_back(Somebody(Format("p{0}", rank)));
      answer.RankingList.push_back(MakeRef(RankingInfo{type, rank, answer.PlayerList.back()->UID, stage}));
    }
    Server->Answers(answer);
  }
  // The answer tells who "anna" is, but not who "gone" is.
  void OpenFirstAchievements() {
    Open(UIType::kRankingBoard);
    const auto first = [](RankingType type, int stage, const char* uid) {
      return MakeRef(RankingFirstAchieveInfo{type, stage, uid, Now()});
    };
    // Set after the board has opened, because opening asks for a ranking, and this answer is meant
    // for the tap on the reward button.
    Server->Answers(RankingFirstAchieveListResult{
        .AchieveList = {first(RankingType::Chapter, 10110, "anna"), first(RankingType::Chapter, 10210, "anna"),
                        first(RankingType::InfiniteVoziv, 32010, "gone")},
        .PlayerList = {MakeRef(PlayerInfo{.Nickname = "Anna", .UID = "anna", .ProfileImage = "2"})}});
    Tap("m_buttonReward");
  }
  void AnswerReward(int cash) {
    const auto item = MakeRef(ItemInfo{.ItemID = ItemID::Cash, .Count = cash});
    Server->Answers(RankingRewardResult{MakeRef(RewardResultInfo{.ItemInfos = {item}})});
  }
  // The board behind the popup has buttons of the same names.
  void TapInPopup(std::string_view button) {
    // Looks below the popup's node alone and skips hidden buttons, then taps the centre of the
    // first match on the screen, as a person would.
    const auto buttons = person.Find("UIRankingRewardPopup").GetAllBelow<engine::Button>();
    const auto found = std::ranges::find_if(
        buttons, [button](auto* one) { return one->GetNode().IsVisible() && one->GetNode().Name() == button; });
    // A failed ASSERT returns from this helper, so the end of the list is not dereferenced. The
    // test itself goes on after it.
    ASSERT_NE(found, buttons.end()) << button;
    person.TapAt((*found)->GetNode().WorldRect().Center());
    person.Wait(0.5F);
  }
};

// A campaign stage is 10000 + chapter * 100 + stage, so 10305 reads as 3-5. A tower counts floors
// from its own base, so 30002 is floor 2. Numbers that lead to no stage give a dash in score and
// title.
TEST_F(RankingTest, AStageReadsAsItsChapterOrFloorAndAnUnknownOneAsADash) {
  const struct {
    RankingType Type;
    int Stage;
    const char* Score;
    const char* Title;
  } cases[] = {
      {RankingType::Chapter, 10305, "3-5", "First to finish chapter 3"},
      {RankingType::Chapter, 99999, "-", "First to finish chapter -"},
      {RankingType::InfiniteNormal, 30002, "Floor 2", "First on floor 2"},
      {RankingType::InfiniteOutlaw, 0, "-", "First on floor -"},
  };
  for (const auto& [type, stage, score, title] : cases) {
    EXPECT_EQ(RankingStageText(type, stage), score);
    EXPECT_EQ(FirstAchieveTitle({.RankingType = type, .RankingIndex = stage}), title);
  }
}

TEST_F(RankingTest, ThreeRanksHaveAMedalAndTheOwnRowStandsApart) {
  EditPlayer().LastClearedStage = 10110;
  AnswerRanking(RankingType::Chapter, {10305, 10305, 10210, 10110});
  Open(UIType::kRankingBoard);
  EXPECT_THAT(TextsOf("m_textNickName"), ElementsAre("p1", "p2", "p3", "p4", "Me"));
  // Five rows are shown but two have a rank in letters: the first three have medals, "p4" has its
  // 4, and the own row has a dash because the answer does not list the player.
  EXPECT_THAT(TextsOf("m_textRank"), ElementsAre("4", "-"));
  // The last score is the player's own, read from LastClearedStage: 10110 gives 1-10. In the tower
  // below, where nothing was cleared, it is a dash.
  EXPECT_THAT(TextsOf("m_textScore"), ElementsAre("3-5", "3-5", "2-10", "1-10", "1-10"));
  EXPECT_FALSE(person.Sees("m_myItem/m_infoButton")) << "the player has no party";

  AnswerRanking(RankingType::InfiniteNormal, {30002});
  Tap("m_tabTowers");
  EXPECT_THAT(TextsOf("m_textScore"), ElementsAre("Floor 2", "-"));
  Tap("m_infoButton");
  EXPECT_EQ(TextOf("m_textTitle"), "Party: The Tower");
}

TEST_F(RankingTest, ARankingIsFetchedAgainAfterAMinute) {
  Open(UIType::kRankingBoard);
  EXPECT_TRUE(SeesText("mn_rankboard_empty"));
  // Opening asks for the campaign, and the first two taps for one tower each, which makes three
  // requests. The other three taps return to rankings fetched less than a minute ago and send
  // nothing.
  for (const char* tab : {"m_tabTowers", "tower-2", "m_tabCampaign", "m_tabTowers", "tower-2"}) Tap(tab);
  EXPECT_EQ(Sent<RankingListReqeust>()->RankingType, RankingType::InfiniteVoziv);
  EXPECT_THAT(TakeRequests(), SizeIs(3));

  // The first jump has to stay short of the limit and the second has to pass it. The tap between
  // them shows that the old list still serves.
  Clock::Advance(TimeSpan::FromSeconds(56));
  Tap("m_tabCampaign");
  EXPECT_THAT(TakeRequests(), IsEmpty());
  Clock::Advance(TimeSpan::FromSeconds(2));
  Tap("m_tabCampaign");
  EXPECT_THAT(TakeRequests(), SizeIs(1));
}

TEST_F(RankingTest, EachBadgeGoesOutWithItsLastReward) {
  OpenFirstAchievements();
  // The higher chapter stands first, so the first button to receive belongs to 10210.
  EXPECT_THAT(TextsOf("m_textTitle"), ElementsAre("First to finish chapter 2", "First to finish chapter 1"));
  AnswerReward(100);
  Tap("m_receiveButton");
  EXPECT_EQ(Sent<RankingRewardRequest>()->RankingIndex, 10210);
  EXPECT_TRUE(person.Sees("m_checkGo"));
  // Chapter 1 still has its reward, so the campaign's badge must stay lit.
  EXPECT_TRUE(person.Sees("m_campaignNotice"));

  AnswerReward(100);
  Tap("m_receiveAllButton");
  // Index 0 asks for all rewards left in this ranking instead of one stage. With 100 from each
  // answer the player ends at 200.
  EXPECT_EQ(Sent<RankingRewardRequest>()->RankingIndex, 0);
  EXPECT_EQ(Player().Cash(), 200);
  for (const char* gone : {"m_receiveButton", "m_receiveAllButton", "m_campaignNotice"}) {
    EXPECT_FALSE(person.Sees(gone)) << gone;
  }

  // The towers open on the first one, which has no achievement. The reward lies in tower-2, so its
  // badge and that of the whole tab are still lit.
  TapInPopup("m_tabTowers");
  EXPECT_TRUE(SeesText("mn_rankboard_firstachieve_empty"));
  EXPECT_TRUE(person.Sees("m_towersNotice"));
  EXPECT_TRUE(person.Sees("tower-2/badge"));
  EXPECT_FALSE(person.Sees("tower-1/badge"));
  Back();
  // The board's badge covers campaign and towers together, so it goes out after the tower's reward
  // is received as well.
  EXPECT_TRUE(person.Sees("m_rewardNotice"));

  Open(UIType::kRankingReward);
  for (const char* button : {"m_tabTowers", "tower-2", "m_receiveAllButton"}) TapInPopup(button);
  EXPECT_FALSE(person.Sees("m_towersNotice"));
  Back();
  EXPECT_FALSE(person.Sees("m_rewardNotice"));
}

TEST_F(RankingTest, ARowOfAnUnknownAchieverCreditsNobodyElse) {
  OpenFirstAchievements();
  const auto portrait = [this] {
    return person.Find("m_infoButton/m_imageProfile").Get<engine::Image>()->PictureName();
  };
  // Anna's portrait is checked first, so the check of the unknown player's row also shows that no
  // picture of hers is left behind.
  EXPECT_EQ(portrait(), Sprites().GetCharacterProfile(2));
  for (const char* button : {"m_tabTowers", "tower-2", "m_infoButton"}) TapInPopup(button);
  EXPECT_EQ(TextOf("UIRankingRewardItem/m_textNickName"), "Somebody");
  // "gone" is missing from the answer's player list, so the row falls back to picture 101 and a
  // general name, and the tap on it opens no card.
  EXPECT_EQ(portrait(), Sprites().GetCharacterProfile(101));
  EXPECT_FALSE(Ui().IsOpen(UIType::kPlayerInfo));
}

}  // namespace
