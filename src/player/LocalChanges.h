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

// Keeps an edited party until the next login, in place of the one of its type.
void StoreParty(const Ref<protocol::DeckInfo>& deck, bool calculateCombatPower = false);

// The log of a battle that the server did not start.
void SetPlayLog(const Ref<protocol::PlayLogInfo>& log);
// Writes into the log of the battle in progress whether the player has won, and returns the log.
const Ref<protocol::PlayLogInfo>& FinishedPlayLog(bool isWin);

// Removes the player's expired mail, and returns whether there was any.
bool RemoveExpiredPosts();

// --- Counts of the day
// Each starts over when a daily reset has passed since its last check. Screens see to that before they read one.
void RefreshDailyResetCountInfo(protocol::CountInfo& countInfo);
void RefreshBountyInfoCount();
void RefreshInfiniteDungeonTicket();
void RefreshFriendsInfos();

// --- The party being formed, whose characters are marked with IsEquip and EquipIndex
void InitAllTempCharacterEquip();
// Places a saved deck's characters into it; partyList holds those already placed.
void UpdateEquipState(protocol::DeckType deckType, List<Ref<TempCharacterInfo>>& partyList, bool isPreset);
void UpdateInstanceEquipState(protocol::DeckType deckType);

// --- At every entry to the main scene
void ForgetCharacterShops();

// --- Before a login
void ForgetShops();
// The next login is that of a guest.
void ForgetPlatform();
// Undoes the last platform sign-in.
void ReturnToFormerPlatform();

}  // namespace game
