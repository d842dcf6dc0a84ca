/*
 * Plays the chapter list, the map behind it and the quick reward, and checks the screen, the
 * requests and the account. The fixtures build on each other: the base reads cards, scroll
 * position and markers, one adds simulated players for markers, friends and battle reports, and
 * one works the popup of the quick reward. Requests collect until TakeRequests empties them, so an
 * expected list covers the time since the call before.
 */
#include "app/ReplaceTable.h"
#include "app/StageTest.h"
#include "core/Clock.h"
#include "core/Records.h"
#include "features/campaign/chapters/UICampaignMap.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ClientDataManager.h"
#include "protocol/core/MessageType.h"
#include "shell/SpriteManager.h"

using namespace game;
using protocol::MessageType;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class Chapters : public StageTest {
 protected:
  explicit Chapters(World world = World::kEmpty) : StageTest(world) {}

  void OpenList() { Tap("m_buttonChapters"); }
  void OpenMap() { Tap("m_buttonMap"); }
  // In the list this runs from 1 at the first chapter down to 0 at the last, so with three
  // chapters the middle card is at 0.5.
  float ScrollPosition() const { return person->Find("m_scrollRect").Get<ScrollView>()->Position().Y; }
  std::string PictureOf(const std::string& what) const { return person->Find(what).Get<Image>()->PictureName(); }
  // The numbers in the five slots of the current card; "-" stands for a hidden one.
  std::string StagesOnCard() const {
    // A space follows each slot, the last one too, so the expected texts end in a space, as in "-
    // - 1 2 3 ".
    std::string numbers;
    for (int slot = 0; slot < 5; ++slot) {
      const std::string text = Format("m_textStages[{0}]", slot);
      numbers += (person->Sees(text) ? TextOf(text) : "-") + " ";
    }
    return numbers;
  }
  // The stages on which a marker stands, in ascending order.
  std::vector<int> MarkedStages() const {
    std::vector<int> stages;
    for (const auto* icon : person->Find("m_stageTransform").GetAllBelow<UIStageIcon>()) {
      for (const auto& marker : person->Find("m_playerIconTransform").Children()) {
        // The marker is matched by standing exactly where the icon stands, not by a stage number
        // of its own. Hidden markers are passed over, and a stage with two visible markers would
        // be listed twice.
        if (marker->IsActive() && marker->Offset() == icon->GetNode().Offset())
          stages.push_back(icon->StageInfoData->ID);
      }
    }
    return stages;
  }
};

class ChaptersWithOthers : public Chapters {
 protected:
  ChaptersWithOthers() : Chapters(World::kWithSimulatedPlayers) {}
};

