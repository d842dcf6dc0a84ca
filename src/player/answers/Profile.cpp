#include "player/answers/Profile.h"

#include "core/TimeUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/PassData.h"
#include "model/Nickname.h"
#include "player/AttendanceManager.h"
#include "player/ClientDataManager.h"
#include "player/PassManager.h"

namespace game {

using protocol::PassRewardType;
using protocol::RewardResultInfo;

namespace {

void ChangeNickname(const Text& nickName) {
  const int price = NicknamePrice();
  if (IsNicknameChangeCounted(Player().LastClearedStage)) ++Player().NicknameChangeCount;
  Player().Nickname = nickName;
  if (price > 0) Player().DecreaseItem(ItemID::Cash, price, true);
}

}  // namespace

int NicknamePrice() {
  const bool isFree = IsNicknameChangeFree(Player().LastClearedStage, Player().NicknameChangeCount);
  return isFree ? 0 : Player().GameConstants().ChangeNicknamePrice;
}

void ApplyUserSetProfile(const Text& nickName, const Text& profileImage) {
  if (nickName != Player().Nickname) ChangeNickname(nickName);
  Player().ProfileImage = profileImage;
  Player().ProfileChangeAvailableTime = TimeUtility::ServerBaseUtcNow() + TimeSpan::FromDays(1);
  Player().ProfileChanged();
}

void ApplyRankingList(protocol::RankingType rankingType, const protocol::RankingListResult& answer) {
  Player().RankingInfoDict.Set(rankingType, answer.RankingList);
  Player().RankingPlayerDict.Set(rankingType, answer.PlayerList);
}

void ApplyRankingFirstAchieveList(const protocol::RankingFirstAchieveListResult& answer) {
  Player().RankingFirstAchieveInfoList = answer.AchieveList;
  Player().RankingFirstPlayerList = answer.PlayerList;
  Player().UpdateRankingFirstAchieveList();
}

void ApplyAttendanceGetReward(int attendanceID, int day, const Ref<RewardResultInfo>& reward) {
  AttendanceManager::Instance()->GetAttendanceItem(attendanceID, day);
  Player().GiveReward(reward, true, true);
}

void ApplyPassReward(int passID, int id, PassRewardType type) {
  PassManager& passes = *PassManager::Instance();
  if (type == PassRewardType::kAll) return passes.AddAllPassRewards(passID);
  const auto claimed = Data().PassDataStorage()->GetPassData(id);
  if (claimed && claimed->repeat != 0) return passes.UpdateRepaetReward(passID, false);
  passes.AddPassReward(passID, id, type);
}

// The items go first: one that holds more of its own kind ends with the right count.
void ApplyItemUse(int itemID, int itemCount, const Ref<RewardResultInfo>& reward) {
  Player().DecreaseItem(itemID, itemCount, true);
  Player().GiveReward(reward, false, true);
}

void ApplyEventReward(int eventID, const Ref<RewardResultInfo>& reward) {
  Player().UpdateEventList(eventID);
  Player().GiveReward(reward, true, true);
}

}  // namespace game
