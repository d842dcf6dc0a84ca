#pragma once

#include "protocol/Types.h"
#include "protocol/core/MessageType.h"

namespace protocol {

struct TrainingSlotInfo {
  std::int32_t TrainerSlot{};
  std::int32_t TraineeSlotCount{};
  Text Trainer{};
  List<Text> TraineeList{};
};

struct TrainingSlotBuyReqeust {
  static constexpr auto kMessageType = MessageType::kTrainingSlotBuyRequest;
  using Result = struct TrainingSlotBuyResult;
  std::int32_t TrainerSlot{};
  std::int32_t TraineeSlot{};
};

struct TrainingSlotBuyResult {
  static constexpr auto kMessageType = MessageType::kTrainingSlotBuyResult;
};

struct TrainingSlotUpdateReqeust {
  static constexpr auto kMessageType = MessageType::kTrainingSlotUpdateRequest;
  using Result = struct TrainingSlotUpdateResult;
  Ref<TrainingSlotInfo> Slot{};
};

struct TrainingSlotUpdateResult {
  static constexpr auto kMessageType = MessageType::kTrainingSlotUpdateResult;
};

}  // namespace protocol
