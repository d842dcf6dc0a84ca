#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Ref.h"
#include "core/Row.h"
#include "core/Singleton.h"
#include "model/ModelServices.h"
#include "protocol/battle/InstanceDungeon.h"

namespace protocol {
struct ItemInfo;
}

namespace game {

struct InstanceItemData;
struct StageInfoData;
struct StageMonsterData;
struct UICharacterItemData;
struct UIInstanceCharacterItemData;

// Somebody recruited or on offer in a dungeon run, with what he wears.
struct CampCharacter {
  Ref<UICharacterItemData> Character;
  List<Ref<Item>> Equipment;
};

// The player's run through the dungeon: which one, what was recruited, held and carried over from battle to battle.
class InstanceDungeonManager : public TMonoSingleton<InstanceDungeonManager> {
 public:
  Ref<protocol::InstanceDungeonInfo> InstanceDungeonInfo;                            // the current run
  Ref<protocol::InstanceStageInfo> InstanceStageInfo;                                // the battle prepared or fought
  OrderedMap<int, Ref<StageMonsterData>> StageMonsterDatas;                          // its enemies by slot, 0 to 4
  List<Ref<protocol::InstanceCharacterPlayInfo>> CurrentInstanceCharacterPlayInfos;  // what the last battle left
  OrderedMap<std::string, CampCharacter> InstanceCampCharacterDict;                  // by uid
  bool IsInstanceTime = false;                                                       // the dungeons have opened

  // At every entry to the main scene: forgets what was fetched for the last one.
  void StartOver();
  void UpdateInstanceDungeonList();
  // nullptr for anybody who is neither recruited nor on offer.
  const CampCharacter* GetInstanceCampCharacterInfos(std::string_view uid) const;
  // Empty when the tables lack the character's stage or monster row.
  Ref<UICharacterItemData> CreateInstanceCampCharacter(const protocol::InstanceCharacterInfo& character);
  // The monster row of a run's character, with equipment that fits it.
  static std::pair<Row<CharacterData>, Ref<StageMonsterData>> CreateInstanceCampCharacter(
      Row<StageInfoData> stage, const protocol::InstanceCharacterInfo& character);
  static Ref<Item> CreateInstanceCampCharacterEquipment(const std::string& equippedUID, int itemID);
  static List<Ref<protocol::ItemInfo>> GetInstanceCampCharacterItemInfos(const CampCharacter& character);

  Ref<protocol::InstanceCharacterPlayInfo> GetCharacterPlayInfo(std::string_view uid) const;
  bool IsDeadCharacter(std::string_view uid) const;
  // The state in which a member enters the next battle: the carried one, or else the run's start values.
  protocol::InstanceCharacterPlayInfo StartStateOf(const Ref<protocol::InstanceCharacterPlayInfo>& carried) const;
  void SetCurrentStage(int slotNumber);
  void SetCurrentMonsterDatas(OrderedMap<int, Ref<StageMonsterData>> monsters);
  void ClearStage(int slotNumber);
  void SetInstanceCharacterPlayInfo(const List<Ref<protocol::InstanceCharacterPlayInfo>>& states);
  void RemoveInstanceCharacterPlayInfo(const List<Ref<protocol::InstanceCharacterPlayInfo>>& states);
  void SetClearItemAndCharacter(List<Ref<protocol::InstanceItemnInfo>> items,
                                List<Ref<protocol::InstanceCharacterInfo>> characters);
  void SelectInstanceItem(int itemID);
  void SelectInstanceCampCharacter(std::string_view uid);
  void SelectItemAffectedCharacter(const List<Ref<protocol::InstanceCharacterPlayInfo>>& states);

  // The player's own characters, then the recruits who have joined. Those who are only on offer are no members.
  List<Ref<TempCharacterInfo>> Members() const;
  // The members with their carried states, the strongest first.
  static List<Ref<UIInstanceCharacterItemData>> GetInstanceCharacterItemDatas();
  // The held items' buffs for a character in front (line 1), behind (2) or nowhere (0).
  BuffAmounts GetInstanceDungeonItemBuffDict(Row<CharacterData> character, int line) const;
  static bool CheckBuffItem(const CharacterData& character, int line, const protocol::InstanceItemnInfo& heldItem,
                            const InstanceItemData& item);

 private:
  void MergeStates(const List<Ref<protocol::InstanceCharacterPlayInfo>>& states);
};

inline InstanceDungeonManager& Dungeon() { return *InstanceDungeonManager::Instance(); }

}  // namespace game
