#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "core/DateTime.h"
#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Ref.h"
#include "core/Signal.h"
#include "core/Singleton.h"
#include "core/Text.h"
#include "gamedata/Enums.h"
#include "model/Item.h"
#include "model/ModelServices.h"
#include "model/TempCharacterInfo.h"
#include "protocol/core/Platform.h"
#include "protocol/core/Records.h"

namespace protocol {
enum class ADType : std::int32_t;
enum class DeckType : std::int32_t;
enum class MissionType : std::int32_t;
enum class OptionType : std::int32_t;
enum class RankingType : std::int32_t;
struct ADCountInfo;
struct AttendanceInfo;
struct BountyInfo;
struct CharacterShopInfo;
struct CharacterShopMileageInfo;
struct DeckInfo;
struct DispatchInfo;
struct EncyclopediaCharacterInfo;
struct EncyclopediaInfo;
struct EventInfo;
struct FacilityInfo;
struct FriendRelationshipInfo;
struct GuildUserInfo;
struct InfiniteDungeonInfo;
struct InstanceDungeonInfo;
struct LifeSendInfo;
struct MissionGroupInfo;
struct MissionInfo;
struct MissionPointInfo;
struct OptionInfo;
struct PassInfo;
struct PlayLogInfo;
struct PlayerInfo;
struct PostInfo;
struct RankingFirstAchieveInfo;
struct RankingInfo;
struct ShopInfo;
struct SubCampaignChapterInfo;
struct SyncCenterResonatingLevelInfo;
struct SyncCenterSlotInfo;
struct TrainingSlotInfo;
struct UserLoginResultMessage;
}  // namespace protocol

namespace game {

struct CharacterEncExpData;
struct GameConstantsData;

// The state in a bounty's list of stages.
enum class BountyStageState { kCleared = 0, kTryAble = 1, kLock = 2 };

// The tabs of the main screen. GoodsChanged names the one whose badge may have changed.
enum class BottomToggleType { kCharacter = 0, kContents = 1, kCampaign = 2, kVoziv = 3, kShop = 4 };

// The client's copy of the player. The server is the authority: a login fills it, every successful answer changes it,
// and every screen reads it through Player(). It holds the records that the answers carried, not copies of them, except
// for a reward's items.
//
// The lists of the shops are optional: empty is an answer, absent means that nobody has asked yet.
class ClientDataManager : public TMonoSingleton<ClientDataManager> {
 public:
  static constexpr float kFastSpeedTimescale = 1.5F;
  static constexpr float kNormalTimescale = 1.0F;

  ~ClientDataManager() override;

  // --- The account
  bool IsLoggedIn = false;  // from the end of the first login on; set by whoever ran it
  Ref<protocol::PlatformInfo> PlatformInfo = MakeRef<protocol::PlatformInfo>();
  Ref<protocol::PlatformInfo> PrePlatformInfo;  // before the last platform sign-in
  std::string LastSessionKey;                   // presented by a re-login
  DateTime JoinDate;
  std::string UserUID;
  std::string Nickname;
  int NicknameChangeCount = 0;
  std::string CSID;          // the code by which others and the support find the player
  std::string ProfileImage;  // a portrait's id
  bool ProfilePrivate = false;
  DateTime ProfileChangeAvailableTime;
  int Level = 0;  // of the account
  int VipLevel = 0;
  int ServerIndex = 0;
  List<Ref<protocol::OptionInfo>> OptionInfos;

  // --- Goods and characters
  List<Ref<Item>> Items;                    // currencies too, in order of arrival
  OrderedMap<int, Ref<Item>> PrimaryItems;  // those of Items with ids 1 to 5
  List<Ref<TempCharacterInfo>> TempCharacterInfos;
  int CharacterInven = 0;  // how many characters the player may own
  // By uid, the level that the server has confirmed last.
  OrderedMap<std::string, int> LastCheckedCharacterLevelDict;
  mutable float TotalPower = 0;  // of all characters, as UpdateTotalPower() has found it last
  List<Ref<protocol::DeckInfo>> DeckList;
  List<Ref<protocol::TrainingSlotInfo>> TrainingSlotList;

