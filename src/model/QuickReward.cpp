/*
 * Counts the quick rewards a player may take in a day by testing each row of the condition table
 * against his account and VIP level.
 */
#include "model/QuickReward.h"

#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/AutoBattleQuickConditionData.h"

namespace game {
namespace {

bool IsMet(const AutoBattleQuickConditionData& condition, int accountLevel, int vipLevel) {
  switch (condition.ConditionType) {
    case AutoBattleQuickConditionType::None: return true;
    case AutoBattleQuickConditionType::AccountLevel: return accountLevel >= condition.ConditionIndex;
    case AutoBattleQuickConditionType::VipLevel: return vipLevel >= condition.ConditionIndex;
    default: return false;
  }
}

}  // namespace

int QuickUsesADay(const LogicDataManager& data, int accountLevel, int vipLevel) {
  int uses = 0;
  for (const auto& [id, condition] : data.AutoBattleQuickConditionDataStorage()->AutoBattleQuickConditionDataDict()) {
    // Each met row is worth one use. With rows for no condition, account level 20 and VIP level 3,
    // a player at account level 25 and VIP level 1 gets 2.
    if (IsMet(condition, accountLevel, vipLevel)) ++uses;
  }
  return uses;
}

}  // namespace game
