/*
 * Brings the current dungeon run up to date after a battle, a chosen item or a revive. The run
 * lives in the InstanceDungeonManager, while tokens go to the pass and revive costs to the
 * player's cash. A battle's finish records the choices offered and fills the pass;
 * ApplyInstanceDungeonReward() later clears the stage and hands over its own reward.
 */
#include "player/answers/Dungeon.h"

#include <cstddef>

#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/Enums.h"
#include "gamedata/tables/InstanceDungeonData.h"
#include "gamedata/tables/InstanceItemData.h"
#include "player/ClientDataManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/PassManager.h"
#include "player/answers/Pay.h"
#include "protocol/core/Records.h"

namespace game {

using protocol::InstanceCharacterPlayInfo;
using protocol::RewardResultInfo;

namespace {

// Copes with an empty reward and with one that holds no tokens; the pass then stays as it is.
void FillDungeonPass(const Ref<RewardResultInfo>& reward) {
  const auto tokens = reward ? FindBy(reward->ItemInfos, &protocol::ItemInfo::ItemID, ItemID::InstanceToken) : nullptr;
  if (tokens) PassManager::Instance()->IncreasePassGuage(PassManager::kInstancePassID, static_cast<int>(tokens->Count));
}

}  // namespace

void ApplyInstanceDungeonFinish(bool isWin, const protocol::InstanceDungeonFinishResult& answer) {
  if (isWin) Dungeon().SetClearItemAndCharacter(answer.InstanceItemSelectList, answer.CampCharacterSelectList);
  // Outside the check for a win, so tokens in the reward of a lost battle count for the pass too.
  FillDungeonPass(answer.RewardResult);
}

void ApplyInstanceDungeonReward(int stage, const Ref<RewardResultInfo>& reward) {
  Dungeon().ClearStage(stage);
  GiveWithPopup(reward);
}

void ApplyInstanceSelectItem(int itemID, const List<Ref<InstanceCharacterPlayInfo>>& affected) {
  Dungeon().SelectInstanceItem(itemID);
  Dungeon().SelectItemAffectedCharacter(affected);
  if (itemID == InstanceItemData::kHpChargeItemID) Dungeon().InstanceDungeonInfo->StartHP = 1;
  if (itemID == InstanceItemData::kRageChargeItemID) Dungeon().InstanceDungeonInfo->StartSkillGuage = 1;
  // An item may alter the strength of members that are not among the affected ones, so the power
  // of every member has to be worked out anew.
  for (const auto& member : Dungeon().Members()) member->MarkInstanceDungeonCombatPowerStale();
}

List<std::int32_t> ReviveCosts() {
  const int dungeonID = Dungeon().InstanceDungeonInfo->InstanceDungeonID;
  const auto dungeon = Data().InstanceDungeonDataStorage()->GetInstanceDungeonData(dungeonID);
  // An unknown dungeon gives an empty list, and a revive then costs nothing.
  return dungeon ? dungeon->ReviveCost : List<std::int32_t>();
}

void ApplyInstanceReviveCharacter(const List<Ref<InstanceCharacterPlayInfo>>& affected) {
  protocol::InstanceDungeonInfo& run = *Dungeon().InstanceDungeonInfo;
  Dungeon().SelectItemAffectedCharacter(affected);
  run.StartHP = 1;
  run.StartSkillGuage = 1;
  const auto costs = ReviveCosts();
  // Takes the count before it grows as the index of the price. With costs 100 and 200 and one
  // revive used, this one costs 200 and the count becomes 2. Past the end of the list the revive
  // is counted but not charged.
  const auto used = static_cast<std::size_t>(run.ReviveCount++);
  if (used < costs.size()) Pay({ItemID::Cash, costs[used]});
}

}  // namespace game
