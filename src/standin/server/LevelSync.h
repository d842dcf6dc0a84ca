#pragma once

#include <string_view>

#include "standin/server/Turn.h"

// The leaders of the level-sync centre are the five characters who set its level; they cannot stand in a slot. Among
// characters of one level it depends on the order of events who leads, so the server keeps the list and changes it at
// the same moments as the client's LevelSyncManager does.
namespace game::server {

// Chooses the five strongest characters as leaders and frees their slots. Each login does so.
void ChooseSyncLeaders(Turn& turn);
// Makes a character a leader when its new level is above that of the weakest one.
void SyncAfterLevelUp(Turn& turn, const protocol::GameCharacterInfo& character);
// Frees the slot of a character that has left the roster or lost its levels, and replaces it if it was a leader.
void SyncAfterLoss(Turn& turn, std::string_view uid);
// Whether characters can still gain levels: the resonance has a cap.
bool IsAnyLevelLeft(const Turn& turn);
// Refuses a change of the own level of a character in a slot, and of every character once the resonance is unlocked.
void RequireOwnLevel(const Turn& turn, std::string_view uid);

}  // namespace game::server
