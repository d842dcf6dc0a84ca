#pragma once

#include "core/List.h"
#include "core/Row.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/SkillData.h"

namespace game {

// The rows of a skill's levels have consecutive ids that end with the level.
inline int SkillLevelOf(const SkillData& skill) { return skill.ID % 10; }
inline int FirstSkillID(const SkillData& skill) { return skill.ID / 10 * 10 + 1; }

struct KnownSkill {
  Row<SkillData> Skill;  // the highest level reached; the first level of a locked skill
  bool IsLocked = false;
};
// The skills that screens show, by their slots.
List<KnownSkill> KnownSkills(const CharacterData& character, int level);

// The skill level that opens exactly at this character level; empty when none does.
Row<SkillData> SkillOpenedAt(const CharacterData& character, int level);

}  // namespace game
