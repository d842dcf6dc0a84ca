/*
 * Walks through the arena as a player would: menu, ranking, defence, challenges, records, rewards
 * and the change of seasons, against simulated players on the test server. The constructor leaves
 * each test in the hub with the contents tab open, and the helpers lead on from there, so each
 * expects the screen that the one before it ends on. Some tests change the client's own arena data
 * through Current() or Arenas() to reach a state that play would take long to bring about. They
 * then reopen or redraw the panel, since it does not follow such a change by itself.
 */
#include "app/StageTest.h"
#include "core/Clock.h"
#include "core/Numbers.h"
#include "core/Records.h"
#include "core/TimeUtility.h"
#include "features/social/arena/UIArena.h"
#include "gamedata/tables/ArenaInfoData.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "protocol/core/MessageType.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

constexpr int kStageThatOpensTheArena = 10202;
constexpr int kWeakling = 15;

// In the hub, after the stage that opens the arena. Each hero's UID is the number of its kind, and all but one are
// strong.
class InTheArena : public StageTest {
 protected:
  // The account is changed before the hub is reached. Clearing the characters would leave the
  // chapter party with heroes that no longer exist, so it is given hero 1. Cash and tickets start
  // at 100 and 0, the base of the sums checked later.
  InTheArena() : StageTest(World::kWithSimulatedPlayers) {
    Arrive(kStageThatOpensTheArena, [](UserLoginResultMessage& player) {
      player.CharacterInfos.clear();
      for (const int kind : {1, 2, 3, 4, 5, 6, 7, 8, 11, kWeakling}) {
        player.CharacterInfos.push_back(MakeRef(GameCharacterInfo{.UID = std::to_string(kind),
                                                                  .DataID = kind,
                                                                  .Grade = kind == kWeakling ? 2 : 8,
                                                                  .Level = kind == kWeakling ? 1 : 40}));
      }
      FindBy(player.DeckList, &DeckInfo::Type, DeckType::Chapter)->Deck = {MakeRef(DeckGameCharacterInfo{0, "1"})};
      FindOrAdd(player.ItemInfos, &ItemInfo::ItemID, ItemID::Cash)->Count = 100;
      FindOrAdd(player.ItemInfos, &ItemInfo::ItemID, ItemID::ArenaTicket)->Count = 0;
    });
    Tap(kContentsTab);
  }

  void OpenMenu() { Tap("m_entries[4]"); }
  void Enter(const char* card) {
    OpenMenu();
    Tap(card);
  }
  // The first step leads from the ranking to the arena menu, the second from there to the hub.
  void BackToHub() {
    Back();
    Back();
  }
  // With several parties, the tab of each is tapped before its heroes are chosen. An empty list
  // passes over its party and leaves it as it is. Heroes are added to those already placed.
  void Form(std::initializer_list<std::initializer_list<int>> parties) {
    for (int party = 0; const auto& heroes : parties) {
      if (parties.size() > 1) Tap("m_toggleOffs[" + std::to_string(party++) + "]");
      Choose(heroes);
    }
  }
  void SaveDefence(std::initializer_list<std::initializer_list<int>> parties) {
    Tap("m_buttonParty");
    Form(parties);
    Tap("m_formingEnableObjects[0]");
  }
  static std::string Offer(int row, const std::string& part) {
    return "m_uiArenaChallengeItems[" + std::to_string(row) + "]/" + part;
  }
  void Attack(int row, const std::string& button = "m_freeButton") { Tap(Offer(row, "m_challengeButton/" + button)); }
  // Expects the party screen with a party that can win, and leaves by the button of a won match.
  void WinMatch(const std::string& look) {
    Look(look + "-party");
    Tap(kFight);
    person->WaitFor("UIBattleResult", 400);
    person->Wait(0.7f);
    Look(look + "-result");
    EXPECT_TRUE(person->Sees("Victory!"));
    Tap(kOnwards);
  }
  // A label that lies somewhere below another node.
  std::string TextIn(const std::string& parent, const std::string& label) const {
    for (const auto* found : person->Find(parent).GetAllBelow<engine::Label>()) {
      if (found->GetNode().Name() == label) return found->GetText();
    }
    return {};
  }
  std::string OwnScore() const { return TextIn("m_myArenaRankItem", "m_textPoint"); }
  // The party as the client has stored it, not as the screen shows it. Each member is written as
  // slot and hero: "0:3" is hero 3 in slot 0.
  static std::vector<std::string> Stored(DeckType type) {
    std::vector<std::string> members;
    for (const auto& member : Player().GetDeckInfo(type)->Deck) {
      members.push_back(std::to_string(member->Position) + ":" + member->UID.Str());
    }
    return members;
  }
  // The error policy passes this error on to the sender of the request, so the game goes on after it.
  void RefuseNextRequest() {
    server.Next({.What = GameServer::Fault::Kind::kRefuse, .Error = RequestErrorType::kShopNotExists});
  }
  static std::int64_t Count(int item) { return Player().GetItemCount(item); }
  // Fails without a current arena, so an arena has to be entered first.
  static ArenaInfo& Current() { return *Arenas().CurrentArenaInfo; }
  // Shows the ranking panel anew, after the test has changed what the client knows.
  void Redraw() {
    Ui().Get<UIArena>()->OnRankPanel();
    Settle();
  }
};

