/*
 * Finds the collection reward that a character can claim: it looks up the steps of the character's
 * grade, takes the one after the last rewarded, and hands it out once enough copies are collected.
 */
#include "player/EncyclopediaSteps.h"

#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"

namespace game {

List<Row<CharacterEncExpData>> EncyclopediaStepsOf(int characterID) {
  const auto character = Data().CharacterDataStorage()->GetCharacterData(characterID);
  if (!character) return {};
  return GroupIn(Data().CharacterEncExpDataStorage()->GradeLevelDict(), character->Grade);
}

Row<CharacterEncExpData> NextEncyclopediaStep(const protocol::EncyclopediaCharacterInfo& entry) {
  const auto steps = EncyclopediaStepsOf(entry.CharacterDataID);
  std::size_t next = 0;
  for (std::size_t place = 0; place < steps.size(); ++place) {
    // LastRewardedLevel holds a step's ID, not its place. When no step matches, next stays 0 and
    // the first step follows.
    if (steps[place]->ID == entry.LastRewardedLevel) next = place + 1;
  }
  return next < steps.size() ? steps[next] : nullptr;
}

Row<CharacterEncExpData> DueEncyclopediaStep(const protocol::EncyclopediaCharacterInfo& entry) {
  const auto step = NextEncyclopediaStep(entry);
  return step && entry.Count >= step->NextGetChracterNum ? step : nullptr;
}

}  // namespace game
