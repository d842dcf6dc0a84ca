#pragma once

#include <cstdint>

// The rules for a player's nickname, which the screens and the game server both follow.
namespace game {

inline constexpr int kShortestNickname = 2;
inline constexpr int kLongestNickname = 10;

// The game asks for a nickname right after this stage.
inline constexpr std::int32_t kNicknameStage = 10107;

// The answer to that question is a request like any other change, so the first change at that stage is free wherever
// the player makes it.
constexpr bool IsNicknameChangeFree(std::int32_t lastClearedStage, int changeCount) {
  return lastClearedStage == kNicknameStage && changeCount == 0;
}

// Changes before the question are left out of the count, so that they do not use up the free one.
constexpr bool IsNicknameChangeCounted(std::int32_t lastClearedStage) { return lastClearedStage >= kNicknameStage; }

}  // namespace game
