/*
 * Turns a mission group's points into the state of its reward boxes. BoxesOf numbers the shared
 * thresholds and asks StateOf about each, and ReachedTiers filters that list, so both give the
 * same answer.
 */
#include "player/MissionBoxes.h"

#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

using protocol::MissionType;

MissionBox::State StateOf(const protocol::MissionGroupInfo& group, int tier, int threshold) {
  // Claims are tested first, because the points still meet the threshold after the box was opened.
  if (group.ReceivedRewardTier.Contains(tier)) return MissionBox::State::kReceived;
  return PointsOf(group) >= threshold ? MissionBox::State::kReached : MissionBox::State::kAhead;
}

}  // namespace

List<MissionBox> BoxesOf(const protocol::MissionGroupInfo& group) {
  if (group.Type == MissionType::Achievement) return {};
  const auto& thresholds = Player().GameConstants().MissionProgressThreshold;
  // With three thresholds, daily boxes get tiers 1 to 3 and weekly ones 4 to 6, since the loop
  // raises tier before using it.
  int tier = group.Type == MissionType::Weekly ? static_cast<int>(thresholds.size()) : 0;
  List<MissionBox> boxes;
  for (const int threshold : thresholds) {
    ++tier;
    boxes.push_back({.Tier = tier, .Threshold = threshold, .Is = StateOf(group, tier, threshold)});
  }
  return boxes;
}

List<int> ReachedTiers(const protocol::MissionGroupInfo& group) {
  List<int> tiers;
  for (const MissionBox& box : BoxesOf(group)) {
    if (box.Is == MissionBox::State::kReached) tiers.push_back(box.Tier);
  }
  return tiers;
}

int PointsOf(const protocol::MissionGroupInfo& group) { return group.MissionPoint ? group.MissionPoint->Point : 0; }

}  // namespace game
