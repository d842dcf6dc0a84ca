#pragma once

#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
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
  static constexpr auto kMessageType = MessageType::kShopInfoRequest;
  using Result = struct ShopInfoResult;
  std::int32_t ShopID{};  // 0: every shop
  bool IsRefresh{};
};

struct ShopInfoResult {
  static constexpr auto kMessageType = MessageType::kShopInfoResult;
  List<Ref<ShopInfo>> ShopList{};
};

struct ShopBuyRequest {
  static constexpr auto kMessageType = MessageType::kShopBuyRequest;
  using Result = struct ShopBuyResult;
  std::int32_t ShopID{};
  std::int32_t Slot{};
};

struct ShopBuyResult {
  static constexpr auto kMessageType = MessageType::kShopBuyResult;
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
