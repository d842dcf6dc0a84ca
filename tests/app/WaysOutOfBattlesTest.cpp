/*
 * Enters each kind of battle from the campaign screen, forms a party and leaves again by the
 * pause, a win, a defeat or a new day. The tests walk through one table of kinds, which holds the
 * taps that lead in, the heroes to place and what must be seen after leaving. Each round has to
 * end on the campaign screen, because the next way in starts there.
 */
#include "app/StageTest.h"
#include "battle/BattleCharacter.h"
#include "battleview/BattleViewer.h"
#include "core/Clock.h"
#include "core/Format.h"
#include "engine/FrameLoop.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "shell/SoundManager.h"

using namespace game;

namespace {

// Every kind of battle is entered by the same party screen and left by the same pause.
class WaysOutOfBattles : public StageTest {
 protected:
  struct Kind {
    // The last tap is the one that opens the party screen. It also names the kind in failure
    // messages, so the list must not be empty.
    std::vector<const char*> WayIn;  // taps from the campaign screen to the party screen
    std::vector<int> Heroes;
    UIType Screen;  // from which it is started
    const char* SeenThere;
  };

  WaysOutOfBattles() : StageTest(World::kWithSimulatedPlayers) {}

  // The next stage of the campaign and the first battle of every other content but the arena.
  static std::vector<Kind> AllKinds() {
    return {
        {{kPlay}, {1, 2}, UIType::kCampaign, kPlay},
        {{kContentsTab, "Bounties", "m_buttonEnable", "m_enableButton"}, {2, 3}, UIType::kBounty, "m_stagePanel"},
        {{kContentsTab, "Side Stories", "The Last Loaf", "m_stages/40101"},
         {1, 2, 3, 4},
         UIType::kSubCampaignChapter,
         "m_stages/40101"},
        {{kContentsTab, "The Tower", "m_towerCommon", "Climb"}, {1, 5}, UIType::kInfinityDungeon, "Climb"},
        {{kContentsTab, "The Tower", "m_towerVoziv", "Climb"}, {3}, UIType::kInfinityDungeon, "Tower of Voziv"},
        {{kContentsTab, "Deep Cellars", "m_instanceStageIcons[0]/Current"},
         {4, 5},
         UIType::kInstanceDungeon,
         "m_instanceStageIcons[0]/Current"},
        {{kRealmTab, "Guild", "m_buttonHunt", "Hunt!"}, {1, 2, 3}, UIType::kGuild, "m_textBossName"},
    };
  }

