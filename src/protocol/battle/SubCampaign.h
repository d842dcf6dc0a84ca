#pragma once

#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Records.h"

namespace protocol {

struct SubCampaignChapterClearInfo {
  std::int32_t StageID{};
  std::int32_t Star{};
};

struct SubCampaignChapterInfo {
  std::int32_t ChapterID{};
  List<Ref<SubCampaignChapterClearInfo>> ClearInfoList{};
  List<std::int32_t> ReceivedRewardTierList{};  // from 1
};

struct SubCampaignChapterStartReqeust {
  static constexpr auto kMessageType = MessageType::kSubCampaignChapterStartRequest;
  using Result = struct SubCampaignChapterStartResult;
  std::int32_t SubCampaignChapterID{};
  std::int32_t Stage{};
  List<Ref<DeckGameCharacterInfo>> Deck{};
};

struct SubCampaignChapterStartResult {
  static constexpr auto kMessageType = MessageType::kSubCampaignChapterStartResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct SubCampaignChapterFinishRequest {
  static constexpr auto kMessageType = MessageType::kSubCampaignChapterFinishRequest;
  using Result = struct SubCampaignChapterFinishResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct SubCampaignChapterFinishResult {
  static constexpr auto kMessageType = MessageType::kSubCampaignChapterFinishResult;
  Ref<RewardResultInfo> RewardResult{};
};

struct SubCampaignClaimStarCollectRewardRequest {
  static constexpr auto kMessageType = MessageType::kSubCampaignClaimStarCollectRewardReqeust;
  using Result = struct SubCampaignClaimStarCollectRewardResult;
  std::int32_t SubCampaignChapterID{};
  std::int32_t RewardTier{};
};

struct SubCampaignClaimStarCollectRewardResult {
  static constexpr auto kMessageType = MessageType::kSubCampaignClaimStarCollectRewardResult;
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
