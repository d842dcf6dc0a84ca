/*
 * Applies the answers about profile, rankings, attendance, passes, items and events to the local
 * player. Claims for rankings, attendance, passes and events first record that they were made,
 * then add the reward with GiveAtOnce. Using an item pays first and leaves the currency bar to the
 * popup. A new nickname is priced from the player's own progress and change count, so its price
 * has to be read before that count moves.
 */
#include "player/answers/Profile.h"

#include "core/TimeUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/PassData.h"
#include "model/Nickname.h"
#include "player/AttendanceManager.h"
#include "player/ClientDataManager.h"
#include "player/PassManager.h"
#include "player/answers/Pay.h"

namespace game {

using protocol::PassRewardType;
using protocol::RewardResultInfo;

namespace {

void ChangeNickname(const Text& nickName) {
  // Must stay ahead of the increment: NicknamePrice reads NicknameChangeCount, and a free change
  // would otherwise be judged by the count that already includes it.
  const int price = NicknamePrice();
  if (IsNicknameChangeCounted(Player().LastClearedStage)) ++EditPlayer().NicknameChangeCount;
  EditPlayer().Nickname = nickName;
  if (price > 0) Pay({ItemID::Cash, price});
}

// Records a claim in one of three ways. kAll marks the whole pass and ignores the id. An entry
// whose repeat is not 0 goes to the repeat counter instead of the list of claimed ids. Everything
// else, also an id without table data, is noted by id and type.
void NotePassClaim(int passID, int id, PassRewardType type) {
  PassManager& passes = *PassManager::Instance();
  if (type == PassRewardType::kAll) return passes.AddAllPassRewards(passID);
  const auto claimed = Data().PassDataStorage()->GetPassData(id);
  if (claimed && claimed->repeat != 0) return passes.UpdateRepaetReward(passID, false);
  passes.AddPassReward(passID, id, type);
}

}  // namespace

int NicknamePrice() {
  const bool isFree = IsNicknameChangeFree(Player().LastClearedStage, Player().NicknameChangeCount);
  return isFree ? 0 : Player().GameConstants().ChangeNicknamePrice;
}

void ApplyUserSetProfile(const Text& nickName, const Text& profileImage) {
  // The same name again is no change, so a new picture alone neither costs cash nor raises the
  // count.
  if (nickName != Player().Nickname) ChangeNickname(nickName);
  EditPlayer().ProfileImage = profileImage;
  // Set on each call, also when just the picture changed: the next change is possible one day
  // after the server's present time.
  EditPlayer().ProfileChangeAvailableTime = TimeUtility::ServerBaseUtcNow() + TimeSpan::FromDays(1);
  // Comes last, when name, picture and waiting time all hold their new values.
  Player().ProfileChanged();
}

void ApplyRankingList(protocol::RankingType rankingType, const protocol::RankingListResult& answer) {
  EditPlayer().RankingInfoDict.Set(rankingType, answer.RankingList);
  EditPlayer().RankingPlayerDict.Set(rankingType, answer.PlayerList);
}

void ApplyRankingFirstAchieveList(const protocol::RankingFirstAchieveListResult& answer) {
  EditPlayer().RankingFirstAchieveInfoList = answer.AchieveList;
  EditPlayer().RankingFirstPlayerList = answer.PlayerList;
  EditPlayer().UpdateRankingFirstAchieveList();
}

void ApplyRankingReward(protocol::RankingType rankingType, int rankingIndex, const Ref<RewardResultInfo>& reward) {
  EditPlayer().AddRankingFirstAchieveReward(rankingType, rankingIndex);
  GiveAtOnce(reward);
}

void ApplyAttendanceGetReward(int attendanceID, int day, const Ref<RewardResultInfo>& reward) {
  AttendanceManager::Instance()->GetAttendanceItem(attendanceID, day);
  GiveAtOnce(reward);
}

void ApplyPassReward(int passID, int id, PassRewardType type, const Ref<RewardResultInfo>& reward) {
  NotePassClaim(passID, id, type);
  GiveAtOnce(reward);
}

// Paying renews the currency bar, which shall show the reward only after its popup. So the items go first.
void ApplyItemUse(int itemID, int itemCount, const Ref<RewardResultInfo>& reward) {
  Pay({itemID, itemCount});
  GiveWithPopup(reward);
}

void ApplyEventReward(int eventID, const Ref<RewardResultInfo>& reward) {
  EditPlayer().UpdateEventList(eventID);
  GiveAtOnce(reward);
}

}  // namespace game
