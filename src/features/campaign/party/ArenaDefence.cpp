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

// An offer and a profile tell the same things in different records.
struct Opponent {
  List<Ref<DeckInfo>> Decks;
  List<Ref<GameCharacterInfo>> Characters;
  int EncyclopediaLevel = 0;
  List<Ref<FacilityInfo>> Facilities;
};

Opponent FromProfile(const PlayerInfo& player) {
  return {player.DeckList, player.CharacterList, player.Encyclopedia ? player.Encyclopedia->Level : 0,
          player.FacilityList};
}

Opponent FromOffer(const PlayLogUserInfo& user) {
  Opponent opponent{.Decks = user.DeckInfos, .Facilities = user.FacilityList};
  opponent.Decks.push_back(MakeRef(DeckInfo{.Type = DeckType::ArenaDefence, .Deck = user.Deck}));
  for (const auto& log : user.GameCharacterLogInfoList) {
    if (log->GameCharacter) opponent.Characters.push_back(log->GameCharacter);
  }
  if (!user.EncyclopediaList.empty()) opponent.EncyclopediaLevel = user.EncyclopediaList.front()->Level;
  return opponent;
}

Opponent CurrentOpponent() {
  const ArenaManager& arena = *ArenaManager::Instance();
  if (arena.CurrentArenaStartType == ArenaStartType::kRevenge) {
    return arena.CurrentRevengePlayerInfo ? FromProfile(*arena.CurrentRevengePlayerInfo) : Opponent{};
  }
  const auto offered = arena.CurrentArenaMatchingInfo ? arena.CurrentArenaMatchingInfo->PlayUserInfo : nullptr;
  return offered ? FromOffer(*offered) : Opponent{};
}

Ref<battle::BattleParticipant> CreateArenaEnemyBattleParticipant(const GameCharacterInfo& record) {
  const auto participant = MakeRef<battle::BattleParticipant>();
  GameCharacterInfo& copy = *participant->CharacterInfo->GameCharacterInfo;
  copy.UID = record.UID;
  copy.DataID = record.DataID;
  copy.Grade = record.Grade;
  copy.SyncLevel = record.SyncLevel;
  copy.Level = std::max(record.Level, record.SyncLevel);
  const float power = ArenaManager::Instance()->CurrentArenaGetCombatPower(copy, participant->EquipItemInfos);
  participant->CharacterInfo->SetInstanceCombatPower(power);
  return participant;
}

}  // namespace

battle::BattleSide ArenaDefence(int party) {
  const Opponent opponent = CurrentOpponent();
  battle::BattleSide side;
  side.Bonuses.Encyclopedia = battle::CreateEncyclopediaBuffValueDict(Data(), opponent.EncyclopediaLevel);
  side.Bonuses.Facilities = opponent.Facilities;
  const DeckType type = ArenaManager::Instance()->GetArenaDeckType(/*isAttack=*/false, party, ArenaType::kInvalid);
  const auto deck = FindBy(opponent.Decks, &DeckInfo::Type, type);
  if (!deck) return side;
  // The order in which the fighters enter decides the battle, so it is that of the slots and not that of the deck.
  for (int slot = 0; slot < StageManager::kPartySize; ++slot) {
    for (const auto& member : deck->Deck) {
      if (member->Position % StageManager::kPartySize != slot) continue;
      const auto record = FindBy(opponent.Characters, &GameCharacterInfo::UID, member->UID);
      if (record) side.Participants.Set(slot, CreateArenaEnemyBattleParticipant(*record));
    }
  }
  return side;
}

}  // namespace game