// One long visit, in which each step relies on the one before. The weak defence is there to be
// beaten, the defeat gives a record to avenge, and the first attack's party is expected to be
// waiting for the revenge.
TEST_F(InTheArena, APlayerDefendsAttacksTakesRevengeAndFightsWithThreeParties) {
  Enter("m_normalCard");
  EXPECT_THAT(TakeRequests(), ElementsAre(MessageType::kArenaInfoRequest, MessageType::kArenaRankingRequest));
  EXPECT_EQ(OwnScore(), "1,000");
  SaveDefence({{kWeakling}});
  EXPECT_TRUE(person->Sees("m_defenceDeckNotFullNotice"));

  Tap("m_buttonStart");
  // Read before the attack, to compare the power on the offer with the one on the party screen.
  const float offeredPower = Current().MatchingList[4]->PlayUserInfo->CombatPower;
  Attack(4);
  EXPECT_EQ(TextOf("m_textTotalEnemyPower"), ToFormatString(offeredPower));
  Form({{1, 2, 3, 4, 5}});
  WinMatch("arena-attack");
  EXPECT_EQ(OwnScore(), "1,020");

  BackToHub();
  // Gives the simulated players time to attack. One victory over the weakling takes the 20 points
  // away that were just won.
  Clock::Advance(TimeSpan::FromMinutes(10));
  Enter("m_normalCard");
  EXPECT_EQ(OwnScore(), "1,000") << "somebody has beaten the weak defence";
  Tap("m_buttonRecord");
  Look("arena-records");
  EXPECT_EQ(TextIn("m_records", "m_textPoint"), "<color=#FF502E>-20") << "the newest record comes first";
  Tap("m_buttonReport");
  EXPECT_TRUE(Ui().IsOpen(UIType::kBattleReportPopup));
  Back();
  Tap("m_freeButton");
  EXPECT_THAT(Placed(), ElementsAre(1, 2, 3, 4, 5));
  WinMatch("arena-revenge");
  EXPECT_EQ(OwnScore(), "1,020");
  Tap("m_buttonRecord");
  EXPECT_FALSE(person->Sees("Revenge"));
  // The attack and the revenge have each used one of the five free challenges.
  EXPECT_EQ(TextOf("m_textFreeCount"), "<color=#47FF00>3</color>/5");
  Back();

  Back();
  Tap("m_globalCard");
  Tap("m_buttonStart");
  Attack(4);
  // Only the first party is filled, so the tap on fight starts nothing and turns to party 1
  // instead.
  Choose({1, 2, 3});
  Tap(kFight);
  EXPECT_EQ(Stage().CurrentPartyStageIndex, 1) << "the first empty party";
  // The first party is already set and is passed over. Nine heroes are needed for three parties of
  // three, which leaves out only the weakling.
  Form({{}, {4, 5, 6}, {7, 8, 11}});
  WinMatch("arena-global");
  EXPECT_EQ(OwnScore(), "1,020");

  const auto goods = [] {
    return std::array{Count(ItemID::Cash), Count(ItemID::ArenaTicket), Count(ItemID::GlobalArenaTicket)};
  };
  // A new login replaces the client's figures with the server's. Equal goods before and after mean
  // that the client has kept the same account of prices and rewards.
  const auto before = goods();
  LogInAgain();
  EXPECT_EQ(goods(), before);
  Tap(kContentsTab);
  OpenMenu();
  for (const char* card : {"m_normalCard", "m_globalCard"}) {
    Tap(card);
    EXPECT_EQ(OwnScore(), "1,020") << card;
    Back();
  }
}

