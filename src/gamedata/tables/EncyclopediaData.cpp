#include "gamedata/tables/EncyclopediaData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void EncyclopediaData::Read(Columns& in) {
  in.Id(ID);
  in("NextEncExp", NextEncExp);
  in("Buff1", Buff1);
  in("BuffValue1", BuffValue1);
  in("Buff2", Buff2);
  in("BuffValue2", BuffValue2);
}

ADD_LOAD_STEPS(EncyclopediaDataStorage);

}  // namespace game
