#include "gamedata/tables/StatusData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void StatusData::Read(Columns& in) {
  in.Id(ID);
  in("HPConst", HPConst);
  in("AtkConst", AtkConst);
  in("BlowDefConst", BlowDefConst);
  in("SlashDefConst", SlashDefConst);
  in("HPCoef", HPCoef);
  in("ATKCoef", AtkCoef);
  in("BlowDefCoef", BlowDefCoef);
  in("SlashDefCoef", SlashDefCoef);
  in("CriPer", CriPer);
  in("CriDmg", CriDmg);
  in("HitRatio", HitRatio);
  in("EvdRatio", EvdRatio);
  in("AtkSpeed", AtkSpeed);
  in("MoveSpeed", MoveSpeed);
  in("BlkRatio", BlkRatio);
  in("NearDmgReduction", NearDmgReduction);
  in("FarDmgReduction", FarDmgReduction);
  in("DmgReduction", DmgReduction);
  in("DmgReflect", DmgReflect);
  in("DmgHeal", DmgHeal);
}

ADD_LOAD_STEPS(StatusDataStorage);

}  // namespace game
