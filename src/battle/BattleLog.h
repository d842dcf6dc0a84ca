#pragma once

namespace game::battle {

// One thing that happened in a battle, as the viewers show it and the statistics count it.
struct BattleLog {
  enum class EventType {
    StateChange = 0,
    Move = 1,
    Attack = 2,
    AttackCri = 3,
    AttackMiss = 4,
    AttackBlock = 5,
    AttackDoT = 6,
    Heal = 7,
    HealHoT = 8,
    BattleFinished = 9,
    UseManualSkill = 10,
    CreateEffect = 11,
    DestroyEffect = 12,
    AddBuff = 13,
    RemoveBuff = 14,
    IncreaseRage = 15,
    DecreaseRage = 16,
    PauseForCutscene = 17,
    ResumeForCutscene = 18,
    ShakeCamera = 19,
    SummonCharacter = 20,
    StackByTotalDamageUpdate = 21,
  };

  EventType Type = EventType::StateChange;
  int OwnerSide = 0;
  int OwnerID = 0;
  int Frame = 0;  // of the manager's Frame counter, cut-in pauses included
  // The meaning goes by the type; hits and heals have in Value1 the other's battle id, in Value2 the amount computed,
  // in Value3 the HP afterwards, in Value4 the hit effect and in Value5 the amount that really counted.
  double Value1 = 0;
  double Value2 = 0;
  double Value3 = 0;
  double Value4 = 0;
  double Value5 = 0;
};

}  // namespace game::battle
