#pragma once

#include <string>

#include "protocol/core/Account.h"
#include "standin/server/Accounts.h"

namespace game::server {

// Who the player is on a sign-in platform: "4:name". Empty for a guest.
std::string PlatformName(const Ref<protocol::PlatformInfo>& info);
Ref<const Account> FindByPlatform(const Accounts& accounts, const std::string& name);

// Whether an account belongs to a sign-in, and the way into it.
protocol::PlatformCheckResultMessage CheckPlatform(const Accounts& accounts,
                                                   const protocol::PlatformCheckRequestMessage& request);
protocol::PlatformLoadAccountResultMessage LoadAccount(const Accounts& accounts,
                                                       const protocol::PlatformLoadAccountRequestMessage& request);

}  // namespace game::server
