#include <limits>

#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterStrengthenData.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/ItemStrengthenData.h"
#include "protocol/core/TestSetting.h"
#include "standin/server/Answers.h"
#include "standin/server/Reward.h"

// The grants of the developer's popup. Conversation lets the request through only on a server for developers.
// TypeParam1 is the grade, and 0 stands for that of the row.
namespace game::server {
namespace {

using namespace protocol;

// The popup shows the error's name, and no other name says that a grade is invalid.
constexpr Reason kUnknownGrade = Reason::kPlayLogCharacterInvalidGrade;

void GrantCharacter(const Turn& turn, const RewardInfo& grant, Reward& reward) {
  const auto row = turn.Data.CharacterDataStorage()->GetCharacterData(grant.TypeID);
  const std::int32_t grade = grant.TypeParam1;
  Require(row && row->IsPlayable(), Reason::kRewardInvalidID);
  Require(grade == 0 || turn.Data.CharacterStrengthenDataStorage()->GetCharacterStrengthenData(grade), kUnknownGrade);
  Require(grant.Amount == 1, Reason::kRewardInvalidAmount);
  reward.Character(grant.TypeID, grade);
}

void GrantEquipment(const Turn& turn, const RewardInfo& grant, Reward& reward) {
  const std::int32_t grade = grant.TypeParam1;
  Require(grade == 0 || turn.Data.ItemStrengthenDataStorage()->GetItemStrengthenData(grade, 1), kUnknownGrade);
  Require(grant.Amount == 1, Reason::kRewardInvalidAmount);
  reward.Info({.RewardType = RewardType::Item, .TypeID = grant.TypeID, .Amount = 1});
  // The answer and the player's bag share the record.
  if (grade != 0) reward.Result()->ItemInfos.back()->Equipment->Grade = grade;
}

void Grant(const Turn& turn, const RewardInfo& grant, Reward& reward) {
  if (grant.RewardType == RewardType::Character) return GrantCharacter(turn, grant, reward);
  Require(grant.RewardType == RewardType::Item, Reason::kRewardInvalidType);
  const auto row = turn.Data.ItemDataStorage()->GetItemData(grant.TypeID);
  Require(!!row, Reason::kItemInvalidID);
  if (row->MainCategory == ItemData::MainCategoryType::Equipment) return GrantEquipment(turn, grant, reward);
  Require(grant.Amount > 0 && grant.Amount <= std::numeric_limits<std::int32_t>::max(), Reason::kRewardInvalidAmount);
  reward.Item(grant.TypeID, grant.Amount);
}

TestSettingResult TestSetting(Turn& turn, const TestSettingRequest& request) {
  Reward reward(turn);
  reward.WithoutAutoDismantling();
  for (const auto& grant : request.RewardList) Grant(turn, *grant, reward);
  return {.RewardResult = reward.Result()};
}

const RegisterAnswers kAnswers([](Answers& answers) { answers.On(TestSetting); });

}  // namespace
}  // namespace game::server