TEST_F(InTheArena, TheGlobalDefenceIsSavedWholeOrNotAtAll) {
  Enter("m_globalCard");
  // The saved parties are the reference for the rest of the test: 0:1 and 1:2, then 0:3, then 0:4.
  SaveDefence({{1, 2}, {3}, {4}});
  EXPECT_THAT(Stored(DeckType::ArenaDefenceGlobalMulty02), ElementsAre("0:3"));
  const std::string power = TextIn("m_myArenaRankItem", "m_textCombatPower");
  EXPECT_NE(power, "0");

  Tap("m_buttonParty");
  Look("arena-defence");
  // These edits are left with Back instead of being saved, so not even the parties whose tabs were
  // changed away from may keep them.
  Form({{5}, {6}, {7}});
  Back();
  EXPECT_THAT(Stored(DeckType::ArenaDefenceGlobalMulty01), ElementsAre("0:1", "1:2"));
  EXPECT_THAT(Stored(DeckType::ArenaDefenceGlobalMulty02), ElementsAre("0:3"));

  // Opening the menu again fetches the arena info, which shows that the server has the old parties
  // too.
  BackToHub();
  OpenMenu();
  EXPECT_THAT(Stored(DeckType::ArenaDefenceGlobalMulty03), ElementsAre("0:4")) << "as the server has it";
  EXPECT_EQ(TextIn("m_globalCard", "m_textCombatPower"), power);
}

TEST_F(InTheArena, AFailedSaveOfTheDefenceKeepsTheEditsOnTheScreenOnly) {
  Enter("m_globalCard");
  SaveDefence({{1}, {2}, {3}});
  // Set before the party screen opens. Opening it and placing heroes therefore must not send a
  // request, or the refusal would be spent on that and the save would succeed.
  RefuseNextRequest();
  SaveDefence({{4}, {5}, {6}});
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterSelect));
  // The third party is still on show, with the saved hero 3 and the added hero 6.
  EXPECT_THAT(Placed(), ElementsAre(3, 6));
  Back();
  EXPECT_THAT(Stored(DeckType::ArenaDefenceGlobalMulty01), ElementsAre("0:1")) << "a change of tab had stored the edit";

  server.Next({.What = GameServer::Fault::Kind::kLose});
  Tap("m_buttonParty");
  Form({{4}, {5}, {6}});
  person->Tap("m_formingEnableObjects[0]");
  person->WaitFor(kTryAgain, 30);
  person->Wait(0.5f);
  Tap(kTryAgain);
  EXPECT_TRUE(person->Sees("m_arenaRankPanel"));
  // After the repeated request the edit counts: hero 5 has joined the saved hero 2.
  EXPECT_THAT(Stored(DeckType::ArenaDefenceGlobalMulty02), ElementsAre("0:2", "1:5"));
}

TEST_F(InTheArena, AFailedStartLeavesThePartyScreenReadyForAnotherTry) {
  Enter("m_normalCard");
  Tap("m_buttonStart");
  Attack(4);
  Form({{1, 2, 3, 4, 5}});
  RefuseNextRequest();
  // Clears the list, so the next check shows that the tap sent one start request and nothing after
  // its refusal.
  TakeRequests();
  Tap(kFight);
  EXPECT_THAT(TakeRequests(), ElementsAre(MessageType::kArenaStartRequest));
  // The second tap has to work without leaving the screen, so the failed start may not leave it
  // locked.
  Tap(kFight);
  person->WaitFor("UIBattle", 30);
}

