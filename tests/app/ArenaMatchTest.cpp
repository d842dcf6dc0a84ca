/*
 * Plays whole arena matches through the client's screens against the account of a second player,
 * Bob, on the test server. Begin() prepares both accounts and must come first; Challenge() or
 * TakeRevenge() then leads to the party screen, and PlayMatch(), or its two halves StartMatch()
 * and WatchReplay(), goes on from there. The client calculates a match before it replays it, so
 * the tests compare the replay with the logs, have the reported battles judged, and check scores,
 * tickets and requests. Faulty answers and parties that cannot fight are covered as well.
 */
#include "app/GameTest.h"
#include "app/Verdicts.h"
#include "battleview/AutoBattleViewer.h"
#include "battleview/BattleViewer.h"
#include "battleview/UIBattle.h"
#include "core/Clock.h"
#include "core/Records.h"
#include "features/campaign/party/ArenaDefence.h"
#include "features/campaign/party/ArenaMatch.h"
#include "model/ArenaRules.h"
#include "net/NetworkTest.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "protocol/core/MessageType.h"
#include "standin/Guest.h"
#include "ui/routes/BattleRoutes.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;
using ::testing::SizeIs;

namespace {

// From the party screen to the result, against a real opponent. Both sides have six characters with equipment, a
// collection and research, and the last character of each is level-synced.
class ArenaMatch : public GameTest {
 protected:
  // The name holds a markup tag, and the result screen is expected to keep it in the label's text
  // unchanged.
  static constexpr std::string_view kOpponentName = "<size=9>Bob";
  static constexpr std::int32_t kHealer = 5;

  // Bob's account is changed before he logs in, so BobsAccount already holds the grown characters
  // from which his defence is dealt. The decks of both arenas are stored, which lets a test
  // challenge him in either one. The player's attack decks overwrite entries that the deck list
  // must already have, because the result of FindBy() is dereferenced unchecked.
  void Begin(int ownLevel, int opponentLevel) {
    Clock::Hold(DateTime::From(2024, 3, 5, 12));  // the day of the game below: Bob's defence has to be of its season
    Bob.Join();
    server.Change("bob", [&](server::Account& account) {
      Grow(*account.Player, opponentLevel);
      account.Player->Nickname = kOpponentName;
    });
    BobsAccount = Bob.Login();
    for (const ArenaType type : {ArenaType::kNormal, ArenaType::kGlobal}) {
      Bob.Get(DeckSaveRequest{Parties(BobsAccount->CharacterInfos, type, ArenaDefenceDeck)});
    }
    Start();
    ReachMainScene([&](UserLoginResultMessage& player) {
      Grow(player, ownLevel);
      for (const ArenaType type : {ArenaType::kNormal, ArenaType::kGlobal}) {
        for (const auto& party : Parties(player.CharacterInfos, type, ArenaAttackDeck)) {
          *FindBy(player.DeckList, &DeckInfo::Type, party->Type) = *party;
        }
      }
    });
    Settle();
  }

  // The order matters. The levels are set before the synced character is added, so that one keeps
  // its own level of 1 and takes its strength from the sync slot. The equipment is dealt out last,
  // so the synced character gets a piece too.
  static void Grow(UserLoginResultMessage& player, int level) {
    player.LastClearedStage = 10202;
    player.EncyclopediaInfo->Level = 4;
    const auto perk = MakeRef(FacilityPerkInfo{.PerkType = 1, .Level = 2});
    player.FacilityList = {
        MakeRef(FacilityInfo{.FacilityType = FacilityType::Research, .Level = 2, .PerkList = {perk}})};
    for (const auto& character : player.CharacterInfos) character->Level = level;
    // Built from the account's UID, so the synced characters of the two players never share one.
    const Text synced = player.UID.Str() + "-synced";
    player.CharacterInfos.push_back(MakeRef(GameCharacterInfo{.UID = synced, .DataID = 8, .Grade = 4, .Level = 1}));
    player.LevelSyncList[0]->CharacterUID = synced;
    for (const auto& character : player.CharacterInfos) {
      const auto piece = MakeRef(EquipmentInfo{
          .UID = "of " + character->UID.Str(), .DataID = 10101, .EquipedCharacterUID = character->UID, .Grade = 1});
      player.ItemInfos.push_back(MakeRef(ItemInfo{.ItemID = piece->DataID, .Count = 1, .Equipment = piece}));
    }
    player.ItemInfos.push_back(MakeRef(ItemInfo{.ItemID = ItemID::GlobalArenaTicket, .Count = 2}));
  }

