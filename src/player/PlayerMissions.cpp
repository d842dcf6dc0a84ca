/*
 * Merges mission reports into the groups that the login brought, and keeps the encyclopedia's
 * counts, experience and level. Missions reach their group by the type in their design row,
 * through GetMissionGroupInfo. In the encyclopedia, a claimed step gives experience, and
 * AddEncyclopediaExperience turns that into levels. The buffs follow from the level but are
 * rebuilt by a call of their own, UpdateEncyclopediaBuffValueDict.
 */
#include "battle/SynergyBuffs.h"
#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/EncyclopediaData.h"
#include "gamedata/tables/MissionData.h"
#include "player/ClientDataManager.h"
#include "player/EncyclopediaSteps.h"
#include "player/PassManager.h"
#include "protocol/growth/Mission.h"

namespace game {
namespace {

Row<MissionData> FindMissionData(int missionID) { return Data().MissionDataStorage()->GetMissionData(missionID); }

}  // namespace

void ClientDataManager::UpdateMissionList(const List<Ref<protocol::MissionInfo>>& missionList) {
  // An empty report leaves the missions of the last battle in m_battleResultMissions instead of
  // clearing them.
  if (!IsLoggedIn || missionList.empty()) return;
  m_battleResultMissions = missionList;
  for (const auto& mission : missionList) {
    const auto row = FindMissionData(mission->MissionID);
    const auto group = row ? GetMissionGroupInfo(static_cast<protocol::MissionType>(row->Type)) : nullptr;
    // A mission without a design row or group is not merged, yet it stays in
    // m_battleResultMissions.
    if (!group) continue;
    const auto known = FindBy(group->MissionList, &protocol::MissionInfo::MissionID, mission->MissionID);
    if (known) {
      // The known record is changed in place, so whoever holds it sees the new count. An unknown
      // mission is added as the same record that m_battleResultMissions holds.
      known->Count = mission->Count;
      known->IsClear = mission->IsClear;
    } else {
      group->MissionList.push_back(mission);
    }
  }
  MissionsChanged();
}

// The open mission that is nearest to its end; of several that are done, the first.
Ref<protocol::MissionInfo> ClientDataManager::GetBattleResultMission() const {
  Ref<protocol::MissionInfo> best;
  float bestRatio = 0;
  for (const auto& mission : m_battleResultMissions) {
    const auto row = mission->IsClear ? nullptr : FindMissionData(mission->MissionID);
    if (!row) continue;
    // A Count of 3 with a ClearIndex of 4 gives 0.75 and beats 1 of 2 with 0.5. An equal ratio
    // does not replace the earlier mission, and a mission without any progress can still be chosen
    // when it comes first.
    const float ratio = static_cast<float>(mission->Count) / static_cast<float>(row->ClearIndex);
    if (!best || ratio > bestRatio) {
      best = mission;
      bestRatio = std::max(ratio, 0.0F);
    }
    if (bestRatio >= 1) break;
  }
  return best;
}

void ClientDataManager::ClearMissionList(protocol::MissionType missionType, const List<int>& missionIDs) {
  if (missionType != protocol::MissionType::Achievement) {
    // The points come from the design rows, not from the group, so the pass rises even if the
    // group is absent. Two missions with a RewardAmount of 10 and 20 raise it by 30; an ID without
    // a row adds nothing. Achievements do not feed the pass.
    int points = 0;
    for (const int id : missionIDs) {
      const auto row = FindMissionData(id);
      if (row) points += row->RewardAmount;
    }
    PassManager::Instance()->IncreasePassGuage(PassManager::kMissionPassID, points);
  }
  const auto group = GetMissionGroupInfo(missionType);
  if (!group) return;
  std::erase_if(group->MissionList, [&](const auto& mission) { return missionIDs.Contains(mission->MissionID); });
}

Ref<protocol::MissionGroupInfo> ClientDataManager::GetMissionGroupInfo(protocol::MissionType missionType) const {
  return FindBy(MissionGroupInfoList, &protocol::MissionGroupInfo::Type, missionType);
}

// The answer holds the points that were gained, not the new sum.
void ClientDataManager::UpdateMissionPoint(const Ref<protocol::MissionPointInfo>& missionPoint) {
  const auto group = missionPoint ? GetMissionGroupInfo(missionPoint->Type) : nullptr;
  if (!group) return;
  // The group may have no point record yet, so one is made before adding. With 40 points held, an
  // answer of 20 leads to 60.
  if (!group->MissionPoint) group->MissionPoint = MakeRef(protocol::MissionPointInfo{.Type = missionPoint->Type});
  group->MissionPoint->Point += missionPoint->Point;
}

void ClientDataManager::UpdateMissionProgressReward(protocol::MissionType type, const List<int>& tiers) {
  const auto group = GetMissionGroupInfo(type);
  if (group) Append(group->ReceivedRewardTier, tiers);
}

List<Ref<protocol::MissionInfo>> ClientDataManager::GetGuideMissionInfos() const {
  const auto group = GetMissionGroupInfo(protocol::MissionType::Achievement);
  List<Ref<protocol::MissionInfo>> guides;
  if (!group) return guides;
  for (const auto& mission : group->MissionList) {
    // Guide missions share the achievements' group and are told apart by their ID alone. Those
    // without a design row are left out, so a caller can look up the row of each mission returned.
    const bool isGuide = mission->MissionID >= MissionDataStorage::kGuideStartMissionID;
    if (isGuide && FindMissionData(mission->MissionID)) guides.push_back(mission);
  }
  return guides;
}

void ClientDataManager::AddEncyclopediaInfo(int characterID) {
  // The increment applies to Count, not to the reference. A character met for the first time gets
  // its entry here.
  ++FindOrAdd(EncyclopediaInfo->CharacterEncInfoList, &protocol::EncyclopediaCharacterInfo::CharacterDataID,
              characterID)
        ->Count;
}

Ref<protocol::EncyclopediaCharacterInfo> ClientDataManager::GetEncyclopediaInfo(int characterID) const {
  return FindBy(EncyclopediaInfo->CharacterEncInfoList, &protocol::EncyclopediaCharacterInfo::CharacterDataID,
                characterID);
}

void ClientDataManager::UpdateEncyclopediaCharacterInfo(int characterID) {
  // Both fields tell what this one call has brought, so they start from nothing each time. A
  // character's ID claims one step at most; 0 claims the due steps of all characters.
  ExpEncyclopedia = 0;
  IsEncyclopediaLevelUp = false;
  if (characterID != 0) {
    const auto entry = GetEncyclopediaInfo(characterID);
    const auto step = entry ? NextEncyclopediaStep(*entry) : nullptr;
    if (step) ClaimEncyclopediaStep(*entry, *step);
    return;
  }
  for (const auto& entry : EncyclopediaInfo->CharacterEncInfoList) {
    while (const auto step = DueEncyclopediaStep(*entry)) ClaimEncyclopediaStep(*entry, *step);
  }
}

void ClientDataManager::ClaimEncyclopediaStep(protocol::EncyclopediaCharacterInfo& entry,
                                              const CharacterEncExpData& step) {
  // Has to advance with each claim: the loop over all characters asks the entry for its next due
  // step right afterwards.
  entry.LastRewardedLevel = step.ID;
  AddEncyclopediaExperience(step.RewardEncEXP);
}

void ClientDataManager::AddEncyclopediaExperience(int exp) {
  if (exp == 0) return;
  ExpEncyclopedia += exp;
  EncyclopediaInfo->Exp += exp;
  // Exp holds only what was gained within the present level. With 80 held at level 1, a gain of
  // 150 and needs of 100 and 120, 230 becomes 130 at level 2 and then 10 at level 3. Reaching the
  // need exactly is enough. A missing row or a need of 0 or less ends the climb, and the
  // experience left over stays.
  while (true) {
    const auto level = Data().EncyclopediaDataStorage()->GetEncyclopediaData(EncyclopediaInfo->Level);
    if (!level || level->NextEncExp <= 0 || EncyclopediaInfo->Exp < level->NextEncExp) return;
    EncyclopediaInfo->Exp -= level->NextEncExp;
    ++EncyclopediaInfo->Level;
    IsEncyclopediaLevelUp = true;
  }
}

void ClientDataManager::UpdateEncyclopediaBuffValueDict() {
  EncyclopediaBuffValueDict = battle::CreateEncyclopediaBuffValueDict(Data(), EncyclopediaInfo->Level);
  // Combat power worked out with the former buffs no longer holds. Call this after the level has
  // changed.
  for (const auto& character : TempCharacterInfos) character->MarkCombatPowerStale();
}

BuffAmounts ClientDataManager::GetFacilityBuffDict(const List<Ref<protocol::FacilityInfo>>& facilityList,
                                                   JobType jobType) {
  // Reckons with the list that was passed in, not with the player's own FacilityList.
  return battle::CreateFacilityBuffValueDict(Data(), facilityList, jobType);
}

}  // namespace game
