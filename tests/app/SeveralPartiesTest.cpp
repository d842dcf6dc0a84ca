/*
 * Plays a stage that three parties must win one after the other, and checks how heroes move
 * between them, what is stored, what is sent to the server and when the reward comes. The fixture
 * arrives before that stage with a small set of known heroes; Form fills the parties tab by tab,
 * and the tests then fight, reorder or leave. Which tab is chosen matters throughout, because
 * Fight, Choose and Placed work on the party in view. The last test uses the same tabs and the
 * same order popup for the arena.
 */
#include "app/StageTest.h"
#include "core/Clock.h"
#include "core/Records.h"
#include "features/campaign/party/UIChangeOrderItem.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "protocol/Battle.h"
#include "protocol/Codec.h"
#include "protocol/core/MessageType.h"
#include "ui/routes/PlayerRoutes.h"
#include "ui/widgets/UICharacterItem.h"
#include "ui/widgets/UISetBonusRow.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

// The one hero left at level 1 while the others have level 40, so a party of this hero alone is
// sure to lose.
constexpr int kWeakling = 15;

Ref<DeckGameCharacterInfo> Member(int position, const Text& uid) {
  return MakeRef(DeckGameCharacterInfo{position, uid});
}

// Before 3-9, a stage of three parties. Each hero's UID is the number of its kind, and all but one are strong.
class StageOfThreeParties : public StageTest {
 protected:
  StageOfThreeParties() {
    Arrive(10308, [](UserLoginResultMessage& player) {
      player.CharacterInfos.clear();
      for (const int kind : {1, 2, 3, 4, 5, 6, 11, kWeakling}) {
        player.CharacterInfos.push_back(MakeRef(GameCharacterInfo{
            .UID = std::to_string(kind), .DataID = kind, .Grade = 8, .Level = kind == kWeakling ? 1 : 40}));
      }
      // The ordinary campaign party holds only hero 1, so little is carried over into the parties
      // formed here.
      FindBy(player.DeckList, &DeckInfo::Type, DeckType::Chapter)->Deck = {Member(0, "1")};
    });
  }
  // The last tab stays chosen.
  void Form(std::initializer_list<std::initializer_list<int>> parties) {
    Tap(kPlay);
    Tap("Form parties");
    int party = 0;
    for (const auto& heroes : parties) {
      TapTab(party++);
      Choose(heroes);
    }
  }
  void TapTab(int party) { Tap("m_toggleOffs[" + std::to_string(party) + "]"); }
  static std::string Row(int party) { return "m_leftChangeOrderItems[" + std::to_string(party) + "]"; }
  void DragRow(int party, const std::string& onto) {
    person->Drag(person->Find(Row(party)).WorldRect().Center(), person->Find(onto).WorldRect().Center());
    Settle();
  }

  std::vector<int> InRow(const std::string& row) { return Kinds(person->Find(row).Get<UIChangeOrderItem>()->Data()); }
  // True if at least one icon in the row is visible. Hidden icons still exist below the row, so
  // finding them is not enough.
  bool ShowsIcons(int party) {
    const auto icons = person->Find(Row(party)).GetAllBelow<UICharacterItem>();
    return std::ranges::any_of(icons, [](const auto* icon) { return icon->GetNode().IsVisible(); });
  }
  // Gives each member as position and UID, such as "10:6" for hero 6 at position 10. Positions run
  // on through the parties, five to each, so those of the third party begin at 10.
  static std::vector<std::string> Stored(DeckType type) {
    std::vector<std::string> members;
    for (const auto& member : Player().GetDeckInfo(type)->Deck) {
      members.push_back(std::to_string(member->Position) + ":" + member->UID.Str());
    }
    return members;
  }
};

