/*
 * Sets up the state of a battle and, on stages of several parties, leads from one party to the
 * next. SetCurrentStage must come first: it forgets earlier wins and gives each party a place for
 * its play log. SetClearPartyStage then files each win and chooses who fights next. Stage names
 * are worked out from the stage's row alone.
 */
#include "player/StageManager.h"

#include <array>

#include "gamedata/Data.h"
#include "gamedata/StageNumbers.h"
#include "gamedata/tables/StageInfoData.h"

namespace game {
namespace {

constexpr std::size_t kPartiesWithoutStageRow = 3;

constexpr bool HasStageRow(StageType type) { return type != StageType::kInstance && type != StageType::kArena; }

}  // namespace

void StageManager::SetCurrentStage(game::StageType stageType, int stageID, int subTypeID, bool setBG) {
  // Has to go first, because it clears isPartyStage, which is decided again below.
  SetCurrentStageType(stageType);
  StageID = stageID;
  SubTypeID = subTypeID;
  ClearedPartyStageList.clear();
  std::size_t parties = kPartiesWithoutStageRow;
  if (HasStageRow(stageType)) {
    StageInfoData = Data().StageInfoDataStorage()->GetStageInfoData(stageID);
    // A missing row or a PartyCount of 0 or less leaves no place for play logs.
    parties = StageInfoData && StageInfoData->PartyCount > 0 ? static_cast<std::size_t>(StageInfoData->PartyCount) : 0;
    isPartyStage = parties > 1;
  } else {
    isPartyStage = stageType == StageType::kArena && stageID == static_cast<int>(ArenaType::kGlobal);
    CurrentPartyStageIndex = 0;
  }
  PartyStagePlayLogList.assign(parties, {});
  // On a stage of several parties the party screen chooses the party that begins.
  if (!isPartyStage) CurrentPartyStageIndex = 0;
  if (setBG) BackgroundWanted();
}

void StageManager::SetCurrentStageType(game::StageType stageType) {
  StageType = stageType;
  isPartyStage = false;
  IsAllClearPartyStage = false;
}

bool StageManager::SetClearPartyStage(const Ref<protocol::PlayLogInfo>& playLogInfo) {
  if (!StageInfoData) return IsAllClearPartyStage;
  // With three parties of which party 1 wins first, the index moves to 0, then to 2, and the third
  // win returns true. Without a stage row nothing is recorded.
  ClearedPartyStageList.push_back(CurrentPartyStageIndex);
  playLogInfo->TypeID = CurrentPartyStageIndex;
  SetPartyStagePlayLog(playLogInfo);
  // Keeps the winner's index before the loop moves on to the next party.
  PreClearPartyStageIndex = CurrentPartyStageIndex;
  IsAllClearPartyStage = false;
  for (int party = 0; party < StageInfoData->PartyCount; ++party) {
    if (GetClearPartyBattle(party)) continue;
    CurrentPartyStageIndex = party;
    return false;
  }
  IsAllClearPartyStage = true;
  return true;
}

void StageManager::SetPartyStagePlayLog(const Ref<protocol::PlayLogInfo>& playLogInfo) {
  // The index must lie below the number of parties for which SetCurrentStage made room.
  PartyStagePlayLogList[static_cast<std::size_t>(CurrentPartyStageIndex)] = playLogInfo;
}

StageName StageManager::GetStageName(const game::StageInfoData& data) {
  static constexpr std::array<std::string_view, 3> kBountyKeys{"stagename_bounty_01", "stagename_bounty_02",
                                                               "stagename_bounty_03"};
  if (data.StageType == StageType::kChapter) return {"stagename_main", CampaignNumberOf(data)};
  const std::string number = std::to_string(NumberInChapter(data.ID));
  // The bounty's number is the third and fourth digit from the right: 30215 gives 302, then 2, and
  // so the second key. Numbers outside 1 to 3 get an empty name.
  const auto bounty = static_cast<std::size_t>(data.ID / 100 % 100);
  const bool isNamed = data.StageType == StageType::kBounty && bounty >= 1 && bounty <= kBountyKeys.size();
  return isNamed ? StageName{kBountyKeys[bounty - 1], number} : StageName{};
}

}  // namespace game
