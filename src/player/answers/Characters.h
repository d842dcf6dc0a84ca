#pragma once

#include <string_view>

#include "core/List.h"
#include "core/Ref.h"
#include "core/Text.h"

namespace protocol {
struct EquipmentEquipInfo;
struct RewardResultInfo;
struct TargetMaterialInfo;
struct TrainingSlotInfo;
}  // namespace protocol

// What the answers to the requests in net/api/Characters.cpp change in the player's state.
namespace game {

class TempCharacterInfo;

void ApplyCharacterLevelUp(std::string_view uid, int levelUpCount);
void ApplyCharacterStrengthen(const List<Ref<protocol::TargetMaterialInfo>>& targets,
                              const Ref<protocol::RewardResultInfo>& reward);
void ApplyCharacterDismantle(const List<Text>& uids, const Ref<protocol::RewardResultInfo>& reward);
void ApplyCharacterReset(std::string_view uid, const Ref<protocol::RewardResultInfo>& reward);
void ApplyCharacterRevert(const List<Text>& uids, const Ref<protocol::RewardResultInfo>& reward);
void ApplyCharacterInvenIncrease();
void ApplyTrainSlotUpdate(const protocol::TrainingSlotInfo& slot);

void ApplyEquipmentEquip(const List<Ref<protocol::EquipmentEquipInfo>>& changes);
void ApplyEquipmentStrengthen(std::string_view itemUID);
void ApplyDismantle(const List<Text>& itemUIDs, const Ref<protocol::RewardResultInfo>& reward);

// While the player holds the level-up button, each level is taken and paid at once. The server hears of all of them
// when the hold has ended, and then keeps or refuses them.
void TakeLevel(TempCharacterInfo& character);
void KeepTakenLevels(std::string_view uid);
void GiveTakenLevelsBack(std::string_view uid, int levels);

}  // namespace game
