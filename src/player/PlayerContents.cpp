/*
 * Keeps the player's progress in dispatches, bounties, sub campaigns and infinite dungeons up to
 * date after a win or a claim. Progress is held in lists of clear records, where an entry may be
 * missing until the first win; reading then gives zero, and the methods that note a win add the
 * entry. DispatchCharacters is a flat copy of the UIDs in the mission slots and has to change
 * together with the missions. A win in the infinite dungeon also moves the passes of that group.
 */
#include <algorithm>

#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/BountyData.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "player/PassManager.h"
#include "player/SideStoryStars.h"
#include "player/StageManager.h"
#include "protocol/battle/Bounty.h"
#include "protocol/battle/InfiniteDungeon.h"
#include "protocol/battle/SubCampaign.h"
#include "protocol/growth/Dispatch.h"

namespace game {
namespace {

void RemoveFirst(List<std::string>& texts, std::string_view text) {
  // Takes out one occurrence at most, and a text that is not in the list changes nothing.
  const auto found = std::find(texts.begin(), texts.end(), text);
  if (found != texts.end()) texts.erase(found);
}

}  // namespace

// Every character in a slot is busy, also while the mission waits to be started.
void ClientDataManager::InitDispatchInfo(const Ref<protocol::DispatchInfo>& dispatchInfo) {
  DispatchInfo = dispatchInfo;
  // Cleared before the null check, so that without dispatch info nobody stays busy.
  DispatchCharacters.clear();
  if (!dispatchInfo) return;
  for (const auto& mission : dispatchInfo->MissionList) {
    for (const auto& slot : mission->CharacterSlotList) AddDispatchCharacter({slot->CharacterUID.Str()});
  }
}

void ClientDataManager::AddDispatchCharacter(const List<std::string>& uids) { Append(DispatchCharacters, uids); }

void ClientDataManager::CompleteDispatch(const List<Text>& missionUids) {
  // The condition also does work: it frees the characters of a finished mission while its slots
  // can still be read, and then lets the mission be erased. DispatchInfo must be set.
  std::erase_if(DispatchInfo->MissionList, [&](const Ref<protocol::DispatchMissionInfo>& mission) {
    if (!missionUids.Contains(mission->MissionUID)) return false;
    for (const auto& slot : mission->CharacterSlotList) RemoveFirst(DispatchCharacters, slot->CharacterUID);
    return true;
  });
}

BountyStageState ClientDataManager::GetBountyStageState(int id, int stageIndex) const {
  const auto cleared = FindBy(BountyInfo->ClearInfoList, &protocol::BountyClearInfo::BountyID, id);
  // With 2 as the last cleared index, next is 3: stages 0 to 2 are cleared, 3 can be tried and 4
  // is locked. Without an entry, next is 0.
  const int next = cleared ? cleared->LastClearedStageIndex + 1 : 0;
  if (stageIndex < next) return BountyStageState::kCleared;
  return stageIndex == next ? BountyStageState::kTryAble : BountyStageState::kLock;
}

// A bounty without an entry has only its first stage open, so that is the one that was won.
void ClientDataManager::ClearBountyStage(int id, int stageID) {
  const auto cleared = FindBy(BountyInfo->ClearInfoList, &protocol::BountyClearInfo::BountyID, id);
  if (!cleared) {
    BountyInfo->ClearInfoList.push_back(MakeRef(protocol::BountyClearInfo{.BountyID = id}));
    return;
  }
  const auto bounty = Data().BountyDataStorage()->GetBountyData(id);
  const auto next = static_cast<std::size_t>(cleared->LastClearedStageIndex + 1);
  // Progress moves only if the stage won is the very next one, so replaying an earlier stage
  // changes nothing. The size is checked first because after the last stage next lies outside the
  // list.
  if (bounty && next < bounty->LevelStages.size() && bounty->LevelStages[next] == stageID) {
    ++cleared->LastClearedStageIndex;
  }
}

Ref<protocol::SubCampaignChapterInfo> ClientDataManager::GetSubCampaignChapterInfo(int id) const {
  return FindBy(SubCampaignChapterInfoList, &protocol::SubCampaignChapterInfo::ChapterID, id);
}

int ClientDataManager::GetSubCampaignStarValue(int id) const {
  const auto chapter = GetSubCampaignChapterInfo(id);
  int stars = 0;
  if (chapter) {
    for (const auto& stage : chapter->ClearInfoList) stars += stage->Star;
  }
  return stars;
}

int ClientDataManager::GetSubCampaignChapterStageStarValue(int id, int stageID) const {
  const auto chapter = GetSubCampaignChapterInfo(id);
  if (!chapter) return 0;
  const auto stage = FindBy(chapter->ClearInfoList, &protocol::SubCampaignChapterClearInfo::StageID, stageID);
  return stage ? stage->Star : 0;
}

void ClientDataManager::SetSubCampaignClaimStarCollect(int subCampaignChapterID, int rewardTier) {
  const auto chapter = GetSubCampaignChapterInfo(subCampaignChapterID);
  if (chapter) chapter->ReceivedRewardTierList.push_back(rewardTier);
}

void ClientDataManager::ClearSendSubCampaignChapter(int subCampaignChapterID, int stageID) {
  const auto chapter =
      FindOrAdd(SubCampaignChapterInfoList, &protocol::SubCampaignChapterInfo::ChapterID, subCampaignChapterID);
  const auto stage = FindOrAdd(chapter->ClearInfoList, &protocol::SubCampaignChapterClearInfo::StageID, stageID);
  // The former stars must be saved before the next line raises them. A first win saves those of
  // the entry just added.
  Stage().PreSubCampaignChapterStageStar = stage->Star;
  // A worse replay does not lower the result: 3 stars followed by 2 stay 3. PlayLog is read here,
  // so it has to be set before the win is noted.
  stage->Star = std::max(stage->Star, StarsOfBattle(*PlayLog));
}

int ClientDataManager::GetInfiniteDungeonLastClearStage(StageType stageType) const {
  // Towers are stored under the numeric value of their stage type, here and in
  // ClearInfinityDungeonStage.
  const auto tower = FindBy(InfiniteDungeonInfo->ClearInfoList, &protocol::InfiniteDungeonClearInfo::InfiniteDungeonID,
                            static_cast<int>(stageType));
  return tower ? tower->LastClearedStage : 0;
}

void ClientDataManager::ClearInfinityDungeonStage(StageType stageType, int stageID) {
  FindOrAdd(InfiniteDungeonInfo->ClearInfoList, &protocol::InfiniteDungeonClearInfo::InfiniteDungeonID,
            static_cast<int>(stageType))
      ->LastClearedStage = stageID;
  // The daily reset has to be settled before a ticket is taken off. In the reverse order, a reset
  // that was still due would start the count over and lose this ticket.
  RefreshInfiniteDungeonTicket();
  // The kInfinite tower costs no ticket, and it is the one that moves the passes; other types pay
  // and end here.
  if (stageType != StageType::kInfinite) {
    --InfiniteDungeonInfo->Ticket;
    return;
  }
  const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(stageID);
  // Without a row the passes stay as they were, though the cleared stage is already noted.
  if (!stage) return;
  for (const int passID : PassManager::InfinityPassIDs) {
    PassManager::Instance()->UpdateStagePass(passID, stage->StageSubType);
    // UpdateStagePass changes just the gauge, so the place derived from it must be renewed
    // separately.
    PassManager::Instance()->UpdateCurrentPassIndex(passID);
  }
}

}  // namespace game