  // The last five characters, dealt out to the arena's parties. Each deck names its last slot first.
  static List<Ref<DeckInfo>> Parties(const List<Ref<GameCharacterInfo>>& characters, ArenaType type,
                                     DeckType (*deckOf)(ArenaType, int)) {
    List<Ref<DeckInfo>> parties;
    for (int round = 0; round < ArenaRoundCount(type); ++round) {
      parties.push_back(MakeRef(DeckInfo{.Type = deckOf(type, round)}));
    }
    // Characters 5 down to 1 go to slots 4 down to 0, in turn to each party. With one party all
    // five are in it. With three, party 0 gets slots 4 and 1, party 1 gets slots 3 and 0, and
    // party 2 gets slot 2. Character 5, the level-synced one, is thus always in party 0, on which
    // several checks below rely.
    for (std::size_t i = 0; i < 5; ++i) {
      const auto member = MakeRef(DeckGameCharacterInfo{4 - static_cast<int>(i), characters[5 - i]->UID});
      parties[i % parties.size()]->Deck.push_back(member);
    }
    return parties;
  }

  // --- What the arena's screens do before the party screen opens
  void EnterArena(ArenaType type) {
    // The answer fills the arena infos, so it has to be in before one of them can be made the
    // current one.
    Api().SendArenaInfoRquest([] {});
    Settle();
    Arenas().SetCurrentArenaInfo(type == ArenaType::kGlobal ? Arenas().GlobalArenaInfo : Arenas().NormalArenaInfo);
    for (const UIType screen : {UIType::kCampaign, UIType::kMain, UIType::kArena}) Ui().Close(screen);
    Stage().SetCurrentStage(StageType::kArena, static_cast<int>(type), 0, true);
  }
  void OpenParty() {
    Ui().Open(PartyRoute{.List = PartyRoute::ListType::Arena,
                         .Deck = Arenas().GetArenaDeckType(true, 0, ArenaType::kInvalid),
                         .ReturnTo = UIType::kArenaChallenge});
    Settle();
    // Forgets the traffic on the way here, so that later checks see only what the match itself
    // sends.
    server.TakeExchanges();
  }
  void Challenge(ArenaType type, ArenaPriceType price = ArenaPriceType::KFree) {
    EnterArena(type);
    Api().SendArenaMatchingRequest(Arenas().CurrentArenaInfo, false, [] {});
    Settle();
    // The opponents are there only after the answer to the matching request, hence the Settle()
    // before this line.
    Arenas().SetCurrentArenaMatchingInfo(Arenas().CurrentArenaInfo->MatchingList[0]);
    Arenas().SetCurrentArenaMatch(ArenaStartType::kMatching, BobsAccount->UID, price);
    OpenParty();
  }
  // Bob attacks and claims a victory.
  void TakeRevenge() {
    Bob.Get(ArenaMatchingRequest{.ArenaID = 1});
    const auto party = Parties(BobsAccount->CharacterInfos, ArenaType::kNormal, ArenaAttackDeck);
    const Text own = Player().UserUID;
    const auto logs =
        Bob.Get(ArenaStartReqeust{1, own, party, ArenaStartType::kMatching, ArenaPriceType::KFree})->PlayLogs;
    // A finished log needs both sides filled in; empty ones are enough for this server to accept
    // Bob's claim.
    logs[0]->Player = logs[0]->Enemy = MakeRef<PlayLogUserInfo>();
    logs[0]->IsPlayerWin = true;
    Bob.Get(ArenaFinishRequest{logs, own, ArenaStartType::kMatching, ArenaPriceType::KFree});
    // Comes after Bob's finish request, so that the arena info fetched here is newer than his
    // victory.
    EnterArena(ArenaType::kNormal);
    Api().SendPlayerInfoRequest({BobsAccount->UID},
                                [](const Players& players) { Arenas().SetCurrentRevengePlayerInfo(players[0]); });
    Settle();
    // A revenge names the lost battle by its PlayUID, where an ordinary challenge names the
    // opponent's UID.
    Arenas().SetCurrentArenaMatch(ArenaStartType::kRevenge, logs[0]->PlayUID, ArenaPriceType::KFree);
    OpenParty();
  }

