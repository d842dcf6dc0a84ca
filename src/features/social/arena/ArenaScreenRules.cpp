/*
 * Works out what the arena's screens show about defence decks, payment, match records, ranks and
 * seasons, and changes no state. The payment rule reads the managers and needs a current arena to
 * be set; the others work from their arguments.
 */
#include "features/social/arena/ArenaScreenRules.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Records.h"
#include "model/ArenaRules.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"

namespace game {
namespace {

using protocol::DeckInfo;

// Looks for one deck for each round of the arena type, in party order. Missing decks are skipped,
// so the result can be shorter than the number of rounds, and a position in it is not a party
// number.
List<Ref<DeckInfo>> DefenceDecks(const List<Ref<DeckInfo>>& decks, ArenaType type) {
  List<Ref<DeckInfo>> defence;
  for (int party = 0; party < ArenaRoundCount(type); ++party) {
    const auto deck = FindBy(decks, &DeckInfo::Type, ArenaDefenceDeck(type, party));
    if (deck) defence.push_back(deck);
  }
  return defence;
}

}  // namespace

float DefencePower(const List<Ref<DeckInfo>>& decks, ArenaType type) {
  float power = 0;
  for (const auto& deck : DefenceDecks(decks, type)) power += deck->CombatPower;
  return power;
}

bool HasFreeDefenceSlot(const List<Ref<DeckInfo>>& decks, ArenaType type) {
  return std::ranges::any_of(DefenceDecks(decks, type),
                             [](const auto& deck) { return std::ssize(deck->Deck) < StageManager::kPartySize; });
}

ChallengePayment NextChallengePayment() {
  if (Arenas().CurrentArenaInfo->FreeTicketCount > 0) return ChallengePayment::kFree;
  if (Player().GetItemCount(Arenas().CurrentTicketID()) > 0) return ChallengePayment::kTicket;
  return Arenas().IsGlobalArenaCurrent() ? ChallengePayment::kImpossible : ChallengePayment::kBuyTicket;
}

// A record has either a change for the winner and one for the loser, or only ScoreChanged for both. The sign is always
// the attacker's.
std::string ScoreChangeText(const protocol::ArenaLogInfo& record, std::string_view uid) {
  const bool hasBothOutcomes = record.WinScoreChanged != 0;
  const int gain = hasBothOutcomes ? record.WinScoreChanged : record.ScoreChanged;
  const int loss = hasBothOutcomes ? record.DefeatScoreChanged : record.ScoreChanged;
  // The attacker's loss is already negative, so it gets no sign here. Attacker wins with 12 and 9:
  // the attacker reads "+12", the defender a red "-9".
  if (record.PlayerUID == uid) return record.IsPlayerWin ? Format("+{0}", gain) : Format("<color=#FF502E>{0}", loss);
  // The defender's result is the reverse of the attacker's, so the sign is turned. Attacker loses
  // with only ScoreChanged = -10: the attacker reads a red "-10", the defender "+10".
  return record.IsPlayerWin ? Format("<color=#FF502E>-{0}", loss) : Format("+{0}", -gain);
}

bool CanAvenge(const protocol::ArenaLogInfo& record, std::string_view uid) {
  // Only a defender who lost can avenge, and only once for each record.
  return record.PlayerUID != uid && record.IsPlayerWin && !record.IsRevenged;
}

std::string RankText(const Ref<protocol::ArenaRankingInfo>& row) {
  return row && row->Rank > 0 ? Format("{0:N0}", row->Rank) : "-";
}

// Going to day 1 before adding the month avoids days that the next month lacks: 31 January becomes
// 1 January and then 1 February. A call on the first day of a month still gives the month after.
DateTime NextGlobalSeasonStart(DateTime now) { return DateTime::From(now.Year(), now.Month(), 1).AddMonths(1); }

}  // namespace game
