#pragma once

#include <string>

#include "core/DateTime.h"
#include "core/List.h"
#include "core/Ref.h"
#include "core/Row.h"
#include "protocol/battle/SubCampaign.h"

// The rules of the side stories, which the code calls sub-campaign chapters. `progress` is the player's record of a
// chapter, and empty until the first win there.
namespace game {

struct SeasonAdventureChapterData;
struct StageInfoData;

enum class StageState { kLock = 0, kCleared = 1, kGetAllStar = 2, kCurrent = 3 };
StageState StateOfStage(const StageInfoData& stage, const Ref<protocol::SubCampaignChapterInfo>& progress);

// The stars that the player has in a chapter, out of all that its stages give.
struct ChapterStars {
  int Won = 0;
  int Total = 0;

  float Share() const;  // 0 for a chapter without stages
  std::string Text() const;
};
ChapterStars StarsOfChapter(int chapterID, const List<std::int32_t>& stages);

// A chapter has a chest for each threshold of stars. They count from 0 here, and from 1 in the player's record.
enum class ChestState { kClosed, kClaimable, kClaimed };
ChestState StateOfChest(int chapterID, int chest);

std::string TitleOfChapter(int chapterID);
List<Row<SeasonAdventureChapterData>> SeasonsRunningAt(DateTime now);

}  // namespace game
