#pragma once

#include <cstdint>

#include "core/List.h"
#include "core/Ref.h"
#include "core/Singleton.h"
#include "core/Text.h"
#include "net/client/Call.h"
#include "net/client/ErrorPolicy.h"
#include "protocol/Battle.h"
#include "protocol/Core.h"
#include "protocol/Growth.h"

namespace game {

using RewardResult = Ref<protocol::RewardResultInfo>;
using Players = List<Ref<protocol::PlayerInfo>>;

// One method per server operation. A screen checks its own rules and costs, then calls:
//
//   Api().SendShopBuy(shopID, slot, Alive(this, [this](const RewardResult& reward) { ShowBought(reward); }));
//
// The loading layer is on until the answer is there. The callback runs once the player's state holds what the answer
// says; the comments name what a method leaves to its caller. When the server refuses or cannot be reached, the player
// has been told and the callback does not run. Lists of uids are List<Text>, which takes plain texts too.
class HalvenorNetworkManager : public TMonoSingleton<HalvenorNetworkManager>, public ErrorPolicy {
 public:
  // --- Signing in (SignIn*.cpp)
  // Logs in with the account of this device, or makes a guest's account: then the callback gets false.
  void initNetwork(Call<bool> loginSuccess);
  void InitLogin(Call<bool> loginSuccess, int serverIndex);
  void JoinHalvenor(Text id, Text password, Call<> joinSuccess, Fail joinFail);
  void LoginHalvenor(Text id, Text password, int serverIndex, Call<> loginSuccess, Fail loginFail);
  // Notes who the player is on a sign-in platform; the next three requests are about that identity.
  void SetPlatformLogin(protocol::PlatformType platformType, Text id, Text accessToken);
  void CheckPlatform(Call<const protocol::PlatformCheckResultMessage&> successAction, Call<> failed = {});
  void JoinPlatform(bool isOverwirte, Call<> joinSuccess, Fail joinFail);
  void platformLoadAccount(bool isIngameLogin, Call<> successLoad, Fail failLoad);

  // --- Characters and equipment (Characters.cpp). Levels, grades, used-up characters and who wears what are the
  // caller's to change.
  void SendCharacterLevelUp(Text uid, int levelUpCount, Call<> done, Call<> failed = {});
  void SendCharacterStrengthen(Text targetUID, List<Text> materialUIDs, Call<RewardResult> done);  // may be empty
  void SendFastCharacterStrengthen(List<Ref<protocol::TargetMaterialInfo>> targets, Call<RewardResult> done);
  void SendChracterDismantle(List<Text> uids, Call<RewardResult> done);
  void SendCharacterReset(Text uid, Call<> done);
  void SendCharacterInvenIncrease(Call<> done);
  void SendTrainSlotUpdate(Ref<protocol::TrainingSlotInfo> slot, Call<> done, Call<> failed);

  // --- Equipment and options (also there)
  void SendEquipmentEquip(const List<Text>& equipItems, Text characterUID, const List<Text>& releaseItems, Call<> done);
  void SendChangeEquipmentEquip(const List<Text>& equipItems, const List<Text>& characterUIDs, Call<> done);
  void SendEquipmentStrengthen(Text itemUID, Call<> done);
  void SendDismantle(List<Text> itemUIDs, Call<RewardResult> done);
  // Change the option in the player's state first.
  void UpdateOptionSetting(Call<> done);

  // --- Level-sync centre (LevelSync.cpp)

  // --- Campaign (Battles.cpp). A start gives the battle's seed; the play log of the player's state is what a finish
  // reports. The reward of a finish is applied by whoever shows it.
  void SendChapterStartReqeust(const Ref<protocol::DeckInfo>& deck, Call<int> onSeed);
  void SendChapterFinishReqeust(bool isWin, Call<RewardResult> done);
  void SendChapterMultiPartyFinishReqeust(Call<RewardResult> done);  // all parties have won
  void SendChapterPlayStatus(int chapter, Call<Players> done);
  void SendChapterAutoBattleReward(bool isQuick, Call<RewardResult, List<RewardResult>> done);  // and the new levels'
  void SendPlayLogRequest(protocol::PlayType type, int stageID, Call<const protocol::PlayLogResult&> done);
  void SendPlayerInfoRequest(List<Text> uids, Call<Players> done);

  // --- Bounty, side stories, towers (also there)
  void SendBountyStart(int bountyID, int stageID, const Ref<protocol::DeckInfo>& deck, Call<int> onSeed);
  void SendBountyFinish(bool isWin, Call<RewardResult> done);
  void BuyBountyTicket(bool isAD, Call<> done);
  void SendSubCampaignChapterStart(int chapterID, int stageID, const Ref<protocol::DeckInfo>& deck, Call<int> onSeed);
  void SendSubCampaignChapterFinish(bool isWin, Call<RewardResult> done);
  void SendSubCampaignClaimStarCollectReward(int chapterID, int rewardTier, Call<RewardResult> done);
  void SendInfiniteDungeonStart(int stageTypeID, int stageID, const Ref<protocol::DeckInfo>& deck, Call<int> onSeed);
  void SendInfiniteDungeonFinish(bool isWin, Call<RewardResult> done);

