#include <algorithm>

#include "battle/BattleCharacter.h"
#include "battle/Buff.h"
#include "battle/PassiveSkill.h"
#include "gamedata/tables/BuffData.h"

namespace game::battle {
namespace {

// While a character is out of battle, only the buffs of this id go on. An id, not a type.
constexpr int kBattleOutBuffID = 10;

bool IsRefusedByBosses(BuffType type) {
  return type == BuffType::Halt || type == BuffType::BattleOut || type == BuffType::Seduction ||
         type == BuffType::ActiveManualSkillBlockBuff;
}

}  // namespace

bool BattleCharacter::Refuses(const Buff& newBuff) const {
  if (newBuff.LogicData.BuffType == Buff::kHarmful &&
      (HasBuff(BuffType::IgnoreHitActionAndDebuff) || HasBuff(BuffType::Invincible))) {
    return true;
  }
  if (IsBossType && IsRefusedByBosses(newBuff.Type)) return true;
  return newBuff.IsOnlyOneBuff() && HasAnyBuff(newBuff.Type);
}

void BattleCharacter::AddBuff(std::unique_ptr<Buff> newBuff) {
  if (Refuses(*newBuff)) return;
  for (const auto& passive : PassiveSkills) passive->OnAddBuff(*newBuff);

  BuffStack& stack = StackOf(newBuff->LogicData.ID);
  CountUpTo(m_buffStep, stack);
  stack.DueStep = m_dueBuffStep = 0;  // the next step finds out how long the stack is quiet now
  const int* const limit = FindBuffStackCount(stack.BuffID);
  if (stack.Buffs.empty()) {
    Buff& buff = *newBuff;
    Know(buff);
    stack.Buffs.push_back(std::move(newBuff));
    buff.OnEnter();
  } else if (limit && *limit > 1) {
    StackUpTo(*limit, stack.Buffs, std::move(newBuff));
  } else {
    StackOne(stack.Buffs, std::move(newBuff));
  }
  Notify();
}

// Only the strongest buff of its id is active; the others wait behind it.
void BattleCharacter::StackOne(Buffs& stack, std::unique_ptr<Buff> newBuff) {
  const auto place =
      std::find_if(stack.begin(), stack.end(), [&](const auto& buff) { return buff->Value < newBuff->Value; });
  if (place == stack.begin()) {
    if (stack.front()->IsActivated) stack.front()->OnExit();
    newBuff->OnEnter();
  }
  Know(*newBuff);
  stack.insert(place, std::move(newBuff));
}

void BattleCharacter::StackUpTo(int limit, Buffs& stack, std::unique_ptr<Buff> newBuff) {
  const auto mayBeActive = [limit](std::size_t place) { return static_cast<int>(place) < limit; };
  for (std::size_t i = 0; i < stack.size(); ++i) {
    if (newBuff && newBuff->Value > stack[i]->Value) {
      Buff& buff = *newBuff;
      Know(buff);
      stack.insert(stack.begin() + static_cast<std::ptrdiff_t>(i), std::move(newBuff));
      if (mayBeActive(i)) buff.OnEnter();
    } else if (!mayBeActive(i) && stack[i]->IsActivated) {
      stack[i]->OnExit();
    }
  }
  if (!newBuff) return;
  // The weakest of its id stays unknown by its type: neither HasBuff nor damage to barriers ever meets it. Battles
  // that were played count on it.
  stack.push_back(std::move(newBuff));
  if (mayBeActive(stack.size() - 1)) stack.back()->OnEnter();
}

void BattleCharacter::StepDueBuffs() {
  const bool isOutOfBattle = HasBuff(BuffType::BattleOut);
  bool activeBuffEnded = false;
  m_dueBuffStep = m_buffStep + Buff::kLongestFrame;
  for (BuffStack& stack : m_buffStacks) {
    if (stack.Buffs.empty()) continue;
    if (isOutOfBattle && stack.BuffID != kBattleOutBuffID) {
      ++stack.CountedStep;  // the stack's time stands still
    } else if (stack.DueStep <= m_buffStep || kLeavesNothingOut) {
      activeBuffEnded |= StepStack(stack);
    }
    m_dueBuffStep = std::min(m_dueBuffStep, stack.DueStep);
  }
  if (activeBuffEnded) Notify();
  if (HasBuff(BuffType::BattleOut)) m_dueBuffStep = 0;  // the time of the other buffs is stopped in every step
}

// Answers whether an active buff has ended.
bool BattleCharacter::StepStack(BuffStack& stack) {
  CountUpTo(m_buffStep - 1, stack);
  stack.CountedStep = m_buffStep;
  const bool activeBuffEnded = StepBuffs(stack.Buffs);
  if (activeBuffEnded) ActivateWaitingBuffs(stack);
  int quietSteps = Buff::kLongestFrame;
  for (const auto& buff : stack.Buffs) quietSteps = std::min(quietSteps, buff->QuietSteps());
  stack.DueStep = m_buffStep + quietSteps + 1;
  return activeBuffEnded;
}

// Makes up for the steps in which the stack was not due.
void BattleCharacter::CountUpTo(int step, BuffStack& stack) {
  for (const auto& buff : stack.Buffs) buff->Skip(step - stack.CountedStep);
  stack.CountedStep = step;
}

// Must be called by whatever may end a buff before its time: all stacks are then due in their next step.
void BattleCharacter::WakeBuffs() {
  for (BuffStack& stack : m_buffStacks) stack.DueStep = 0;
  m_dueBuffStep = 0;
}

// Answers whether an active buff has ended. One that moves into the place of an ended buff has its step next frame.
bool BattleCharacter::StepBuffs(Buffs& stack) {
  bool activeBuffEnded = false;
  for (std::size_t i = 0; i < stack.size(); ++i) {
    if (stack[i]->Process()) continue;
    const std::unique_ptr<Buff> ended = std::move(stack[i]);
    stack.erase(stack.begin() + static_cast<std::ptrdiff_t>(i));
    Forget(*ended);
    if (!ended->IsActivated) continue;
    ended->OnExit();
    activeBuffEnded = true;
  }
  return activeBuffEnded;
}

void BattleCharacter::ActivateWaitingBuffs(BuffStack& stack) {
  const int* const limit = FindBuffStackCount(stack.BuffID);
  const std::size_t count = std::min(stack.Buffs.size(), static_cast<std::size_t>(limit ? std::max(*limit, 0) : 1));
  for (std::size_t i = 0; i < count; ++i) {
    if (!stack.Buffs[i]->IsActivated) stack.Buffs[i]->OnEnter();
  }
}

void BattleCharacter::Know(Buff& buff) {
  m_buffs.push_back(&buff);
  m_buffTypes |= BitOf(buff.Type);
}

void BattleCharacter::Forget(const Buff& buff) {
  std::erase(m_buffs, &buff);
  m_buffTypes = 0;
  for (const Buff* known : m_buffs) m_buffTypes |= BitOf(known->Type);
}

Buff* BattleCharacter::FindActiveBuff(BuffType type) const {
  for (Buff* buff : m_buffs) {
    if (buff->Type == type && buff->IsActivated) return buff;
  }
  return nullptr;
}

bool BattleCharacter::HasAnyBuff(BuffType type) const {
  return MayHaveBuff(type) &&
         std::any_of(m_buffs.begin(), m_buffs.end(), [type](const Buff* buff) { return buff->Type == type; });
}

// The buffs end at their next step.
void BattleCharacter::SetAllBuffExpire(int polarity, const Buff* exceptBuff) {
  WakeBuffs();
  for (const BuffStack& stack : m_buffStacks) {
    for (const auto& buff : stack.Buffs) {
      if (buff->LogicData.BuffType == polarity && buff.get() != exceptBuff) buff->RemainFrame = 0;
    }
  }
}

BattleCharacter::BuffStack& BattleCharacter::StackOf(int buffId) {
  const auto found = std::find_if(m_buffStacks.begin(), m_buffStacks.end(),
                                  [buffId](const BuffStack& stack) { return stack.BuffID == buffId; });
  return found != m_buffStacks.end() ? *found : m_buffStacks.emplace_back(BuffStack{buffId, {}});
}

const int* BattleCharacter::FindBuffStackCount(int buffId) const {
  for (const auto& [id, count] : m_buffStackCounts) {
    if (id == buffId) return &count;
  }
  return nullptr;
}

int& BattleCharacter::BuffStackCount(int buffId) {
  if (!FindBuffStackCount(buffId)) m_buffStackCounts.emplace_back(buffId, 0);
  return const_cast<int&>(*FindBuffStackCount(buffId));
}

}  // namespace game::battle
