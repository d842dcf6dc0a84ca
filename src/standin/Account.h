#pragma once

#include "protocol/core/Login.h"
#include "protocol/core/Post.h"
#include "protocol/growth/Dispatch.h"
#include "protocol/growth/Shop.h"

namespace game {

// All that the server knows of one player. The data file holds it as the wire would: the place of a field is its
// number, so none is ever moved or removed.
struct Account {
  Text ID{};  // what the player logs in with
  Text Password{};
  Ref<protocol::UserLoginResultMessage> Player{};  // as the next login tells it
  std::int32_t RequestNum{};                       // of the last request that was answered
  bool IsSessionDropped{};
  Bytes LastRequest{};  // asked again, it gets the same answer
  Bytes LastAnswer{};
  std::int32_t LastUid{};                        // of characters, equipment, mails ...
  Ref<protocol::PlayLogInfo> Battle{};           // started and not finished
  List<Ref<protocol::PlayLogInfo>> Victories{};  // the last one of each stage
  Ref<protocol::DispatchInfo> Dispatch{};
  List<Ref<protocol::PostInfo>> Mails{};
  List<Ref<protocol::ShopInfo>> Shops{};
  List<Text> Coupons{};  // used ones
  List<Ref<protocol::PlatformInfo>> Platforms{};
  List<Ref<protocol::FriendRelationshipInfo>> Friends{};
  List<Ref<protocol::FriendRequestInfo>> FriendRequests{};  // received
};

}  // namespace game
