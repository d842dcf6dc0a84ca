/*
 * Lists the character shops, buys from them and claims mileage rewards. CharacterShopID ties the
 * messages together: it arrives in CharacterShopInfo and goes back in the buy and shop mileage
 * requests. MileageRewardReqeust stands apart, with a MileageID and message ids in the 1200s.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

// Currency is 0, so a BuyType left at its zero default asks for Currency.
#define CHARACTER_SHOP_BUY_TYPE_MEMBERS(MEMBER) \
  MEMBER(Currency, 0)                           \
  MEMBER(SubCurrency, 1)
PROTOCOL_ENUM(CharacterShopBuyType, CHARACTER_SHOP_BUY_TYPE_MEMBERS)

struct CharacterShopBonusInfo {
  List<std::int32_t> BonusCharacterList{};
};

struct CharacterShopInfo {
  std::int32_t CharacterShopID{};
  Ref<CharacterShopBonusInfo> BonusInfo{};
  DateTime ExpireTime{};
  std::int32_t BuyTenCount{};
};

// Keyed by shop, so two shops have two separate counts.
struct CharacterShopMileageInfo {
  std::int32_t CharacterShopID{};
  std::int32_t Count{};
};

struct CharacterShopInfoRequest {
  static constexpr MessageType kMessageType{1001};
  using Result = struct CharacterShopInfoResult;
};

struct CharacterShopInfoResult {
  static constexpr MessageType kMessageType{1002};
  List<Ref<CharacterShopInfo>> ShopList{};
};

struct CharacterShopBuyRequest {
  static constexpr MessageType kMessageType{1003};
  using Result = struct CharacterShopBuyResult;
  std::int32_t CharacterShopID{};
  CharacterShopBuyType BuyType{};
  // A flag, not a quantity: a request can't ask for a purchase of three, for example.
  bool IsTen{};
  // Separate from BuyType, which has no value for ads.
  bool IsAD{};
};

struct CharacterShopBuyResult {
  static constexpr MessageType kMessageType{1004};
  Ref<RewardResultInfo> RewardResult{};
};

struct CharacterShopMileageRewardRequest {
  static constexpr MessageType kMessageType{1005};
  using Result = struct CharacterShopMileageRewardResult;
  std::int32_t CharacterShopID{};
};

struct CharacterShopMileageRewardResult {
  static constexpr MessageType kMessageType{1006};
  Ref<RewardResultInfo> RewardResult{};
};

struct MileageRewardReqeust {
  static constexpr MessageType kMessageType{1201};
  using Result = struct MileageRewardResult;
  std::int32_t MileageID{};
};

struct MileageRewardResult {
  static constexpr MessageType kMessageType{1202};
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
