#pragma once

#include <string_view>

namespace game {

// The friends' popup notes under this key when it has last shown the requests, and their badge reads it.
inline constexpr std::string_view kFriendRequestsSeenKey = "m_kRequestTimekey";

}  // namespace game
