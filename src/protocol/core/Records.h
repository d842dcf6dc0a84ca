#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"

namespace protocol {

#define EQUIPMENT_QUALITY_MEMBERS(MEMBER) \
  MEMBER(Low, 0)                          \
  MEMBER(Mid, 1)                          \
  MEMBER(High, 2)
PROTOCOL_ENUM(EquipmentQuality, EQUIPMENT_QUALITY_MEMBERS)

#define REWARD_TYPE_MEMBERS(MEMBER) \
  MEMBER(Character, 0)              \
  MEMBER(Item, 1)                   \
  MEMBER(kNone, 9999)
PROTOCOL_ENUM(RewardType, REWARD_TYPE_MEMBERS)

#define STRING_TYPE_MEMBERS(MEMBER) \
  MEMBER(kInvalid, 0)               \
  MEMBER(kText, 1)                  \
  MEMBER(kStringBag, 2)             \
  MEMBER(kUserID, 3)                \
  MEMBER(kRanking, 4)
PROTOCOL_ENUM(StringType, STRING_TYPE_MEMBERS)

struct EquipmentOptionInfo {
  std::int32_t BuffID{};
};

struct EquipmentInfo {
  Text UID{};
  std::int32_t DataID{};
  EquipmentQuality Quality{};
  List<Ref<EquipmentOptionInfo>> OptionList{};
  Text EquipedCharacterUID{};  // absent or empty: nobody wears it
  std::int32_t Grade{};
  std::int32_t Strengthen{};
  bool AutoDismantled{};  // granted and dismantled at once: does not join the inventory
};

struct ItemInfo {
  std::int32_t ItemID{};
  std::int64_t Count{};
  Ref<EquipmentInfo> Equipment{};  // only for a piece of equipment, which never stacks
};

struct GameCharacterInfo {
  Text UID{};
  std::int32_t DataID{};
  std::int32_t Grade{};
  std::int32_t Strengthen{};
  std::int32_t Level{};
  bool AutoDismantled{};     // granted and dismantled at once: does not join the roster
  std::int32_t SyncLevel{};  // from the sync centre, 0: none; for other players the larger of both levels counts
};

struct RewardResultInfo {
  List<Ref<ItemInfo>> ItemInfos{};
  List<Ref<GameCharacterInfo>> CharacterInfos{};
  List<Ref<ItemInfo>> AutoDismantleRewardInfos{};
};

struct RewardInfo {
  protocol::RewardType RewardType{};
  std::int32_t TypeID{};  // row of the character or of the item
  std::int64_t Amount{};
  std::int32_t TypeParam1{};  // grade of a character
  std::int32_t TypeParam2{};  // strengthen level of an equipment
  std::int32_t TypeParam3{};  // EquipmentQuality of an equipment
};

struct CountInfo {
  DateTime LastCheckTime{};
  std::int32_t Count{};
};

struct UserBasicInfo {
  Text UserUID{};
  std::int32_t Level{};
  std::int32_t CombatPower{};
  Text Nickname{};
  Text ProfileImage{};  // as in PlayerInfo
  std::int32_t Chapter{};
  std::int32_t Stage{};
};

struct StringInfo {
  protocol::StringType StringType{};
  Text StringValue{};  // the text, or its key in the localised texts
  Text StringParam{};  // the one argument of a localised text
};

}  // namespace protocol
