#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "core/Text.h"
#include "protocol/growth/Mission.h"

namespace protocol {
struct PostInfo;
struct RewardResultInfo;
}  // namespace protocol

// What the answers to the requests in net/api/MissionsAndMail.cpp change in the player's state.
namespace game {

// All missions of a claim are of one type.
void ApplyMissionReward(const List<int>& missionIDs, const protocol::MissionRewardResult& answer);
void ApplyMissionProgressReward(protocol::MissionType type, int id, const Ref<protocol::RewardResultInfo>& reward);

// Mail that was not collected comes first; within both kinds, what expires sooner.
void ApplyPostData(const List<Ref<protocol::PostInfo>>& posts);
// Mail goes by uids, since each fetch replaces the records.
void ApplyPostReceive(const List<Text>& uids, const Ref<protocol::RewardResultInfo>& reward);
void ApplyPostRemove(const List<Text>& uids);

}  // namespace game