TEST_F(StageOfThreeParties, IsNotTakenForAWinWhenItIsLeftAfterTheFirstParty) {
  Form({{1, 2}, {3}, {4}});
  // Form leaves the last tab chosen, so the first party has to be picked before it can fight.
  TapTab(0);
  Fight();
  Tap(kOnwards);
  Back();
  Tap(kOk);
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaign));
  EXPECT_FALSE(Ui().IsPopupOpened()) << "only a won stage leads to the question for a rating";
}

TEST_F(StageOfThreeParties, IsReportedOnceWhenTheLastPartyHasWon) {
  Form({{}, {}, {}});
  person->Back();
  Settle();
  SavePreset({1, 2});
  Form({{6, 11, 1}, {kWeakling}, {5}});
  // The third tab is in view, so the preset of 1 and 2 goes there and takes the place of hero 5.
  // Hero 1 stands in the first party, hence the question; after it the first party keeps 6 and 11.
  LoadFirstPreset();
  EXPECT_TRUE(SeesText("mn_chr_forming_26")) << "one of the preset stands in the first party";
  Tap(kOk);
  Tap("m_orderButton");
  EXPECT_EQ(person->Find("m_background").Size().Y, 835);
  EXPECT_EQ(person->Find("m_separator").Size().X, 429);
  EXPECT_THAT(InRow("m_rightChangeOrderItems[0]"), ElementsAre(303, 303, 303, 302, 304));
  // Swaps the first and third parties, so 1 and 2 now come first and 6 and 11 last. The third tab
  // is still in view and must show its new heroes at once.
  DragRow(0, Row(2));
  Tap(kOk);
  EXPECT_THAT(Stored(DeckType::ChapterMultiParty01), ElementsAre("0:1", "1:2"));
  EXPECT_THAT(Stored(DeckType::ChapterMultiParty03), ElementsAre("10:6", "11:11"));
  EXPECT_THAT(Placed(), ElementsAre(6, 11));

  TapTab(0);
  // Kept to show that the first two wins pay nothing: the gold may only rise once the last party
  // has won.
  const std::int64_t goldBefore = Player().Gold();
  Fight();
  Look("parties-first-won");
  EXPECT_TRUE(person->Sees("Party 2 is up next."));
  EXPECT_FALSE(person->Sees("m_chapterWinPanel"));
  Tap(kOnwards);
  TapTab(0);
  EXPECT_THAT(Placed(), ElementsAre(kWeakling)) << "the tab of a party that has won takes no tap";
  Fight();
  Look("parties-lost");
  EXPECT_TRUE(person->Sees("Defeat"));
  EXPECT_FALSE(person->Sees("Leave"));
  Tap(kFightAgain);
  // The weakling stays in the party; the two strong heroes join to win the battle that was lost.
  Choose({3, 4});
  Fight();
  Tap(kOnwards);
  EXPECT_EQ(Player().Gold(), goldBefore);
  Fight();
  Look("parties-all-won");
  EXPECT_TRUE(person->Sees("m_chapterWinPanel"));
  Tap(kOnwards);
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaign));

  std::vector<int> decks;
  std::vector<int> parties;
  for (const auto& exchange : server.TakeExchanges()) {
    if (exchange.Message == MessageType::kChapterStartRequest) {
      const auto start = Decode<ChapterStartReqeust>(exchange.Payload);
      decks.push_back(static_cast<int>(start->DeckType));
      // Positions in the request count from 0 within the party, although the stored ones of the
      // third party begin at 10.
      EXPECT_EQ(start->Deck[0]->Position, 0);
      continue;
    }
    EXPECT_NE(exchange.Message, MessageType::kChapterFinishRequest);
    if (exchange.Message != MessageType::kChapterMultiPartyFinishRequest) continue;
    const auto finish = Decode<ChapterMultiPartyFinishRequest>(exchange.Payload);
    for (const auto& log : finish->PlayLogList) parties.push_back(log->TypeID);
  }
  // The second party's deck appears twice, because it lost once and began again. The finish
  // request carries only the three wins, one for each party.
  EXPECT_THAT(decks, ElementsAre(70, 71, 71, 72));
  EXPECT_THAT(parties, ElementsAre(0, 1, 2));

  const std::int64_t gold = Player().Gold();
  EXPECT_GT(gold, goldBefore);
  // A new login fetches the account from the server, so stage and gold are compared with what was
  // really kept there and not with the client's own figures.
  LogInAgain();
  EXPECT_EQ(Player().LastClearedStage, 10309);
  EXPECT_EQ(Player().Gold(), gold);
}

