/*
 * Asks the server to grant one test reward, then gives the player what the answer holds, not what
 * was asked for.
 */
#include "net/api/Send.h"
#include "protocol/core/TestSetting.h"

namespace game {

using namespace protocol;

void HalvenorNetworkManager::SendTestSettingRequest(const RewardInfo& grant, Fail failed) {
  const auto onAnswer = [](TestSettingResult& answer) {
    LoadingOff();
    EditPlayer().GiveReward(answer.RewardResult, true, true);
  };
  const auto onFail = [failed](RequestErrorType error) {
    LoadingOff();
    // Called without a test, so failed must be set.
    failed(error);
  };
  Send(TestSettingRequest{.RewardList = {MakeRef<RewardInfo>(grant)}}, onAnswer,
       {.OnFail = onFail, .FailsQuietly = true});
}

}  // namespace game