  // --- Battles and progress
  int CurrentChapter = 0;
  int CurrentStageNum = 0;  // the next one to play, from 1
  int LastClearedStage = 0;
  Ref<protocol::PlayLogInfo> PlayLog;  // of the battle in progress
  DateTime LastAutoBattleRewardClaimTime;
  Ref<protocol::CountInfo> AutoBattleQuickCountInfo;
  // What the account's new levels gave, until its screen has shown it.
  List<Ref<protocol::RewardResultInfo>> LevelUpRewards;

  // --- Contents
  Ref<protocol::DispatchInfo> DispatchInfo;
  List<std::string> DispatchCharacters;  // uids of those who are out
  Ref<protocol::BountyInfo> BountyInfo;
  List<Ref<protocol::SubCampaignChapterInfo>> SubCampaignChapterInfoList;
  Ref<protocol::InfiniteDungeonInfo> InfiniteDungeonInfo;
  List<Ref<protocol::InstanceDungeonInfo>> InstanceDungeonList;
  List<Ref<protocol::FacilityInfo>> FacilityList;
  Ref<protocol::EncyclopediaInfo> EncyclopediaInfo;
  int ExpEncyclopedia = 0;  // gained by the last claim, for the screen that shows it
  bool IsEncyclopediaLevelUp = false;
  BuffAmounts EncyclopediaBuffValueDict;
  List<Ref<protocol::SyncCenterSlotInfo>> LevelSyncList;
  int SyncCenterCardUnlcokCount = 0;
  int SyncCenterCashUnlockCount = 0;
  Ref<protocol::SyncCenterResonatingLevelInfo> ResonatingLevelInfo;

  // --- Missions, passes, shops
  List<Ref<protocol::MissionGroupInfo>> MissionGroupInfoList;
  List<Ref<protocol::AttendanceInfo>> AttendanceList;
  List<Ref<protocol::PassInfo>> PassList;
  List<Ref<protocol::EventInfo>> EventList;
  List<std::int32_t> ReceivedMileageReward;
  std::optional<List<Ref<protocol::CharacterShopInfo>>> CharacterShopList;
  List<Ref<protocol::CharacterShopMileageInfo>> CharacterShopMileageList;
  std::optional<List<Ref<protocol::ShopInfo>>> ShopList;
  List<Ref<protocol::PostInfo>> PostInfos;
  List<Ref<protocol::ADCountInfo>> ADCountInfos;

  // --- Other players
  List<Ref<protocol::PlayerInfo>> FriendPlayerInfos;
  List<Ref<protocol::FriendRelationshipInfo>> FriendRelationshipInfos;
  List<Ref<protocol::PlayerInfo>> FriendRecommendList;
  List<Ref<protocol::PlayerInfo>> FriendRequestList;
  List<Ref<protocol::PlayerInfo>> PlayerInfoAddRequests;
  Ref<protocol::LifeSendInfo> LifeSendInfo;
  Ref<protocol::CountInfo> FriendRequestCountInfo;
  Ref<protocol::CountInfo> LifeReceiveCountInfo;
  List<Ref<protocol::RankingFirstAchieveInfo>> RankingFirstAchieveRewardRecevedList;
  List<Ref<protocol::RankingFirstAchieveInfo>> RankingFirstAchieveInfoList;
  List<Ref<protocol::PlayerInfo>> RankingFirstPlayerList;
  OrderedMap<protocol::RankingType, List<Ref<protocol::RankingFirstAchieveInfo>>> RankingFirstAchieveInfoDict;
  OrderedMap<protocol::RankingType, List<Ref<protocol::RankingInfo>>> RankingInfoDict;
  OrderedMap<protocol::RankingType, List<Ref<protocol::PlayerInfo>>> RankingPlayerDict;
  Ref<protocol::GuildUserInfo> GuildUserInfo;
  Ref<protocol::CountInfo> GuildJoinRequestCountInfo;
  std::string GuildName;
  int GuildEmblemIndex = 0;

  // --- For whoever shows it. Whoever may read the player may also listen.
  mutable Signal<bool> CurrencyChanged;  // with the effect of a gain, or without
  mutable Signal<> CurrencySpent;        // has a sound
  mutable Signal<BottomToggleType> GoodsChanged;
  mutable Signal<> MissionsChanged;
  mutable Signal<> ProfileChanged;  // the name or the portrait

  // Takes over the whole account as the server has it, and the server's clock. The session and what the device
  // remembers of the account are the network client's.
  void ApplyLogin(const protocol::UserLoginResultMessage& answer);  // (PlayerLogin.cpp)

