/*
 * Plays the side stories from the hub to the chests: choosing a party with a guest in it, the
 * dialogues around a battle, stars and their rewards, locked stages and the ways back. Tests set
 * up earlier progress as a list of stars, open the stories, and then compare rows of marks on the
 * screen, written as strings such as "xx-". Battles are steered by making chosen heroes fall.
 * GoToStories empties the recorded exchanges, so those read later belong to the stories.
 */
#include "app/StageTest.h"
#include "battle/BattleCharacter.h"
#include "battleview/BattleViewer.h"
#include "battleview/UIBattle.h"
#include "features/campaign/sidestory/SideStory.h"
#include "features/campaign/sidestory/UISubCampaignChapter.h"
#include "player/ClientDataManager.h"
#include "protocol/Battle.h"
#include "protocol/Codec.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class SideStories : public StageTest {
 protected:
  // With these stars on the first stages of the first story.
  void OpenStories(const std::vector<int>& stars = {}) {
    ArriveWith(stars);
    GoToStories();
  }
  // The stars go to consecutive stages from 40101 on: {3, 2, 1} gives 40101 three, 40102 two and
  // 40103 one. An empty list leaves the player's side stories as they are in the login answer.
  void ArriveWith(const std::vector<int>& stars) {
    Arrive(10105, [&stars](UserLoginResultMessage& player) {
      if (stars.empty()) return;
      const auto story = MakeRef(SubCampaignChapterInfo{.ChapterID = 1});
      int stage = 40101;
      for (const int star : stars) story->ClearInfoList.push_back(MakeRef(SubCampaignChapterClearInfo{stage++, star}));
      player.SubCampaignChapterInfoList = {story};
    });
  }
  void GoToStories() {
    Tap(kContentsTab);
    Tap("Side Stories");
    // Lets the first test read the start of its battle as exchange 0.
    server.TakeExchanges();
  }
  // Which of three marks are seen, as "xx-".
  std::string Marks(const std::string& list) const {
    std::string marks;
    for (const char* index : {"[0]", "[1]", "[2]"}) marks += person->Sees(list + index) ? 'x' : '-';
    return marks;
  }
  std::string StarsOn(const std::string& stage) const {
    std::string marks;
    for (const char* index : {"0", "1", "2"}) {
      marks += person->Sees(stage + "/Marks/Star/m_starList[" + index + "]") ? 'x' : '-';
    }
    return marks;
  }
  // Needs a running battle. The status button gives only a character for display, so the one in
  // the battle is looked up by its BattleID. Both its HP and its next state are set; the battle
  // acts on them as it runs on, so callers wait for the effect.
  static void LetFall(int slot) {
    const int id = Ui().Get<UIBattle>()->StatusButton(slot).CharacterForDisplay()->BattleID;
    for (battle::BattleCharacter* character : Battles().Manager().TotalCharacters) {
      if (character->BattleID != id) continue;
      character->SetCurrentHP(0);
      character->NextState = battle::CharacterState::Dead;
    }
  }
};

