#pragma once

#include <utility>

#include "battle/BattleParticipant.h"
#include "core/List.h"
#include "gamedata/Enums.h"
#include "model/ModelServices.h"

namespace protocol {
struct FacilityInfo;
}

namespace game {
class LogicDataManager;
}

namespace game::battle {

// What a party gains from members who share a realm or a job.
BuffAmounts CreateSynergy(const LogicDataManager& data, const BattleParticipants& participants);
// The same from each member's realm and job.
BuffAmounts CreateSynergy(const LogicDataManager& data, const List<std::pair<RealmType, JobType>>& members);
// What a player's collection level gives.
BuffAmounts CreateEncyclopediaBuffValueDict(const LogicDataManager& data, int encyclopediaLevel);
// What the research in a player's facilities gives to the characters of a job.
BuffAmounts CreateFacilityBuffValueDict(const LogicDataManager& data,
                                        const List<Ref<protocol::FacilityInfo>>& facilities, JobType job);

}  // namespace game::battle
