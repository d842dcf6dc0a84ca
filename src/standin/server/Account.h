#pragma once

#include <string_view>

#include "protocol/Codec.h"
#include "protocol/core/Login.h"
#include "protocol/core/Post.h"
#include "protocol/growth/Dispatch.h"
#include "protocol/growth/Shop.h"

namespace game::server {

// All that the server knows of one player. The Store holds it as the wire would: the place of a field is its
// number, so a field is never moved or removed, and a new one goes last.
struct Account {
  static constexpr std::string_view kKind = "account";  // its key is Player->UID

  Text ID{};  // what the player logs in with
  Text Password{};
  Ref<protocol::UserLoginResultMessage> Player{};  // as the next login tells it

  // The conversation: the last request that was answered, and how. Asked again, it gets the same answer.
  std::int32_t RequestNum{};
  Bytes LastRequest{};
  Bytes LastAnswer{};
  bool IsSessionDropped{};
  bool IsDeleted{};

  std::int32_t LastUid{};                        // of characters, equipment, mails ...
  List<Ref<protocol::PlayLogInfo>> Battles{};    // started, not finished
  List<Ref<protocol::PlayLogInfo>> Victories{};  // the latest ones
  List<std::int32_t> ClaimedMissions{};          // daily ones until the next day, and so on
  Ref<protocol::DispatchInfo> Dispatch{};
  List<Ref<protocol::PostInfo>> Mails{};
  List<Ref<protocol::ShopInfo>> Shops{};
  List<Text> Coupons{};                                         // used ones
  List<Text> Platforms{};                                       // sign-ins that lead here, "4:name"
  List<Ref<protocol::FriendRelationshipInfo>> Friends{};        // the player's side of each friendship
  List<Ref<protocol::FriendRequestInfo>> FriendRequests{};      // received
  List<Ref<protocol::RankingFirstAchieveInfo>> Milestones{};    // those that nobody had reached before
  List<Ref<protocol::RankingFirstAchieveInfo>> LatestClears{};  // one for each ranking
};

}  // namespace game::server

namespace protocol {
PROTOCOL_CODEC_ELSEWHERE(game::server::Account)
}  // namespace protocol