TEST_F(ChaptersWithOthers, FromTheListOverTheMapAndOtherPlayersBattlesToAWinAndAQuickReward) {
  Arrive(10103);
  EXPECT_FALSE(person->Sees("Quick"));
  OpenList();
  // Stage 1-4 comes next after 10103 and takes the middle of the five slots.
  EXPECT_EQ(StagesOnCard(), "2 3 4 5 6 ");
  person->TapAt(person->Find("1/m_animator/Friends/m_friendIcons/Portraits").WorldRect().Center());
  Settle();
  ASSERT_TRUE(Ui().IsOpen(UIType::kCampaignMap)) << "the place of the friends belongs to the card's button";
  Look("chapters-map");
  EXPECT_THAT(TakeRequests(), ElementsAre(MessageType::kChapterPlayStatusRequest));

  Tap("m_playerIconTransform/UICampaignPlayerIcons/Portraits");
  Look("chapters-marker");
  EXPECT_TRUE(person->Sees("UICampaignUserInfoItem"));
  EXPECT_FALSE(person->Sees("m_reportGo"));
  Back();

  Tap("m_stageTransform/10104");
  Tap("Who won it?");
  EXPECT_TRUE(person->Sees("1-4 won by"));
  Tap("m_reportGo");
  Look("chapters-report");
  EXPECT_TRUE(Ui().IsOpen(UIType::kBattleReportPopup));
  Back();
  Back();
  Tap("Who won it?");
  Back();
  Tap(kPlay);
  Back();
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaignMap)) << "the party screen leads back to the map";
  EXPECT_THAT(TakeRequests(), ElementsAre(MessageType::kPlayLogRequest)) << "players and battles are fetched once";

  Tap(kPlay);
  Fight();
  Tap(kOnwards);
  while (Ui().IsOpen(UIType::kAccountLevelup) || Ui().IsPopupOpened()) Back();
  // Read after the windows that follow the win are closed, so that a later gain comes from the
  // quick reward.
  const std::int64_t goldBefore = Player().Gold();
  Tap("Quick");
  Tap("Collect for free");
  Look("chapters-quick-reward");
  while (Ui().IsOpen(UIType::kAccountLevelup) || Ui().IsPopupOpened()) Back();
  const std::int64_t gold = Player().Gold();
  EXPECT_GT(gold, goldBefore);

  LogInAgain();
  EXPECT_EQ(Player().Gold(), gold);
  EXPECT_EQ(Player().AutoBattleQuickCountInfo->Count, 1);
  OpenMap();
  // 10104 has been won by now, so the player's own picture has moved on to the next stage.
  EXPECT_EQ(person->Find("m_myProfileTransform").Offset(), person->Find("m_stageTransform/10105").Offset());
}

TEST_F(ChaptersWithOthers, EveryMapHasMarkersOneStageAfterThoseThatThePlayersHaveCleared) {
  Arrive(0);
  for (const int cleared : {0, 10110, 10210}) {
    EditPlayer().LastClearedStage = cleared;
    EditPlayer().UpdateCurrentStageInofs();
    OpenMap();
    const int first = Player().GetCurrentStageID();
    // No simulated player has stopped after 1-1. Whoever has finished a chapter stands on no map.
    std::vector<int> expected;
    // With nothing cleared, first is 10101 and the markers run from 10103 to 10110. After 10110,
    // first is 10201 and they run from 10202 to 10210. The first stage of a chapter stays empty,
    // because those who could stand there have just finished the chapter before.
    for (int stage = first + (cleared == 0 ? 2 : 1); stage < first + 10; ++stage) expected.push_back(stage);
    EXPECT_EQ(MarkedStages(), expected);
    Back();
  }
}

TEST_F(ChaptersWithOthers, AFriendShowsOnTheCardOfThatFriendsChapter) {
  Arrive(10110);
  Tap("Friends");
  Tap("m_tabRequest");
  Tap("m_acceptButton");
  Back();
  OpenList();
  const auto newFriend = Player().FriendPlayerInfos.at(0);
  // Which simulated player becomes the friend is not fixed here, so the expected chapter is looked
  // up from that friend's stage.
  const int chapter = Data().StageInfoDataStorage()->GetStageInfoData(newFriend->Stage)->ChapterNumber;
  const auto slotOf = [](int card) {
    return Format("{0}/m_animator/Friends/m_friendIcons/Portraits/m_iconGos[0]", card);
  };
  for (int card = 1; card <= 3; ++card) EXPECT_EQ(person->Sees(slotOf(card)), card == chapter) << card;
  EXPECT_EQ(PictureOf(slotOf(chapter) + "/m_profileImages[0]"),
            Sprites().GetCharacterProfile(newFriend->ProfileImage.Str()));
}

