/*
 * Matches a character's listed skills with a character level, to list them all or to find the one
 * that opens there.
 */
#include "features/characters/sheet/CharacterSkills.h"

#include <algorithm>

#include "gamedata/Data.h"

namespace game {

List<KnownSkill> KnownSkills(const CharacterData& character, int level) {
  List<KnownSkill> known;
  for (const auto& skill : Data().SkillDataStorage()->GetListedSkills(character.SkillList)) {
    const auto reached = Data().SkillDataStorage()->GetAvailableHighestSkillData(skill->ID, level);
    known.push_back({reached ? reached : skill, !reached});
  }
  // The sort is stable, so skills that share a slot keep the order of the character's list.
  std::ranges::stable_sort(known, {}, [](const KnownSkill& one) { return one.Skill->Slot; });
  return known;
}

Row<SkillData> SkillOpenedAt(const CharacterData& character, int level) {
  for (const auto& skill : Data().SkillDataStorage()->GetListedSkills(character.SkillList)) {
    const auto reached = Data().SkillDataStorage()->GetAvailableHighestSkillData(skill->ID, level);
    // With rows that require levels 1 and 20, level 20 returns the second, while level 21 still
    // reaches it but returns nothing for this skill.
    if (reached && reached->RequireLevel == level) return reached;
  }
  return {};
}

}  // namespace game
