#pragma once

#include <cstdint>
#include <string>

#include "core/List.h"
#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

// A buff that a skill applies.
struct BuffApplyingInfo {
  std::int32_t Buff = 0;
  float BuffValue = 0;
  std::int32_t BuffFrame = 0;  // how long it lasts
  SkillType BuffTargetClass{};
  SkillTargetType BuffTarget{};      // None: the skill's targets, however many
  std::int32_t BuffTargetCount = 0;  // 2 or more: so many targets, else one
};

struct SkillData {
  std::int32_t ID = 0;  // the ids of one line of skill levels are consecutive, lowest level first
  std::string SkillName;
  std::int32_t Slot = 0;  // 0: not listed among the character's skills
  game::SkillKind SkillKind{};
  std::int32_t AttType = 0;  // 0 near, else far
  std::string SkillMotionName;
  std::int32_t Priority = 0;  // higher first
  game::InvokeCondition InvokeCondition{};
  std::int32_t InvokeRate = 0;          // per cent: a chance, or a share of life
  std::int32_t RequireLevel = 0;        // lowest character level that has this skill level
  std::int32_t StartCooldownFrame = 0;  // frames from the start of the battle before the first use
  std::int32_t CooldownFrame = 0;       // for a manual skill the rage it needs
  List<std::int32_t> EffectFrame;       // frames of the skill, from 1, at which it takes effect
  List<std::int32_t> CameraShake;       // by position in EffectFrame; may be shorter
  std::int32_t TotalFrame = 0;
  std::int32_t SkillObj = 0;  // character id of the projectile or summon
  game::ObjType ObjType{};
  std::int32_t SummonDuration = 0;  // frames; 0 or less: until killed
  std::int32_t SummonCount = 0;
  game::SkillType TargetClass{};  // whose side it aims at
  game::SkillTargetType Target{};
  std::int32_t TargetCount = 0;
  bool RangeUse = false;  // hits everybody in its area instead of its targets
  game::RangeType RangeType{};
  std::int32_t RangeX = 0;  // reach
  std::int32_t RangeY = 0;
  std::int32_t RangeValue = 0;  // half size of a box, radius of a circle
  std::int32_t BaseStatus = 0;  // 0 Atk, 1 BlowDef, 2 SlashDef, 3 greatest HP
  float SkillDamage = 0;        // multiplier of that value
  std::int32_t Passive1 = 0;    // passive ids, 0 none
  std::int32_t Passive2 = 0;
  std::string SkillDesc;
  std::string SkillIcon;
  float StartObjX = 0;  // where a projectile starts; first corner of a summon's area
  float StartObjY = 0;
  float StartObjX2 = 0;  // the other corner
  float StartObjY2 = 0;
  float EndObjY = 0;             // height above the target at which a projectile aims
  List<std::int32_t> HitEffect;  // one is drawn; empty: the default effects
  game::SkillEffectType SkillEffectType{};
  std::int32_t SkillEffect = 0;
  std::int32_t SkillEffectStart = 0;
  std::int32_t SkillEffectDuration = 0;  // frames; 0: it ends by itself
  std::int32_t SkillMoveType = 0;        // 1 dash toward the target, 2 jump behind it
  std::int32_t SkillMoveStartFrame = 0;
  std::int32_t SkillMoveEndFrame = 0;
  std::int32_t SkillMoveRange = 0;
  std::int32_t SFXIndex = 0;
  bool FixDirection = false;  // does not turn after the first effect frame

  // One entry for each action that the skill inflicts, in their order.
  List<std::int32_t> HitActions;
  List<std::int32_t> HitActionStarts;  // the effect frame that carries it
  List<std::int32_t> HitActionFrames;  // its duration
  List<std::int32_t> HitActionRanges;  // how far it moves the defender
  List<BuffApplyingInfo> BuffApplyingInfos;

  void Read(Columns& in);

 private:
  void ReadHitActions(Columns& in);
  void ReadBuffs(Columns& in);
};

class SkillDataStorage : public Table<SkillData> {
 public:
  static constexpr TableSource kSource{"SkillData", "skilldata"};

  Row<SkillData> GetSkillData(std::int32_t id) const { return Find(id); }
  // The highest level of the line that starts at id which a character of this level has.
  Row<SkillData> GetAvailableHighestSkillData(std::int32_t id, std::int32_t characterLevel) const;
  // Those of a character's skills that screens list.
  List<Row<SkillData>> GetListedSkills(const List<std::int32_t>& skillList) const;
  const Dict& SkillDataDict() const { return m_rows; }
};

}  // namespace game