TEST_F(Chapters, TheListGlidesToTheNearestCardAndOnlyTheCurrentOneOpens) {
  Arrive(0);
  OpenList();
  EXPECT_EQ(StagesOnCard(), "- - 1 2 3 ");
  EXPECT_EQ(ScrollPosition(), 1);
  person->Press({0, -100});
  person->Slide({0, 180});
  person->Wait(1);
  EXPECT_NEAR(ScrollPosition(), 0.6f, 0.01f) << "it waits for the finger";
  // 0.6 lies 0.1 from the second card at 0.5 and 0.4 from the first at 1, so letting go glides to
  // the second.
  person->Release();
  Settle();
  EXPECT_NEAR(ScrollPosition(), 0.5f, 0.001f);
  EXPECT_EQ(person->Find("2/m_animator").Get<Animator>()->Current(), "Idle");
  EXPECT_EQ(person->Find("1/m_animator").Get<Animator>()->Current(), "Close_Idle");
  // The second card is in front now, but the player is still in chapter 1, so a tap on it opens no
  // map.
  Tap("m_contentTransform/2");
  EXPECT_FALSE(Ui().IsOpen(UIType::kCampaignMap));

  person->Drag({0, 100}, {0, -200});
  person->Wait(2);
  EXPECT_NEAR(ScrollPosition(), 1, 0.001f);
  Tap("m_contentTransform/1");
  // Back leads to the place from which the map was opened: the list here, the home screen further
  // down.
  Back();
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaignInfo));
  Back();
  OpenMap();
  Back();
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaign) && Ui().IsOpen(UIType::kMain));
}

TEST_F(Chapters, APlayerWhoHasFinishedTheCampaignCanStillLookAtIt) {
  Arrive(10310);
  OpenList();
  // After the end of the campaign 3-10 keeps the middle slot, and nothing follows it in the last
  // two.
  EXPECT_EQ(StagesOnCard(), "8 9 10 - - ");
  EXPECT_TRUE(person->Sees("m_imageLines[1]") && !person->Sees("m_imageLines[2]"));
  Tap("m_contentTransform/3");
  EXPECT_TRUE(person->Sees("m_stageTransform/10310"));
  Tap(kPlay);
  EXPECT_TRUE(SeesText("message_stage_limit_arrival"));
}

TEST_F(Chapters, TheBattlesButtonFollowsTheTapsOnStagesThatAreNotCleared) {
  Arrive(10104);
  OpenMap();
  Tap("m_stageTransform/10104");
  EXPECT_FALSE(person->Sees("m_buttonBattleInfo"));
  Tap("m_stageTransform/10105");
  Tap("m_stageTransform/10106");
  EXPECT_EQ(person->Find("m_buttonBattleInfo").Offset(), person->Find("m_stageTransform/10106").Offset());
  Tap("m_stageTransform/10106");
  EXPECT_FALSE(person->Sees("m_buttonBattleInfo"));
}

TEST_F(ChaptersWithOthers, TheBattlesButtonBelongsToItsStageAlsoAfterAReportOfThePopup) {
  Arrive(10208);
  OpenMap();
  Tap("m_stageTransform/10210");
  Tap(kPlay);
  // This report is about 2-9, the next stage to play, while the button on the map stands at 2-10.
  // Looking at the one must not change the stage of the other.
  Tap(Texts().GetString("ui_party_stage_report"));
  EXPECT_TRUE(person->Sees("2-9 won by"));
  Back();
  Back();
  Tap("Who won it?");
  EXPECT_TRUE(person->Sees("2-10 won by"));
}

TEST_F(Chapters, AMapWithoutAnybodyAsksForPlayersAgain) {
  Arrive(10104);
  for (int opening = 0; opening < 2; ++opening) {
    OpenMap();
    // An answer without players is not kept, so the second opening asks again, unlike a map that
    // has received some.
    EXPECT_THAT(TakeRequests(), ElementsAre(MessageType::kChapterPlayStatusRequest));
    Back();
  }
}

TEST_F(Chapters, TheMapStartsAStageOfSeveralPartiesAndNoDialogue) {
  Arrive(10208);
  TurnStoryOn();
  OpenMap();
  Tap(kPlay);
  Tap(Texts().GetString("ui_party_stage_start"));
  EXPECT_FALSE(Ui().IsOpen(UIType::kCampaignMap));
  Back();
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaignMap));
  // Now 2-10 is next, which goes to the party screen without the popup in between. The story is
  // on, yet a start from the map passes over its dialogue.
  EditPlayer().LastClearedStage = 10209;
  Tap(kPlay);
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterSelect) && !Ui().IsOpen(UIType::kDialog));
}

