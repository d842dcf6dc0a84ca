#pragma once

#include <string>

#include "core/PList.h"
#include "standin/server/Turn.h"

namespace game::server {

// Makes an account that owns nothing and that nobody can log in to.
Account& MakeBlankAccount(const ServerTables& data, Transaction& records, const std::string& uid);

// Makes the account of a new player: what StartMaterials gives, a party of it, and what the scenario adds. Nobody
// can log in to an account with an empty id.
//
//   <key>Level</key><integer>5</integer>
//   <key>LastClearedStage</key><integer>10105</integer>
//   <key>Items</key><dict><key>4</key><integer>100000</integer></dict>
//   <key>Heroes</key><array><dict><key>ID</key><integer>101</integer> <key>Grade</key>...
//   <key>Level</key>...</dict></array>
//
// Throws DataError when an entry of "Heroes" has any other key, or a value that is no <integer>.
Account& MakeAccount(const ServerTables& data, Transaction& records, const std::string& id, const std::string& password,
                     const PList& scenario);

// Gives the player the main facility if it is missing, so that it always holds the others back. Each login does so.
void GiveMainFacility(Turn& turn);

// Everything that comes anew with each day, at the first login after the reset. An account's very first login
// also brings the welcome mails.
void BeginDay(Turn& turn);

}  // namespace game::server
