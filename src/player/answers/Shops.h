#pragma once

#include "core/List.h"
#include "core/Ref.h"

namespace protocol {
struct CharacterShopBuyRequest;
struct RewardResultInfo;
struct ShopInfo;
}  // namespace protocol

// What the answers to the requests in net/api/Shops.cpp change in the player's state.
namespace game {

void ApplyCharacterShopBuy(const protocol::CharacterShopBuyRequest& request,
                           const Ref<protocol::RewardResultInfo>& reward);
void ApplyCharacterShopMileageReward(int shopID, const Ref<protocol::RewardResultInfo>& reward);
void ApplyMileageReward(int mileageID, const Ref<protocol::RewardResultInfo>& reward);
// The goods of one shop were drawn anew, for a fee.
void ApplyRefreshShopInfo(int shopID, const List<Ref<protocol::ShopInfo>>& shops);
void ApplyShopBuy(int shopID, int slot, const Ref<protocol::RewardResultInfo>& reward);
void ApplyEncyclopediaReward(int characterDataID, const Ref<protocol::RewardResultInfo>& reward);
// The bonuses of the collection's new level count when its popup opens.
void ApplyEncyclopediaLevel();

}  // namespace game