TEST_F(ChaptersWithOthers, AShortFlatChapterAfterALongOneShowsNothingBeyondItsEnd) {
  Arrive(0);
  // The long chapter is opened first, so that its icons and scroll length are already there when
  // the short one takes their place.
  OpenMap();
  Back();
  ReplaceTable("StageInfoDataModified", R"(
      10101 StageType=1 ChapterNumber=1 IconConnectDirection=6
      10102 StageType=1 ChapterNumber=1 IconConnectDirection=6 ConditionStageIndex=10101
      10103 StageType=1 ChapterNumber=1 ConditionStageIndex=10102)");
  OpenMap();
  EXPECT_THAT(MarkedStages(), ElementsAre(10103));
  EXPECT_NEAR(ScrollPosition(), 1, 0.001f);
  // The middle one of three stages in a row stands at the centre, which is 0.
  EXPECT_NEAR(person->Find("m_stageTransform/10102").WorldPosition().X, 0, 0.01f);
}

// --- The quick reward

class QuickRewards : public Chapters {
 protected:
  void ArriveWithChimes(int chimes) {
    Arrive(10104, [chimes](protocol::UserLoginResultMessage& player) {
      player.Level = 20;
      FindOrAdd(player.ItemInfos, &protocol::ItemInfo::ItemID, ItemID::Cash)->Count = chimes;
    });
  }
  // Taps these, closes the reward that follows, and opens the popup again.
  void Collect(std::initializer_list<const char*> taps) {
    for (const char* what : taps) Tap(what);
    // The popup has closed by the time the reward shows, so another use needs a new tap on Quick.
    EXPECT_TRUE(Ui().IsOpen(UIType::kGetItem) && !Ui().IsOpen(UIType::kFastAutoBattleConfirm));
    Back();
    Tap("Quick");
  }
  // The badge shows while a use without a price is left: after the free one there is still the
  // advert, after the advert there is none.
  bool HasBadge() const { return person->Sees("m_fastAutoBattleButtonGo/m_uiNotices[0]"); }
};

TEST_F(QuickRewards, AreFreeThenForAnAdvertThenForAPriceAndComeBackTheNextDay) {
  ArriveWithChimes(100);
  const DateTime claimed = Player().LastAutoBattleRewardClaimTime;
  Tap("Quick");
  Collect({"m_freeButtonGo"});
  EXPECT_TRUE(HasBadge());
  EXPECT_EQ(Player().GetADCountInfo(protocol::ADType::FastAutoBattle)->Count, 0);
  // The first advert is broken off and leaves the count at 1; the second is watched to the end and
  // brings the reward.
  engine::Settings::Set("standin.advert", "closedEarly,watched");
  Tap("m_adButtonGo");
  EXPECT_EQ(Player().AutoBattleQuickCountInfo->Count, 1);
  Collect({"m_adButtonGo"});
  EXPECT_FALSE(HasBadge());
  EXPECT_EQ(Player().GetADCountInfo(protocol::ADType::FastAutoBattle)->Count, 1);
  EXPECT_EQ(TextOf("m_textCurrencyValue"), "60");
  Collect({"m_goldButtonGo", kOk});
  EXPECT_TRUE(person->Sees("m_disableButtonGo"));
  EXPECT_EQ(Player().GetItemCount(ItemID::Cash), 40);
  EXPECT_EQ(Player().LastAutoBattleRewardClaimTime, claimed);
  // Compares the items of the server's account with those of the client, leaving out equipment.
  ChangeAccount([](protocol::UserLoginResultMessage& player) {
    for (const auto& item : player.ItemInfos) {
      EXPECT_TRUE(item->Equipment || Player().GetItemCount(item->ItemID) == item->Count) << item->ItemID;
    }
  });

  Back();
  Clock::Advance(TimeSpan::FromDays(1));
  Tap("Quick");
  EXPECT_TRUE(person->Sees("m_freeButtonGo"));
}

