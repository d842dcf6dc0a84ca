/*
 * Turns the game's tables into buff amounts from three sources: shared realms and jobs in a party,
 * the encyclopedia level and facility research. The functions keep no state and return an empty
 * result when nothing applies. Synergy from participants is reduced to realm and job pairs first,
 * so both overloads count in the same way.
 */
#include "battle/SynergyBuffs.h"

#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/EncyclopediaData.h"
#include "gamedata/tables/FacilityResearchData.h"
#include "gamedata/tables/SynergyData.h"
#include "protocol/growth/Facility.h"

namespace game::battle {
namespace {

// The tiers of a realm or job start with two members.
template <class Kind>
void AddTiers(const LogicDataManager& data, SynergyCategoryType category, const OrderedMap<Kind, int>& counts,
              BuffAmounts& result) {
  for (const auto& [kind, count] : counts) {
    if (count < 2) continue;
    const auto tiers = data.SynergyDataStorage()->GetSynergyDataList(category, static_cast<int>(kind));
    // Two members take tier 0 and five take tier 3. A count beyond the list gives nothing, not the
    // highest tier.
    const auto tier = static_cast<std::size_t>(count - 2);
    // The first tier to bring a buff type wins. Realms are added before jobs, so a job tier with a
    // type that a realm already gave is dropped, not summed.
    if (tier < tiers.size() && !result.Find(tiers[tier]->BuffType)) {
      result.Add(tiers[tier]->BuffType, tiers[tier]->BuffValue);
    }
  }
}

void AddAmount(BuffAmounts& result, int buffId, float amount) {
  if (buffId != 0) result[buffId] += amount;
}

}  // namespace

BuffAmounts CreateSynergy(const LogicDataManager& data, const BattleParticipants& participants) {
  List<std::pair<RealmType, JobType>> members;
  for (const auto& [slot, participant] : participants) {
    const auto row = data.CharacterDataStorage()->GetCharacterData(participant->CharacterInfo->DataID());
    if (row) members.emplace_back(row->Realm, row->Job);
  }
  return CreateSynergy(data, members);
}

BuffAmounts CreateSynergy(const LogicDataManager& data, const List<std::pair<RealmType, JobType>>& members) {
  OrderedMap<RealmType, int> realms;
  OrderedMap<JobType, int> jobs;
  for (const auto& [realm, job] : members) {
    ++realms[realm];
    ++jobs[job];
  }
  BuffAmounts result;
  AddTiers(data, SynergyCategoryType::Realm, realms, result);
  AddTiers(data, SynergyCategoryType::Job, jobs, result);
  return result;
}

BuffAmounts CreateEncyclopediaBuffValueDict(const LogicDataManager& data, int encyclopediaLevel) {
  BuffAmounts result;
  // Levels build on each other: level 3 gives the sum of rows 1, 2 and 3, and level 0 gives
  // nothing.
  for (int level = 1; level <= encyclopediaLevel; ++level) {
    const auto row = data.EncyclopediaDataStorage()->GetEncyclopediaData(level);
    if (!row) break;  // that was the last level
    AddAmount(result, row->Buff1, row->BuffValue1);
    AddAmount(result, row->Buff2, row->BuffValue2);
  }
  return result;
}

BuffAmounts CreateFacilityBuffValueDict(const LogicDataManager& data,
                                        const List<Ref<protocol::FacilityInfo>>& facilities, JobType job) {
  for (const auto& facility : facilities) {
    if (facility->FacilityType != protocol::FacilityType::Research) continue;
    for (const auto& perk : facility->PerkList) {
      if (perk->PerkType != static_cast<int>(job)) continue;
      const auto row = data.FacilityResearchDataStorage()->GetFacilityResearchData(perk->PerkType, perk->Level);
      return row ? row->BuffDict : BuffAmounts();
    }
    // Only the first research facility is searched, even when none of its perks fits the job.
    return {};
  }
  return {};
}

}  // namespace game::battle
