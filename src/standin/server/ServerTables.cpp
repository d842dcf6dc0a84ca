#include "standin/server/ServerTables.h"

#include "gamedata/TextFileDataLoader.h"

namespace game::server {

ServerTables::ServerTables(const std::string& folder) {
  TextFileDataLoader loader(folder);
  LoadLogicData(loader);
  FillTable(StartMaterials, StartMaterialsDataStorage::kSource, loader, LoadedFrom::kPropertyList);
  FillTable(Goods, ShopGoodsDataStorage::kSource, loader, LoadedFrom::kPropertyList);
  Coupons = PList::FromText(loader.LoadTextAsset("CouponData"));
  FillTable(SimulatedPlayers, SimulatedPlayerDataStorage::kSource, loader, LoadedFrom::kPropertyList);
  FillTable(SimulatedGuilds, SimulatedGuildDataStorage::kSource, loader, LoadedFrom::kPropertyList);
  EnglishTexts = PList::FromText(loader.LoadTextAsset("StringBag_en"));
}

}  // namespace game::server
