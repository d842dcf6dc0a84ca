/*
 * Claims mission rewards, and fetches, receives and removes mail. An answer is applied to the
 * local data before the caller's callback runs, using the ids captured when the request was sent.
 */
#include "player/answers/MissionsAndMail.h"
#include "net/api/Send.h"
#include "protocol/core/Post.h"

namespace game {

using namespace protocol;

void HalvenorNetworkManager::SendMissionReward(List<int> missionIDs, Call<RewardResult> done) {
  Send(MissionRewardRequest{.MissionList = missionIDs}, [=](MissionRewardResult& answer) {
    ApplyMissionReward(missionIDs, answer);
    LoadingOff();
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendMissionProgressReward(MissionType missionType, int id, Call<RewardResult> done) {
  Send(MissionProgressRewardRequest{.MissionType = missionType, .ID = id}, [=](MissionProgressRewardResult& answer) {
    // An `id` of 0 arrives here unchanged, so this function must also take it as all that is due.
    ApplyMissionProgressReward(missionType, id, answer.RewardResult);
    LoadingOff();
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::GetPostData(Call<> done) {
  Send(PostDataRequestMessage{}, [=](PostDataResultMessage& answer) {
    ApplyPostData(answer.PostList);
    done();
    // Last, so the layer still covers the screen while `done` fills it.
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendPostReceive(List<Text> postUIDs, Call<RewardResult> done) {
  // Returns before Send(), so no loading layer is left to hide.
  if (postUIDs.empty()) return;
  Send(PostReceiveRequestMessage{.PostList = postUIDs}, [=](PostReceiveResultMessage& answer) {
    LoadingOff();
    ApplyPostReceive(postUIDs, answer.RewardResult);
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendPostRemove(List<Text> postUIDs, Call<> done) {
  if (postUIDs.empty()) return;
  Send(PostRemoveRequestMessage{.PostList = postUIDs}, LoadingOffThen([=] {
         ApplyPostRemove(postUIDs);
         done();
       }));
}

}  // namespace game
