/*
 * Pairs the requests and results for levelling, strengthening, dismantling, resetting and
 * reverting characters, and for enlarging their inventory. Each request names its answer through
 * Result, and the result's id is one above the request's, so 301 is answered by 302. Characters
 * are named by UID text.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

// One strengthening job: a target together with the materials meant for it alone.
struct TargetMaterialInfo {
  Text TargetUID{};
  List<Text> MaterialUIDList{};
  // Travels as its own number, so it can differ from the length of MaterialUIDList.
  std::int32_t StrengthenCount{};
};

struct CharacterLevelUpReqeust {
  static constexpr MessageType kMessageType{301};
  using Result = struct CharacterLevelUpResult;
  Text TargetUID{};
  // Lets one request ask for several levels at once.
  std::int32_t LevelUpCount{};
};

// Has no payload, so the character's new level isn't reported here.
struct CharacterLevelUpResult {
  static constexpr MessageType kMessageType{302};
};

struct CharacterStrengthenReqeust {
  static constexpr MessageType kMessageType{303};
  using Result = struct CharacterStrengthenResult;
  // Batches several targets, each with its own materials.
  List<Ref<TargetMaterialInfo>> TargetMaterialList{};
};

struct CharacterStrengthenResult {
  static constexpr MessageType kMessageType{304};
  Ref<RewardResultInfo> RewardResult{};
};

struct CharacterDismantleReqeust {
  static constexpr MessageType kMessageType{305};
  using Result = struct CharacterDismantleResult;
  List<Text> MaterialUIDList{};
};

struct CharacterDismantleResult {
  static constexpr MessageType kMessageType{306};
  Ref<RewardResultInfo> RewardResult{};
};

// Has no fields, so the sender can't choose how much is added.
struct CharacterInvenIncreaseReqeust {
  static constexpr MessageType kMessageType{307};
  using Result = struct CharacterInvenIncreaseResult;
};

struct CharacterInvenIncreaseResult {
  static constexpr MessageType kMessageType{308};
};

struct CharacterResetReqeust {
  static constexpr MessageType kMessageType{309};
  using Result = struct CharacterResetResult;
  List<Text> MaterialUIDList{};
};

struct CharacterResetResult {
  static constexpr MessageType kMessageType{310};
  Ref<RewardResultInfo> RewardResult{};
};

struct CharacterRevertReqeust {
  static constexpr MessageType kMessageType{311};
  using Result = struct CharacterRevertResult;
  List<Text> MaterialUIDList{};
};

struct CharacterRevertResult {
  static constexpr MessageType kMessageType{312};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
