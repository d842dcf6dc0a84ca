#pragma once

#include <string_view>

#include "engine/Task.h"

// What the tutorial needs of screens in other areas, which it may not include. A screen or widget derives from one of
// these classes beside its own base; the tutorial finds it by dynamic_cast. What screens tell the tutorial is in
// Story.h.
namespace game {

// A facility's button, which a lesson unlocks before the player's eyes.
class TutorialFacility {
 public:
  virtual ~TutorialFacility() = default;
  // Plays the unlock animation, with touch blocked. The lesson goes on when the task ends.
  virtual engine::Task StartUnlockFacilityTutorial() = 0;
};

// The dungeon's map, whose last slot a lesson points at before it returns to the player's own.
class TutorialDungeonMap {
 public:
  virtual ~TutorialDungeonMap() = default;
  virtual void MoveScrollLastStage() = 0;
  virtual void MoveScrollCurrentStage() = 0;
};

// The battle's status button has this name while it starts the skill lesson, whose first step finds it by that.
inline constexpr std::string_view kReadySkillName = "ReadySkill";

// While a lesson shows, the promotion tab lists the copies of this character first and gives their entries this name,
// numbered from 0, so that the lesson's paths find them.
inline constexpr int kStrengthenChracterID = 54;
inline constexpr std::string_view kStrengthenCharacterName = "StrengthenTutorial_{0}";

}  // namespace game
