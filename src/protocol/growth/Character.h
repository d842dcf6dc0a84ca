#pragma once

#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Records.h"

namespace protocol {

struct TargetMaterialInfo {
  Text TargetUID{};
  List<Text> MaterialUIDList{};
  std::int32_t StrengthenCount{};
};

struct CharacterLevelUpReqeust {
  static constexpr auto kMessageType = MessageType::kCharacterLevelUpRequest;
  using Result = struct CharacterLevelUpResult;
  Text TargetUID{};
  std::int32_t LevelUpCount{};
};

struct CharacterLevelUpResult {
  static constexpr auto kMessageType = MessageType::kCharacterLevelUpResult;
};

struct CharacterStrengthenReqeust {
  static constexpr auto kMessageType = MessageType::kCharacterStrengthenRequest;
  using Result = struct CharacterStrengthenResult;
  List<Ref<TargetMaterialInfo>> TargetMaterialList{};
};

struct CharacterStrengthenResult {
  static constexpr auto kMessageType = MessageType::kCharacterStrengthenResult;
  Ref<RewardResultInfo> RewardResult{};
};

struct CharacterDismantleReqeust {
  static constexpr auto kMessageType = MessageType::kCharacterDismantleRequest;
  using Result = struct CharacterDismantleResult;
  List<Text> MaterialUIDList{};
};

struct CharacterDismantleResult {
  static constexpr auto kMessageType = MessageType::kCharacterDismantleResult;
  Ref<RewardResultInfo> RewardResult{};
};

struct CharacterInvenIncreaseReqeust {
  static constexpr auto kMessageType = MessageType::kCharacterInvenIncreaseRequest;
  using Result = struct CharacterInvenIncreaseResult;
};

struct CharacterInvenIncreaseResult {
  static constexpr auto kMessageType = MessageType::kCharacterInvenIncreaseResult;
};

struct CharacterResetReqeust {
  static constexpr auto kMessageType = MessageType::kCharacterResetRequest;
  using Result = struct CharacterResetResult;
  List<Text> MaterialUIDList{};
};

struct CharacterResetResult {
  static constexpr auto kMessageType = MessageType::kCharacterResetResult;
  Ref<RewardResultInfo> RewardResult{};
};

struct CharacterRevertReqeust {
  static constexpr auto kMessageType = MessageType::kCharacterRevertRequest;
  using Result = struct CharacterRevertResult;
  List<Text> MaterialUIDList{};
};

struct CharacterRevertResult {
  static constexpr auto kMessageType = MessageType::kCharacterRevertResult;
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
