/*
 * Sends requests for the profile, rankings, attendance, passes, items, events, coupons and account
 * deletion. Reward answers are applied to the player's data first and then passed to the callback,
 * with the loading layer hidden last. Account deletion and coupons change no local data here.
 * Coupon errors have their own handler, which adds a dialog to the default error handling.
 */
#include "player/answers/Profile.h"
#include "net/api/Send.h"
#include "protocol/core/Account.h"
#include "protocol/growth/Attendance.h"
#include "protocol/growth/Coupon.h"
#include "protocol/growth/Event.h"
#include "protocol/growth/Item.h"
#include "protocol/growth/Pass.h"
#include "protocol/growth/Ranking.h"
#include "shell/StringBagStorage.h"

namespace game {

using namespace protocol;

namespace {

void ShowCouponError(RequestErrorType error) {
  // This handler replaces the default one in Send(), so it has to run the default clean-up itself.
  ErrorPolicy::RequestErrorProcess(error);
  const std::string_view key = ErrorPolicy::TextKey(error);
  Screens::Ask({
      .title = Texts().GetString("ui_main_13"),
      .message = key.empty() ? std::string(NameOf(error)) : Texts().GetString(key),
      .ok = error == RequestErrorType::kCouponUpdateFailed ? ErrorPolicy::ToLogin : Call<>(),
      .closeButton = true,
  });
}

}  // namespace

void HalvenorNetworkManager::SendUserSetProfile(Text nickName, Text profileImage, bool isPrivate, Call<> done) {
  const UserSetProfileRequestMessage request{
      .Nickname = nickName, .ProfileImage = profileImage, .IsPrivate = isPrivate};
  // Nothing in the answer is needed, so the handler takes no argument and applies the values that
  // were sent.
  Send(request, [=] {
    LoadingOff();
    ApplyUserSetProfile(nickName, profileImage);
    done();
  });
}

void HalvenorNetworkManager::SendRankingListRequest(RankingType rankingType, Call<List<Ref<RankingInfo>>> done) {
  Send(RankingListReqeust{.RankingType = rankingType}, [=](RankingListResult& answer) {
    ApplyRankingList(rankingType, answer);
    done(answer.RankingList);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendRankingFirstAchieveListReqeust(Call<> done, Call<> failed) {
  const auto onAnswer = [done](RankingFirstAchieveListResult& answer) {
    ApplyRankingFirstAchieveList(answer);
    done();
    LoadingOff();
  };
  // AndThen() runs the default error handling before `failed`, and copes with an empty one, which
  // is the default argument.
  Send(RankingFirstAchieveListReqeust{}, onAnswer, {.OnFail = AndThen(failed)});
}

void HalvenorNetworkManager::SendRankingRewardRequest(RankingType rankingType, int rankingIndex,
                                                      Call<RewardResult> done) {
  Send(RankingRewardRequest{.RankingType = rankingType, .RankingIndex = rankingIndex},
       [=](RankingRewardResult& answer) {
         // A `rankingIndex` of 0 is passed on as it is, and must mean all rewards here too.
         ApplyRankingReward(rankingType, rankingIndex, answer.RewardResult);
         done(answer.RewardResult);
         LoadingOff();
       });
}

void HalvenorNetworkManager::SendAttendanceGetRewardMessage(int attendanceID, int day, Call<RewardResult> done) {
  Send(AttendanceRewardRequest{.AttendanceID = attendanceID, .Day = day}, [=](AttendanceRewardResult& answer) {
    ApplyAttendanceGetReward(attendanceID, day, answer.RewardResult);
    done(answer.RewardResult);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendPassRewardRequest(int passID, int id, PassRewardType type, Call<RewardResult> done) {
  Send(PassRewardRequest{.PassID = passID, .ID = id, .RewardType = type}, [=](PassRewardResult& answer) {
    ApplyPassReward(passID, id, type, answer.RewardResult);
    done(answer.RewardResult);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendItemUse(int itemID, int itemCount, Call<RewardResult> done) {
  Send(ItemUseRequest{.ItemID = itemID, .Count = itemCount}, [=](ItemUseResult& answer) {
    // Applies the same count that was sent, so the player's stock follows what the server was
    // asked to use.
    ApplyItemUse(itemID, itemCount, answer.RewardResult);
    done(answer.RewardResult);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendEventRewardRequest(int eventID, Call<RewardResult> done) {
  Send(EventRewardRequest{.EventID = eventID}, [=](EventRewardResult& answer) {
    ApplyEventReward(eventID, answer.RewardResult);
    done(answer.RewardResult);
    LoadingOff();
  });
}

void HalvenorNetworkManager::SendUserDeleteRequest(Call<> done) {
  // What follows the deletion, such as leaving the session, is up to `done`.
  Send(UserDeleteRequestMessage{}, ThenLoadingOff(done));
}

void HalvenorNetworkManager::SendCouponUseRequest(Text coupon, Call<> done) {
  Send(CouponUseRequest{.CouponKey = coupon}, ThenLoadingOff(done), {.OnFail = ShowCouponError});
}

}  // namespace game