  void OpenParty(const Kind& kind) {
    for (const char* tap : kind.WayIn) Tap(tap);
    // A failed ASSERT ends only this helper, and the test that called it goes on.
    ASSERT_TRUE(Ui().IsOpen(UIType::kCharacterSelect)) << kind.WayIn.back();
  }
  void FormParty(const Kind& kind) {
    OpenParty(kind);
    // Can be asked only now, since the way in has chosen the stage. The dungeon lists its heroes
    // under another path.
    const bool isDungeon = Stage().StageType == StageType::kInstance;
    // The screen may open with a remembered party. Once it is cleared, the party holds just the
    // heroes of this kind.
    Tap("m_clearAllButton");
    for (const int hero : kind.Heroes) {
      Tap(Format("{0}/{1}", isDungeon ? "UIInstanceCharacterSelectItem" : "m_characters/Content", hero));
    }
  }
  void FightUntil(const char* pauseButton) {
    Tap(kFight);
    ASSERT_TRUE(Ui().IsOpen(UIType::kBattle));
    Tap("m_pauseButton");
    Tap(pauseButton);
  }
  void LoseBattle() {
    for (battle::BattleCharacter* fighter : Battles().Manager().TotalCharacters) {
      // Side 1 is the player's own, so its end is a defeat. The opponents are left alone.
      if (fighter->Side != 1) continue;
      fighter->SetCurrentHP(0);
      fighter->NextState = battle::CharacterState::Dead;
    }
    WaitForResult();
  }
  void ReturnToCampaign() {
    // The limit of four keeps a screen that does not close from holding the test forever. The
    // check at the end then reports it.
    for (int backs = 0; backs < 4 && !Ui().IsOpen(UIType::kMain); ++backs) Back();
    if (!Ui().IsOpen(UIType::kCampaign)) Tap(kCampaignTab);
    ASSERT_TRUE(Ui().IsOpen(UIType::kCampaign));
  }
};

TEST_F(WaysOutOfBattles, AnotherTryKeepsThePartyAndLeavingEndsWhereTheBattleWasStarted) {
  Arrive(10207);
  // Without a guild there would be no hunt, the last kind in the table.
  Api().SendGuildJoinRequest("G101", [](bool) {});
  Settle();
  for (const Kind& kind : AllKinds()) {
    SCOPED_TRACE(kind.WayIn.back());
    FormParty(kind);
    const std::string title = TextOf("m_textChapterNum");
    const std::vector<int> party = Placed();
    FightUntil("m_pausePanelReplayButton");
    ASSERT_TRUE(Ui().IsOpen(UIType::kCharacterSelect));
    EXPECT_EQ(TextOf("m_textChapterNum"), title);
    EXPECT_EQ(Placed(), party);
    // Another try has brought back the party screen, so the second fight can start from there
    // without a new way in.
    FightUntil("m_pausePanelExitButton");
    EXPECT_TRUE(Ui().IsOpen(kind.Screen) && person->Sees(kind.SeenThere));
    EXPECT_FALSE(SoundManager::Instance()->IsPlayingBGM(SoundType::bgm_battle_campaign));
    // The time scale is shared by all screens, so a pause that did not restore it would change the
    // pace of everything after the battle.
    EXPECT_EQ(engine::Frames().TimeScale(), 1);
    ReturnToCampaign();
    OpenParty(kind);
    EXPECT_EQ(Placed(), party) << "each kind remembers its own party";
    ReturnToCampaign();
  }
}

TEST_F(WaysOutOfBattles, EachWinHasAReportAndOnlyAStageOfTheCampaignLeadsToTheQuestionForARating) {
  Arrive(10302, [](auto& player) { player.Level = 20; });  // A new level would come in place of the question.
  Api().SendGuildJoinRequest("G101", [](bool) {});
  Settle();
  for (const Kind& kind : AllKinds()) {
    // A win in the campaign would bring the question for a rating too early. It is kept for the
    // end of the test, after the other kinds have shown that they do not ask.
    if (kind.Screen == UIType::kCampaign || kind.Screen == UIType::kInstanceDungeon) continue;
    SCOPED_TRACE(kind.WayIn.back());
    FormParty(kind);
    Fight();
    EXPECT_TRUE(person->Sees("Victory!"));
    Tap("Who did what");
    EXPECT_TRUE(person->Sees("m_uiBattleReportSide1/m_titleWinSet"));
    Back();
    Tap(kOnwards);
    ReturnToCampaign();
    EXPECT_FALSE(Ui().IsPopupOpened());
  }
  WinNextStage("rating");
  EXPECT_TRUE(Ui().IsOpen(UIType::kRateUS));
}

TEST_F(WaysOutOfBattles, ADefeatLeadsToGrowthFromEverywhere) {
  Arrive(10302);
  for (const Kind& kind : AllKinds()) {
    if (kind.Screen == UIType::kGuild) continue;  // A hunt is never lost.
    SCOPED_TRACE(kind.WayIn.back());
    FormParty(kind);
    Tap(kFight);
    LoseBattle();
    EXPECT_TRUE(person->Sees("Defeat"));
    Tap("m_failMoveButtons[0]");
    EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterMenu) && Ui().IsOpen(UIType::kMain));
    // The way to growth must close the result and the screen the battle came from, not just cover
    // them.
    EXPECT_FALSE(Ui().IsOpen(kind.Screen) || Ui().IsOpen(UIType::kBattleResult));
    ReturnToCampaign();
  }
}

TEST_F(WaysOutOfBattles, ANewDayIsNoticedBeforeAPartyIsFormed) {
  Arrive(10207);
  Api().SendGuildJoinRequest("G101", [](bool) {});
  Settle();
  // Ends in the main scene after a new login, so that the next case can start from the campaign
  // again.
  const auto expectNewDay = [this] {
    EXPECT_TRUE(SeesText("error_message_newday"));
    Tap(kOk);
    TapToBegin();
    WaitForMainScene();
  };
  Tap(kPlay);
  Tap(kFight);
  // The day changes while the battle runs, and is noticed only when another try asks for the party
  // screen.
  Clock::Advance(TimeSpan::FromDays(1));
  Tap("m_pauseButton");
  Tap("m_pausePanelReplayButton");
  Look("new-day-in-pause");
  expectNewDay();

  Tap(kPlay);
  Tap(kFight);
  LoseBattle();
  Clock::Advance(TimeSpan::FromDays(1));
  Tap(kFightAgain);
  Look("new-day-after-defeat");
  expectNewDay();

  for (const Kind& kind : AllKinds()) {
    SCOPED_TRACE(kind.WayIn.back());
    // Stops one tap short, so that the day changes right before the party screen would open. Of
    // four taps, three are done here. The campaign has a single tap, so nothing is done before the
    // clock moves.
    for (std::size_t tap = 0; tap + 1 < kind.WayIn.size(); ++tap) Tap(kind.WayIn[tap]);
    Clock::Advance(TimeSpan::FromDays(7));  // the same weekday has the same bounties
    // Only with the story on could a dialogue come up at all, and so the check below means
    // something. The notice of the new day must come before it.
    TurnStoryOn();
    Tap(kind.WayIn.back());
    EXPECT_FALSE(person->Sees("UIDialog"));
    TurnStoryOff();
    Look("new-day-at-the-party");
    expectNewDay();
  }
}

}  // namespace