TEST_F(StageOfThreeParties, IsPaidWhenADayBeginsBetweenItsParties) {
  Form({{1, 2}, {3, 4}, {5, 6}});
  TapTab(0);
  Fight();
  // The day changes after the first win, so the other two parties start and finish on the new day
  // while the stage itself began on the old one.
  Clock::Advance(TimeSpan::FromDays(1));
  for (int party = 1; party < 3; ++party) {
    Tap(kOnwards);
    Tap(kFight);
    // Both remaining battles are first broken off and replayed from the pause panel, which must
    // not cost the wins already gained.
    Tap("m_pauseButton");
    Tap("m_pausePanelReplayButton");
    Fight();
  }
  EXPECT_TRUE(person->Sees("m_chapterWinPanel"));
  // Read while the reward is only known to the client, and compared at the end with the account
  // after the new login.
  const std::int64_t gold = Player().Gold();
  Tap(kOnwards);
  Look("new-day-level");
  EXPECT_TRUE(Ui().IsOpen(UIType::kAccountLevelup)) << "it is celebrated before the login brings it";
  EXPECT_FALSE(SeesText("error_message_newday"));
  Back();
  Look("new-day");
  // The message of the new day has to wait until the new level is closed. Confirming it leads back
  // to the title, from where the player must begin again.
  ASSERT_TRUE(SeesText("error_message_newday"));
  Tap(kOk);
  TapToBegin();
  WaitForMainScene();
  EXPECT_EQ(Player().LastClearedStage, 10309);
  EXPECT_EQ(Player().Gold(), gold);
}

TEST_F(StageOfThreeParties, BeginsWithThePartyLastLookedAt) {
  Tap(kPlay);
  Tap("How others won");
  EXPECT_TRUE(person->Sees("3-9 won by"));
  Back();
  // Chosen on the stage's own screen, before the parties are formed; the choice must carry over to
  // the next screen.
  TapTab(2);
  Tap("Form parties");
  EXPECT_TRUE(person->Sees("m_toggleOns[2]"));
  const std::string third = TextOf("m_textTotalEnemyPower");
  TapTab(0);
  EXPECT_NE(TextOf("m_textTotalEnemyPower"), third);
}

TEST_F(StageOfThreeParties, AHeroChangesPartiesAfterAQuestionUnlessItsPartyHasWon) {
  // The presets go straight into the account. Hero 3 of "Late" will stand in a party that is yet
  // to fight, and hero 1 of "Won" in the one that has won, so the two must be answered
  // differently.
  EditPlayer().DeckList.push_back(
      MakeRef(DeckInfo{.Type = DeckType::Preset01, .Deck = {Member(0, "3")}, .Name = "Late"}));
  EditPlayer().DeckList.push_back(
      MakeRef(DeckInfo{.Type = DeckType::Preset02, .Deck = {Member(0, "1")}, .Name = "Won"}));
  Form({{}, {1, 2, 6}, {3}});
  TapTab(0);
  Choose({2});
  EXPECT_TRUE(person->Sees("This hero is in party 2. Bring them over here?"));
  // Cancelling must leave both parties as they were; only the confirmed second attempt moves hero
  // 2 and leaves 1 and 6 behind.
  Tap("Cancel");
  EXPECT_THAT(Placed(), IsEmpty());
  Choose({2});
  Tap(kOk);
  EXPECT_THAT(Placed(), ElementsAre(2));
  TapTab(1);
  EXPECT_THAT(Placed(), ElementsAre(1, 6));

  Fight();
  Tap(kOnwards);
  // Hero 1 fought in the second party, so this is a plain refusal, without the offer to move that
  // hero 2 got.
  Choose({1});
  EXPECT_TRUE(person->Sees("This hero has already fought in party 2."));

  Tap("filter-1");
  EXPECT_FALSE(person->Sees("m_filterMarks[4]")) << "one realm only";
  Tap("m_toggleDeck");
  Tap("m_toggleDeck");
  EXPECT_TRUE(person->Sees("m_filterMarks[4]")) << "all realms again";
  Tap("m_toggleDeck");
  Look("parties-presets");
  Tap("Won");
  EXPECT_TRUE(SeesText("mn_chr_forming_27"));
  Tap("Late");
  EXPECT_TRUE(SeesText("mn_chr_forming_26"));
  // Until the question is answered the party keeps hero 2. After the confirmation hero 3 stands
  // here alone, and the third party, which had nobody else, is empty.
  EXPECT_THAT(Placed(), ElementsAre(2));
  Tap(kOk);
  EXPECT_THAT(Placed(), ElementsAre(3));
  TapTab(2);
  EXPECT_THAT(Placed(), IsEmpty());
  EXPECT_TRUE(person->Sees("Late")) << "the presets stay in sight";
}

