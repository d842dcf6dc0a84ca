#pragma once

#include <string>

#include "core/PList.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/ShopGoodsData.h"
#include "gamedata/tables/StartMaterialsData.h"
#include "standin/server/simulated/SimulatedGuildData.h"
#include "standin/server/simulated/SimulatedPlayerData.h"

namespace game::server {

// The design data, with the tables that only the server reads.
struct ServerTables : LogicDataManager {
  // Throws DataError.
  explicit ServerTables(const std::string& folder);

  StartMaterialsDataStorage StartMaterials;
  ShopGoodsDataStorage Goods;
  PList Coupons;  // package ids
  SimulatedPlayerDataStorage SimulatedPlayers;
  SimulatedGuildDataStorage SimulatedGuilds;
  PList EnglishTexts;  // for the names of monsters in the battles that the server fights
};

}  // namespace game::server