// The stage is played twice. The first battle loses one hero and earns two stars, the second earns
// the third, and each star pays its reward once. Three stars then open the first chest, and the
// login at the end shows that the server has kept it all.
TEST_F(SideStories, AStageIsPlayedForItsStarsAndTheyOpenAChest) {
  ArriveWith({});
  // The preset is full without the guest, so loading it later forces somebody to make way.
  SavePreset({1, 2, 3, 4, 5});
  GoToStories();
  TurnStoryOn();
  Tap("The Last Loaf");
  Tap("m_stages/40101");
  EXPECT_EQ(SkipDialogue(), "300 40101");
  EXPECT_EQ(TextOf("m_textChapterNum"), "The Last Loaf 1");
  // Hero 101 is the guest, who is already placed and cannot be taken out by a tap.
  Choose({101});
  EXPECT_TRUE(SeesText("mn_subcampaign_toast_05")) << "the guest stays";
  Choose({1, 2, 3});
  Tap(kFight);
  EXPECT_TRUE(SeesText("mn_subcampaign_toast_04")) << "four are too few";
  LoadFirstPreset();
  Look("story-preset");
  EXPECT_THAT(Placed(), ElementsAre(101, 2, 3, 4, 5)) << "the first of a full preset gives way to the guest";
  Tap(kFight);
  EXPECT_THAT(TakeRequests(), IsEmpty()) << "the dialogue comes first";
  EXPECT_EQ(SkipDialogue(), "301 40101");
  // Read by position, which works because no request was sent between opening the stories and
  // starting the battle.
  const auto start = Decode<SubCampaignChapterStartReqeust>(server.TakeExchanges().at(0).Payload);
  EXPECT_EQ(start->SubCampaignChapterID, 1);
  // Five stand in the party, but the guest is not sent as part of the player's deck.
  EXPECT_EQ(start->Deck.size(), 4U);

  EXPECT_EQ(Marks("m_starMarks"), "xxx");
  LetFall(3);
  person->WaitFor([this] { return Marks("m_starMarks") != "xxx"; });
  Look("story-battle");
  EXPECT_EQ(Marks("m_starMarks"), "xx-");
  // Remembered before the result, to show that two stars leave the Cash as it was and the third
  // adds to it.
  const std::int64_t chimes = Player().GetItemCount(ItemID::Cash);
  person->WaitFor("UIDialog", 120);
  EXPECT_FALSE(Ui().IsOpen(UIType::kBattleResult));
  EXPECT_EQ(SkipDialogue(), "302 40101");
  WaitForResult();
  Look("story-two-stars");
  // Three rows of three marks: two stars earned (xx-), both rewarded just now (xx-), none rewarded
  // earlier (---).
  EXPECT_EQ(Marks("m_starGos") + Marks("m_enableBackGos") + Marks("m_receivedCheckGos"), "xx-xx----");
  EXPECT_FALSE(person->Sees("m_chapterWinPanel"));
  EXPECT_EQ(Player().GetItemCount(ItemID::Cash), chimes) << "the third star pays them";
  Tap(kOnwards);
  EXPECT_EQ(SkipDialogue(), "303 40101");
  EXPECT_EQ(StarsOn("40101"), "xx-");

  TurnStoryOff();
  Tap("m_stages/40101");
  EXPECT_EQ(Marks("m_subChapterRewardGos"), "xx-");
  Fight();
  Look("story-three-stars");
  // Now all three stars are earned (xxx), the third alone is rewarded (--x), and the first two
  // count as received before (xx-).
  EXPECT_EQ(Marks("m_starGos") + Marks("m_enableBackGos") + Marks("m_receivedCheckGos"), "xxx--xxx-");
  EXPECT_GT(Player().GetItemCount(ItemID::Cash), chimes);
  Tap(kOnwards);
  // With all three stars the stage is finished and can no longer be entered.
  Tap("m_stages/40101");
  EXPECT_TRUE(SeesText("mn_subcampaign_toast_02"));

  const std::int64_t goldBefore = Player().Gold();
  Tap("m_chests[0]");
  Look("story-chest");
  Tap(kOk);
  // The first chest is received and no chest is left glowing.
  EXPECT_EQ(Marks("m_receivedRewardList") + Marks("m_enableRewardBackList"), "x-----");
  const std::int64_t gold = Player().Gold();
  EXPECT_GT(gold, goldBefore);

  LogInAgain();
  EXPECT_EQ(Player().Gold(), gold);
  EXPECT_EQ(Player().GetSubCampaignStarValue(1), 3);
  EXPECT_EQ(StateOfChest(1, 0), ChestState::kClaimed);
}

TEST_F(SideStories, AGuestStandsInForItsOwnKindInAPreset) {
  // A star on each of the first two stages opens 40103. Its guest is of the same kind as hero 2,
  // so he takes that hero's place in the preset and nobody else is pushed out.
  ArriveWith({1, 1});
  SavePreset({1, 3, 2});
  GoToStories();
  Tap("The Last Loaf");
  Tap("m_stages/40103");
  LoadFirstPreset();
  EXPECT_THAT(Placed(), ElementsAre(1, 3, 2));
  Tap("m_clearAllButton");
  EXPECT_THAT(Placed(), ElementsAre(2)) << "only the guest stays";
}

TEST_F(SideStories, ADefeatLeadsBackToTheStagesWithoutAStar) {
  OpenStories();
  Tap("The Last Loaf");
  Tap("m_stages/40101");
  // Turned on only now that the stage is open, so the dialogue skipped below is the one before the
  // battle.
  TurnStoryOn();
  Choose({1, 2, 3, 4});
  Tap(kFight);
  SkipDialogue();
  for (int slot = 0; slot < StageManager::kPartySize; ++slot) LetFall(slot);
  WaitForResult();
  Look("story-lost");
  Tap("Leave");
  // The dialogues after a battle belong to a victory.
  EXPECT_FALSE(person->Sees("UIDialog"));
  EXPECT_EQ(StarsOn("40101"), "---");
  // Without a star on 40101 the next stage stays locked.
  Tap("m_stages/40102");
  EXPECT_TRUE(SeesText("mn_subcampaign_toast_03"));
}

