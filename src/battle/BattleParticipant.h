#pragma once

#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Ref.h"
#include "model/TempCharacterInfo.h"

namespace game {
struct StageMonsterData;
class LogicDataManager;
}  // namespace game

namespace game::battle {

// Who stands in one slot of one side. The record belongs to the caller; the battle writes its BattleID, the boss mark
// and what an enemy lacks: a UID, a level, the wearer of its equipment.
struct BattleParticipant {
  int BattleID = 0;
  Ref<TempCharacterInfo> CharacterInfo = MakeRef<TempCharacterInfo>();
  List<Ref<protocol::ItemInfo>> EquipItemInfos;
  float StartHPRatio = 0;  // the two ratios count only in a battle that does not start at full HP
  float StartRageRatio = 0;
  bool IsBossType = false;

  // The equipment of a stage's monster. Item ids without a row are left out.
  void CreateEquipItemInfosForMonster(const LogicDataManager& data, const StageMonsterData& monster);
};

// Slot (0 to 4; 0 and 1 are the front line) to participant. Characters are created in the order of the map, and that
// order decides ids and random draws: insert by ascending slot, as every caller does.
using BattleParticipants = OrderedMap<int, Ref<BattleParticipant>>;

}  // namespace game::battle
