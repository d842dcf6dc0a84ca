/*
 * Works out from the game tables and the player's data what the collection shows, whether a reward
 * waits and which bonuses a level brings. The reward check is also registered under a notice name.
 */
#include "features/characters/collection/Collection.h"

#include <algorithm>
#include <tuple>

#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/EncyclopediaData.h"
#include "player/ClientDataManager.h"
#include "player/EncyclopediaSteps.h"
#include "ui/kit/Tap.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

const RegisterNotice kNotice("CharacterCollection", HasCollectionReward);

}  // namespace

List<Row<CharacterData>> CollectionCharacters() {
  List<Row<CharacterData>> characters;
  for (const auto& [id, character] : Data().CharacterDataStorage()->CharacterDataDict()) {
    if (!character.isHide) characters.push_back(&character);
  }
  // The ID comes last in the tuple and settles ties, so the order doesn't depend on how the table
  // is iterated.
  std::ranges::sort(characters, std::greater(),
                    [](const auto& one) { return std::tuple(one->Grade, one->Realm, one->ID); });
  return characters;
}

bool HasCollectionReward() {
  if (IsLocked(ContentLimitDataType::kCharacterDictionary) || !Player().EncyclopediaInfo) return false;
  return std::ranges::any_of(Player().EncyclopediaInfo->CharacterEncInfoList, [](const auto& entry) {
    const auto step = DueEncyclopediaStep(*entry);
    // A due step counts only if its next number isn't 0.
    return step && step->NextGetChracterNum != 0;
  });
}

BuffAmounts BonusesOf(const EncyclopediaData& level) {
  BuffAmounts bonuses;
  // A buff of 0 marks an unused slot, so a level may bring no bonus at all.
  if (level.Buff1 != 0) bonuses.Set(level.Buff1, level.BuffValue1);
  if (level.Buff2 != 0) bonuses.Set(level.Buff2, level.BuffValue2);
  return bonuses;
}

}  // namespace game
