#include "features/campaign/party/LineUp.h"

#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "model/DeckTypes.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

using protocol::DeckInfo;
using protocol::GameCharacterInfo;

constexpr int kSize = StageManager::kPartySize;

Ref<TempCharacterInfo> MakeEnemy(int characterID, int grade, int level) {
  const auto enemy = MakeRef<TempCharacterInfo>();
  enemy->CharacterType = CharacterType::Monster;
  enemy->SetDataID(characterID);
  enemy->SetGrade(grade);
  enemy->SetLevel(level);
  return enemy;
}

// `find` gives the character of a UID, or nothing.
template <class Find>
LineUp LineUpOf(const Ref<DeckInfo>& deck, Find find) {
  LineUp lineUp;
  if (!deck) return lineUp;
  for (const auto& member : deck->Deck) {
    if (member->Position >= 0) lineUp[static_cast<std::size_t>(member->Position % kSize)] = find(member->UID);
  }
  return lineUp;
}

struct Defence {
  List<Ref<DeckInfo>> Decks;
  List<Ref<GameCharacterInfo>> Characters;
};

Defence CurrentDefence() {
  const ArenaManager& arena = *ArenaManager::Instance();
  if (arena.CurrentArenaStartType == protocol::ArenaStartType::kRevenge) {
    const auto& player = arena.CurrentRevengePlayerInfo;
    return player ? Defence{player->DeckList, player->CharacterList} : Defence{};
  }
  const auto matched = arena.CurrentArenaMatchingInfo ? arena.CurrentArenaMatchingInfo->PlayUserInfo : nullptr;
  if (!matched) return {};
  Defence defence{matched->DeckInfos, {}};
  for (const auto& log : matched->GameCharacterLogInfoList) defence.Characters.push_back(log->GameCharacter);
  return defence;
}

}  // namespace

LineUp StoredLineUp(protocol::DeckType deckType) {
  return LineUpOf(Player().GetDeckInfo(deckType), [](const Text& uid) { return Player().GetCharacterInfo(uid); });
}

Ref<DeckInfo> DeckOf(const LineUp& lineUp, protocol::DeckType firstDeck, int party) {
  const auto deck = MakeRef(DeckInfo{.Type = DeckTypeAfter(firstDeck, party)});
  int position = party * kSize;
  for (const auto& member : lineUp) {
    if (member) deck->Deck.push_back(MakeRef(protocol::DeckGameCharacterInfo{position, member->UID()}));
    ++position;
  }
  return deck;
}

Row<StageMonsterData> MonsterAt(const StageInfoData& stage, int place) {
  const auto index = static_cast<std::size_t>(place);
  if (index >= stage.MonsterIDs.size()) return nullptr;
  return Data().StageMonsterDataStorage()->GetStageMonsterData(stage.MonsterIDs[index]);
}

Ref<TempCharacterInfo> CharacterOf(const StageMonsterData& monster) {
  return MakeEnemy(monster.CharacterID, monster.Grade, monster.Level);
}

LineUp MonsterLineUp(const StageInfoData& stage, int party) {
  LineUp lineUp;
  for (int slot = 0; slot < kSize; ++slot) {
    const auto monster = MonsterAt(stage, party * kSize + slot);
    if (monster) lineUp[static_cast<std::size_t>(slot)] = CharacterOf(*monster);
  }
  return lineUp;
}

LineUp DefenderLineUp(int party) {
  const Defence defence = CurrentDefence();
  const auto type = DeckTypeAfter(protocol::DeckType::ArenaDefenceGlobalMulty01, party);
  return LineUpOf(FindBy(defence.Decks, &DeckInfo::Type, type), [&defence](const Text& uid) {
    const auto record = FindBy(defence.Characters, &GameCharacterInfo::UID, uid);
    return record ? MakeEnemy(record->DataID, record->Grade, record->Level) : nullptr;
  });
}

}  // namespace game
