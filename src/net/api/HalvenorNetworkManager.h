#pragma once

#include <cstdint>

#include "core/List.h"
#include "core/Ref.h"
#include "core/Singleton.h"
#include "core/Text.h"
#include "net/client/Call.h"
#include "net/client/ErrorPolicy.h"

namespace protocol {
enum class ADType : std::int32_t;
enum class CharacterShopBuyType : std::int32_t;
enum class DeckType : std::int32_t;
enum class FacilityType : std::int32_t;
enum class GuildJoinType : std::int32_t;
enum class MissionType : std::int32_t;
enum class PassRewardType : std::int32_t;
enum class PlatformType : std::int32_t;
enum class PlayType : std::int32_t;
enum class RankingType : std::int32_t;
struct ArenaInfo;
struct DeckInfo;
struct DispatchMissionInfo;
struct FriendRelationshipInfo;
struct GuildHuntPlayInfo;
struct GuildInfo;
struct OptionInfo;
struct PlatformCheckResultMessage;
struct PlayLogInfo;
struct PlayLogResult;
struct PlayerInfo;
struct RankingInfo;
struct RewardInfo;
struct RewardResultInfo;
struct TargetMaterialInfo;
struct TrainingSlotInfo;
}  // namespace protocol

namespace game {

using RewardResult = Ref<protocol::RewardResultInfo>;
using Players = List<Ref<protocol::PlayerInfo>>;
using Guilds = List<Ref<protocol::GuildInfo>>;

// One method per server operation. A screen checks that its rules allow it and that the player can pay, then calls:
//
//   Api().SendShopBuy(shopID, slot, Alive(this, [this](const RewardResult& reward) { ShowBought(reward); }));
//
// The loading layer is shown until the answer arrives. The callback runs when Player() has changed with it, by the
// functions in player/answers/: the price is paid, and what was gained or used up has come or gone. Where a screen
// shows a reward before it counts, the comments say what gives it. When the server refuses or cannot be reached,
// ErrorPolicy tells the player and the callback does not run. A List<Text> of uids accepts plain strings too.
class HalvenorNetworkManager : public TMonoSingleton<HalvenorNetworkManager>, public ErrorPolicy {
 public:
  // --- Signing in (SignIn.cpp)
  // Logs in with this device's account and passes true. Without an account it only creates a guest's and passes false.
  void initNetwork(Call<bool> loginSuccess);
  void InitLogin(Call<bool> loginSuccess, int serverIndex);
  void JoinHalvenor(Text id, Text password, Call<> joinSuccess, Fail joinFail);
  void LoginHalvenor(Text id, Text password, int serverIndex, Call<> loginSuccess, Fail loginFail);
  // Stores the player's identity on a sign-in platform. The four requests below send that identity.
  void SetPlatformLogin(protocol::PlatformType platformType, Text id, Text accessToken);
  void CheckPlatform(Call<const protocol::PlatformCheckResultMessage&> successAction, Call<> failed = {});
  void JoinPlatform(bool isOverwrite, Call<> joinSuccess, Fail joinFail);
  // The server says that the identity is linked, but not to which account. Only the device's own is a success; another
  // one fails with kPlatformAlreadyJoined. A guest who wrongly counts as linked may sign out, which wipes the only key
  // to the account.
  void ConfirmOwnLink(Call<> onOwn, Fail onFail);
  void platformLoadAccount(bool isIngameLogin, Call<> successLoad, Fail failLoad);

  // --- Characters (Characters.cpp)
  void SendCharacterLevelUp(Text uid, int levelUpCount, Call<> done, Call<> failed = {});
  // Reports levels that TakeLevel() has taken and paid. Passes false when the server refuses them; they are gone then,
  // and their price is back.
  void SendTakenLevels(Text uid, int levels, Call<bool> settled);
  // The reward may be empty.
  void SendCharacterStrengthen(Text targetUID, List<Text> materialUIDs, Call<RewardResult> done);
  void SendFastCharacterStrengthen(List<Ref<protocol::TargetMaterialInfo>> targets, Call<RewardResult> done);
  void SendChracterDismantle(List<Text> uids, Call<RewardResult> done);
  void SendCharacterReset(Text uid, Call<> done);
  void SendCharacterRevertRquest(List<Text> uids, Call<RewardResult> done);
  void SendCharacterInvenIncrease(Call<> done);
  void SendTrainSlotUpdate(Ref<protocol::TrainingSlotInfo> slot, Call<> done, Call<> failed);