TEST_F(StageOfThreeParties, TheSetBonusesFollowTheTab) {
  const auto bonuses = [this](const char* row) { return person->Find(row).Get<UISetBonusRow>()->Bonuses().size(); };
  Form({{1, 2, 3, 4, 5}, {6}});
  // The second tab is in view, and its single hero makes no set. The five of the first party do.
  EXPECT_EQ(bonuses("m_mySetBonuses"), 0U);
  TapTab(0);
  EXPECT_GT(bonuses("m_mySetBonuses"), 0U);
  Tap("m_mySetBonuses/m_cells[0]");
  Look("parties-bonus");
  Tap("set-bonuses");
  EXPECT_TRUE(person->Sees("UISynergyPopup"));
}

TEST_F(StageOfThreeParties, IsLeftAfterAQuestionOnceAPartyHasWon) {
  Form({{1, 2}, {3, 6}});
  // Form ended on the second tab, so it is the second party that wins here and the first that is
  // still to fight.
  Fight();
  Tap(kOnwards);
  person->Back();
  Settle();
  EXPECT_TRUE(SeesText("mn_chr_forming_28"));
  Tap("Cancel");
  Tap(kFight);
  Tap("m_pauseButton");
  Tap("m_pausePanelExitButton");
  // The question comes up over the running battle, which must stay open until the player confirms.
  EXPECT_TRUE(SeesText("mn_chr_forming_28") && Ui().IsOpen(UIType::kBattle));
  Tap(kOk);
  Form({});
  // Leaving forgets the win but not the heroes: the tab of the second party is free again, and the
  // first party still holds 1 and 2.
  EXPECT_FALSE(person->Sees("m_disableGos[1]")) << "the win is forgotten";
  EXPECT_THAT(Placed(), ElementsAre(1, 2));
}

TEST_F(StageOfThreeParties, OnlyADropOnAnotherOpenPartyAndTheButtonChangeTheOrder) {
  Form({{1}, {2}, {3, 6}});
  Fight();
  Tap(kOnwards);
  Tap("m_orderButton");
  // Four drops that must change nothing: on the row itself, on the party that has won, on an
  // opponent's row and on the space between. The icons are checked as well, because they are
  // hidden during a drag and have to return.
  for (const std::string& onto : {Row(0), Row(2), std::string("m_rightChangeOrderItems[1]"), std::string("VS")}) {
    DragRow(0, onto);
    EXPECT_THAT(InRow(Row(0)), ElementsAre(1)) << onto;
    EXPECT_TRUE(ShowsIcons(0)) << onto;
  }
  DragRow(2, Row(0));
  EXPECT_THAT(InRow(Row(0)), ElementsAre(3, 6)) << "a party that has won may be dragged";
  EXPECT_TRUE(person->Sees(Row(2) + "/m_clearPanelGo"));
  // Holds the row without letting go, since the hidden icons can only be seen during the drag.
  person->Press(person->Find(Row(0)).WorldRect().Center());
  person->Slide({-100, -20});
  Look("parties-dragging");
  EXPECT_FALSE(ShowsIcons(0));
  person->Release();
  // Leaves with Back instead of the button, so the new order must be dropped and the first party
  // still be hero 1.
  person->Back();
  Settle();
  EXPECT_THAT(Stored(DeckType::ChapterMultiParty01), ElementsAre("0:1"));
}