  // --- Account (ClientDataManager.cpp)
  void ResetClientData() { ShopList.reset(); }  // before the way back to the login scene
  const GameConstantsData& GameConstants() const;
  int GetOptionSetting(protocol::OptionType optionType) const;
  void SetOptionSetting(protocol::OptionType optionType, int value);
  static void SaveAutoBattle(bool isOnAuto);
  static void SaveDoubleSpeed(bool isOnDouble);
  static bool IsOnAutoBattle();
  static bool IsOnDoubleSpeed();
  const Ref<protocol::PlayerInfo>& MyPlayerInfo() const;
  void UpdateMyPlayerInfo() const;
  bool IsDailyResetDue(DateTime lastCheck) const;

  // --- Rewards and items (PlayerItems.cpp)
  std::int64_t CharacterEXP() const { return PrimaryCount(ItemID::CharacterEXP); }
  std::int64_t AccountEXP() const { return PrimaryCount(ItemID::AccountEXP); }
  std::int64_t EquipmentEXP() const { return PrimaryCount(ItemID::EquipmentEXP); }
  std::int64_t Gold() const { return PrimaryCount(ItemID::Gold); }
  std::int64_t Cash() const { return PrimaryCount(ItemID::Cash); }
  std::int64_t PrimaryCount(int itemID) const;
  void SetPrimaryCount(int itemID, std::int64_t count);  // makes the item on first use; tells nobody

  bool GiveReward(const Ref<protocol::RewardResultInfo>& rewardResult, bool isUpdate, bool isShowEffect);
  void GiveItemInfos(const Ref<protocol::ItemInfo>& itemInfo);
  void InitializeItems(const List<Ref<protocol::ItemInfo>>& itemInfos);
  Ref<Item> GetItem(int itemID) const;
  Ref<Item> GetItem(std::string_view uid) const;
  std::int64_t GetItemCount(int itemID) const;
  void RemoveItem(std::string_view uid);
  void DecreaseItem(int itemID, int decreaseValue, bool updateCurrency);
  List<Ref<Item>> GetEquipItem(std::string_view characterUID) const;
  List<Ref<protocol::ItemInfo>> GetEquipItemInfos(std::string_view characterUID) const;
  // How one entry of a reward is drawn; empty when it is of the other kind.
  static Ref<protocol::ItemInfo> GetRewardToItemInfo(const protocol::RewardInfo& rewardInfo);
  static Ref<TempCharacterInfo> GetRewardToCharacterInfo(const protocol::RewardInfo& rewardInfo);

  // --- Characters, decks, stage progress (PlayerCharacters.cpp)
  Ref<TempCharacterInfo> GetCharacterInfo(std::string_view uid) const;
  void StrengthenCharacter(std::string_view uid, int strengthenCount);
  void StrengthenEquipment(std::string_view uid);
  // Takes the character's equipment off, and the character out of all decks.
  void RemoveCharacter(std::string_view uid);
  void TakeOffEquipment(std::string_view characterUID);
  bool IsTrainingCharacter(int currentSlot, std::string_view uid, bool isTrainer) const;
  void UpdateCharacterCombatPowerByJob(JobType jobType);
  float UpdateTotalPower() const;
  Ref<protocol::DeckInfo> GetDeckInfo(protocol::DeckType deckType) const;
  // Stores the deck in place of the one of its type; a type that the server never sent is not added.
  void SetDeckInfo(const Ref<protocol::DeckInfo>& deckInfo, bool calculateCombatPower);
  void UpdateCurrentStageInofs();
  int GetCurrentStageID() const;
  int GetAutoBattleRewardLimitTime() const;  // seconds

  // --- Dispatch, bounty, side stories, towers (PlayerContents.cpp)
  void InitDispatchInfo(const Ref<protocol::DispatchInfo>& dispatchInfo);
  void AddDispatchCharacter(const List<std::string>& uids);
  void CompleteDispatch(const List<Text>& missionUids);
  BountyStageState GetBountyStageState(int id, int stageIndex) const;
  void ClearBountyStage(int id, int stageID);
  int GetSubCampaignStarValue(int id) const;
  Ref<protocol::SubCampaignChapterInfo> GetSubCampaignChapterInfo(int id) const;
  void SetSubCampaignClaimStarCollect(int subCampaignChapterID, int rewardTier);
  int GetSubCampaignChapterStageStarValue(int id, int stageID) const;
  void ClearSendSubCampaignChapter(int subCampaignChapterID, int stageID);
  int GetInfiniteDungeonLastClearStage(StageType stageType) const;
  void ClearInfinityDungeonStage(StageType stageType, int stageID);