  // --- Equipment and options (Characters.cpp)
  void SendEquipmentEquip(const List<Text>& equipItems, Text characterUID, const List<Text>& releaseItems, Call<> done);
  void SendChangeEquipmentEquip(const List<Text>& equipItems, const List<Text>& characterUIDs, Call<> done);
  void SendEquipmentStrengthen(Text itemUID, Call<> done);
  void SendDismantle(List<Text> itemUIDs, Call<RewardResult> done);
  // Sends all of the player's options with these changes. Player() takes them over only when the server has agreed.
  void UpdateOptionSetting(const List<protocol::OptionInfo>& changes, Call<> done);

  // --- Level-sync centre (LevelSync.cpp)
  // An absent uid takes the slot's character out.
  void SendSyncCenterRequest(int slotNum, Text uid, Call<> done);
  void SendUnlockSyncSlot(int slotNum, bool isCash, Call<> done);
  void SendSlotDelayRemove(int slotNum, Call<> done);
  // GiveUnlockReward() gives the reward when the screen has shown the unlock.
  void SendSyncCenterUnlockLevelLimitRequest(Call<RewardResult> done);
  void SendSyncCenterLevelUpRequest(int levelCount, Call<> done);

  // --- Campaign (Battles.cpp). A start request stores Player().PlayLog and passes the battle's seed. A finish request
  // sends that log; BattleViewer gives the reward when it shows the result.
  void SendChapterStartReqeust(const Ref<protocol::DeckInfo>& deck, Call<int> onSeed);
  void SendChapterFinishReqeust(bool isWin, Call<RewardResult> done);
  void SendChapterMultiPartyFinishReqeust(Call<RewardResult> done);  // all parties have won
  void SendChapterPlayStatus(int chapter, Call<Players> done);
  // Passes the reward, and the rewards of the account levels that it made the player reach, which UIAccountLevelup
  // gives when it closes.
  void SendChapterAutoBattleReward(bool isQuick, Call<RewardResult, List<RewardResult>> done);
  void SendPlayLogRequest(protocol::PlayType type, int stageID, Call<const protocol::PlayLogResult&> done);
  void SendPlayerInfoRequest(List<Text> uids, Call<Players> done);

  // --- Bounty, side stories, towers (Battles.cpp)
  void SendBountyStart(int bountyID, int stageID, const Ref<protocol::DeckInfo>& deck, Call<int> onSeed);
  void SendBountyFinish(bool isWin, Call<RewardResult> done);
  void BuyBountyTicket(bool isAD, Call<> done);
  void SendSubCampaignChapterStart(int chapterID, int stageID, const Ref<protocol::DeckInfo>& deck, Call<int> onSeed);
  void SendSubCampaignChapterFinish(bool isWin, Call<RewardResult> done);
  void SendSubCampaignClaimStarCollectReward(int chapterID, int rewardTier, Call<RewardResult> done);
  void SendInfiniteDungeonStart(int stageTypeID, int stageID, const Ref<protocol::DeckInfo>& deck, Call<int> onSeed);
  void SendInfiniteDungeonFinish(bool isWin, Call<RewardResult> done);

  // --- Dungeon (Dungeon.cpp). These are about the current run of InstanceDungeonManager.
  void SendInstanceDungeonStart(const Ref<protocol::DeckInfo>& deck, Call<int> onSeed);
  void SendInstanceDungeonFinish(bool isWin, Call<RewardResult> done);
  void SendInstanceDungeonRewardRequest(int instanceDungeonID, int stage, Call<RewardResult> done);
  void SendInstanceSelectItemRequest(int instanceDungeonID, int stage, int itemID, Call<> done);
  void SendInstanceSelectCharacterRequest(Text characterUID, Call<> done);
  void SendInstanceReviveCharacterRequest(Call<> done);

