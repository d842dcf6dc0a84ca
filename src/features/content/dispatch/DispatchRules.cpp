/*
 * Picks characters for dispatch missions and sends the teams away. DispatchMissions pairs the
 * player's missions with their table rows, StaffReadyMissions fills the ready ones through
 * FillEmptySlots and Candidates, and StartDispatch copies the picks into the missions and sends
 * them. Until then the picks exist only in the DispatchTeam objects.
 */
#include "features/content/dispatch/DispatchRules.h"

#include <algorithm>
#include <utility>

#include "core/Format.h"
#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "model/CharacterInfoComparer.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"

namespace game {

using protocol::DispatchMissionState;

namespace {

// Replaces the mission's slot list with the team's picks, whose positions become the slot indices.
// The team must be complete, because each pick is read for its UID.
void WriteSlotList(const DispatchTeam& team) {
  auto& slots = team.Mission()->CharacterSlotList;
  slots.clear();
  for (std::int32_t index = 0; const auto& character : team.Picked()) {
    slots.push_back(
        MakeRef(protocol::DispatchCharacterSlotInfo{.SlotIndex = index++, .CharacterUID = character->UID()}));
  }
}

}  // namespace

DispatchTeam::DispatchTeam(Ref<protocol::DispatchMissionInfo> mission, Row<DispatchData> data)
    : m_mission(std::move(mission)), m_data(data), m_picked(data->Slots().size()) {}

DispatchTeam::Characters DispatchTeam::Candidates(std::size_t slot) const {
  const DispatchSlot wanted = m_data->Slots()[slot];
  Characters candidates;
  for (const auto& character : Player().TempCharacterInfos) {
    const bool fits = wanted.Accepts(static_cast<int>(character->RealmType()), character->Grade());
    const bool isAway = Player().DispatchCharacters.Contains(character->UID());
    // Contains alone would also drop this slot's own pick, and the second test keeps it in.
    const bool isInOtherSlot = m_picked.Contains(character) && m_picked[slot] != character;
    if (fits && !isAway && !isInOtherSlot) candidates.push_back(character);
  }
  // Sorting through reverse iterators puts the comparer's first character at the back. The front
  // then holds the lowest level, which FillEmptySlots takes.
  std::sort(candidates.rbegin(), candidates.rend(), CharacterInfoComparer(CharacterSortType::kLevel));
  return candidates;
}

void DispatchTeam::FillEmptySlots(const Characters& taken) {
  for (std::size_t slot = 0; slot < m_picked.size(); ++slot) {
    if (m_picked[slot]) continue;
    // Candidates are asked for anew at each slot, so a character just picked for slot 0 is no
    // longer offered for slot 1.
    Characters candidates = Candidates(slot);
    RemoveRecords(candidates, taken);
    // A slot without a candidate stays empty, which leaves the team incomplete.
    if (!candidates.empty()) Pick(slot, candidates.front());
  }
}

List<DispatchTeam> DispatchMissions() {
  List<DispatchTeam> teams;
  for (const auto& mission : Player().DispatchInfo->MissionList) {
    if (const auto data = Data().DispatchDataStorage()->GetDispatchData(mission->DispatchID))
      teams.emplace_back(mission, data);
  }
  return teams;
}

List<DispatchTeam> StaffReadyMissions() {
  List<DispatchTeam> staffed;
  DispatchTeam::Characters taken;
  for (DispatchTeam& team : DispatchMissions()) {
    if (team.Mission()->State != DispatchMissionState::READY) continue;
    team.FillEmptySlots(taken);
    if (!team.IsComplete()) continue;
    // Only a complete team claims its characters. If a mission needs three and finds two, those
    // two stay free for the missions after it.
    Append(taken, team.Picked());
    staffed.push_back(team);
  }
  return staffed;
}

void StartDispatch(const List<DispatchTeam>& teams, Call<> done) {
  List<Ref<protocol::DispatchMissionInfo>> missions;
  for (const DispatchTeam& team : teams) {
    WriteSlotList(team);
    missions.push_back(team.Mission());
  }
  Api().SendDispatchStart(missions, std::move(done));
}

std::string_view DispatchResetRefusal() {
  const protocol::DispatchInfo& info = *Player().DispatchInfo;
  // This test comes first, so without a ready mission its toast is the answer even when the resets
  // are used up.
  if (!FindBy(info.MissionList, &protocol::DispatchMissionInfo::State, DispatchMissionState::READY))
    return "mn_dispatch_toast_05";
  // The list of prices also sets the limit: with three prices, reset counts 0 to 2 pass and 3 is
  // refused.
  if (info.ResetCount >= std::ssize(Player().GameConstants().DispatchResetPrice)) return "mn_dispatch_toast_08";
  return {};
}

// Hours do not wrap at a day: 90 minutes give "01:30:00" and 1500 give "25:00:00".
std::string DispatchDurationText(int minutes) { return Format("{0:D2}:{1:D2}:00", minutes / 60, minutes % 60); }

}  // namespace game
