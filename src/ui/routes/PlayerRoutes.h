#pragma once

#include <cstdint>
#include <functional>

#include "core/List.h"
#include "core/Ref.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/Player.h"
#include "protocol/growth/Guild.h"

namespace game {

// Opens the popup with a player's profile card and one of that player's parties.
struct PlayerInfoRoute {
  Ref<protocol::PlayerInfo> Player;
  protocol::DeckType Deck = protocol::DeckType::Chapter;
  bool IsFriend = false;  // the popup offers to end the friendship
  // With a membership the popup offers what a guild's leader can do with this member.
  Ref<protocol::GuildUserInfo> GuildMember = {};
  std::function<void()> OnMemberChanged = {};  // runs when one of the leader's actions has succeeded
};

// Opens the list of the players who have won a stage or a tower's floor, each with a way to the battle's report. The
// two lists are those of the answer to Api().SendPlayLogRequest().
struct StagePlayersRoute {
  protocol::PlayType Type = protocol::PlayType::Chapter;
  std::int32_t StageID = 0;
  List<Ref<protocol::PlayLogInfo>> PlayLogs;
  List<Ref<protocol::PlayerInfo>> Players;
};

// Opens the same list for the players of a marker on the stage map, without battles.
struct ApproachedPlayersRoute {
  std::int32_t StageID = 0;
  List<Ref<protocol::PlayerInfo>> Players;
};

}  // namespace game
