#pragma once

#include <algorithm>

#include "core/Ref.h"
#include "player/ClientDataManager.h"

// What screens change in the player's state without an answer of the server.
namespace game {

// Lists that have no order of their own show the characters as they were sorted last.
template <class Order>
void SortCharacters(Order order) {
  std::ranges::sort(EditPlayer().TempCharacterInfos, order);
}

// Hearts are traded, and requests answered, in the order in which these lists were sorted last.
template <class Order>
void SortFriends(const Order& order) {
  order.Sort(EditPlayer().FriendPlayerInfos);
}
template <class Order>
void SortFriendRequests(const Order& order) {
  order.Sort(EditPlayer().FriendRequestList);
}

// Keeps an edited party on this device, in place of the one of its type.
void StoreParty(const Ref<protocol::DeckInfo>& deck, bool calculateCombatPower = false);

// The log of a battle that the server did not start.
void SetPlayLog(const Ref<protocol::PlayLogInfo>& log);

// Removes the player's expired mail, and returns whether there was any.
bool RemoveExpiredPosts();

// --- Before a login
void ForgetShops();
void ForgetCharacterShops();
// The next login is that of a guest.
void ForgetPlatform();
// Undoes the last platform sign-in.
void ReturnToFormerPlatform();

}  // namespace game
