#pragma once

#include <cstdint>

#include "core/List.h"
#include "core/Ref.h"

namespace protocol {
struct InstanceCharacterPlayInfo;
struct InstanceDungeonFinishResult;
struct RewardResultInfo;
}  // namespace protocol

// What the answers to the requests in net/api/Dungeon.cpp change in the player's state and in the current run.
namespace game {

// GiveBattleReward() gives the reward.
void ApplyInstanceDungeonFinish(bool isWin, const protocol::InstanceDungeonFinishResult& answer);
void ApplyInstanceDungeonReward(int stage, const Ref<protocol::RewardResultInfo>& reward);
void ApplyInstanceSelectItem(int itemID, const List<Ref<protocol::InstanceCharacterPlayInfo>>& affected);

// The prices in cash of the revives that the current run allows, used ones too.
List<std::int32_t> ReviveCosts();
void ApplyInstanceReviveCharacter(const List<Ref<protocol::InstanceCharacterPlayInfo>>& affected);

}  // namespace game
