#pragma once

#include <string>
#include <string_view>

#include "core/List.h"
#include "core/Ref.h"
#include "core/Row.h"
#include "gamedata/tables/DispatchData.h"
#include "model/TempCharacterInfo.h"
#include "net/client/Call.h"
#include "protocol/growth/Dispatch.h"

namespace game {

// A mission of the player's list with its table row, and the characters that are picked for its slots.
class DispatchTeam {
 public:
  using Characters = List<Ref<TempCharacterInfo>>;

  DispatchTeam(Ref<protocol::DispatchMissionInfo> mission, Row<DispatchData> data);

  const Ref<protocol::DispatchMissionInfo>& Mission() const { return m_mission; }
  const DispatchData& MissionData() const { return *m_data; }
  // Has one entry for each slot, which is empty until a character is picked.
  const Characters& Picked() const { return m_picked; }
  bool IsComplete() const { return !m_picked.Contains({}); }

  // Lists who may take the slot, from the lowest level up. The slot's own pick stays in the list.
  Characters Candidates(std::size_t slot) const;
  void Pick(std::size_t slot, Ref<TempCharacterInfo> character) { m_picked[slot] = std::move(character); }
  // Gives each empty slot its first candidate that is not among `taken`.
  void FillEmptySlots(const Characters& taken = {});

 private:
  Ref<protocol::DispatchMissionInfo> m_mission;
  Row<DispatchData> m_data;
  Characters m_picked;
};

// The player's missions, with nobody picked. A mission that the table lacks is left out.
List<DispatchTeam> DispatchMissions();
// Staffs the ready missions in their order, each character once. A mission that cannot be filled is left out.
List<DispatchTeam> StaffReadyMissions();
// Sends complete teams away.
void StartDispatch(const List<DispatchTeam>& teams, Call<> done);

// Returns the key of the toast that refuses a paid new list, or an empty key when the player may ask for one.
std::string_view DispatchResetRefusal();

// Formats minutes as "01:30:00".
std::string DispatchDurationText(int minutes);

}  // namespace game
