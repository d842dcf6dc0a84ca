/*
 * Fills a strengthening step from its named columns and adds the table's load steps. Grade and
 * level together identify a row, so no id is read.
 */
#include "gamedata/tables/ItemStrengthenData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void ItemStrengthenData::Read(Columns& in) {
  in("ItemGrade", ItemGrade);
  in("Strengthen", Strengthen);
  in("StatIncrease", StatIncrease);
  in("MaterialID01", MaterialID01);
  in("MaterialNum01", MaterialNum01);
  in("MaterialID02", MaterialID02);
  in("MaterialNum02", MaterialNum02);
}

ADD_LOAD_STEPS(ItemStrengthenDataStorage);

}  // namespace game
