#pragma once

// The game leaves out of a battle what its design data does not know. The bench tells the developer instead: each of
// these throws a DataError that says what is unknown.
namespace game {

void RequireSlot(int slot);
void RequireCharacter(int characterID);
void RequireLevel(int level);
void RequireGrade(int grade);
void RequireEquipment(int itemID);
void RequireHunt(int huntID);

}  // namespace game
