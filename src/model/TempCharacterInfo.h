#pragma once

#include <string>

#include "core/List.h"
#include "core/Ref.h"
#include "core/Row.h"
#include "gamedata/Enums.h"
#include "protocol/core/Records.h"

namespace game {

struct CharacterData;
class Item;

// One character as the client holds it: the player's own, and those that screens and battles make up for enemies,
// opponents and previews. Its record is shared with the answer that brought it.
class TempCharacterInfo {
 public:
  game::CharacterType CharacterType = game::CharacterType::Player;
  bool IsEquip = false;  // placed in the party being formed
  int EquipIndex = 0;    // its slot there; party * 5 + slot on a stage with several parties
  int CurrentHP = 0;     // a battle starts with full HP or BattleParticipant::StartHPRatio instead
  int CurrentRage = 0;   // with which it enters a battle that starts with full HP
  Ref<protocol::GameCharacterInfo> GameCharacterInfo = MakeRef<protocol::GameCharacterInfo>();
  bool IsFixedCharacter = false;  // a guest that the stage puts into the party; it stays there
  bool IsLevelSyncCharacter = false;

  const std::string& UID() const { return GameCharacterInfo->UID.Str(); }
  void SetUID(std::string uid) { GameCharacterInfo->UID = std::move(uid); }
  int DataID() const { return GameCharacterInfo->DataID; }
  void SetDataID(int id) { GameCharacterInfo->DataID = id; }
  int Level() const;  // the common level when the character is level-synced
  void SetLevel(int level);
  int Grade() const { return GameCharacterInfo->Grade; }
  void SetGrade(int grade);

  // Values of the character's row; 0 for an id without one.
  game::RealmType RealmType() const;
  game::JobType JobType() const;
  int EquipType() const;

  // Computed anew when something that counts has changed since the last call.
  float CombatPower() const;
  float InstanceDungeonCombatPower() const;
  float CalculateCombatPower() const;
  // The power in this slot of the party, 0 to 4; -1 for no slot.
  float CalculateInstanceDungeonCombatPower(int assignIndex) const;
  // Sets a power that comes from the server or from a table.
  void SetInstanceCombatPower(float value);

  void MarkCombatPowerStale();
  void MarkInstanceDungeonCombatPowerStale() { m_needUpdateInstanceDungeonCombatPower = true; }

 private:
  Row<CharacterData> LogicData() const;

  mutable bool m_needUpdateCombatPower = true;
  mutable float m_combatPower = 0;
  mutable bool m_needUpdateInstanceDungeonCombatPower = true;
  mutable float m_instanceDungeonCombatPower = 0;
};

// False for one that the design data lacks. A server newer than this client's data may send such characters: they stay
// the player's there, and the client goes on without them.
bool IsKnownCharacter(const Ref<protocol::GameCharacterInfo>& character);

// One stat from its base and everything that adds to it flatly; rates are left out.
float CalculateCharacterStatusWithoutPercentage(StatType stat, const CharacterData& character, int level, int grade,
                                                JobType job, const List<Ref<Item>>& items);

}  // namespace game