TEST_F(InTheArena, ADotMarksEachOtherPartyThatHasAFreeSlot) {
  Enter("m_globalCard");
  Tap("m_buttonParty");
  // One character for each tab, x for a dot. The party on show never has one, so with three empty
  // parties and the first on show the result is "-xx".
  const auto dots = [this] {
    std::string marks;
    for (const char* tab : {"0", "1", "2"})
      marks += person->Sees(std::string("m_NoticeIcons[") + tab + "]") ? 'x' : '-';
    return marks;
  };
  EXPECT_EQ(dots(), "-xx");
  Choose({1, 2, 3, 4, 5});
  Tap("m_toggleOffs[1]");
  EXPECT_EQ(dots(), "--x");
  // Hero 5 already fights in the first party, so the move has to be confirmed. It opens a slot
  // there, and the first tab gets its dot back.
  Choose({5});
  Tap(kOk);
  EXPECT_EQ(dots(), "x-x") << "the hero has left the first party";
}

TEST_F(InTheArena, WithoutFreeChallengesATicketIsBoughtButNoGlobalOne) {
  Enter("m_normalCard");
  // Only the client's count is changed, which is enough to make the rows offer tickets instead of
  // free challenges.
  Current().FreeTicketCount = 0;
  Tap("m_buttonStart");
  EXPECT_TRUE(SeesText("ui_arena_normal_challenge_reset"));
  Attack(4, "m_ticketButton");
  Tap("Buy");
  // The ticket costs 30 of the 100 cash. The party screen opens right after the purchase, which is
  // why a Back follows.
  EXPECT_EQ(Count(ItemID::Cash), 70);
  Back();
  EXPECT_TRUE(person->Sees("m_arenaRankPanel")) << "below the popup that the party screen leads back to";
  EXPECT_EQ(TextOf("m_textTicketCount"), "<sprite name=\"13\"> 1");
  Attack(4, "m_ticketButton");
  Form({{1, 2, 3, 4, 5}});
  WinMatch("arena-ticket");
  // The ticket is spent by the match and not by opening the party screen, since it was still there
  // after the first visit.
  EXPECT_EQ(Count(ItemID::ArenaTicket), 0);

  Back();
  Tap("m_globalCard");
  Current().FreeTicketCount = 0;
  Tap("m_buttonStart");
  // In the global arena the button without a ticket only gives a message and offers no purchase.
  Attack(0, "m_disableTicketButtonGo");
  EXPECT_TRUE(SeesText("ui_arena_no_ticket"));
  Tap("m_buttonAD");
  Tap(kOk);
  // The advertisement gives back one free challenge, with which the attack below opens the party
  // screen.
  EXPECT_EQ(TextOf("m_textFreeCount"), "<color=#47FF00>1</color>/3");
  Attack(0);
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterSelect));
}

TEST_F(InTheArena, OtherOpponentsCostCashAfterTheFreeRefreshes) {
  Enter("m_normalCard");
  Tap("m_buttonStart");
  // Three refreshes are free. The fourth asks first and then takes 10 cash.
  for (int free = 0; free < 3; ++free) Tap("m_buttonReset");
  EXPECT_EQ(Count(ItemID::Cash), 100);
  Tap("m_buttonReset");
  EXPECT_TRUE(SeesText("ui_arena_normal_challenge_reset_confirm"));
  Tap(kOk);
  EXPECT_EQ(Count(ItemID::Cash), 90);
  EXPECT_EQ(TextIn("m_uiArenaChallengeItems[0]", "m_textNickName"),
            Current().MatchingList[0]->PlayUserInfo->BasicInfo->Nickname.Str());

  Back();
  // Makes the second opponent the player himself and adds a repeated entry at the end. Row 1 must
  // stay hidden, while row 4 still shows that the other opponents keep their places.
  Current().MatchingList[1]->UID = Player().UserUID;
  Current().MatchingList.push_back(Current().MatchingList[0]);
  Ui().Open(UIType::kArenaChallenge);
  Settle();
  EXPECT_FALSE(person->Sees("m_uiArenaChallengeItems[1]"));
  EXPECT_TRUE(person->Sees("m_uiArenaChallengeItems[4]"));
}