  // --- Arena (Arena.cpp). The answers go into the ArenaManager, which also names the arena and the match.
  void SendArenaInfoRquest(Call<> done);
  void SendArenaRankingRequest(int arenaID, Call<> done);
  void SendArenaGloblaWinner(Call<> done);  // without the loading layer
  void SendArenaMatchingRequest(const Ref<protocol::ArenaInfo>& arenaInfo, bool isRefresh, Call<> done);
  // Passes the profile of a record's other player, which is requested only once; an empty one when the player is gone.
  void GetCurrentRevengPlayerInfos(const Text& uid, Call<Ref<protocol::PlayerInfo>> done);
  void SendArenaPlayLogRequest(List<Text> playUIDs, Call<List<Ref<protocol::PlayLogInfo>>> done);
  // The loading layer stays on, since the caller goes on to calculate the rounds.
  void SendArenaBattleStartReqeust(List<Ref<protocol::DeckInfo>> decks, Call<> done);
  // Passes the opponent's score, the player's change, what the opponent lost, the player's rank, and the reward, which
  // ArenaBattleViewer gives after the replay. isWin is not sent: each play log carries the outcome of its round.
  void SendArenaBattleFinishReqeust(bool isWin, Call<int, int, int, int, RewardResult> done);
  void SendBuyArenaTicket(int arenaID, Call<> done);
  void SendArenaFreeTicketByAD(int arenaID, protocol::ADType adType, Call<> done);

  // --- Shops and collection (Shops.cpp)
  void SendCharacterShopUpdate(Call<> done);
  // Like SendCharacterShopUpdate(), then tidies the list. Sends nothing when the list is already complete.
  void UpdateCharacterShopList(Call<> done);
  void SendCharacterShopBuy(int shopID, bool isAD, bool isTen, protocol::CharacterShopBuyType buyType,
                            Call<RewardResult> done);
  void SendCharacterShopMileageReward(int shopID, Call<RewardResult> done);
  void SendMileageReward(int mileageID, Call<RewardResult> done);
  void SendShopInfo(Call<> done);  // sends nothing while no known shop has expired
  void RefreshShopInfo(int shopID, Call<> done);
  void SendShopBuy(int shopID, int slot, Call<RewardResult> done);
  // 0: all that is due. A new level's bonus counts when its popup opens, by ApplyEncyclopediaLevel().
  void SendEncyclopediaReward(int characterDataID, Call<RewardResult> done);

  // --- Facilities, dispatch, decks (Facilities.cpp)
  void SendFacilityLevelUp(protocol::FacilityType facilityType, Call<> done);
  void SendFacilityPerkLevelUp(protocol::FacilityType facilityType, int perkType, Call<> done);
  void GetDispatchInfo(bool isReset, Call<> done);
  void SendDispatchStart(List<Ref<protocol::DispatchMissionInfo>> missions, Call<> done);
  // Opens the reward popup itself, and after it the grade-up popup if the grade rose; `done` is told whether it did.
  void SendDispatchFinish(List<Text> missionUIDs, Call<bool> done);
  void SendDeckUnlock(protocol::DeckType deckType, Call<> done);
  void SendDeckSave(List<Ref<protocol::DeckInfo>> decks, Call<> done);
  // Saves one deck. `uids` is indexed by position; an empty uid is an empty position.
  void SendDeckSave(protocol::DeckType deckType, const List<Text>& uids, const Text& name, float combatPower,
                    Call<> done);
  void SendDeckSave(protocol::DeckType deckType, const Text& name, Call<> done);  // only renames the deck

  // --- Missions and mail (MissionsAndMail.cpp)
  void SendMissionReward(List<int> missionIDs, Call<RewardResult> done);
  void SendMissionProgressReward(protocol::MissionType missionType, int id, Call<RewardResult> done);  // 0: all due
  void GetPostData(Call<> done);
  // With an empty list these two send nothing and do not call `done`.
  void SendPostReceive(List<Text> postUIDs, Call<RewardResult> done);
  void SendPostRemove(List<Text> postUIDs, Call<> done);

