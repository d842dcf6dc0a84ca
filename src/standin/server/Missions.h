#pragma once

#include "standin/server/Turn.h"

namespace game::server {

// What missions count. The numbers stand in the column ClearConditionType of MissionData.
enum class Feat : std::int32_t {
  kCampaignBattle = 1,
  kIdleClaim = 2,
  kCharacterLevel = 3,
  kDay = 4,
  kCharacterShopDraw = 5,
  kBountyWin = 6,
  kTowerFloor = 7,
  kArenaBattle = 8,
  kGuildHunt = 9,
  kDispatchFinish = 10,
  kHeartSent = 11,
  kShopPurchase = 12,
  kCharacterStrengthen = 13,
  kEquipmentStrengthen = 14,
  kStage = 1001,  // the last cleared campaign stage, not a sum
};

Ref<protocol::MissionGroupInfo> MissionsOf(Turn& turn, protocol::MissionType type);
void Achieve(Turn& turn, Feat feat, std::int32_t count = 1);
// Shows the missions whose time has come, and ends those for which nothing is left to do.
void OpenMissions(Turn& turn);
// Ends the missions of the day and of the week when their time is over. Returns whether it did: then OpenMissions()
// shows the new ones.
bool RenewMissions(Turn& turn);

}  // namespace game::server