TEST_F(SideStories, WhatIsLockedSaysSoAndSendsNothing) {
  // Two stars on 40101 open 40102 but not 40103, and they are one short of the first chest.
  OpenStories({2});
  Tap("Two Kings and a Goat");
  EXPECT_TRUE(person->Sees("Opens after stage 2-10."));
  Tap("The Last Loaf");
  Tap("m_stages/40103");
  EXPECT_TRUE(SeesText("mn_subcampaign_toast_03"));
  Tap("m_chests[0]");
  EXPECT_TRUE(person->Sees("3 stars")) << "one star is missing";
  EXPECT_THAT(TakeRequests(), IsEmpty());
}

TEST_F(SideStories, AChestGlowsFromItsThresholdUntilItsClaimIsAnswered) {
  // Six stars in all, which reach the first two chests but not the third.
  OpenStories({3, 2, 1});
  EXPECT_NEAR(person->Find("m_barRect").Size().X, 140.45, 0.01);
  Tap("The Last Loaf");
  EXPECT_NEAR(person->Find("m_rewardBarRect").Size().X, 443.6, 0.01);
  EXPECT_EQ(Marks("m_enableRewardBackList"), "xx-");
  // The claim fails once. The chest must keep its glow while the error is shown and lose it only
  // after the second attempt is answered.
  server.Next({.What = GameServer::Fault::Kind::kFail});
  person->Tap("m_chests[1]");
  person->WaitFor("UIMessagePopup");
  person->Wait(0.5f);
  EXPECT_EQ(Marks("m_enableRewardBackList"), "xx-");
  Tap(kTryAgain);
  Tap(kOk);
  EXPECT_EQ(Marks("m_enableRewardBackList"), "x--");
  TakeRequests();
  // A chest that has been claimed does not react: it sends nothing and opens no popup.
  Tap("m_chests[1]");
  EXPECT_THAT(TakeRequests(), IsEmpty());
  EXPECT_FALSE(Ui().IsPopupOpened());
}

TEST_F(SideStories, EveryWayBackLeadsOverTheStagesToTheHub) {
  OpenStories({1});
  Tap("The Last Loaf");
  Tap("m_stages/40102");
  // The hub and the main screen are closed while a party is chosen, so the ways back have to open
  // them again.
  EXPECT_FALSE(Ui().IsOpen(UIType::kMain) || Ui().IsOpen(UIType::kContents));
  person->Back();
  Settle();
  Tap("m_stages/40102");
  Choose({1, 2, 3, 4, 5});
  Tap(kFight);
  Tap("m_pauseButton");
  // Leaving a battle from its pause leads to the stages of the story and not straight to the hub.
  Tap("m_pausePanelExitButton");
  EXPECT_TRUE(person->Sees("m_stages"));
  Tap("m_closeButton");
  EXPECT_TRUE(person->Sees("Two Kings and a Goat"));
  Tap("m_closeButton");
  EXPECT_TRUE(Ui().IsOpen(UIType::kContents) && Ui().IsOpen(UIType::kMain));
  EXPECT_FALSE(Ui().IsOpen(UIType::kSubCampaignChapter));
}

TEST_F(SideStories, TheHiddenTabListsEachRunningSeasonOnce) {
  OpenStories();
  EXPECT_FALSE(person->Sees("m_bottomToggles"));
  for (int showing = 0; showing < 2; ++showing) {
    // Called directly because the toggles are hidden. Showing the tab twice must fill the list
    // anew; if items were only added, the second count would be 2.
    Ui().Get<UISubCampaignChapter>()->OnClickToggle(UISubCampaignChapter::Adventure);
    Settle();
    EXPECT_EQ(person->Find("m_seasonAdventureContent").GetAllBelow<UISeasonAdventureChapterItem>().size(), 1U);
  }
  EXPECT_FALSE(person->Sees("The Last Loaf"));
  Tap("The Doctor Makes His Rounds");
  EXPECT_TRUE(SeesText("ui_main_29"));
  // One date before the season and one long after it, where no season may be listed.
  EXPECT_THAT(SeasonsRunningAt(DateTime::From(2023, 12, 31, 23)), IsEmpty());
  EXPECT_THAT(SeasonsRunningAt(DateTime::From(2100, 1, 1, 0)), IsEmpty());
}

}  // namespace
