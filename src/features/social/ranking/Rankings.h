#pragma once

#include <cstdint>
#include <string>

#include "core/Ref.h"
#include "protocol/core/Player.h"
#include "protocol/growth/Ranking.h"

// The texts and rules that the ranking board and the first achievements share. A tower has the same number as a
// RankingType, as a DeckType and as a StageType.
namespace game {

constexpr int kTowerCount = 5;

// The ranking of the tower at this place among the tabs, from 0.
constexpr protocol::RankingType TowerRanking(int tower) {
  return static_cast<protocol::RankingType>(static_cast<int>(protocol::RankingType::InfiniteNormal) + tower);
}

// The party that plays for this ranking.
protocol::DeckType DeckTypeOf(protocol::RankingType type);
// The last stage that the player has cleared in this ranking, or 0.
std::int32_t OwnLastStage(protocol::RankingType type);

// "3-5" for the campaign, "Floor 2" for a tower, and "-" for a stage that the tables do not have.
std::string RankingStageText(protocol::RankingType type, std::int32_t stageID);
// "First on floor 10", with "-" in the place of the number for a stage that the tables do not have.
std::string FirstAchieveTitle(const protocol::RankingFirstAchieveInfo& achievement);

// Opens the card of a player with the party for this ranking. Does nothing for an empty record.
void ShowRankedPlayer(const Ref<protocol::PlayerInfo>& player, protocol::RankingType type);

}  // namespace game
