#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Records.h"

namespace protocol {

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

struct CharacterShopMileageInfo {
  std::int32_t CharacterShopID{};
  std::int32_t Count{};
};

struct CharacterShopInfoRequest {
  static constexpr auto kMessageType = MessageType::kCharacterShopInfoRequest;
  using Result = struct CharacterShopInfoResult;
};

struct CharacterShopInfoResult {
  static constexpr auto kMessageType = MessageType::kCharacterShopInfoResult;
  List<Ref<CharacterShopInfo>> ShopList{};
};

struct CharacterShopBuyRequest {
  static constexpr auto kMessageType = MessageType::kCharacterShopBuyRequest;
  using Result = struct CharacterShopBuyResult;
  std::int32_t CharacterShopID{};
  CharacterShopBuyType BuyType{};
  bool IsTen{};
  bool IsAD{};
};

struct CharacterShopBuyResult {
  static constexpr auto kMessageType = MessageType::kCharacterShopBuyResult;
  Ref<RewardResultInfo> RewardResult{};
};

struct CharacterShopMileageRewardRequest {
  static constexpr auto kMessageType = MessageType::kCharacterShopMileageRewardRequest;
  using Result = struct CharacterShopMileageRewardResult;
  std::int32_t CharacterShopID{};
};

struct CharacterShopMileageRewardResult {
  static constexpr auto kMessageType = MessageType::kCharacterShopMileageRewardResult;
  Ref<RewardResultInfo> RewardResult{};
};

struct MileageRewardReqeust {
  static constexpr auto kMessageType = MessageType::kMileageRewardReqeust;
  using Result = struct MileageRewardResult;
  std::int32_t MileageID{};
};

struct MileageRewardResult {
  static constexpr auto kMessageType = MessageType::kMileageRewardResult;
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