  // --- Missions, collection, facilities (PlayerMissions.cpp)
  void UpdateMissionList(const List<Ref<protocol::MissionInfo>>& missionList);
  void ClearBattleResultMission() { m_battleResultMissions.clear(); }
  Ref<protocol::MissionInfo> GetBattleResultMission() const;
  void ClearMissionList(protocol::MissionType missionType, const List<int>& missionIDs);
  Ref<protocol::MissionGroupInfo> GetMissionGroupInfo(protocol::MissionType missionType) const;
  void UpdateMissionPoint(const Ref<protocol::MissionPointInfo>& missionPoint);
  void UpdateMissionProgressReward(protocol::MissionType type, const List<int>& tiers);
  List<Ref<protocol::MissionInfo>> GetGuideMissionInfos() const;
  void AddEncyclopediaInfo(int characterID);
  Ref<protocol::EncyclopediaCharacterInfo> GetEncyclopediaInfo(int characterID) const;
  void UpdateEncyclopediaCharacterInfo(int characterID);  // 0: every character
  void UpdateEncyclopediaBuffValueDict();
  BuffAmounts GetFacilityBuffDict(JobType jobType) const { return GetFacilityBuffDict(FacilityList, jobType); }
  static BuffAmounts GetFacilityBuffDict(const List<Ref<protocol::FacilityInfo>>& facilityList, JobType jobType);

  // --- Friends, rankings, shops, adverts (PlayerSocial.cpp)
  void InviteFriend(const Ref<protocol::PlayerInfo>& player);
  void AddFriend(const List<Ref<protocol::PlayerInfo>>& players);
  void RemoveFriend(const Ref<protocol::PlayerInfo>& player);
  void RemoveFriendRequest(const List<Ref<protocol::PlayerInfo>>& players);
  void RemovePost(const Ref<protocol::PostInfo>& post);
  Ref<protocol::PlayerInfo> GetRankingPlayerInfo(protocol::RankingType rankingType, std::string_view uid) const;
  Ref<protocol::RankingInfo> GetRankingInfo(protocol::RankingType rankingType, std::string_view uid) const;
  void UpdateRankingFirstAchieveList();
  List<Ref<protocol::RankingFirstAchieveInfo>> GetRankingFirstAchieveInfo(protocol::RankingType rankingType) const;
  void AddRankingFirstAchieveReward(protocol::RankingType rankingType, int index);  // 0: all
  // Drops the shops that are not open and puts the pick-up shop first.
  void TidyCharacterShopList();
  void AddCharacterShopMileage(int characterShopID, bool isTen);
  void UpdateEventList(int eventID);
  void UpdateResonationgLevel(int count);
  Ref<protocol::ADCountInfo> GetADCountInfo(protocol::ADType adType) const;
  bool IsAdViewable(protocol::ADType adType) const;
  void IncreaseADCountInfo(protocol::ADType adType);

 protected:
  void Initialize() override;  // answers the model's questions about the player from here on

 private:
  void ForgetFormerAccount();
  void ApplyAccount(const protocol::UserLoginResultMessage& answer);
  void ApplyGoods(const protocol::UserLoginResultMessage& answer);
  void ApplyProgress(const protocol::UserLoginResultMessage& answer);
  void ApplyCounters(const protocol::UserLoginResultMessage& answer);
  void AddItem(const Ref<protocol::ItemInfo>& itemInfo);
  void AddCharacter(const Ref<protocol::GameCharacterInfo>& character);
  void ClaimEncyclopediaStep(protocol::EncyclopediaCharacterInfo& entry, const CharacterEncExpData& step);
  void AddEncyclopediaExperience(int exp);

  List<Ref<protocol::MissionInfo>> m_battleResultMissions;  // of the latest answer
  mutable Ref<protocol::PlayerInfo> m_playerInfo;           // made from the fields above when it is asked for
};

// The player's state, for all code above it.
inline const ClientDataManager& Player() { return *ClientDataManager::Instance(); }
// The same to change it, for player/, net/, tools and tests. Screens call Api(), or a function of player/LocalChanges.h
// or player/answers/.
inline ClientDataManager& EditPlayer() { return *ClientDataManager::Instance(); }

}  // namespace game