  // --- Dungeon (Dungeon.cpp)

  // --- Arena (Arena.cpp)

  // --- Shops and collection (Shops.cpp). The price is the caller's to take.
  void SendCharacterShopUpdate(Call<> done);
  // The same with a tidy list, and only when there is none yet.
  void UpdateCharacterShopList(Call<> done);
  void SendCharacterShopBuy(int shopID, bool isAD, bool isTen, protocol::CharacterShopBuyType buyType,
                            Call<RewardResult> done);
  void SendCharacterShopMileageReward(int shopID, Call<RewardResult> done);
  void SendMileageReward(int mileageID, Call<RewardResult> done);
  void SendShopInfo(Call<> done);  // at once while the shops known are still open
  void RefreshShopInfo(int shopID, Call<> done);
  void SendShopBuy(int shopID, int slot, Call<RewardResult> done);
  void SendEncyclopediaReward(int characterDataID, Call<RewardResult> done);  // 0: all that is due

  // --- Facilities, dispatch, decks (Facilities.cpp). Fees are the caller's to take.
  void SendFacilityLevelUp(protocol::FacilityType facilityType, Call<> done);
  void SendFacilityPerkLevelUp(protocol::FacilityType facilityType, int perkType, Call<> done);
  void GetDispatchInfo(bool isReset, Call<> done);
  void SendDispatchStart(List<Ref<protocol::DispatchMissionInfo>> missions, Call<> done);
  // Shows the reward itself, and the new grade after it.
  void SendDispatchFinish(List<Text> missionUIDs, Call<bool> done);
  void SendDeckUnlock(protocol::DeckType deckType, Call<> done);
  void SendDeckSave(List<Ref<protocol::DeckInfo>> decks, Call<> done);
  // One deck; the uids by place, empty where nobody stands.
  void SendDeckSave(protocol::DeckType deckType, const List<Text>& uids, const Text& name, float combatPower,
                    Call<> done);
  void SendDeckSave(protocol::DeckType deckType, const Text& name, Call<> done);  // only the name is new

  // --- Missions and mail (MissionsAndMail.cpp). Which missions and mails are settled is the caller's to note.
  void SendMissionReward(List<int> missionIDs, Call<RewardResult> done);
  void SendMissionProgressReward(protocol::MissionType missionType, int id, Call<RewardResult> done);  // 0: all due
  void GetPostData(Call<> done);
  // Without a uid these two do nothing at all.
  void SendPostReceive(List<Text> postUIDs, Call<RewardResult> done);
  void SendPostRemove(List<Text> postUIDs, Call<> done);

  // --- Friends (Friends.cpp). They fail without a popup; the caller keeps the lists.
  void SendFriendSearchReqeust(Text csID, Call<Players> done);
  void SendFriendAddRequest(Text friendUID, Call<> done);
  void SendFriendRemoveRequest(Text friendUID, Call<> done);
  void SendFriendAcceptRequest(List<Text> friendUIDs, bool isAccept, Call<List<Text>> done);  // those refused
  void SendFriendListRequest(Call<Players, List<Ref<protocol::FriendRelationshipInfo>>> done, Call<> failed = {});
  void SendFriendAddRequestListRequest(bool isMy, Call<Players> done, Call<> failed = {});  // sent, or received
  void SendFriendRecommendRequest(Call<Players> done);
  void SendFriendSendLifeRequest(List<Text> friendUIDs, Call<> done);
  void SendFriendReceiveLifeRequest(List<Text> friendUIDs, Call<> done);

  // --- Profile, rankings, rewards (Profile.cpp). The rewards of rankings and passes are the caller's to give.
  void SendUserSetProfile(Text nickName, Text profileImage, bool isPrivate, Call<> done);
  void SendRankingListRequest(protocol::RankingType rankingType, Call<List<Ref<protocol::RankingInfo>>> done);
  void SendRankingFirstAchieveListReqeust(Call<> done, Call<> failed = {});
  void SendRankingRewardRequest(protocol::RankingType rankingType, int rankingIndex,
                                Call<RewardResult> done);  // 0: all
  void SendAttendanceGetRewardMessage(int attendanceID, int day, Call<RewardResult> done);
  void SendPassRewardRequest(int passID, int id, protocol::PassRewardType type, Call<RewardResult> done);  // 0: all due
  void SendItemUse(int itemID, int itemCount, Call<RewardResult> done);
  void SendEventRewardRequest(int eventID, Call<RewardResult> done);
  void SendUserDeleteRequest(Call<> done);
  void SendCouponUseRequest(Text coupon, Call<> done);  // the reward comes by mail

  // --- Guild (Guild.cpp)
  void SendGuildUserInfoRequest(Call<> done);
  void SendGuildJoinUserListRequest(Call<> done, Call<> failed = {});

  // --- Guild hunts (GuildHunt.cpp)

  // --- Developer's grants (Developer.cpp)

 protected:
  void Initialize() override;  // makes the network client too
};

// The request API, for all code above it.
inline HalvenorNetworkManager& Api() { return *HalvenorNetworkManager::Instance(); }

}  // namespace game
