/*
 * Turns the record of the current arena opponent into one side of a battle. ArenaDefence sets the
 * bonuses first, then finds the party's deck and builds a new participant for each of its members
 * whose character record exists.
 */
#include "features/campaign/party/ArenaDefence.h"

#include <algorithm>

#include "battle/SynergyBuffs.h"
#include "core/Records.h"
#include "gamedata/Data.h"
#include "player/ArenaManager.h"
#include "player/StageManager.h"

namespace game {
namespace {

using namespace protocol;

// Works on a copy, so raising the level leaves the opponent's record as it was. The higher of the
// two levels counts: level 80 with sync level 120 fights at 120, and level 150 with the same sync
// stays at 150.
Ref<battle::BattleParticipant> CreateArenaEnemyBattleParticipant(const GameCharacterInfo& record) {
  const auto participant = MakeRef<battle::BattleParticipant>();
  GameCharacterInfo& copy = *participant->CharacterInfo->GameCharacterInfo;
  copy.UID = record.UID;
  copy.DataID = record.DataID;
  copy.Grade = record.Grade;
  copy.SyncLevel = record.SyncLevel;
  copy.Level = std::max(record.Level, record.SyncLevel);
  // The power is worked out from the copy, so its level has to be settled before this call.
  const float power = Arenas().CurrentArenaGetCombatPower(copy, participant->EquipItemInfos);
  participant->CharacterInfo->SetInstanceCombatPower(power);
  return participant;
}

}  // namespace

battle::BattleSide ArenaDefence(int party) {
  const ArenaOpponent opponent = Arenas().CurrentOpponent().value_or(ArenaOpponent());
  battle::BattleSide side;
  side.Bonuses.Encyclopedia = battle::CreateEncyclopediaBuffValueDict(Data(), opponent.EncyclopediaLevel);
  side.Bonuses.Facilities = opponent.FacilityList;
  const DeckType type = Arenas().GetArenaDeckType(/*isAttack=*/false, party, ArenaType::kInvalid);
  const auto deck = FindBy(opponent.Decks, &DeckInfo::Type, type);
  // Without a deck the side still has its bonuses, but no participants.
  if (!deck) return side;
  // The order in which the fighters enter decides the battle, so it is that of the slots and not that of the deck.
  for (int slot = 0; slot < StageManager::kPartySize; ++slot) {
    for (const auto& member : deck->Deck) {
      // Positions may run on across parties, so only the remainder counts: with five slots,
      // position 12 is slot 2.
      if (member->Position % StageManager::kPartySize != slot) continue;
      const auto record = FindBy(opponent.Characters, &GameCharacterInfo::UID, member->UID);
      if (record) side.Participants.Set(slot, CreateArenaEnemyBattleParticipant(*record));
    }
  }
  return side;
}

}  // namespace game
