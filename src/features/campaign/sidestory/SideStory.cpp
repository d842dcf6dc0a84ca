/*
 * Derives the state of stages, stars, chests and seasons from the player's record and the game
 * tables. Nothing is kept between calls, so a caller has to ask again after the progress changes.
 */
#include "features/campaign/sidestory/SideStory.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/SeasonAdventureChapterData.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ClientDataManager.h"
#include "player/SideStoryStars.h"
#include "shell/StringBagStorage.h"

namespace game {

StageState StateOfStage(const StageInfoData& stage, const Ref<protocol::SubCampaignChapterInfo>& progress) {
  const auto winOf = [&progress](int stageID) {
    return progress ? FindBy(progress->ClearInfoList, &protocol::SubCampaignChapterClearInfo::StageID, stageID)
                    : nullptr;
  };
  // A win is looked at before the condition, so a stage once won never shows as locked.
  if (const auto win = winOf(stage.ID)) return win->Star >= kStarMax ? StageState::kGetAllStar : StageState::kCleared;
  // ConditionStageIndex is matched against stage IDs, not positions. With 0 the stage is open from
  // the start.
  const bool isOpen = stage.ConditionStageIndex == 0 || winOf(stage.ConditionStageIndex);
  return isOpen ? StageState::kCurrent : StageState::kLock;
}

float ChapterStars::Share() const {
  // Without the casts, 45 of 60 stars would divide to 0 and not 0.75. The cap keeps a bar from
  // growing past its end.
  return Total == 0 ? 0 : std::min(static_cast<float>(Won) / static_cast<float>(Total), 1.0F);
}

std::string ChapterStars::Text() const { return Format("{0}/{1}", Won, Total); }

ChapterStars StarsOfChapter(int chapterID, const List<std::int32_t>& stages) {
  return {.Won = Player().GetSubCampaignStarValue(chapterID), .Total = kStarMax * static_cast<int>(stages.size())};
}

ChestState StateOfChest(int chapterID, int chest) {
  const auto progress = Player().GetSubCampaignChapterInfo(chapterID);
  // A claimed chest stays claimed whatever the star count says, so this is checked first.
  if (progress && progress->ReceivedRewardTierList.Contains(chest + 1)) return ChestState::kClaimed;
  const int needed = Player().GameConstants().SubCampaignStarThreshold[static_cast<std::size_t>(chest)];
  return Player().GetSubCampaignStarValue(chapterID) >= needed ? ChestState::kClaimable : ChestState::kClosed;
}

// The number is padded to two digits: chapter 3 uses subchapter_title_03.
std::string TitleOfChapter(int chapterID) { return Texts().GetString(Format("subchapter_title_{0:D2}", chapterID)); }

List<Row<SeasonAdventureChapterData>> SeasonsRunningAt(DateTime now) {
  List<Row<SeasonAdventureChapterData>> running;
  // The loop binds by reference because the result points at the table's own rows.
  for (const auto& [id, season] : Data().SeasonAdventureChapterDataStorage()->SeasonAdventureChapterDataDict()) {
    // Both the first and the last moment belong to the season.
    if (season.StartTime <= now && now <= season.EndTime) running.push_back(&season);
  }
  return running;
}

}  // namespace game
