/*
 * Fills a passive from its type, two buffs and six values, and adds the table's load steps. The
 * row does not keep its id.
 */
#include "gamedata/tables/PassiveData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void PassiveData::Read(Columns& in) {
  in("Type", Type);
  in("Buff1", Buff1);
  in("BuffValue1", BuffValue1);
  in("Buff2", Buff2);
  in("BuffValue2", BuffValue2);
  in("Value1", Value1);
  in("Value2", Value2);
  in("Value3", Value3);
  in("Value4", Value4);
  in("Value5", Value5);
  in("Value6", Value6);
}

ADD_LOAD_STEPS(PassiveDataStorage);

}  // namespace game
