/*
 * Describes the side chapters: the stars won on each stage, the battles, and the rewards for
 * collected stars. A battle starts with a party, runs on the returned PlayLog and ends when that
 * log is sent back. Star rewards are claimed separately, tier by tier, and SubCampaignChapterInfo
 * keeps the tiers already received beside the cleared stages.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/Records.h"

namespace protocol {

struct SubCampaignChapterClearInfo {
  // Stages are looked up by this id, so the place of an entry in ClearInfoList has no meaning of
  // its own.
  std::int32_t StageID{};
  std::int32_t Star{};
};

struct SubCampaignChapterInfo {
  std::int32_t ChapterID{};
  List<Ref<SubCampaignChapterClearInfo>> ClearInfoList{};
  // Each number gets its own header, which is 3 << 3 = 24 for this field: tiers 1 and 2 travel as
  // the bytes 24, 1, 24, 2.
  List<std::int32_t> ReceivedRewardTierList{};  // from 1
};

struct SubCampaignChapterStartReqeust {
  static constexpr MessageType kMessageType{1901};
  using Result = struct SubCampaignChapterStartResult;
  std::int32_t SubCampaignChapterID{};
  std::int32_t Stage{};
  List<Ref<DeckGameCharacterInfo>> Deck{};
};

struct SubCampaignChapterStartResult {
  static constexpr MessageType kMessageType{1902};
  Ref<PlayLogInfo> PlayLog{};
};

// Has no field for stars; the log is all that the server receives about the outcome.
struct SubCampaignChapterFinishRequest {
  static constexpr MessageType kMessageType{1903};
  using Result = struct SubCampaignChapterFinishResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct SubCampaignChapterFinishResult {
  static constexpr MessageType kMessageType{1904};
  Ref<RewardResultInfo> RewardResult{};
};

// RewardTier counts as ReceivedRewardTierList does, so the first tier is 1, and a 0 would be left
// out like an unset field.
struct SubCampaignClaimStarCollectRewardRequest {
  static constexpr MessageType kMessageType{1905};
  using Result = struct SubCampaignClaimStarCollectRewardResult;
  std::int32_t SubCampaignChapterID{};
  std::int32_t RewardTier{};
};

struct SubCampaignClaimStarCollectRewardResult {
  static constexpr MessageType kMessageType{1906};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
