/*
 * Loads the common design tables first and then the server's own, all from one folder, so the
 * object is complete once constructed. Most become typed tables through the loader, while the
 * coupons and English texts stay plain property lists.
 */
#include "standin/server/ServerTables.h"

#include "gamedata/TextFileDataLoader.h"

namespace game::server {

ServerTables::ServerTables(const std::string& folder) {
  TextFileDataLoader loader(folder);
  LoadLogicData(loader);
  FillTable(StartMaterials, StartMaterialsDataStorage::kSource, loader, LoadedFrom::kPropertyList);
  FillTable(Goods, ShopGoodsDataStorage::kSource, loader, LoadedFrom::kPropertyList);
  Coupons = PList::FromFile(folder + "/CouponData.xml");
  FillTable(SimulatedPlayers, SimulatedPlayerDataStorage::kSource, loader, LoadedFrom::kPropertyList);
  FillTable(SimulatedGuilds, SimulatedGuildDataStorage::kSource, loader, LoadedFrom::kPropertyList);
  EnglishTexts = PList::FromFile(folder + "/StringBag_en.xml");
}

}  // namespace game::server
