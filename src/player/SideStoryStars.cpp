/*
 * Hands the star rules the game constants from Player(), which must therefore exist.
 */
#include "player/SideStoryStars.h"

#include "player/ClientDataManager.h"

namespace game {

int StarsFor(int survivors) { return StarsFor(Player().GameConstants(), survivors); }

int StarsOfBattle(const protocol::PlayLogInfo& log) { return StarsOfBattle(Player().GameConstants(), log); }

}  // namespace game
