#include "gamedata/tables/ItemStatusData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void ItemStatusData::Read(Columns& in) {
  in("HPBase", HPBase);
  in("AtkBase", AtkBase);
  in("BlowDefBase", BlowDefBase);
  in("SlashDefBase", SlashDefBase);
  in("CriPer", CriPer);
  in("CriDmg", CriDmg);
  in("HitRatio", HitRatio);
  in("EvdRatio", EvdRatio);
  in("BlkRatio", BlkRatio);
  in("AtkSpeed", AtkSpeed);
  in("MoveSpeed", MoveSpeed);
  in("NearDmgReduction", NearDmgReduction);
  in("FarDmgReduction", FarDmgReduction);
  in("DmgReduction", DmgReduction);
  in("DmgReflect", DmgReflect);
  in("DmgHeal", DmgHeal);
}

float ItemStatusData::GetStatus(StatType statType) const {
  switch (statType) {
    case StatType::HP: return HPBase;
    case StatType::Atk: return AtkBase;
    case StatType::BlowDef: return BlowDefBase;
    case StatType::SlashDef: return SlashDefBase;
    case StatType::CriPer: return CriPer;
    case StatType::CriDmg: return CriDmg;
    case StatType::HitRatio: return HitRatio;
    case StatType::EvdRatio: return EvdRatio;
    case StatType::BlkRatio: return BlkRatio;
    case StatType::AtkSpeed: return AtkSpeed;
    case StatType::MoveSpeed: return MoveSpeed;
    case StatType::NearDmgReduction: return NearDmgReduction;
    case StatType::FarDmgReduction: return FarDmgReduction;
    case StatType::DmgReduction: return DmgReduction;
    case StatType::DmgReflect: return DmgReflect;
    case StatType::DmgHeal: return DmgHeal;
    default: return 0;
  }
}

ADD_LOAD_STEPS(ItemStatusDataStorage);

}  // namespace game
