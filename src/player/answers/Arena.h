#pragma once

#include "core/Ref.h"
#include "protocol/growth/AD.h"

namespace protocol {
struct ArenaFinishResult;
struct ArenaInfo;
struct ArenaInfoResult;
struct ArenaMatchingResult;
struct RewardResultInfo;
}  // namespace protocol

// What the answers to the requests in net/api/Arena.cpp change in the ArenaManager and in the player's state.
namespace game {

void ApplyArenaInfo(const protocol::ArenaInfoResult& answer);

// What other opponents cost in cash; 0 while the arena has free refreshes left.
int ArenaRefreshPrice(const protocol::ArenaInfo& arena);
void ApplyArenaMatching(protocol::ArenaInfo& arena, bool isRefresh, const protocol::ArenaMatchingResult& answer);

// The reward waits in Arenas().CurrentRewardResult until the replay has ended; then GiveBattleReward() gives it.
void ApplyArenaBattleFinish(const protocol::ArenaFinishResult& answer);
void ApplyBuyArenaTicket(int arenaID, const Ref<protocol::RewardResultInfo>& ticket);
void ApplyArenaFreeTicketByAD(int arenaID, protocol::ADType adType);

}  // namespace game