  // --- The match
  void StartMatch() {
    person->Tap(kFight);
    person->WaitFor("UIBattle", 30);
    EXPECT_FALSE(AutoBattles().IsInitialized()) << "the idle battle must begin anew, at its own volume";
  }
  // Each replayed round must end with the winner and the numbers of its log.
  void WatchReplay() {
    // Each round is awaited twice, first its start and then its end. Without the first wait, the
    // pause between two rounds would pass for the end of the next one.
    for (const auto& log : Arenas().PlayLogs) {
      person->WaitFor([] { return Battles().Stage().IsStarted(); });
      person->WaitFor([] { return !Battles().Stage().IsStarted(); }, 200);
      battle::BattleManager& manager = Battles().Manager();
      // The replay's outcome is written into a copy of the log. Whatever the replay does
      // differently then shows as a difference between the two encodings.
      PlayLogInfo seen = *log;
      manager.BattleLogger->UpdatePlayLogInfo(manager, seen, manager.WinSide == 1, Player().Level, Player().Nickname,
                                              Player().ProfileImage);
      EXPECT_EQ(Encode(seen), Encode(*log)) << "round " << log->TypeID;
    }
    person->WaitFor("UIBattleResult");
    Settle();
  }
  std::vector<std::string> PlayMatch() {
    StartMatch();
    WatchReplay();
    std::vector<std::string> battles;
    for (const auto& exchange : server.TakeExchanges()) {
      battles.insert(battles.end(), exchange.Battles.begin(), exchange.Battles.end());
    }
    // The button that leaves the result screen depends on who won the match.
    Tap(IsArenaMatchWon(Arenas().PlayLogs) ? kOnwards : "Leave");
    return battles;
  }

