#pragma once

#include <cstdint>
#include <string>

#include "core/List.h"
#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

struct CharacterData {
  std::int32_t ID = 0;  // also that of its status row
  std::string Name;
  std::string NameForLog;
  std::string Prefab;
  std::string Icon;
  std::int32_t InstanceAppearRatio = 0;
  std::int32_t InstanceEnemyAppearRatio = 0;
  bool isHide = false;      // not shown in the collection
  bool Targetable = false;  // can be aimed at and take damage
  float Radius = 0;
  float MoveSpeed = 0;  // design units a frame
  RealmType Realm{};
  JobType Job{};
  JobType SubJob{};
  std::int32_t Grade = 0;  // the grade it is born with
  std::int32_t Dismantle = 0;
  AttackType AtkType{};
  std::int32_t EquipType = 0;  // the weapons it wears
  float Scale = 0;
  std::string Shadow;
  std::int32_t SkillReadyFrame = 0;  // frames the battle pauses for the pose before the manual skill
  std::int32_t StandUpFrame = 0;     // frames on the ground after a knock-down
  std::int32_t AppearanceFrame = 0;  // frames a summoned character takes to appear
  game::TargetType TargetType{};
  std::int32_t RageMax = 0;       // rage at which the manual skill is ready
  List<std::int32_t> SkillList;   // first rows of its lines of skill levels
  std::string MainSkillCutscene;  // empty: none

  void Read(Columns& in);
  // Whether a player can own it. Higher ids are those of summons, thrown things and monsters.
  bool IsPlayable() const { return ID < 200; }
};

class CharacterDataStorage : public Table<CharacterData> {
 public:
  static constexpr TableSource kSource{"CharacterDataModified", "characterdata"};

  Row<CharacterData> GetCharacterData(std::int32_t id) const { return Find(id); }
  List<Row<CharacterData>> GetCharacterData(std::int32_t grade, RealmType realm) const;
  const Dict& CharacterDataDict() const { return m_rows; }
};

}  // namespace game
