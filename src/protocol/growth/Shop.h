/*
 * Wire records for looking at shops and buying from them. A ShopInfo holds its slots, and a
 * purchase names only the shop and the slot; the request carries no price.
 */
#pragma once

#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

struct ShopSlotInfo {
  std::int32_t Slot{};
  Ref<RewardInfo> Reward{};
  float SaleRate{};          // share taken off the price
  std::int32_t PriceType{};  // item that pays
  std::int32_t Price{};
  std::int32_t BuyCount{};
};

struct ShopInfo {
  std::int32_t ShopID{};
  List<Ref<ShopSlotInfo>> SlotList{};
  DateTime ExpireTime{};
  std::int32_t RefreshCount{};
};

struct ShopInfoRequest {
  static constexpr MessageType kMessageType{1101};
  using Result = struct ShopInfoResult;
  std::int32_t ShopID{};  // 0: every shop
  bool IsRefresh{};
};

// The reply is a list even when the request named a single shop, since ShopID 0 asks for all of
// them.
struct ShopInfoResult {
  static constexpr MessageType kMessageType{1102};
  List<Ref<ShopInfo>> ShopList{};
};

struct ShopBuyRequest {
  static constexpr MessageType kMessageType{1103};
  using Result = struct ShopBuyResult;
  std::int32_t ShopID{};
  std::int32_t Slot{};
};

struct ShopBuyResult {
  static constexpr MessageType kMessageType{1104};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
