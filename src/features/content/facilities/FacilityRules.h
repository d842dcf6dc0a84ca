#pragma once

#include <string_view>

#include "core/List.h"
#include "core/Row.h"
#include "gamedata/Enums.h"
#include "gamedata/Prices.h"
#include "gamedata/tables/FacilityLevelData.h"
#include "model/Facilities.h"
#include "model/ModelServices.h"

// What the player's facilities and perks cost and when they can be raised. A refusal is the key of its toast; an empty
// key means that the level-up is allowed.
namespace game {

using protocol::FacilityType;

bool CanPayFees(const Fees& fees);

// --- Facilities

int FacilityLevel(FacilityType type);
// The row of the facility's current level, which holds the fees of the next one.
Row<FacilityLevelData> FacilityLevelRow(FacilityType type);
ContentLimitDataType FacilityGate(FacilityType type);
std::string_view FacilityLevelUpRefusal(const FacilityLevelData& row);
// Whether the facility's badge shows. It suggests the main facility first: the others have none until that is built.
bool HasFacilityNotice(FacilityType type);

// --- Perks

// One perk of the farm, the industry or the research at one level.
struct Perk {
  FacilityType Facility{};
  int Type = 0;  // for research, the JobType
  int Level = 0;

  static Perk OfPlayer(FacilityType facility, int type);
  Perk Next() const { return {Facility, Type, Level + 1}; }

  // The row of this level, or the last one when the table ends earlier. It is empty for a perk that the table lacks.
  Row<FacilityPerk> PerkData() const;
  bool IsAtCap() const;
  Fees LevelUpFees() const { return FeesOf(*PerkData()); }
  int Percent() const;
  // The item of which the farm or the industry gives more; none for research.
  int RaisedItem() const;
  // What a research perk adds to the characters of its job.
  const BuffAmounts& Buffs() const;

  // Asked in the popups, which a perk at its cap does not open.
  std::string_view LevelUpRefusal() const;
  bool HasNotice() const { return !IsAtCap() && LevelUpRefusal().empty(); }
};

// The farm's perks whose types have the same tens digit, which is the group's id.
struct FarmPerkGroup {
  int GroupID = 0;
  List<int> PerkTypes;  // ascending
};

// The groups stand in the order in which the table first names them.
List<FarmPerkGroup> FarmPerkGroups();

}  // namespace game
