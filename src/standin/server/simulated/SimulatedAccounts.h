#pragma once

#include "standin/server/Store.h"

namespace game::server {

// Makes an account for each row of SimulatedPlayerData that has none in the store yet, and adds their guilds.
// Throws DataError for a row that names what the design data lacks, and when the accounts cannot be stored.
void AddSimulatedAccounts(const ServerTables& data, Store& store);

}  // namespace game::server
