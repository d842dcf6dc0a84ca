/*
 * Describes the battles of the main chapters and the rewards earned there. A battle starts with a
 * party and a stage, runs on the PlayLog that the server returns, and ends when the client sends
 * the completed log back. Battles with several parties finish through a message of their own,
 * which takes all their logs at once.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/Player.h"
#include "protocol/core/Records.h"

namespace protocol {

struct ChapterStartReqeust {
  static constexpr MessageType kMessageType{801};
  using Result = struct ChapterStartResult;
  std::int32_t Chapter{};
  std::int32_t Stage{};
  List<Ref<DeckGameCharacterInfo>> Deck{};
  // The namespace is needed because the field hides the type of the same name. A single party of a
  // multi-party stage can be named here: the third is ChapterMultiParty01 + 2 = 72.
  protocol::DeckType DeckType{};
};

struct ChapterStartResult {
  static constexpr MessageType kMessageType{802};
  Ref<PlayLogInfo> PlayLog{};
};

struct ChapterFinishRequest {
  static constexpr MessageType kMessageType{803};
  using Result = struct ChapterFinishResult;
  Ref<PlayLogInfo> PlayLog{};
};

// Rewards for levels gained are kept apart from the reward of the battle. The list may be empty,
// and then adds no bytes at all.
struct ChapterFinishResult {
  static constexpr MessageType kMessageType{804};
  Ref<RewardResultInfo> RewardResult{};
  List<Ref<RewardResultInfo>> LevelUpRewardResultList{};
};

struct ChapterPlayStatusRequest {
  static constexpr MessageType kMessageType{805};
  using Result = struct ChapterPlayStatusResult;
  std::int32_t Chapter{};
};

struct ChapterPlayStatusResult {
  static constexpr MessageType kMessageType{806};
  List<Ref<PlayerInfo>> PlayInfoList{};
};

// A request with IsQuick false has an empty body, since false is what the reader assumes.
struct ChapterAutoBattleRewardRequest {
  static constexpr MessageType kMessageType{807};
  using Result = struct ChapterAutoBattleRewardResult;
  bool IsQuick{};
};

struct ChapterAutoBattleRewardResult {
  static constexpr MessageType kMessageType{808};
  Ref<RewardResultInfo> RewardResult{};
  List<Ref<RewardResultInfo>> LevelUpRewardResultList{};
};

struct ChapterPlayLogRequest {
  static constexpr MessageType kMessageType{809};
  using Result = struct ChapterPlayLogResult;
  std::int32_t Chapter{};
  std::int32_t Stage{};
};

struct ChapterPlayLogResult {
  static constexpr MessageType kMessageType{810};
  List<Ref<PlayLogInfo>> PlayLogList{};
};

// Names neither chapter nor stage itself; Stage and TypeID in each log tell where it belongs,
// TypeID being 0 for the first party.
struct ChapterMultiPartyFinishRequest {
  static constexpr MessageType kMessageType{811};
  using Result = struct ChapterMultiPartyFinishResult;
  List<Ref<PlayLogInfo>> PlayLogList{};
};

struct ChapterMultiPartyFinishResult {
  static constexpr MessageType kMessageType{812};
  Ref<RewardResultInfo> RewardResult{};
  List<Ref<RewardResultInfo>> LevelUpRewardResultList{};
};

}  // namespace protocol
