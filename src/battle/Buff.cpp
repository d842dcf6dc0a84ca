/*
 * Counts a buff down step by step, ticks it on the way and publishes its start and its end.
 * Process takes one step. QuietSteps tells how many steps may be passed over and Skip takes those
 * together, so both must agree with what Process does.
 */
#include "battle/Buff.h"

#include <algorithm>

#include "battle/BattleManager.h"
#include "gamedata/tables/BuffData.h"

namespace game::battle {
namespace {

void PublishChange(BattleLog::EventType type, const Buff& buff, int polarity) {
  buff.Owner.Manager.Publish(type, buff.Owner, buff.UID, buff.LogicData.ID, buff.RemainFrame, buff.Value, polarity);
}

}  // namespace

Buff::Buff(BattleCharacter& owner, const BuffData& row, int remainFrame, float value)
    : Owner(owner), LogicData(row), Type(row.Buff), RemainFrame(remainFrame), Value(value) {}

void Buff::OnEnter() {
  IsActivated = true;
  PublishChange(BattleLog::EventType::AddBuff, *this, LogicData.BuffType);
}

bool Buff::Process() {
  // The tick comes before the end test, so a buff of 30 frames still ticks in its last step.
  if (++m_frameCount == kTickFrame) {
    m_frameCount = 0;
    if (IsActivated) OnTick();
  }
  if (RemainFrame > kLongestFrame) return true;
  return --RemainFrame > 0;
}

int Buff::QuietSteps() const {
  const int untilEnd = RemainFrame > kLongestFrame ? kLongestFrame : std::max(RemainFrame - 1, 0);
  // With a frame count of 0 and 100 frames left this gives 29, because step 30 has to tick.
  return IsActivated && m_ticks ? std::min(untilEnd, kTickFrame - 1 - m_frameCount) : untilEnd;
}

void Buff::Skip(int steps) {
  // The remainder is needed because a buff without ticks may skip more than 30 steps at once.
  m_frameCount = (m_frameCount + steps) % kTickFrame;
  // A buff that was told to end has no time left from which to take the steps.
  if (RemainFrame > 0 && RemainFrame <= kLongestFrame) RemainFrame -= steps;
}

void Buff::OnExit() {
  IsActivated = false;
  PublishChange(BattleLog::EventType::RemoveBuff, *this, 0);
}

}  // namespace game::battle
