#pragma once

#include <filesystem>

#include "protocol/battle/PlayLog.h"

namespace game {

// Reads a logged battle into the User log of the result. The file's first line names the columns, such as
// "User.Player.Deck.0.Position", and its second line holds their values; commas separate both. Of each side it reads 5
// characters, 20 pieces of equipment and 4 perks at most, and of the battle 100 manual skills.
// Throws DataError with the file's name and the column, also for what the design data does not know.
protocol::ValidationLogInfo ParseValidationLogInfoCSV(const std::filesystem::path& file);

}  // namespace game
