#pragma once

#include <array>

#include "core/Ref.h"
#include "core/Row.h"
#include "model/TempCharacterInfo.h"
#include "player/StageManager.h"
#include "protocol/battle/Deck.h"

namespace game {

struct StageMonsterData;

// The characters of one party by slot. A free slot is empty, and so is that of a character who cannot be found.
using LineUp = std::array<Ref<TempCharacterInfo>, StageManager::kPartySize>;

// --- The player's parties. Several parties have consecutive deck types, and count from 0.
LineUp StoredLineUp(protocol::DeckType deckType);
// Makes the deck in which the device keeps one of several parties. Its positions are party * 5 + slot.
Ref<protocol::DeckInfo> DeckOf(const LineUp& lineUp, protocol::DeckType firstDeck, int party);

// --- Their opponents
// The monster at party * 5 + slot of a stage; empty for a free place and for a missing row.
Row<StageMonsterData> MonsterAt(const StageInfoData& stage, int place);
// A monster with the combat power that its row tells.
Ref<TempCharacterInfo> EnemyOf(const StageMonsterData& monster);
LineUp MonsterLineUp(const StageInfoData& stage, int party);
// One of the defence parties of the current opponent in the arena.
LineUp DefenderLineUp(int party);

}  // namespace game
