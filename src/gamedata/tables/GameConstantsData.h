#pragma once

#include <cstdint>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "gamedata/Stats.h"
#include "gamedata/Table.h"

namespace game {

struct GameConstantsData {
  std::int32_t CampaignStageLimit = 0;  // where the campaign ends for now
  std::int32_t LastChapter = 0;
  std::int32_t DailyRefreshTime = 0;  // hour of the day, UTC
  std::int32_t DefRateConstant = 0;
  float DefWeightConstant = 0;
  float DefenseConstant = 0;
  float DmgRandom = 0;  // a hit is worth 1 - DmgRandom to 1 + DmgRandom of its damage
  std::int32_t AttackRage = 0;
  std::int32_t SkillAttackRage = 0;
  std::int32_t HitRage = 0;  // rage gained by being hit
  std::int32_t StrengthenMax = 0;
  std::int32_t QuickAutoBattleMinute = 0;
  std::int32_t AutoBattleMaxTimeDefault = 0;  // minutes that idle rewards pile up
  std::int32_t AutoBattleRewardUnitTime = 0;
  std::int32_t AutoBattleMaxMob = 0;       // enemies at once
  std::int32_t AutoBattleMobPopFrame = 0;  // frames between two enemies; 0 or less: none come
  List<std::int32_t>
      AutoBattleRewardBoxTimes;           // minutes, rising: how full the box looks; the column has no s at its end
  std::int32_t BountyDailyEntry = 0;      // tickets a day
  List<std::int32_t> BountyPrice;         // of each purchase of the day
  List<std::int32_t> DispatchResetPrice;  // of each reset of the day
  std::int32_t DispatchFriendReward = 0;
  std::int32_t InfinityDungeonClearLimit = 0;      // tickets a day
  List<std::int32_t> SubCampaignCharacterSurvive;  // survivors needed for each star
  List<std::int32_t> SubCampaignStarThreshold;     // stars for each reward
  List<std::int32_t> MissionProgressThreshold;     // points for each box, rising
  std::int32_t MaxAccountLevel = 0;
  StatValues CombatPower;  // what 1 of each stat is worth
  float AttPerCombat = 0;
  float DefPerCombat = 0;
  float HPPerCombat = 0;
  std::int32_t MileageValue = 0;
  std::int32_t MileageMax = 0;
  float PunchPassiveValue1 = 0;
  std::int32_t PunchPassiveValue2 = 0;  // a divisor; may be 0
  std::int32_t CharacterInven = 0;
  std::int32_t CharacterInvenAdd = 0;
  std::int32_t CharacterInvenAddCash = 0;
  std::int32_t SyncCenterSlotPriceCard = 0;
  std::int32_t SyncCenterSlotPriceDiamond = 0;
  std::int32_t SyncCenterSlotCooldownTime = 0;  // minutes
  std::int32_t SyncCenterSlotCooldownInitPrice = 0;
  std::int32_t RareCharacterMaxGrade = 0;  // of characters born with grade 2
  std::int32_t CharcterResetPrice = 0;
  std::int32_t CharcterRevertPrice = 0;
  std::int32_t FormingPrice1 = 0;  // of the party presets 6 to 10
  std::int32_t FormingPrice2 = 0;
  std::int32_t FormingPrice3 = 0;
  std::int32_t FormingPrice4 = 0;
  std::int32_t FormingPrice5 = 0;
  std::int32_t FriendsRequestExpireTime = 0;
  std::int32_t FriendsRequestMax = 0;
  std::int32_t FriendsReceiveMax = 0;
  std::int32_t FriendsRequestDailyMax = 0;
  std::int32_t FriendsLifeSendDailyMax = 0;
  std::int32_t FriendsLifeReceiveDailyMax = 0;
  std::int32_t FriendsLifeHoldMax = 0;
  std::int32_t FriendsMax = 0;
  std::int32_t FirstAchieveReward = 0;  // cash
  std::int32_t WarnPromoteSameCharacterGrade = 0;
  std::int32_t GoodsListRefreshPrice = 0;
  std::int32_t ChangeNicknamePrice = 0;
  std::int32_t RevertCharacterReturnItem1 = 0;  // item of realm 1; the others follow it
  std::int32_t RevertCharacterReturnItem2 = 0;
  std::int32_t RevertCharacterReturnItem3 = 0;
  std::int32_t RevertCharacterReturnItem4 = 0;
  List<std::int32_t> GuildRestrictionAccountLevel;  // levels that a guild may ask for
  std::int32_t GuildCreatePrice = 0;
  std::int32_t GuildJoinRequestExpireTime = 0;
  std::int32_t GuildJoinReceiveMax = 0;
  std::int32_t GuildJoinRequestDailyMax = 0;
  std::int32_t GuildNameChangePrice = 0;
  std::int32_t GuildJoinWaitTime = 0;  // hours
  std::int32_t GuildMasterVacancyTime = 0;
  std::int32_t GuildBoardDailyMax = 0;
  std::int32_t GuildBoardExpiredDay = 0;  // days
  std::int32_t GuildContributionDailyMax = 0;
  std::int32_t GuildPostDailyMax = 0;
  OrderedMap<std::int32_t, std::int32_t> FormingPriceDict;  // deck type of a party preset to its price

  void Read(Columns& in);
};

// One record in place of rows.
class GameConstantsDataStorage : public LogicDataStorageBase {
 public:
  static constexpr TableSource kSource{"GameConstants", ""};

  const game::GameConstantsData& GameConstantsData() const { return m_data; }
  std::size_t Size() const override { return 1; }

 protected:
  void ReadList(Columns& list) override { m_data.Read(list); }
  void ReadRow(std::int32_t, Columns&) override {}

 private:
  game::GameConstantsData m_data;
};

}  // namespace game
