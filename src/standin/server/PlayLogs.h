#pragma once

#include "protocol/battle/PlayLog.h"
#include "standin/server/Turn.h"

namespace game {
struct StageInfoData;
}

// What all kinds of battle share. A battle begins here with an identity and a seed; the client fights it alone and
// reports the outcome.
namespace game::server {

// A party as the server knows it, with all that makes it stronger. Refused when the account lacks one of its members.
Ref<protocol::PlayLogUserInfo> PartyOf(const ServerTables& data, const Account& account,
                                       const List<Ref<protocol::DeckGameCharacterInfo>>& deck);

std::int32_t NewBattleSeed();

// Keeps the server's half of a battle until it ends, and returns the log for the client. `start` holds what the caller
// knows: Type, Stage and Player, and TypeID and Enemy where the kind of battle has them.
Ref<protocol::PlayLogInfo> BeginBattle(Turn& turn, protocol::PlayLogInfo start);

// Takes the client's report and passes it on for validation. A battle counts once, and only as what it began as.
// Returns the report as it may be shown to other players.
Ref<protocol::PlayLogInfo> EndBattle(Turn& turn, const Ref<protocol::PlayLogInfo>& log, protocol::PlayType type);

// Refused with `unknown` when the stage has no row.
Row<StageInfoData> StageOf(const Turn& turn, std::int32_t stageID, Reason unknown);
// Gives the stage's three packages.
Ref<protocol::RewardResultInfo> ClearReward(Turn& turn, const StageInfoData& stage);

}  // namespace game::server