  // --- Friends (Friends.cpp). A failure shows at most an alert.
  void SendFriendSearchReqeust(Text csID, Call<Players> done);
  void SendFriendAddRequest(Text friendUID, Call<> done);
  void SendFriendRemoveRequest(Text friendUID, Call<> done);
  // Passes the uids for which it failed.
  void SendFriendAcceptRequest(List<Text> friendUIDs, bool isAccept, Call<List<Text>> done);
  void SendFriendListRequest(Call<Players, List<Ref<protocol::FriendRelationshipInfo>>> done, Call<> failed = {});
  // Lists the friend requests that the player has sent (isMy) or received.
  void SendFriendAddRequestListRequest(bool isMy, Call<Players> done, Call<> failed = {});
  void SendFriendRecommendRequest(Call<Players> done);
  // These two call `noFriend` when none of the players is a friend any more.
  void SendFriendSendLifeRequest(List<Text> friendUIDs, Call<> done, Call<> noFriend = {});
  void SendFriendReceiveLifeRequest(List<Text> friendUIDs, Call<> done, Call<> noFriend = {});

  // --- Profile, rankings, rewards (Profile.cpp)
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

  // --- Guild (Guild.cpp). The answers go into the GuildManager.
  void SendGuildUserInfoRequest(Call<> done);
  void SendGuildInfoRequest(Call<> done);
  // `level` is the account level that an applicant needs.
  void SendGuildCreateRequest(int guildEmblemIndex, Text name, Text notice, int level, protocol::GuildJoinType joinType,
                              Call<> done);
  void SendGuildInfoChangeRequest(int guildEmblemIndex, Text name, Text notice, int level,
                                  protocol::GuildJoinType joinType, Call<> done);
  void SendGuildRecommendRequest(Call<Guilds> done);
  void SendGuildSearchRequest(Text csID, Call<Guilds> done);
  void SendGuildUserInfoListRequest(Text guildUID, Call<> done);
  // Like SendGuildUserInfoListRequest(), but sends nothing while the known list is fresh.
  void SendGuildUserInfos(Text guildUID, Call<> done);
  // Passes true when the player has joined, and false when his application waits for approval.
  void SendGuildJoinRequest(Text guildUID, Call<bool> done);
  void SendGuildJoinUserListRequest(Call<> done, Call<> failed = {});
  void SendGuildJoinAcceptRequest(List<Text> uids, bool isAccept, Call<> done);
  void SendGuildLeaveRequest(Call<> done);
  void SendGuildDisbandRequest(Call<> done);
  void SendGuildSendPostRequest(Text message, Call<> done);
  void SendGuildMessageBoardListRequest(Call<> done);
  void SendGuildAddMessageRequest(Text message, Call<> done);
  void SendGuildUserKickRequest(Text uid, Call<> done);
  void SendGuildLeaderDelegateRequest(Text uid, Call<> done);
  void SendGuildElderAppointRequest(Text uid, bool isAppoint, Call<> done);

  // --- Guild hunts (GuildHunt.cpp)
  void SendGuildHuntInfoRequest(Call<> done);
  void SendGuildHuntListRequest(int huntID, int seasonID, Text guildUID,
                                Call<List<Ref<protocol::GuildHuntPlayInfo>>> done);
  // Names only the hunt, and does not read the answer.
  void SendGuildHuntListRequest(int huntID, Call<> done);
  void SendGuildHuntStartRequest(const Ref<protocol::DeckInfo>& deck, int guildHuntID, Call<int> onSeed);
  void SendGuildHuntFinishReqeust(bool isWin, Call<RewardResult> done);
  // When nobody has hunted in this season, a toast says so and `done` does not run.
  void SendGuildHuntBestUserRequest(Call<Ref<protocol::GuildHuntPlayInfo>, Ref<protocol::PlayerInfo>> done);
  void SendGuildHuntRankingRequest(Call<> done);
  void SendGuildHuntUserRankingRequest(Call<> done);
  // Like the two above, but they send nothing while the known ranking is fresh.
  void SendGuildRankList(Call<> done);
  void SendGuilUserRankList(Call<> done);
  void SendGuildHuntPlayLog(Text playUID, Call<Ref<protocol::PlayLogInfo>> done);  // the log may be absent

  // --- Developer's grants (Developer.cpp). Every refusal goes to `failed`, and the player stays where he is.
  void SendTestSettingRequest(const protocol::RewardInfo& grant, Fail failed);

 protected:
  void Initialize() override;  // makes the network client too
};

// The request API, for all code above it.
inline HalvenorNetworkManager& Api() { return *HalvenorNetworkManager::Instance(); }

}  // namespace game
