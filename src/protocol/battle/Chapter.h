#pragma once

#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Player.h"
#include "protocol/core/Records.h"

namespace protocol {

struct ChapterStartReqeust {
  static constexpr auto kMessageType = MessageType::kChapterStartRequest;
  using Result = struct ChapterStartResult;
  std::int32_t Chapter{};
  std::int32_t Stage{};
  List<Ref<DeckGameCharacterInfo>> Deck{};
  protocol::DeckType DeckType{};
};

struct ChapterStartResult {
  static constexpr auto kMessageType = MessageType::kChapterStartResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct ChapterFinishRequest {
  static constexpr auto kMessageType = MessageType::kChapterFinishRequest;
  using Result = struct ChapterFinishResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct ChapterFinishResult {
  static constexpr auto kMessageType = MessageType::kChapterFinishResult;
  Ref<RewardResultInfo> RewardResult{};
  List<Ref<RewardResultInfo>> LevelUpRewardResultList{};
};

struct ChapterPlayStatusRequest {
  static constexpr auto kMessageType = MessageType::kChapterPlayStatusRequest;
  using Result = struct ChapterPlayStatusResult;
  std::int32_t Chapter{};
};

struct ChapterPlayStatusResult {
  static constexpr auto kMessageType = MessageType::kChapterPlayStatusResult;
  List<Ref<PlayerInfo>> PlayInfoList{};
};

struct ChapterAutoBattleRewardRequest {
  static constexpr auto kMessageType = MessageType::kChapterAutoBattleRewardRequest;
  using Result = struct ChapterAutoBattleRewardResult;
  bool IsQuick{};
};

struct ChapterAutoBattleRewardResult {
  static constexpr auto kMessageType = MessageType::kChapterAutoBattleRewardResult;
  Ref<RewardResultInfo> RewardResult{};
  List<Ref<RewardResultInfo>> LevelUpRewardResultList{};
};

struct ChapterPlayLogRequest {
  static constexpr auto kMessageType = MessageType::kChapterPlayLogRequest;
  using Result = struct ChapterPlayLogResult;
  std::int32_t Chapter{};
  std::int32_t Stage{};
};

struct ChapterPlayLogResult {
  static constexpr auto kMessageType = MessageType::kChapterPlayLogResult;
  List<Ref<PlayLogInfo>> PlayLogList{};
};

struct ChapterMultiPartyFinishRequest {
  static constexpr auto kMessageType = MessageType::kChapterMultiPartyFinishRequest;
  using Result = struct ChapterMultiPartyFinishResult;
  List<Ref<PlayLogInfo>> PlayLogList{};
};

struct ChapterMultiPartyFinishResult {
  static constexpr auto kMessageType = MessageType::kChapterMultiPartyFinishResult;
  Ref<RewardResultInfo> RewardResult{};
  List<Ref<RewardResultInfo>> LevelUpRewardResultList{};
};

}  // namespace protocol
