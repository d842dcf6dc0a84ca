/*
 * Applies granted mission rewards and mail changes to the local player state. Each claim first
 * hands its reward to GiveWithPopup, then marks the missions, progress tiers or mail as claimed.
 * The mail functions share the PostInfos list: ApplyPostData replaces and sorts it, and the other
 * two look up its records by uid.
 */
#include "player/answers/MissionsAndMail.h"

#include <algorithm>
#include <utility>

#include "gamedata/Data.h"
#include "gamedata/tables/MissionData.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "player/MissionBoxes.h"
#include "player/answers/Pay.h"
#include "protocol/core/Post.h"
#include "protocol/core/Records.h"

namespace game {

using protocol::MissionType;
using protocol::RewardResultInfo;

void ApplyMissionReward(const List<int>& missionIDs, const protocol::MissionRewardResult& answer) {
  GiveWithPopup(answer.RewardResult);
  EditPlayer().UpdateMissionPoint(answer.MissionPoint);
  MyGuild().UpdateContribution(answer.MissionPoint);
  // The first id gives the type for the whole claim. An empty list or an id without table data
  // leaves the mission list as it is, though reward and points already count.
  const auto first = missionIDs.empty() ? nullptr : Data().MissionDataStorage()->GetMissionData(missionIDs[0]);
  if (first) EditPlayer().ClearMissionList(static_cast<MissionType>(first->Type), missionIDs);
}

void ApplyMissionProgressReward(MissionType type, int id, const Ref<RewardResultInfo>& reward) {
  GiveWithPopup(reward);
  const auto group = Player().GetMissionGroupInfo(type);
  // An id of 0 claims all that ReachedTiers finds in the group, another id just that one tier.
  if (group) EditPlayer().UpdateMissionProgressReward(type, id == 0 ? ReachedTiers(*group) : List<int>{id});
}

void ApplyPostData(const List<Ref<protocol::PostInfo>>& posts) {
  EditPlayer().PostInfos = posts;
  // The flag is compared first, and false sorts before true. Equal pairs keep the order of the
  // answer.
  std::ranges::stable_sort(EditPlayer().PostInfos, {},
                           [](const auto& post) { return std::pair(post->IsReceived, post->ExpiredTime); });
}

void ApplyPostReceive(const List<Text>& uids, const Ref<RewardResultInfo>& reward) {
  GiveWithPopup(reward);
  for (const auto& post : Player().PostInfos) {
    // The list is not sorted again here, so collected mail keeps its place until the next
    // ApplyPostData.
    if (uids.Contains(post->UID)) post->IsReceived = true;
  }
}

void ApplyPostRemove(const List<Text>& uids) {
  std::erase_if(EditPlayer().PostInfos, [&uids](const auto& post) { return uids.Contains(post->UID); });
}

}  // namespace game
