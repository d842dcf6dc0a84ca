/*
 * Fills an instance item row from its named columns and adds the table's load steps. Column names
 * must match the table's spelling, the small i of isConsumable included.
 */
#include "gamedata/tables/InstanceItemData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void InstanceItemData::Read(Columns& in) {
  in.Id(ID);
  in("isConsumable", isConsumable);
  in("AppearLimit", AppearLimit);
  in("BuffIndex", BuffIndex);
  in("BuffValue", BuffValue);
  in("Grade", Grade);
  in("ApplySubject", ApplySubject);
  in("Ratio", Ratio);
  in("Desc", Desc);
  in("Icon", Icon);
}

ADD_LOAD_STEPS(InstanceItemDataStorage);

}  // namespace game
