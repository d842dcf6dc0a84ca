#pragma once

#include <memory>

#include "gamedata/Enums.h"

namespace game {
struct BuffData;
}

namespace game::battle {

class BattleCharacter;
class Skill;

// A timed effect on one character.
class Buff {
 public:
  static constexpr int kTickFrame = 30;
  static constexpr int kLongestFrame = 9998;  // anything longer never runs out
  // The values of BuffData::BuffType.
  static constexpr int kBeneficial = 0;
  static constexpr int kHarmful = 1;

  Buff(BattleCharacter& owner, const BuffData& row, int remainFrame, float value);
  Buff(const Buff&) = delete;
  Buff& operator=(const Buff&) = delete;
  virtual ~Buff() = default;

  int UID = 0;               // unique within the battle; only viewers read it
  bool IsActivated = false;  // between OnEnter and OnExit; only then it has its effect
  BattleCharacter& Owner;
  const BuffData& LogicData;
  const BuffType Type;
  int RemainFrame;  // too high while the buff only counts down; exact whenever one of its events is called
  float Value;

  virtual bool IsOnlyOneBuff() const { return false; }
  // For kinds that keep a pointer to their caster.
  virtual const BattleCharacter* KnownCaster() const { return nullptr; }
  virtual void OnEnter();
  virtual bool Process();  // one step; false when the buff has ended
  // A kind without a tick of its own is recognised at its first tick. Later ones are no reason for a step.
  virtual void OnTick() { m_ticks = false; }
  virtual void OnExit();
  virtual float GetCurrentValue() const { return Value; }
  virtual void SetCurrentValue(float value) { Value = value; }

  // How many of the next steps only count down. They may be skipped together.
  virtual int QuietSteps() const;
  void Skip(int steps);

 private:
  int m_frameCount = 0;
  bool m_ticks = true;
};

class BuffFactory {
 public:
  // nullptr for an unknown id, a failed chance and everything that takes effect at once. A passive has no skill to
  // name.
  static std::unique_ptr<Buff> Create(const Skill* skill, BattleCharacter& caster, BattleCharacter& owner, int buffId,
                                      int remainFrame, float value);
};

}  // namespace game::battle
