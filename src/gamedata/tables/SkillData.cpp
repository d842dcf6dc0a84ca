/*
 * Fills skill rows and answers two questions about them: which level of a skill a character can
 * use, and which skills of a list have a slot. Read takes the single columns first and then
 * gathers the numbered sets of hit actions and buffs into lists. The lookups go through the table
 * by id.
 */
#include "gamedata/tables/SkillData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void SkillData::Read(Columns& in) {
  in.Id(ID);
  in("SkillName", SkillName);
  in("Slot", Slot);
  in("SkillKind", SkillKind);
  in("AttType", AttType);
  in("SkillMotionName", SkillMotionName);
  in("Priority", Priority);
  in("InvokeCondition", InvokeCondition);
  in("InvokeRate", InvokeRate);
  in("RequireLevel", RequireLevel);
  in("StartCooldownFrame", StartCooldownFrame);
  in("CooldownFrame", CooldownFrame);
  in("EffectFrame", EffectFrame);
  in("CameraShake", CameraShake);
  in("TotalFrame", TotalFrame);
  in("SkillObj", SkillObj);
  in("ObjType", ObjType);
  in("SummonDuration", SummonDuration);
  in("SummonCount", SummonCount);
  in("TargetClass", TargetClass);
  in("Target", Target);
  in("TargetCount", TargetCount);
  // Read as a number and compared with 0, so a value such as 2 also counts as true.
  RangeUse = in.Get<std::int32_t>("RangeUse") != 0;
  in("RangeType", RangeType);
  in("RangeX", RangeX);
  in("RangeY", RangeY);
  in("RangeValue", RangeValue);
  in("BaseStatus", BaseStatus);
  in("SkillDamage", SkillDamage);
  in("Passive1", Passive1);
  in("Passive2", Passive2);
  in("SkillDesc", SkillDesc);
  in("SkillIcon", SkillIcon);
  in("StartObjX", StartObjX);
  in("StartObjY", StartObjY);
  in("StartObjX2", StartObjX2);
  in("StartObjY2", StartObjY2);
  in("EndObjY", EndObjY);
  in("HitEffect", HitEffect);
  in("SkillEffectType", SkillEffectType);
  in("SkillEffect", SkillEffect);
  in("SkillEffectStart", SkillEffectStart);
  in("SkillEffectDuration", SkillEffectDuration);
  in("SkillMoveType", SkillMoveType);
  in("SkillMoveStartFrame", SkillMoveStartFrame);
  in("SkillMoveEndFrame", SkillMoveEndFrame);
  in("SkillMoveRange", SkillMoveRange);
  in("SFXIndex", SFXIndex);
  in("FixDirection", FixDirection);
  ReadHitActions(in);
  ReadBuffs(in);
}

// Unused sets leave no gap.
void SkillData::ReadHitActions(Columns& in) {
  // The four lists grow together, so one index describes one action in all of them. With sets 1
  // and 3 used, set 3 stands at index 1.
  for (int n = 1; n <= 4; ++n) {
    // Adds the set's number to a column name, so that HitAction becomes HitAction3 in the third
    // turn.
    const auto column = [&](const ColumnName& name) { return in.Get<std::int32_t>(name.With(n)); };
    const std::int32_t action = column("HitAction");
    // Must come before the first push_back, or the lists would differ in length.
    if (action == 0) continue;
    HitActions.push_back(action);
    HitActionStarts.push_back(column("HitActionStart"));
    HitActionFrames.push_back(column("HitActionFrame"));
    HitActionRanges.push_back(column("HitActionRange"));
  }
}

void SkillData::ReadBuffs(Columns& in) {
  for (int n = 1; n <= 4; ++n) {
    // A fresh record each turn, so nothing carries over from the set before.
    BuffApplyingInfo info;
    in(ColumnName("Buff").With(n), info.Buff);
    // A set without a buff is dropped whole, its other columns unread.
    if (info.Buff == 0) continue;
    in(ColumnName("BuffValue").With(n), info.BuffValue);
    in(ColumnName("BuffFrame").With(n), info.BuffFrame);
    in(ColumnName("BuffTargetClass").With(n), info.BuffTargetClass);
    in(ColumnName("BuffTarget").With(n), info.BuffTarget);
    in(ColumnName("BuffTargetCount").With(n), info.BuffTargetCount);
    BuffApplyingInfos.push_back(info);
  }
}

// The levels of a skill have consecutive ids, and id is the one to start from. If 100, 101 and 102
// require levels 1, 20 and 40, a character of level 25 gets 101. The result is empty when the
// first row is missing or requires too much.
Row<SkillData> SkillDataStorage::GetAvailableHighestSkillData(std::int32_t id, std::int32_t characterLevel) const {
  Row<SkillData> highest;
  // Stops at the first missing id or the first level out of reach, so RequireLevel must not fall
  // along the run, and a gap must part it from the next skill's ids.
  for (Row<SkillData> row = Find(id); row && row->RequireLevel <= characterLevel; row = Find(++id)) highest = row;
  return highest;
}

// Keeps the order of the given list, repeats included; unknown ids and skills in slot 0 are passed
// over.
List<Row<SkillData>> SkillDataStorage::GetListedSkills(const List<std::int32_t>& skillList) const {
  List<Row<SkillData>> listed;
  for (const std::int32_t id : skillList) {
    const auto skill = Find(id);
    if (skill && skill->Slot != 0) listed.push_back(skill);
  }
  return listed;
}

ADD_LOAD_STEPS(SkillDataStorage);

}  // namespace game