TEST_F(InTheArena, TheGlobalRankingHasAPodiumAndCopesWithoutAnOwnRank) {
  Enter("m_globalCard");
  // A copy of the list, so its entries can still be used after the ranking has been cut down
  // below.
  const auto ranking = Arenas().CurrentRanking();
  EXPECT_EQ(Arenas().GetCurrentArenaScore(ranking[0]->UID), ranking[0]->Score);
  // The first three stand on the podium, so the list below it starts with rank 4.
  EXPECT_EQ(TextIn("m_list", "m_textRank"), "4");
  Tap("m_globalTopRankItems[0]");
  const auto best = Arenas().GetArenaPlayerInfo(Current().ArenaID, ranking[0]->UID);
  // Turns the profile to its third party, whose power must come from the third defence deck.
  Tap("m_toggleOffs[2]");
  EXPECT_EQ(TextIn("UIArenaProfilePopup", "m_textCombatPower"),
            ToFormatString(FindBy(best->DeckList, &DeckInfo::Type, DeckType::ArenaDefenceGlobalMulty03)->CombatPower));
  Back();

  // Leaves two ranked players and the profile of only the first. The player's own rank is removed
  // as well.
  Arenas().UpdateArenaRank(Current().ArenaID, {ranking[0], ranking[1]}, {best});
  Arenas().MyRankingList.clear();
  Redraw();
  // The third player is no longer ranked, and a player without a rank counts as having 1,000
  // points.
  EXPECT_EQ(Arenas().GetCurrentArenaScore(ranking[2]->UID), 1000);
  EXPECT_FALSE(person->Sees("m_globalTopRankItems[2]"));
  EXPECT_TRUE(SeesText("ui_arena_global_record_not_exist"));
  EXPECT_TRUE(person->Sees("-"));
  EXPECT_EQ(OwnScore(), "0");
  Tap("m_globalTopRankItems[1]");
  EXPECT_TRUE(SeesText("error_message_unknown_issue")) << "the answer had no profile of that player";
  Tap("m_buttonReward");
  EXPECT_TRUE(Ui().IsOpen(UIType::kArenaRewardInfo));
  // Without a rank there is no reward of one's own to show.
  EXPECT_FALSE(person->Sees("m_uiRewardItems[0]"));
}

// The record names a player whom the server does not know. Each of its buttons must end in a
// message with the records still open and no opponent left behind.
TEST_F(InTheArena, ARecordOfAPlayerWhoIsGoneStartsNothing) {
  Enter("m_normalCard");
  const auto record = MakeRef(ArenaLogInfo{.PlayerUID = "gone", .IsPlayerWin = true, .PlayUIDList = {"lost"}});
  // The empty entry has to be skipped without disturbing the record after it.
  Current().ArenaLogList = {nullptr, record};
  Tap("m_buttonRecord");
  EXPECT_EQ(record->PlayerNickname, "Somebody");
  for (const char* button : {"m_freeButton", "m_buttonProfile", "m_buttonReport"}) {
    Tap(button);
    EXPECT_TRUE(SeesText("error_message_unknown_issue")) << button;
    EXPECT_EQ(Ui().GetCurrentPopup()->GetUIType(), UIType::kArenaRecord);
    // Waits until the message is gone, so that the next button cannot pass the check with the old
    // one.
    person->Wait(4);
  }
  EXPECT_THAT(Arenas().CurrentRevengePlayerInfos, IsEmpty());

  Back();
  Current().FreeTicketCount = 0;
  Tap("m_buttonRecord");
  Tap("m_ticketButton");
  Tap("Buy");
  EXPECT_TRUE(SeesText("error_message_unknown_issue"));
  EXPECT_EQ(TextOf("m_textTicketCount"), "<sprite name=\"13\"> 1") << "the ticket bought for the revenge is kept";

  // The record now names a player who exists. The list shares this object, so its row follows
  // without being filled again.
  record->PlayerUID = Arenas().CurrentRanking()[0]->UID;
  TakeRequests();
  Tap("m_buttonProfile");
  Back();
  // The ticket bought above is still there, so this leads straight to the party screen.
  Tap("m_ticketButton");
  EXPECT_THAT(TakeRequests(), ElementsAre(MessageType::kPlayerInfoRequest)) << "a profile is asked for once";
  Back();
  EXPECT_TRUE(Ui().IsOpen(UIType::kArenaRecord));
  // Going back from the party screen also drops the opponent of the revenge.
  EXPECT_THAT(Arenas().CurrentRevengePlayerInfos, IsEmpty());
}