  Guest Bob{server, "bob"};
  Ref<UserLoginResultMessage> BobsAccount;
};

// Three matches give five battles: one normal round, three global ones and one revenge. The
// cut-ins and the double speed are switched between them, because neither may change what a replay
// arrives at. Each battle is then judged as it was sent and once more with the winner turned
// round.
TEST_F(ArenaMatch, EveryRoundIsTrueForTheWorkerAndTheOtherWinnerIsNot) {
  Begin(10, 10);
  UserManager::Instance()->SetOptionActive(game::OptionType::CombatCutIn, true);
  Challenge(ArenaType::kNormal);
  std::vector<std::string> battles = PlayMatch();
  UserManager::Instance()->SetOptionActive(game::OptionType::CombatCutIn, false);
  ClientDataManager::SaveDoubleSpeed(true);
  Challenge(ArenaType::kGlobal);
  for (const std::string& battle : PlayMatch()) battles.push_back(battle);
  TakeRevenge();
  for (const std::string& battle : PlayMatch()) battles.push_back(battle);
  ASSERT_THAT(battles, SizeIs(5));

  for (const std::string& honest : battles) {
    const auto battle = Decode<ValidationLogInfo>(FromBase64Url(honest));
    for (const auto& side : {battle->Server->Player, battle->Server->Enemy}) {
      EXPECT_THAT(side->EquipmentList, SizeIs(side->Deck.size()));
      // The log must carry both levels of the synced character, its own 1 and the 10 it fights
      // with. Only battles with TypeID 0 have it, since Parties() deals it to the first party.
      const bool hasSynced = std::ranges::any_of(side->GameCharacterLogInfoList, [](const auto& log) {
        return log->GameCharacter->Level == 1 && log->GameCharacter->SyncLevel == 10;
      });
      EXPECT_EQ(hasSynced, battle->Server->TypeID == 0);
    }
    battle->User->IsPlayerWin = !battle->User->IsPlayerWin;
    // Both entries carry the same ValidationUID, so only the claimed winner can make the second
    // verdict differ.
    const Judged judged = Judge({honest, ToBase64Url(Encode(*battle))});
    using Verdict = ValidationService::Verdict;
    EXPECT_THAT(judged.Verdicts,
                ElementsAre(Verdict{battle->ValidationUID, true}, Verdict{battle->ValidationUID, false}))
        << judged.Lines;
  }
}

// Level 20 against level 5 makes the victory certain. The gold is compared before and after the
// replay: it may not grow while the battle is still being shown, only with the result.
TEST_F(ArenaMatch, AWonMatchCannotBeSteeredAndLeadsBackWithTheNewScore) {
  Begin(20, 5);
  Challenge(ArenaType::kNormal);
  const std::int64_t gold = Player().Gold();
  StartMatch();
  for (const char* absent : {"m_pauseButton", "m_autoBattleToggle", "m_arenaRoundOXParent", "m_roundStart"}) {
    EXPECT_FALSE(person->Sees(absent)) << absent;
  }
  // Going back during the replay opens a panel that offers neither a replay nor an exit, so the
  // match can only go on.
  Back();
  EXPECT_FALSE(person->Sees("m_pausePanelReplayButton") || person->Sees("m_pausePanelExitButton"));
  Tap("Fight on");
  EXPECT_EQ(Player().Gold(), gold);
  WatchReplay();

  Look("arena-won");
  EXPECT_TRUE(person->Sees("Victory!"));
  // Both sides began at 1,000, so a victory moves 20 points from one to the other.
  EXPECT_THAT(TextOf("m_textScores[0]"), HasSubstr(" 1,020 </color> (+20)"));
  EXPECT_THAT(TextOf("m_textScores[1]"), HasSubstr(" 980 </color> (-20)"));
  EXPECT_EQ(TextOf("m_nickNames[1]"), kOpponentName);
  EXPECT_TRUE(person->Sees("m_questLineImage")) << "a mission counts arena battles";
  EXPECT_GT(Player().Gold(), gold);
  // Drops the requests of the match, so that the next check sees only those of the way back to the
  // arena.
  TakeRequests();
  Tap(kOnwards);
  EXPECT_THAT(TakeRequests(), ElementsAre(MessageType::kArenaInfoRequest, MessageType::kArenaRankingRequest));
  EXPECT_TRUE(Ui().IsOpen(UIType::kArena));
  EXPECT_EQ(Arenas().CurrentArenaInfo->FreeTicketCount, 4);
}

TEST_F(ArenaMatch, ALostGlobalMatchTakesItsTicketAfterTheAnswerAndOffersNoRetry) {
  Begin(5, 20);
  Challenge(ArenaType::kGlobal, ArenaPriceType::kTicket);
  const auto tickets = [] { return Player().GetItemCount(ItemID::GlobalArenaTicket); };
  // The faults are used up in order. The default one goes to the first request after the tap,
  // which starts the match, and the drop to the one that follows it.
  server.Next({});
  server.Next({.What = GameServer::Fault::Kind::kDrop});
  person->Tap(kFight);
  person->WaitFor(kTryAgain, 30);
  person->Wait(0.5f);
  // Half a second after the failure the client still counts both tickets; one goes only when the
  // repeated request has been answered.
  EXPECT_EQ(tickets(), 2);
  person->Tap(kTryAgain);
  person->WaitFor("UIBattle", 30);
  EXPECT_EQ(tickets(), 1);
  EXPECT_TRUE(person->Sees("Round 1"));
  person->WaitFor("Round 2", 200);
  // Gives the mark of the lost first round time to appear. The second round is still running, so
  // it has no mark yet.
  person->Wait(0.6f);
  Look("arena-round");
  EXPECT_TRUE(person->Sees("m_lostMarks[0]"));
  EXPECT_FALSE(person->Sees("m_lostMarks[1]"));
  person->WaitFor("UIBattleResult", 400);
  Settle();

  Look("arena-lost");
  EXPECT_THAT(TextOf("m_textScores[0]"), HasSubstr(" 990 </color> (-10)"));
  // The server had already counted the match when its answer was lost. Had the repetition counted
  // again, the scores would be 980 and 1,020.
  EXPECT_THAT(TextOf("m_textScores[1]"), HasSubstr(" 1,010 </color> (+10)")) << "the lost answer moved it once";
  EXPECT_FALSE(person->Sees("m_chapterEnableGos[0]") || person->Sees("m_chapterEnableGos[1]"));
  Tap(Texts().GetString("ui_battle_report"));
  Look("arena-report");
  EXPECT_TRUE(person->Sees("Party 3"));
}

TEST_F(ArenaMatch, ABattleThatRunsOutOfTimeIsCalculatedInSlicesAndLost) {
  Begin(20, 20);
  // Two healers cannot bring each other down.
  const auto healerAlone = [](const UserLoginResultMessage& player, DeckType type) {
    const auto healer = FindBy(player.CharacterInfos, &GameCharacterInfo::DataID, kHealer);
    return MakeRef(DeckInfo{.Type = type, .Deck = {MakeRef(DeckGameCharacterInfo{0, healer->UID})}});
  };
  Bob.Get(DeckSaveRequest{{healerAlone(*BobsAccount, DeckType::ArenaDefence)}});
  ChangeAccount([&](UserLoginResultMessage& player) {
    *FindBy(player.DeckList, &DeckInfo::Type, DeckType::ArenaAttack) = *healerAlone(player, DeckType::ArenaAttack);
  });
  // With cut-ins the replay has as many steps as the calculation.
  UserManager::Instance()->SetOptionActive(game::OptionType::CombatCutIn, true);
  Challenge(ArenaType::kNormal);
  person->Tap(kFight);
  // The logs arrive with the start answer, and the calculation fills in their Player later. The
  // time between the two is what the loop below measures.
  person->WaitFor([] { return !Arenas().PlayLogs.empty(); }, 30);
  int frames = 0;
  // Each pass is one drawn frame during the calculation, and the loading screen has to be visible
  // in every one of them.
  for (; !Arenas().PlayLogs[0]->Player; ++frames) {
    ASSERT_TRUE(person->Sees("m_loading"));
    person->NextFrame();
  }

  person->WaitFor("UIBattle", 30);
  person->WaitFor([] { return !Battles().Stage().IsStarted(); }, 200);
  const battle::BattleManager& replay = Battles().Manager();
  EXPECT_EQ(replay.ActualBattleFrame, battle::BattleManager::kNonAutoBattleTimeoutFrame);
  // The last slice ends the calculation without another frame, hence the minus one: 3,000 steps
  // make 2 frames and 3,001 steps make 3.
  EXPECT_EQ(frames, (replay.Frame - 1) / 1000) << "a frame is drawn after each 1,000 steps";
  person->WaitFor("m_loseObjects");
  // Running out of time counts as a defeat of the attacker, who loses 10 points.
  EXPECT_THAT(TextOf("m_textScores[0]"), HasSubstr(" 990 </color> (-10)"));
}

// Two ways to fail. An empty party is refused before anything is sent. A character whose noted
// level does not match is found only after the start request, and then no result may follow.
TEST_F(ArenaMatch, NothingIsReportedOfAMatchThatCannotBeCalculated) {
  Begin(10, 10);
  Challenge(ArenaType::kGlobal);
  game::Parties parties;
  parties.Load(DeckType::ArenaAttackGlobalMulty01);
  parties.Current().Clear();
  // Called directly with the emptied party, past the checks that the party screen makes on a tap.
  StartArenaMatch(parties);
  Settle();
  EXPECT_TRUE(person->Sees(Texts().GetString("mn_chr_forming_22")));
  EXPECT_THAT(TakeRequests(), IsEmpty());

  Challenge(ArenaType::kGlobal);
  // The character is at level 10 but noted with 9, so the client's own data contradict each other.
  EditPlayer().LastCheckedCharacterLevelDict.Set(Player().TempCharacterInfos[3]->UID(), 9);
  Tap(kFight);
  EXPECT_TRUE(person->Sees(Texts().GetString("error_message_useralreadyrelogin")));
  EXPECT_THAT(TakeRequests(), ElementsAre(MessageType::kArenaStartRequest));
}

// A global match has three rounds, but the answer brings two logs.
TEST_F(ArenaMatch, AStartAnswerWithTooFewLogsIsAnError) {
  Begin(10, 10);
  Challenge(ArenaType::kGlobal);
  auto transport = std::make_unique<FakeServer>();
  // The reference outlives the move below, because only the ownership of the transport changes
  // hands.
  FakeServer& fake = transport->Answers(ArenaStartResult{{MakeRef<PlayLogInfo>(), MakeRef<PlayLogInfo>()}});
  Network().SetTransport(std::move(transport));
  Tap(kFight);
  EXPECT_TRUE(person->Sees(Texts().GetString("error_message_network2")));
  // One request means that the bad answer was neither asked for again nor followed by a result.
  EXPECT_THAT(fake.Requests, SizeIs(1));
}

TEST_F(ArenaMatch, DefendersEnterBySlotAndAnUnknownOneLeavesItsSlotEmpty) {
  Begin(10, 10);
  Challenge(ArenaType::kNormal);
  // Of five defenders the middle one goes, which is slot 2 whether the list runs up or down. The
  // defenders after it must keep their own slots instead of moving up.
  Arenas().CurrentArenaMatchingInfo->PlayUserInfo->GameCharacterLogInfoList.erase(
      Arenas().CurrentArenaMatchingInfo->PlayUserInfo->GameCharacterLogInfoList.begin() + 2);
  const battle::BattleSide side = ArenaDefence(0);
  std::vector<int> slots;
  for (const auto& [slot, participant] : side.Participants) slots.push_back(slot);
  EXPECT_THAT(slots, ElementsAre(0, 1, 3, 4));
  EXPECT_EQ(side.Participants.At(4)->CharacterInfo->Level(), 10) << "the level-synced one";
}

}  // namespace
