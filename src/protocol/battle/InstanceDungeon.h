/*
 * Describes a run through an instance dungeon, where health, skill gauge, items and extra
 * characters carry over from stage to stage. InstanceDungeonInfo is the state of the whole run.
 * Each stage is started with a party and finished with its PlayLog and the characters' condition;
 * the result may offer characters and items, of which the select messages take one by its id.
 * Further messages collect a reward and revive characters.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/Records.h"

namespace protocol {

#define INSTANCE_ITEM_APPLY_TYPE_MEMBERS(MEMBER) \
  MEMBER(kAllLive, 100)                          \
  MEMBER(kAllDie, 200)                           \
  MEMBER(kTargetRandom, 300)
// Without a member of 0, an unset value is left out of a record and stays 0 at the reader, which
// matches none of the names.
PROTOCOL_ENUM(InstanceItemApplyType, INSTANCE_ITEM_APPLY_TYPE_MEMBERS)

#define INSTANCE_ITEM_TARGET_TYPE_MEMBERS(MEMBER) \
  MEMBER(kAllLive, 100)                           \
  MEMBER(kAllDie, 200)                            \
  MEMBER(kHalvenor, 301)                          \
  MEMBER(kVoziv, 302)                             \
  MEMBER(kDaruzed, 303)                           \
  MEMBER(kOutlaw, 304)                            \
  MEMBER(kAttacker, 311)                          \
  MEMBER(kDefender, 312)                          \
  MEMBER(kSupporter, 313)                         \
  MEMBER(kController, 314)                        \
  MEMBER(kHealer, 315)                            \
  MEMBER(kHit, 321)                               \
  MEMBER(kCut, 322)                               \
  MEMBER(kFront, 331)                             \
  MEMBER(kRear, 332)
PROTOCOL_ENUM(InstanceItemTargetType, INSTANCE_ITEM_TARGET_TYPE_MEMBERS)

struct InstanceItemnInfo {
  // ApplyType and TargetType share the numbers 100 and 200 but are separate types, so a value of
  // one cannot be assigned to the other without a cast.
  std::int32_t InstanceItemID{};
  InstanceItemApplyType ApplyType{};
  InstanceItemTargetType TargetType{};
};

// Holds no level or equipment of its own: StageInfoDataID and Pos together point to the monster
// that lends them. Pos 0 is not written, so a missing Pos means the first monster.
struct InstanceCharacterInfo {
  Text UID{};  // its id within the run
  std::int32_t DataID{};
  std::int32_t StageInfoDataID{};
  std::int32_t Pos{};  // 0 to 4: which monster of the stage row gives level, grade and equipment
};

// Zeros are left out, so an entry with only a UID reads as no health, an empty gauge and IsDead
// false. A character at full health therefore needs RemianHP 1 written out.
struct InstanceCharacterPlayInfo {
  Text UID{};
  float RemianHP{};    // share of the maximum, 0 to 1
  float SkillGuage{};  // share of the maximum, 0 to 1
  bool IsDead{};
};

// EnemyList entries have a StageInfoDataID of their own beside the one of the stage.
struct InstanceStageInfo {
  std::int32_t Stage{};
  List<Ref<InstanceCharacterInfo>> EnemyList{};
  std::int32_t StageInfoDataID{};
};

// The two Select lists hold what is on offer, the lists without Select what the run already has.
// LastClearedStage and StartStage are plain fields, so a 0 in either adds no bytes.
struct InstanceDungeonInfo {
  DateTime LastCheckTime{};
  DateTime ExpireTime{};
  std::int32_t InstanceDungeonID{};
  std::int32_t LastClearedStage{};  // slot number, from 1; 0: none yet
  List<Ref<InstanceCharacterInfo>> CampCharacterList{};
  List<Ref<InstanceItemnInfo>> InstanceItemList{};
  List<Ref<InstanceCharacterPlayInfo>> InstanceChracterPlayList{};
  std::int32_t ReviveCount{};
  List<Ref<InstanceCharacterInfo>> CampCharacterSelectList{};
  List<Ref<InstanceItemnInfo>> InstanceItemSelectList{};
  List<Ref<InstanceStageInfo>> InstanceStageList{};
  std::int32_t StartStage{};
  // Applies only to a character that has no entry in InstanceChracterPlayList. With StartHP 0.5
  // such a character begins at half of its maximum, while one with an entry keeps the RemianHP
  // found there.
  float StartHP{};          // share of the maximum, 0 to 1, for characters without a carried state
  float StartSkillGuage{};  // likewise
};

struct InstanceDungeonStartReqeust {
  static constexpr MessageType kMessageType{3001};
  using Result = struct InstanceDungeonStartResult;
  std::int32_t InstanceDungeonID{};
  std::int32_t Stage{};
  List<Ref<DeckGameCharacterInfo>> Deck{};
};

struct InstanceDungeonStartResult {
  static constexpr MessageType kMessageType{3002};
  Ref<PlayLogInfo> PlayLog{};
};

// The condition of the characters travels beside the log because the two measure differently:
// RemainHP in the log is a whole number, RemianHP here a share of the maximum.
struct InstanceDungeonFinishRequest {
  static constexpr MessageType kMessageType{3003};
  using Result = struct InstanceDungeonFinishResult;
  Ref<PlayLogInfo> PlayLog{};
  List<Ref<InstanceCharacterPlayInfo>> InstanceCharacterPlayList{};
};

// Both lists can be empty, which leaves nothing to choose; they have the same shape as the Select
// lists of InstanceDungeonInfo.
struct InstanceDungeonFinishResult {
  static constexpr MessageType kMessageType{3004};
  Ref<RewardResultInfo> RewardResult{};
  List<Ref<InstanceCharacterInfo>> CampCharacterSelectList{};
  List<Ref<InstanceItemnInfo>> InstanceItemSelectList{};
};

// Asks for the reward of one stage by dungeon and stage number, without a log, so it stands apart
// from finishing a battle.
struct InstanceDungeonRewardRequest {
  static constexpr MessageType kMessageType{3005};
  using Result = struct InstanceDungeonRewardResult;
  std::int32_t InstanceDungeonID{};
  std::int32_t Stage{};
};

struct InstanceDungeonRewardResult {
  static constexpr MessageType kMessageType{3006};
  Ref<RewardResultInfo> RewardResult{};
};

// InstanceItemID refers to an entry of InstanceItemSelectList, by its id and not by its place in
// the list.
struct InstanceDungeonSelectItemRequest {
  static constexpr MessageType kMessageType{3007};
  using Result = struct InstanceDungeonSelectItemResult;
  std::int32_t InstanceDungeonID{};
  std::int32_t Stage{};
  std::int32_t InstanceItemID{};
};

// The entries give shares of the maximum, so they are resulting values and not differences to be
// added.
struct InstanceDungeonSelectItemResult {
  static constexpr MessageType kMessageType{3008};
  List<Ref<InstanceCharacterPlayInfo>> AffectedCharacterList{};
};

// CharacterUID is the id within the run, as in InstanceCharacterInfo, and not the DataID, which is
// a number.
struct InstanceDungeonSelectCharacterRequest {
  static constexpr MessageType kMessageType{3009};
  using Result = struct InstanceDungeonSelectCharacterResult;
  std::int32_t InstanceDungeonID{};
  std::int32_t Stage{};
  Text CharacterUID{};
};

struct InstanceDungeonSelectCharacterResult {
  static constexpr MessageType kMessageType{3010};
};

// Names no character; which ones were revived shows in AffectedCharacterList of the result.
struct InstanceDungeonReviveCharacterRequest {
  static constexpr MessageType kMessageType{3011};
  using Result = struct InstanceDungeonReviveCharacterResult;
  std::int32_t InstanceDungeonID{};
};

struct InstanceDungeonReviveCharacterResult {
  static constexpr MessageType kMessageType{3012};
  List<Ref<InstanceCharacterPlayInfo>> AffectedCharacterList{};
};

}  // namespace protocol