// The winners are requested only while there is no global arena and the client knows none. The
// second visit starts with one winner already known, so only the arena info is asked for.
TEST_F(InTheArena, TheWinnersAreAskedForOnlyWithoutAGlobalArenaAndOnlyOnce) {
  // With this change of its own tables the client finds no global arena in the server's list.
  const_cast<ArenaInfoData&>(*Data().ArenaInfoDataStorage()->GetArenaInfoData(2)).ArenaType = ArenaType::kInvalid;
  OpenMenu();
  EXPECT_THAT(TakeRequests(), ElementsAre(MessageType::kArenaInfoRequest, MessageType::kArenaGlobalWinnerRequest));
  EXPECT_TRUE(person->Sees("m_normalCard"));
  EXPECT_FALSE(person->Sees("m_globalCard") || person->Sees("m_uiArenaGlobalWinnerPanel")) << "no season has ended";
  Back();
  Arenas().GlobalArenaWinnerPlayerInfos = {Player().MyPlayerInfo()};
  OpenMenu();
  EXPECT_THAT(TakeRequests(), ElementsAre(MessageType::kArenaInfoRequest));
  EXPECT_TRUE(person->Sees("m_winners[0]"));
  // One winner fills the first step of the podium, and the others stay hidden.
  EXPECT_FALSE(person->Sees("m_winners[1]"));
}

TEST_F(InTheArena, TheWinnersAreShownUntilTheNextSeasonBegins) {
  // Popups that greet the player after the login are closed first, as they lie over the hub.
  const auto logInAndOpenMenu = [this] {
    TapToBegin();
    WaitForMainScene();
    while (Ui().IsPopupOpened()) Back();
    Tap(kContentsTab);
    OpenMenu();
  };
  Start();
  // Set between the start and the login, so the login itself falls in the last five minutes of the
  // month. A few seconds pass on the way to the menu, which leaves four minutes and some seconds.
  Clock::Hold(DateTime::From(2024, 3, 31, 23, 55));
  logInAndOpenMenu();
  EXPECT_TRUE(person->Sees("m_winners[2]"));
  EXPECT_THAT(TextIn("m_uiArenaGlobalWinnerPanel", "m_textRemainTime"), ::testing::StartsWith("00:04:"));
  Tap("Champions of the Grand Arena");
  EXPECT_TRUE(SeesText("ui_arena_season_next_notice"));

  Back();
  Clock::Hold(DateTime::From(2024, 4, 1, 0, 5));
  OpenMenu();
  // The popup leads out of the game to the title, hence the new login after it.
  Tap(kOk);  // a new day has begun too
  logInAndOpenMenu();
  EXPECT_TRUE(person->Sees("m_globalCard"));
}

TEST_F(InTheArena, TheMenuFollowsTheSeasons) {
  Enter("m_globalCard");
  // Copied now, because the list serves as the winners after the global arena has been removed.
  const auto players = *Arenas().ArenaRankingPlayerInfoDict.Find(Current().ArenaID);
  // The season ends two seconds from now while the menu is open. The card must vanish by itself,
  // without the menu being opened again.
  Current().ExpireTime = TimeUtility::ServerBaseUtcNow() + TimeSpan::FromSeconds(2);
  Back();
  EXPECT_TRUE(person->Sees("m_globalCard"));
  person->Wait(4);
  EXPECT_FALSE(person->Sees("m_globalCard"));

  Arenas().GlobalArenaInfo = {};
  // The surplus winners must not break the podium, and each step must open the profile of its own
  // player.
  Arenas().GlobalArenaWinnerPlayerInfos = players;  // more than the podium has steps
  Ui().Get<UIArena>()->OnMenuPanel();
  Settle();
  Tap("m_winners[2]");
  EXPECT_EQ(TextIn("UIPlayerInfoPopup", "m_textNickName"), players[2]->Nickname.Str());
  Back();
  Tap("Champions of the Grand Arena");
  EXPECT_TRUE(SeesText("ui_arena_season_next_notice"));

  // When the normal arena's season has run out too, the menu asks for a new start of the day
  // instead of showing an old arena.
  Arenas().NormalArenaInfo->ExpireTime = TimeUtility::ServerBaseUtcNow();
  Ui().Get<UIArena>()->OnMenuPanel();
  Settle();
  EXPECT_TRUE(SeesText("error_message_newday"));
}

}  // namespace
