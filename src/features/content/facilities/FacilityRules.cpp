/*
 * Works out levels, fees, refusals and badges from the player's facility list and the game tables.
 * A Perk holds just facility, type and level and looks up its row when asked, so a level the
 * player has not reached can be examined in the same way. Refusals are tested in order and the
 * first that applies is returned; the badges reuse them, so a badge shows only where a level-up is
 * allowed.
 */
#include "features/content/facilities/FacilityRules.h"

#include <algorithm>
#include <array>

#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/FacilityFarmData.h"
#include "gamedata/tables/FacilityIndustryData.h"
#include "gamedata/tables/FacilityResearchData.h"
#include "player/ClientDataManager.h"
#include "ui/kit/Tap.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

constexpr std::array kFacilityTypes{FacilityType::Facility, FacilityType::Farm, FacilityType::Industry,
                                    FacilityType::Research};

const RegisterNotice kNotice("Facility", [] {
  // A lock on the main facility hides this notice, whatever the other facilities would report.
  return !IsLocked(ContentLimitDataType::kFacility) && std::ranges::any_of(kFacilityTypes, HasFacilityNotice);
});

// PerkData() comes from the table of the perk's facility, so the facility tells which kind of row it is.
template <class Kind>
const Kind& RowAs(const Perk& perk) {
  // The cast is unchecked: Kind must match the perk's facility, and the perk must have a row.
  return static_cast<const Kind&>(*perk.PerkData());
}

}  // namespace

bool CanPayFees(const Fees& fees) { return std::ranges::all_of(fees, CanPay); }

// --- Facilities

int FacilityLevel(FacilityType type) { return FacilityLevelOf(Player().FacilityList, type); }

Row<FacilityLevelData> FacilityLevelRow(FacilityType type) {
  return Data().FacilityLevelDataStorage()->GetFacilityLevelData(static_cast<int>(type), FacilityLevel(type));
}

// From the farm on, the gates are numbered in the order of the facility types.
ContentLimitDataType FacilityGate(FacilityType type) {
  if (type == FacilityType::Facility) return ContentLimitDataType::kFacility;
  const int afterFarm = static_cast<int>(type) - static_cast<int>(FacilityType::Farm);
  // The farm gives 0 and thus kFacilityFarm, and a type one above it gives the next gate. A new
  // type must therefore be added at the same place in both enums.
  return static_cast<ContentLimitDataType>(static_cast<int>(ContentLimitDataType::kFacilityFarm) + afterFarm);
}

std::string_view FacilityLevelUpRefusal(const FacilityLevelData& row) {
  const auto type = static_cast<FacilityType>(row.FacilityType);
  // The order decides the toast: a facility at the highest level whose fees cannot be paid gets
  // this key, not the one for the level.
  if (!CanPayFees(FeesOf(row))) return "mn_nom_shop_09";
  if (row.Level >= FacilityLevelDataStorage::MaxLevel()) return "mn_facility_toast_02";
  if (!IsFacilityHeldBack(Player().FacilityList, type, Player().Level)) return {};
  return type == FacilityType::Facility ? "mn_facility_toast_04" : "mn_facility_toast_01";
}

bool HasFacilityNotice(FacilityType type) {
  if (IsLocked(FacilityGate(type))) return false;
  if (type != FacilityType::Facility && FacilityLevel(FacilityType::Facility) == 0) return false;
  const auto row = FacilityLevelRow(type);
  // Without a row there are no fees to judge, so there is no badge.
  return row && FacilityLevelUpRefusal(*row).empty();
}

// --- Perks

Perk Perk::OfPlayer(FacilityType facility, int type) {
  const auto built = FindBy(Player().FacilityList, &protocol::FacilityInfo::FacilityType, facility);
  const auto perk =
      built ? FindBy(built->PerkList, &protocol::FacilityPerkInfo::PerkType, type) : Ref<protocol::FacilityPerkInfo>();
  // A facility or perk missing from the player's list counts as level 0.
  return {facility, type, perk ? perk->Level : 0};
}

Row<FacilityPerk> Perk::PerkData() const {
  // Walks down to the nearest level that has a row. If the table ends at 10, Next() of a level 10
  // perk asks for 11, finds nothing and gets row 10.
  for (int level = Level; level >= 0; --level) {
    if (const auto row = FacilityPerkOf(Data(), Facility, Type, level)) return row;
  }
  return nullptr;
}

bool Perk::IsAtCap() const {
  // Looks up the next level directly, because Next().PerkData() would fall back to a lower row and
  // hide the end of the table.
  return Level >= FacilityLevelDataStorage::MaxLevel() || !FacilityPerkOf(Data(), Facility, Type, Level + 1);
}

int Perk::Percent() const {
  if (Facility == FacilityType::Farm) return RowAs<FacilityFarmData>(*this).AddRewardRatio;
  if (Facility == FacilityType::Industry) return RowAs<FacilityIndustryData>(*this).AddMaterial;
  // Whatever is neither farm nor industry is read as a research row.
  return RowAs<FacilityResearchData>(*this).AddRewardRatio;
}

int Perk::RaisedItem() const {
  if (Facility == FacilityType::Farm) return RowAs<FacilityFarmData>(*this).AddRewardType;
  return Facility == FacilityType::Industry ? ItemID::EquipmentEXP : ItemID::None;
}

const BuffAmounts& Perk::Buffs() const {
  // Uses the level of the row found, not Level, which may lie past the end of the table. Type is
  // looked up in the research table, so this is for research perks only.
  return Data().FacilityResearchDataStorage()->GetFacilityResearchData(Type, PerkData()->PerkLevel)->BuffDict;
}

std::string_view Perk::LevelUpRefusal() const {
  if (!CanPayFees(LevelUpFees())) return "mn_nom_shop_09";
  // A perk may rise as far as its facility's level: in a facility of level 3, a perk of level 2
  // can reach 3 and is then refused.
  if (Level >= FacilityLevel(Facility)) return "mn_facility_toast_03";
  return {};
}

List<FarmPerkGroup> FarmPerkGroups() {
  List<FarmPerkGroup> groups;
  for (const auto& [id, row] : Data().FacilityFarmDataStorage()->FacilityFarmDataDict()) {
    // Integer division drops the last digit: types 11 and 12 fall into group 1, and 21 into group
    // 2.
    const int groupID = row.PerkType / 10;
    auto group = std::ranges::find(groups, groupID, &FarmPerkGroup::GroupID);
    // insert returns the place of the new group, so the iterator stays valid even if the list has
    // moved in memory.
    if (group == groups.end()) group = groups.insert(groups.end(), {.GroupID = groupID, .PerkTypes = {}});
    // A type can come up in several rows, as perks have one for each level, but is listed once.
    if (!group->PerkTypes.Contains(row.PerkType)) group->PerkTypes.push_back(row.PerkType);
  }
  for (FarmPerkGroup& group : groups) std::ranges::sort(group.PerkTypes);
  return groups;
}

}  // namespace game
