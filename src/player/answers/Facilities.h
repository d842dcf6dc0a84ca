#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "core/Text.h"
#include "protocol/battle/Deck.h"
#include "protocol/growth/Facility.h"

namespace protocol {
struct DispatchFinishResult;
struct DispatchInfo;
struct DispatchMissionInfo;
}  // namespace protocol

// What the answers to the requests in net/api/Facilities.cpp change in the player's state.
namespace game {

void ApplyFacilityLevelUp(protocol::FacilityType facilityType);
void ApplyFacilityPerkLevelUp(protocol::FacilityType facilityType, int perkType);
void ApplyDispatchInfo(bool isReset, const Ref<protocol::DispatchInfo>& info);
void ApplyDispatchStart(const List<Ref<protocol::DispatchMissionInfo>>& missions);
void ApplyDispatchFinish(const List<Text>& missionUIDs, const protocol::DispatchFinishResult& answer);
void ApplyDeckUnlock(protocol::DeckType deckType);

}  // namespace game
