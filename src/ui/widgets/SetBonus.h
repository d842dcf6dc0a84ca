#pragma once

#include <string>
#include <utility>

#include "core/List.h"
#include "core/Row.h"
#include "gamedata/Enums.h"

namespace game {

struct SynergyData;

// The bonus that a party gets when two or more of its members share a realm or a job.
struct SetBonus {
  SynergyCategoryType Category{};
  int Type = 0;   // the realm or the job
  int Count = 0;  // how many share it

  bool operator==(const SetBonus&) const = default;

  std::string Name() const;
  std::string Icon() const;
  // The bonus for each number of members; tier 0 is that for two.
  List<Row<SynergyData>> Tiers() const;
  bool IsActive(int tier) const { return tier == Count - 2; }
};

// The realm and job of each party member. SetBonusesOf() returns the realm bonuses first, in the order of the members.
using RealmsAndJobs = List<std::pair<RealmType, JobType>>;
List<SetBonus> SetBonusesOf(const RealmsAndJobs& members);

// "+12%" or "+350": the amount of one tier.
std::string AmountOf(const SynergyData& tier);
std::string NameOf(const SynergyData& tier);

}  // namespace game
