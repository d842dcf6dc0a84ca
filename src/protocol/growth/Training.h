/*
 * Wire records for training slots, each of which pairs one trainer with a list of trainees. Slots
 * are bought by number.
 */
#pragma once

#include "protocol/Types.h"

namespace protocol {

struct TrainingSlotInfo {
  std::int32_t TrainerSlot{};
  std::int32_t TraineeSlotCount{};
  Text Trainer{};
  List<Text> TraineeList{};
};

struct TrainingSlotBuyReqeust {
  static constexpr MessageType kMessageType{1301};
  using Result = struct TrainingSlotBuyResult;
  std::int32_t TrainerSlot{};
  std::int32_t TraineeSlot{};
};

struct TrainingSlotBuyResult {
  static constexpr MessageType kMessageType{1302};
};

// Sends a whole slot record, trainer and trainees together, rather than a single change.
struct TrainingSlotUpdateReqeust {
  static constexpr MessageType kMessageType{1303};
  using Result = struct TrainingSlotUpdateResult;
  Ref<TrainingSlotInfo> Slot{};
};

struct TrainingSlotUpdateResult {
  static constexpr MessageType kMessageType{1304};
};

}  // namespace protocol
