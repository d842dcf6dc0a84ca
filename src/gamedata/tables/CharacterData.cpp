/*
 * Reads the characters, keyed by ID, and lists those that share a grade and a realm.
 */
#include "gamedata/tables/CharacterData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void CharacterData::Read(Columns& in) {
  in.Id(ID);
  in("Name", Name);
  in("NameForLog", NameForLog);
  in("Prefab", Prefab);
  in("Icon", Icon);
  in("InstanceAppearRatio", InstanceAppearRatio);
  in("InstanceEnemyAppearRatio", InstanceEnemyAppearRatio);
  // The column is called hide, unlike its field; the string has to match the data, not the member.
  in("hide", isHide);
  in("Targetable", Targetable);
  in("Radius", Radius);
  in("MoveSpeed", MoveSpeed);
  in("Realm", Realm);
  in("Job", Job);
  in("SubJob", SubJob);
  in("Grade", Grade);
  in("Dismantle", Dismantle);
  in("AtkType", AtkType);
  in("EquipType", EquipType);
  in("Scale", Scale);
  in("Shadow", Shadow);
  in("SkillReadyFrame", SkillReadyFrame);
  in("StandUpFrame", StandUpFrame);
  in("AppearanceFrame", AppearanceFrame);
  in("TargetType", TargetType);
  in("RageMax", RageMax);
  in("SkillList", SkillList);
  in("MainSkillCutscene", MainSkillCutscene);
}

// Hidden characters and ids from 200 up, which IsPlayable rejects, are listed too, so a caller who
// wants ownable ones has to filter the result. The list is empty when nothing fits.
List<Row<CharacterData>> CharacterDataStorage::GetCharacterData(std::int32_t grade, RealmType realm) const {
  List<Row<CharacterData>> found;
  for (const auto& [id, row] : m_rows) {
    // This is the grade of birth; raising a character does not change where it is found.
    if (row.Grade == grade && row.Realm == realm) found.push_back(&row);
  }
  return found;
}

ADD_LOAD_STEPS(CharacterDataStorage);

}  // namespace game
