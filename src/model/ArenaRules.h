#pragma once

#include <algorithm>
#include <cstdint>

#include "gamedata/Enums.h"
#include "model/DeckTypes.h"
#include "protocol/battle/PlayLog.h"

// What the client and the local server both know of an arena match.
namespace game {

// Each round is fought by another party.
constexpr int ArenaRoundCount(ArenaType type) { return type == ArenaType::kGlobal ? 3 : 1; }

constexpr protocol::DeckType ArenaAttackDeck(ArenaType type, int round) {
  using protocol::DeckType;
  return type == ArenaType::kGlobal ? DeckTypeAfter(DeckType::ArenaAttackGlobalMulty01, round) : DeckType::ArenaAttack;
}

constexpr protocol::DeckType ArenaDefenceDeck(ArenaType type, int round) {
  using protocol::DeckType;
  return type == ArenaType::kGlobal ? DeckTypeAfter(DeckType::ArenaDefenceGlobalMulty01, round)
                                    : DeckType::ArenaDefence;
}

constexpr std::int32_t ArenaTicketItem(ArenaType type) {
  return type == ArenaType::kGlobal ? ItemID::GlobalArenaTicket : ItemID::ArenaTicket;
}

// The attacker wins a match with more than half of its rounds.
inline bool IsArenaMatchWon(const List<Ref<protocol::PlayLogInfo>>& rounds) {
  return 2 * std::ranges::count_if(rounds, [](const auto& round) { return round->IsPlayerWin; }) > std::ssize(rounds);
}

}  // namespace game
