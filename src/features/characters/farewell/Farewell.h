#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "model/Item.h"
#include "model/TempCharacterInfo.h"
#include "protocol/core/Records.h"

// The rules of the farewell house: who can be dismissed, reset or reverted, and what comes back.
namespace game {

List<Ref<TempCharacterInfo>> DismissCandidates();
// The highest level comes first.
List<Ref<TempCharacterInfo>> ResetCandidates();
// The spare copies without levels, kind by kind. Also sorts the player's characters by grade.
List<Ref<TempCharacterInfo>> RevertCandidates();

// What the levels from startLevel to endLevel cost, each item at the place where it is first needed.
List<Ref<protocol::ItemInfo>> CalculateCharacterLevelUpResource(int startLevel, int endLevel);
// The costs of the character's levels, then its equipment.
List<Ref<Item>> ResetReturnOf(const TempCharacterInfo& character);
// Copies of the character and items of its realm, as the server will give them.
Ref<protocol::RewardResultInfo> RevertPreviewOf(const TempCharacterInfo& character);

}  // namespace game
