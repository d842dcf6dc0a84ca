#pragma once

#include "gamedata/Enums.h"

// There are five towers: one for each realm, and the common one, whose realm is None. A tower's number is the same as a
// stage type, a deck type and a ranking type.
namespace game {

constexpr bool IsTower(StageType type) { return type >= StageType::kInfinite && type <= StageType::kOutlaw; }

constexpr StageType TowerOf(RealmType realm) {
  return static_cast<StageType>(static_cast<int>(StageType::kInfinite) + static_cast<int>(realm));
}

// None for the common tower, and for a stage that is no tower's.
constexpr RealmType RealmOfTower(StageType type) {
  if (!IsTower(type)) return RealmType::None;
  return static_cast<RealmType>(static_cast<int>(type) - static_cast<int>(StageType::kInfinite));
}

// The tower of a realm lets only that realm's characters in. Any other stage admits all.
constexpr bool AdmitsRealm(StageType type, RealmType realm) {
  return RealmOfTower(type) == RealmType::None || RealmOfTower(type) == realm;
}

}  // namespace game
