/*
 * Fills a shop's row from its named columns, gathers its banner lines and adds the table's load
 * steps.
 */
#include "gamedata/tables/ShopInfoData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void ShopInfoData::Read(Columns& in) {
  in.Id(ID);
  in("ShopType", ShopType);
  in("ReplaceType", ReplaceType);
  in("ReplaceSubType", ReplaceSubType);
  in("RefreshCurrencyID", RefreshCurrencyID);
  in("RefreshCurrencyCount", RefreshCurrencyCount);
  in("Name", Name);
  in("Title", Title);
  in("Subtile", SubTitle);
  for (int n = 1; n <= 5; ++n) {
    // Desc1 to Desc5; empty ones are left out, so with Desc1 and Desc3 filled the list has two
    // lines.
    if (auto line = in.Get<std::string>(ColumnName("Desc").With(n)); !line.empty()) DescLst.push_back(line);
  }
}

ADD_LOAD_STEPS(ShopInfoDataStorage);

}  // namespace game
