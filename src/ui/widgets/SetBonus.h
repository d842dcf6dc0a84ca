#pragma once

#include <string>
#include <utility>

#include "core/List.h"
#include "core/Row.h"
#include "gamedata/Enums.h"

namespace game {

struct SynergyData;

// A party gains something from two or more members who share a realm or a job.
struct SetBonus {
  SynergyCategoryType Category{};
  int Type = 0;   // the realm or the job
  int Count = 0;  // how many share it

  bool operator==(const SetBonus&) const = default;

  std::string Name() const;
  std::string Icon() const;
  // What it gives by the number of members, from two upwards.
  List<Row<SynergyData>> Tiers() const;
  bool IsActive(int tier) const { return tier == Count - 2; }
};

// Those of a party by the realm and job of each member: realms first, then jobs, in the order of the members.
using RealmsAndJobs = List<std::pair<RealmType, JobType>>;
List<SetBonus> SetBonusesOf(const RealmsAndJobs& members);

// "+12%" or "+350": the amount of one tier.
std::string AmountOf(const SynergyData& tier);
std::string NameOf(const SynergyData& tier);

}  // namespace game
