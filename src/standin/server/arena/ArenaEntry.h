#pragma once

#include <cstdint>
#include <string_view>

#include "protocol/battle/Arena.h"

namespace game::server {

// What the server keeps of one player in one arena. It is encoded like Account, so a new field goes last.
struct ArenaEntry {
  static constexpr std::string_view kKind = "arena-entry";  // its key is "ArenaID/PlayerUID"

  Text PlayerUID{};
  Ref<protocol::ArenaInfo> Info{};  // score, free challenges, refreshes, offers and records, as the client is told them
  bool HasDefence{};
  bool IsDeleted{};       // like the account
  DateTime NextAttack{};  // by a simulated player
  bool WasAttacked{};     // likewise
  // The defences of those on whom the player may take revenge, as their profiles last showed them to the player.
  List<Ref<protocol::ArenaMatchingInfo>> RevengeTargets{};
  std::int32_t AttackerPlace{};  // of the next attacker among the simulated players, of whom the weakest has 0
};

}  // namespace game::server
