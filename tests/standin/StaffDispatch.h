#pragma once

#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/DispatchData.h"
#include "protocol/Growth.h"

// Fills the mission's slots with the first of these characters that fit. A newcomer can fill those of a list's first
// mission.
inline void StaffDispatch(protocol::DispatchMissionInfo& mission,
                          game::List<game::Ref<protocol::GameCharacterInfo>> characters,
                          const game::LogicDataManager& data) {
  for (std::int32_t index = 0;
       const auto& slot : data.DispatchDataStorage()->GetDispatchData(mission.DispatchID)->Slots()) {
    const auto found = std::ranges::find_if(characters, [&](const auto& character) {
      const auto realm = data.CharacterDataStorage()->GetCharacterData(character->DataID)->Realm;
      return slot.Accepts(static_cast<std::int32_t>(realm), character->Grade);
    });
    if (found == characters.end()) return;
    mission.CharacterSlotList.push_back(game::MakeRef(protocol::DispatchCharacterSlotInfo{index++, (*found)->UID}));
    characters.erase(found);
  }
}
