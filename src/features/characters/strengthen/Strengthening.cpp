/*
 * Answers what a strengthening needs, what it uses up and what the player should be warned of,
 * from the game data tables and the player's characters. MaterialRuleOf is the base: IsMaterialFor
 * applies its rule to one candidate, and OwnsMaterialsFor counts the player's characters that
 * pass. Two grades are in play: Grade() of a character is its current one, while Grade in its
 * CharacterData row is the one it was born with.
 */
#include "features/characters/strengthen/Strengthening.h"

#include <algorithm>

#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

Row<CharacterData> RowOf(const TempCharacterInfo& character) {
  return Data().CharacterDataStorage()->GetCharacterData(character.DataID());
}

}  // namespace

Row<CharacterStrengthenData> GradeRowOf(int grade) {
  return Data().CharacterStrengthenDataStorage()->GetCharacterStrengthenData(grade);
}

MaterialRule MaterialRuleOf(const TempCharacterInfo& target) {
  return MaterialRuleOf(*GradeRowOf(target.Grade()), *RowOf(target));
}

bool IsMaterialFor(const TempCharacterInfo& candidate, const TempCharacterInfo& target) {
  const MaterialRule rule = MaterialRuleOf(target);
  // The UID test keeps a target from being its own material when the rule's grade equals its own.
  return candidate.Grade() == rule.Grade && candidate.UID() != target.UID() &&
         candidate.RealmType() == target.RealmType() &&
         (!rule.IsSameCharacter || candidate.DataID() == target.DataID());
}

bool IsAtHighestGrade(const TempCharacterInfo& character) {
  const bool isBornRare = RowOf(character)->Grade == GradeEnum::kRare;
  // Characters born rare stop at a limit from the game constants, the others at kMax.
  return character.Grade() >= (isBornRare ? Player().GameConstants().RareCharacterMaxGrade : GradeEnum::kMax);
}

bool OwnsMaterialsFor(const TempCharacterInfo& target) {
  const auto isMaterial = [&target](const auto& candidate) { return IsMaterialFor(*candidate, target); };
  return std::ranges::count_if(Player().TempCharacterInfos, isMaterial) >= MaterialRuleOf(target).Count;
}

List<Text> UidsOf(const CharacterList& characters) {
  List<Text> uids;
  for (const auto& character : characters) uids.emplace_back(character->UID());
  return uids;
}

List<Ref<Item>> EquipmentOfMaterials(const List<Strengthening>& strengthenings) {
  List<Ref<Item>> worn;
  for (const auto& [target, materials] : strengthenings) {
    for (const auto& material : materials) Append(worn, Player().GetEquipItem(material->UID()));
  }
  return worn;
}

CharacterList PreciousMaterialsOf(const Strengthening& strengthening) {
  const TempCharacterInfo& target = *strengthening.Target;
  // Where only copies of the target will do, there is no other choice to warn about.
  if (target.RealmType() == RealmType::None || MaterialRuleOf(target).IsSameCharacter) return {};
  CharacterList precious = strengthening.Materials;
  std::erase_if(precious, [](const auto& material) { return RowOf(*material)->Grade != GradeEnum::kHeroic; });
  return precious;
}

Ref<TempCharacterInfo> HigherCopyOf(const TempCharacterInfo& target) {
  // The grade after the rise is what counts: with a limit of 5, a target at 4 qualifies and one at
  // 3 does not.
  const bool isHighGrade = target.Grade() + 1 >= Player().GameConstants().WarnPromoteSameCharacterGrade;
  if (RowOf(target)->Grade < GradeEnum::kHeroic || !isHighGrade) return {};
  Ref<TempCharacterInfo> best;
  for (const auto& other : Player().TempCharacterInfos) {
    // The strict comparison leaves out the target itself and keeps the first of equals: for a
    // target at 4 with copies at 5, 6 and 6, the first 6 is returned.
    if (other->DataID() == target.DataID() && other->Grade() > (best ? best->Grade() : target.Grade())) best = other;
  }
  return best;
}

}  // namespace game