// The arena is not a campaign stage, but it has the same tabs and the same popup.
TEST_F(StageOfThreeParties, TheArenaShowsItsOpponentAndWarnsOfFreeSlots) {
  const auto defender = MakeRef(GameCharacterInfo{.UID = "theirs", .DataID = 9, .Grade = 2, .Level = 5});
  // The second member has no hero in the opponent's list, so the row may show only the first, of
  // kind 9.
  const auto defence =
      MakeRef(DeckInfo{.Type = DeckType::ArenaDefenceGlobalMulty02, .Deck = {Member(3, "theirs"), Member(4, "gone")}});
  ArenaManager& arena = *ArenaManager::Instance();
  arena.SetCurrentArenaInfo(MakeRef(ArenaInfo{.ArenaID = 2}));
  arena.CurrentRevengePlayerInfo = MakeRef<PlayerInfo>();
  arena.CurrentRevengePlayerInfo->Nickname = "Avenged";
  arena.CurrentRevengePlayerInfo->CharacterList = {defender};
  arena.CurrentRevengePlayerInfo->DeckList = {defence};
  // The same defence is given to the matched opponent and to the one for revenge, so only the name
  // in the title tells which of them the popup used.
  arena.CurrentArenaMatchingInfo = MakeRef(
      ArenaMatchingInfo{.PlayUserInfo = MakeRef(PlayLogUserInfo{
                            .BasicInfo = MakeRef(UserBasicInfo{.Nickname = "Matched"}),
                            .GameCharacterLogInfoList = {MakeRef(PlayLogGameCharacterInfo{.GameCharacter = defender})},
                            .DeckInfos = {defence}})});
  Ui().Close(UIType::kCampaign);
  Ui().Close(UIType::kMain);
  Stage().SetCurrentStage(StageType::kArena, static_cast<int>(ArenaType::kGlobal), 0, false);
  Ui().Open(PartyRoute{.List = PartyRoute::ListType::Arena, .Deck = DeckType::ArenaAttackGlobalMulty01});
  Settle();
  Choose({1, 2, 3, 4, 5});
  TapTab(1);
  // The first party is full and the second is the one in view, so neither is marked. The empty
  // third party is.
  EXPECT_FALSE(person->Sees("m_NoticeIcons[0]") || person->Sees("m_NoticeIcons[1]"));
  EXPECT_TRUE(person->Sees("m_NoticeIcons[2]"));

  for (const ArenaStartType start : {ArenaStartType::kMatching, ArenaStartType::kRevenge}) {
    arena.CurrentArenaStartType = start;
    Tap("m_orderButton");
    EXPECT_EQ(TextOf("m_textRightTitle"), start == ArenaStartType::kRevenge ? "Avenged" : "Matched");
    EXPECT_THAT(InRow("m_rightChangeOrderItems[1]"), ElementsAre(9));
    Tap(kOk);
  }
  // The order of the player's own defence has no opponent, so the popup is opened without the
  // right half and its separator.
  Ui().Open(PartyOrderRoute{.FirstDeck = DeckType::ArenaDefenceGlobalMulty01});
  Settle();
  EXPECT_EQ(person->Find("m_background").Size().X, 600);
  EXPECT_FALSE(person->Sees("m_separator") || person->Sees("m_rightChangeOrderItems[0]"));
}

}  // namespace
