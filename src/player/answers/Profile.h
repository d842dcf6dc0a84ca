#pragma once

#include "core/Ref.h"
#include "core/Text.h"
#include "protocol/growth/Pass.h"
#include "protocol/growth/Ranking.h"

namespace protocol {
struct RewardResultInfo;
}

// What the answers to the requests in net/api/Profile.cpp change in the player's state.
namespace game {

int NicknamePrice();  // in cash; 0 for the free change
void ApplyUserSetProfile(const Text& nickName, const Text& profileImage);

void ApplyRankingList(protocol::RankingType rankingType, const protocol::RankingListResult& answer);
void ApplyRankingFirstAchieveList(const protocol::RankingFirstAchieveListResult& answer);
void ApplyRankingReward(protocol::RankingType rankingType, int rankingIndex,
                        const Ref<protocol::RewardResultInfo>& reward);

void ApplyAttendanceGetReward(int attendanceID, int day, const Ref<protocol::RewardResultInfo>& reward);
void ApplyPassReward(int passID, int id, protocol::PassRewardType type, const Ref<protocol::RewardResultInfo>& reward);
void ApplyItemUse(int itemID, int itemCount, const Ref<protocol::RewardResultInfo>& reward);
void ApplyEventReward(int eventID, const Ref<protocol::RewardResultInfo>& reward);

}  // namespace game
