#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "model/Item.h"
#include "model/TempCharacterInfo.h"
#include "protocol/core/Records.h"

// The rules of the farewell house: who can be dismissed, reset or reverted, and what comes back.
namespace game {

List<Ref<TempCharacterInfo>> DismissCandidates();
// The characters whose levels can be taken back, the highest level first.
List<Ref<TempCharacterInfo>> ResetCandidates();
// The spare copies without levels, whose grades can be taken back, one kind after another.
List<Ref<TempCharacterInfo>> RevertCandidates();

// What the levels from startLevel to endLevel cost, each item at the place where it is first needed.
List<Ref<protocol::ItemInfo>> CalculateCharacterLevelUpResource(int startLevel, int endLevel);
// What a level reset gives back: the costs of the levels, then the equipment.
List<Ref<Item>> ResetReturnOf(const TempCharacterInfo& character);
// What a grade revert gives back: copies of the character, and items of its realm.
Ref<protocol::RewardResultInfo> RevertPreviewOf(const TempCharacterInfo& character);

}  // namespace game
