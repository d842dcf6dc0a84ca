/*
 * Runs an arena match from the start button to the replay. StartArenaMatch turns the parties into
 * decks and sends them; OnStarted checks the answer and starts a task that fights the rounds one
 * after another. Each round writes its outcome into its entry of Arenas().PlayLogs, which
 * FinishAndReplay reads for the report. The set-ups used for the calculation are kept and handed
 * to the viewer, so the replay starts from the same sides.
 */
#include "features/campaign/party/ArenaMatch.h"

#include <algorithm>

#include "battleview/AutoBattleViewer.h"
#include "battleview/arena/ArenaBattleViewer.h"
#include "features/campaign/party/ArenaDefence.h"
#include "gamedata/Data.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "player/PlayerBattleServices.h"
#include "protocol/core/RequestErrorType.h"
#include "ui/kit/Kit.h"

namespace game {
namespace {

constexpr int kStepsAFrame = 1000;

// The round number also picks the defence, so the player's party 1 meets the opponent's party 1.
battle::BattleSetUp SetUpOf(const Party& party, int round) {
  return {.Left = {.Participants = party.ToParticipants(), .Bonuses = BonusesOfPlayer()}, .Right = ArenaDefence(round)};
}

// Fights the round without showing it and writes the outcome into its log. The screen goes on drawing in between.
engine::Task CalculateRound(battle::BattleSetUp setUp, Ref<protocol::PlayLogInfo> log) {
  battle::BattleManager manager(Data(), BattleServicesOfPlayer());
  // The seed comes from the round's log entry and is set before the manager is initialized.
  manager.CurrentRandomSeed = log->Seed;
  manager.UseManualSkillAuto = true;
  manager.ForSimulate = true;
  manager.Initialize();
  manager.InitializeBattle(setUp);
  // Counting from 1 gives the first pause after a full batch: a battle of 2500 steps pauses twice,
  // after 1000 and 2000.
  for (int steps = 1; manager.Process(); ++steps) {
    if (steps % kStepsAFrame == 0) co_await engine::NextFrame();
  }
  manager.BattleLogger->UpdatePlayLogInfo(manager, *log, manager.WinSide == 1, Player().Level, Player().Nickname,
                                          Player().ProfileImage);
}

void FinishAndReplay(const List<battle::BattleSetUp>& rounds) {
  // One won round is enough: a win in one of three rounds is reported as a won match.
  const bool isAnyWon = std::ranges::any_of(Arenas().PlayLogs, [](const auto& log) { return log->IsPlayerWin; });
  // The answer arrives after the calling task may have ended, so the callback keeps its own copy
  // of the rounds.
  Api().SendArenaBattleFinishReqeust(isAnyWon, [rounds](const auto&...) {
    Ui().Close(UIType::kCharacterSelect);
    AutoBattles().CleanUp();  // It would go on as loud as the match.
    ArenaBattles().StartBattle(rounds);
  });
}

// Takes the parties by value, because the task goes on over several frames after OnStarted has
// returned.
engine::Task StartArenaBattleCalculateAndSendToServer(List<Party> parties) {
  List<battle::BattleSetUp> rounds;
  for (const Party& party : parties) {
    // The number of set-ups stored so far is the index of this round, so the log must be fetched
    // before the push_back.
    const auto log = Arenas().PlayLogs[rounds.size()];
    log->TypeID = static_cast<int>(rounds.size());
    rounds.push_back(SetUpOf(party, log->TypeID));
    co_await CalculateRound(rounds.back(), log);
  }
  Ui().OnLoadingActive(false);
  FinishAndReplay(rounds);
}

// The start request has left the loading layer on.
void OnStarted(const List<Party>& parties) {
  // The calculation indexes PlayLogs by party, so there must be at least one entry for each.
  // Surplus entries do no harm here.
  if (Arenas().PlayLogs.size() < parties.size()) {
    return ErrorPolicy::ShowOnFailedErrorType(protocol::RequestErrorType::kArenaPlayLogNotFind,
                                              ErrorPolicy::RequestErrorProcess);
  }
  // Checked before the first round, so with an unconfirmed level nothing is calculated and no
  // finish request is sent.
  if (!std::ranges::all_of(parties, &Party::HasConfirmedLevels)) return ErrorPolicy::ShowOutdated();
  Ui().StartTask(StartArenaBattleCalculateAndSendToServer(parties));
}

}  // namespace

void StartArenaMatch(const Parties& parties) {
  List<Party> attackers;
  List<Ref<protocol::DeckInfo>> decks;
  for (int index = 0; index < parties.Count(); ++index) {
    // The copy fixes who stands where while the request is under way. The characters themselves
    // are still shared with the screen.
    attackers.push_back(parties.At(index));
    decks.push_back(parties.At(index).ToDeck(DeckTypeAfter(parties.FirstDeck(), index)));
  }
  // ToDeck leaves out guests, so a party of guests alone counts as empty too.
  const bool hasEmptyParty = std::ranges::any_of(decks, [](const auto& deck) { return deck->Deck.empty(); });
  // Several parties are kept even then, so that the work on the others is not lost.
  if (parties.AreSeveral() || !hasEmptyParty) {
    for (const auto& deck : decks) StoreParty(deck);
  }
  // With one of three parties empty, all three have been stored by now but none is sent. A single
  // empty party is not even stored.
  if (hasEmptyParty) return Refuse("mn_chr_forming_22");
  Api().SendArenaBattleStartReqeust(decks, [attackers] { OnStarted(attackers); });
}

}  // namespace game
