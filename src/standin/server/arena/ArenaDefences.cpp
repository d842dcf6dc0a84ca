/*
 * Turns a player's stored decks into the defending side of an arena match and cuts it up again
 * into rounds. DefenceOf gathers the parties of all rounds into one offer, from which
 * ArenaRoundStart later takes a single party and sets it against the attacker's stored deck.
 * NoteDefence brings the entry's HasDefence in line with the decks, so it has to run after they
 * are stored.
 */
#include "standin/server/arena/ArenaDefences.h"

#include "model/ArenaRules.h"
#include "standin/server/Decks.h"
#include "standin/server/PlayLogs.h"
#include "standin/server/Players.h"
#include "standin/server/simulated/SimulatedArena.h"

namespace game::server {

using namespace protocol;

namespace {

Ref<PlayLogUserInfo> DefenceInRound(const PlayLogUserInfo& defence, int round) {
  const DeckInfo& deck = *defence.DeckInfos[static_cast<std::size_t>(round)];
  const auto isAbsent = [&deck](const Text& uid) { return !FindBy(deck.Deck, &DeckGameCharacterInfo::UID, uid); };
  const auto party = MakeRef(PlayLogUserInfo(defence));
  party->Deck = deck.Deck;
  party->CombatPower = deck.CombatPower;
  party->DeckInfos.clear();
  // The offer lists the characters and equipment of all rounds, so whatever belongs to nobody in
  // this round's deck is taken out of the copy. The offer itself stays whole for the other rounds.
  std::erase_if(party->GameCharacterLogInfoList, [&](const auto& log) { return isAbsent(log->GameCharacter->UID); });
  std::erase_if(party->EquipmentList, [&](const auto& piece) { return isAbsent(piece->EquipedCharacterUID); });
  return party;
}

}  // namespace

bool HasDefence(const Account& account, ArenaType type) {
  for (int round = 0; round < ArenaRoundCount(type); ++round) {
    // A single empty party means no defence. The deck of each round must exist in DeckList, even
    // if nobody stands in it.
    if (FindBy(account.Player->DeckList, &DeckInfo::Type, ArenaDefenceDeck(type, round))->Deck.empty()) return false;
  }
  return true;
}

Ref<PlayLogUserInfo> DefenceOf(const ServerTables& data, const Account& account, ArenaType type) {
  const auto player = PlayerOf(data, account);
  List<Ref<DeckInfo>> parties;
  PartyMembers everybody;
  for (int round = 0; round < ArenaRoundCount(type); ++round) {
    parties.push_back(FindBy(player->DeckList, &DeckInfo::Type, ArenaDefenceDeck(type, round)));
    Append(everybody, parties.back()->Deck);
  }
  const auto defence = PartyOf(data, account, everybody);
  defence->Deck = parties[0]->Deck;
  defence->DeckInfos = parties;
  for (const auto& party : parties) defence->CombatPower += party->CombatPower;
  return defence;
}

PlayLogInfo ArenaRoundStart(const Turn& turn, const ArenaBoard& board, const Account& attacker,
                            const PlayLogUserInfo& defence, int round) {
  const auto deck = FindBy(attacker.Player->DeckList, &DeckInfo::Type, ArenaAttackDeck(board.Rules().ArenaType, round));
  return {.Player = PartyOf(turn.Data, attacker, deck->Deck),
          .Enemy = DefenceInRound(defence, round),
          .Type = PlayType::Arena,
          .Stage = board.ID(),
          .TypeID = round};
}

void NoteDefence(Turn& turn, ArenaBoard& board) {
  ArenaEntry& entry = board.Enter(turn.Player.UID);
  const bool hasDefence = HasDefence(turn.Mine, board.Rules().ArenaType);
  // Without a change the entry is neither relisted nor has its first attack planned anew.
  if (hasDefence == entry.HasDefence) return;
  entry.HasDefence = hasDefence;
  board.Relist(entry);
  PlanFirstAttack(turn, entry);
}

}  // namespace game::server