TEST_F(QuickRewards, WithoutAnAdvertTheSecondOneHasAPriceAndTheQuestionCanBeSwitchedOff) {
  ArriveWithChimes(99);
  ChangeAccount([](protocol::UserLoginResultMessage& player) {
    // With 99 adverts counted today no further one is offered, so the second use has a price at
    // once.
    player.ADCountInfos = {MakeRef(protocol::ADCountInfo{protocol::ADType::FastAutoBattle, Clock::UtcNow(), 99})};
  });
  LogInAgain();
  Tap("Quick");
  Collect({"m_freeButtonGo"});
  Collect({"m_goldButtonGo", "m_toggleCheck", kOk});
  // The second use costs 40, and 99 - 40 is 59. The third costs 60, so the next tap is one Chime
  // short and is refused without a request.
  EXPECT_EQ(Player().GetItemCount(ItemID::Cash), 59);
  TakeRequests();
  Tap("m_goldButtonGo");
  EXPECT_TRUE(SeesText("mn_nom_shop_09"));
  EXPECT_THAT(TakeRequests(), IsEmpty());

  Back();
  ReplaceTable("AutoBattleQuickPriceData", "");
  Tap("Quick");
  EXPECT_TRUE(person->Sees("m_disableButtonGo") && !person->Sees("m_goldButtonGo")) << "a use without a price row";
}

TEST_F(QuickRewards, ThePriceOfTheDayBeforeIsNotPaid) {
  ArriveWithChimes(100);
  // Stands for two uses made today, so the question that follows names the price of the third.
  Player().AutoBattleQuickCountInfo->Count = 2;
  Tap("Quick");
  Tap("m_goldButtonGo");
  Clock::Advance(TimeSpan::FromDays(1));
  Tap(kOk);
  EXPECT_EQ(Player().GetItemCount(ItemID::Cash), 100);
  Tap("m_freeButtonGo");
  EXPECT_TRUE(SeesText("error_message_newday")) << "a new day begins with a new login";
  EXPECT_THAT(TakeRequests(), IsEmpty());
}

TEST_F(QuickRewards, APriceIsNotPaidWhenTheAdvertHasBecomeReadyMeanwhile) {
  ArriveWithChimes(100);
  Tap("Quick");
  // An advert counted just now makes the next one wait, so the second use is offered for a price.
  // Six minutes later the advert is ready while the question is still open, and agreeing to it
  // must not pay.
  EditPlayer().IncreaseADCountInfo(protocol::ADType::FastAutoBattle);
  Collect({"m_freeButtonGo"});
  Tap("m_goldButtonGo");
  Clock::Advance(TimeSpan::FromMinutes(6));
  TakeRequests();
  Tap(kOk);
  EXPECT_THAT(TakeRequests(), IsEmpty());
  EXPECT_TRUE(person->Sees("m_adButtonGo"));
  EXPECT_EQ(Player().GetItemCount(ItemID::Cash), 100);
}

TEST_F(QuickRewards, ARefusedRequestChangesNothing) {
  ArriveWithChimes(0);
  const std::int64_t gold = Player().Gold();
  Tap("Quick");
  // Set up before the tap, because it applies to the next request that the server receives.
  server.Next({.What = GameServer::Fault::Kind::kRefuse, .Error = protocol::RequestErrorType::kItemInvalidUseCount});
  Tap("m_freeButtonGo");
  EXPECT_EQ(Player().AutoBattleQuickCountInfo->Count, 0);
  EXPECT_EQ(Player().Gold(), gold);
  EXPECT_TRUE(Ui().IsOpen(UIType::kFastAutoBattleConfirm));
}

}  // namespace
