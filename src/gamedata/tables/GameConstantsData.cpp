#include "gamedata/tables/GameConstantsData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void GameConstantsData::Read(Columns& in) {
  in("CampaignStageLimit", CampaignStageLimit);
  in("LastChapter", LastChapter);
  in("DailyRefreshTime", DailyRefreshTime);
  in("DefRateConstant", DefRateConstant);
  in("DefWeightConstant", DefWeightConstant);
  in("DefenseConstant", DefenseConstant);
  in("DmgRandom", DmgRandom);
  in("AttackRage", AttackRage);
  in("SkillAttackRage", SkillAttackRage);
  in("HitRage", HitRage);
  in("StrengthenMax", StrengthenMax);
  in("QuickAutoBattleMinute", QuickAutoBattleMinute);
  in("AutoBattleMaxTimeDefault", AutoBattleMaxTimeDefault);
  in("AutoBattleRewardUnitTime", AutoBattleRewardUnitTime);
  in("AutoBattleMaxMob", AutoBattleMaxMob);
  in("AutoBattleMobPopFrame", AutoBattleMobPopFrame);
  in("AutoBattleRewardBoxTime", AutoBattleRewardBoxTimes);
  in("BountyDailyEntry", BountyDailyEntry);
  in("BountyPrice", BountyPrice);
  in("DispatchResetPrice", DispatchResetPrice);
  in("DispatchFriendReward", DispatchFriendReward);
  in("InfinityDungeonClearLimit", InfinityDungeonClearLimit);
  in("SubCampaignCharacterSurvive", SubCampaignCharacterSurvive);
  in("SubCampaignStarThreshold", SubCampaignStarThreshold);
  in("MissionProgressThreshold", MissionProgressThreshold);
  in("MaxAccountLevel", MaxAccountLevel);
  CombatPower.Read(in, &StatInfo::CombatPower);
  in("AttPerCombat", AttPerCombat);
  in("DefPerCombat", DefPerCombat);
  in("HPPerCombat", HPPerCombat);
  in("MileageValue", MileageValue);
  in("MileageMax", MileageMax);
  in("PunchPassiveValue1", PunchPassiveValue1);
  in("PunchPassiveValue2", PunchPassiveValue2);
  in("CharacterInven", CharacterInven);
  in("CharacterInvenAdd", CharacterInvenAdd);
  in("CharacterInvenAddCash", CharacterInvenAddCash);
  in.Required("SyncCenterSlotPriceCard", SyncCenterSlotPriceCard);
  in.Required("SyncCenterSlotPriceDiamond", SyncCenterSlotPriceDiamond);
  in.Required("SyncCenterSlotCooldownTime", SyncCenterSlotCooldownTime);
  in.Required("SyncCenterSlotCooldownInitPrice", SyncCenterSlotCooldownInitPrice);
  in.Required("RareCharacterMaxGrade", RareCharacterMaxGrade);
  in("CharcterResetPrice", CharcterResetPrice);
  in("CharcterRevertPrice", CharcterRevertPrice);
  in("FormingPrice1", FormingPrice1);
  in("FormingPrice2", FormingPrice2);
  in("FormingPrice3", FormingPrice3);
  in("FormingPrice4", FormingPrice4);
  in("FormingPrice5", FormingPrice5);
  in.Required("FriendsRequestExpireTime", FriendsRequestExpireTime);
  in.Required("FriendsRequestMax", FriendsRequestMax);
  in.Required("FriendsReceiveMax", FriendsReceiveMax);
  in.Required("FriendsRequestDailyMax", FriendsRequestDailyMax);
  in.Required("FriendsLifeSendDailyMax", FriendsLifeSendDailyMax);
  in.Required("FriendsLifeReceiveDailyMax", FriendsLifeReceiveDailyMax);
  in.Required("FriendsLifeHoldMax", FriendsLifeHoldMax);
  in.Required("FriendsMax", FriendsMax);
  in.Required("FirstAchieveReward", FirstAchieveReward);
  in.Required("WarnPromoteSameCharacterGrade", WarnPromoteSameCharacterGrade);
  in.Required("GoodsListRefreshPrice", GoodsListRefreshPrice);
  in.Required("ChangeNicknamePrice", ChangeNicknamePrice);
  in.Required("RevertCharacterReturnItem1", RevertCharacterReturnItem1);
  in.Required("RevertCharacterReturnItem2", RevertCharacterReturnItem2);
  in.Required("RevertCharacterReturnItem3", RevertCharacterReturnItem3);
  in.Required("RevertCharacterReturnItem4", RevertCharacterReturnItem4);
  in("GuildRestrictionAccountLevel", GuildRestrictionAccountLevel);
  in("GuildCreatePrice", GuildCreatePrice);
  in("GuildJoinRequestExpireTime", GuildJoinRequestExpireTime);
  in("GuildJoinReceiveMax", GuildJoinReceiveMax);
  in("GuildJoinRequestDailyMax", GuildJoinRequestDailyMax);
  in("GuildNameChangePrice", GuildNameChangePrice);
  in("GuildJoinWaitTime", GuildJoinWaitTime);
  in("GuildMasterVacancyTime", GuildMasterVacancyTime);
  in("GuildBoardDailyMax", GuildBoardDailyMax);
  in("GuildBoardExpiredDay", GuildBoardExpiredDay);
  in("GuildContributionDailyMax", GuildContributionDailyMax);
  in("GuildPostDailyMax", GuildPostDailyMax);
  constexpr std::int32_t kPreset06 = 1006;
  FormingPriceDict = {{kPreset06, FormingPrice1},
                      {kPreset06 + 1, FormingPrice2},
                      {kPreset06 + 2, FormingPrice3},
                      {kPreset06 + 3, FormingPrice4},
                      {kPreset06 + 4, FormingPrice5}};
}

ADD_LOAD_STEPS(GameConstantsDataStorage);

}  // namespace game
