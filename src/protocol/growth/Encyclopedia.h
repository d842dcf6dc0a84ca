/*
 * Tracks the encyclopedia's level and experience with an entry for each character, and claims the
 * rewards due for them.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

struct EncyclopediaCharacterInfo {
  std::int32_t CharacterDataID{};
  std::int32_t Count{};
  // One number marks how far the claims for this character have gone, so no list of claimed levels
  // is kept.
  std::int32_t LastRewardedLevel{};
};

struct EncyclopediaInfo {
  std::int32_t Level{};
  std::int32_t Exp{};
  List<Ref<EncyclopediaCharacterInfo>> CharacterEncInfoList{};
};

struct EncyclopediaRewardRequest {
  static constexpr MessageType kMessageType{1801};
  using Result = struct EncyclopediaRewardResult;
  std::int32_t CharacterDataID{};  // 0: everything due
};

struct EncyclopediaRewardResult {
  static constexpr MessageType kMessageType{1802};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
