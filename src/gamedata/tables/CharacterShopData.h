#pragma once

#include <cstdint>

#include "core/DateTime.h"
#include "gamedata/Table.h"

namespace game {

struct CharacterShopData {
  std::int32_t ID = 0;       // also that of its ShopInfoData
  std::int32_t Package = 0;  // the characters that can be pulled
  std::int32_t Ceiling = 0;
  std::int32_t CurrencyID = 0;
  std::int32_t CurrencyCount = 0;  // price of one pull
  std::int32_t SubCurrencyID = 0;  // ticket that can pay instead; 0 none
  std::int32_t SubCurrencyCount = 0;
  float Consecutive10Sale = 0;         // discount of ten pulls
  std::int32_t PickupCharacterID = 0;  // the featured one
  std::int32_t MileageCeiling = 0;     // pulls that fill the mileage
  std::int32_t MileagePackageID = 0;
  DateTime StartTime;
  DateTime EndTime;
  std::int32_t ReplaceTimeDuration = 0;
  std::int32_t RateBonusGrade = 0;
  std::int32_t RateBonusRealm = 0;
  std::int32_t MinCount = 0;  // until the player has met this many characters, only new ones are drawn
  std::int32_t MaxCount = 0;
  float RateBonus = 0;

  void Read(Columns& in);
};

class CharacterShopDataStorage : public Table<CharacterShopData> {
 public:
  static constexpr TableSource kSource{"CharacterShopData", ""};

  Row<CharacterShopData> GetCharacterShopData(std::int32_t id) const { return Find(id); }
  const Dict& CharacterShopDataDict() const { return m_rows; }
};

}  // namespace game
