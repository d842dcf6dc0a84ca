/*
 * Turns chapters into scroll positions and back, and stage directions into a path of stops.
 * LayOutPath takes the steps between stops from kShapes through ShapeOf, which also tells how the
 * picture of each line is placed. The remaining functions choose icon pictures and sort other
 * players by stage; no state is kept between calls.
 */
#include "features/campaign/chapters/ChapterRules.h"

#include <algorithm>
#include <iterator>

#include "core/Format.h"
#include "gamedata/Data.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

using enum IconDirection;

constexpr float kNormalStep = 94;
constexpr float kLineStep = 83;  // the first leg of a bent line

constexpr LineShape kShapes[] = {
    {.Direction = East, .Step = {kNormalStep, 0}},
    {.Direction = West, .Step = {-kNormalStep, 0}, .Rotation = 180},
    {.Direction = South, .Step = {0, -kNormalStep}, .Rotation = -90},
    {.Direction = ES, .Step = {kLineStep, -kNormalStep}, .IsBent = true},
    {.Direction = WS, .Step = {-kLineStep, -kNormalStep}, .IsBent = true, .IsMirrored = true},
    {.Direction = SW, .Step = {-kNormalStep, -kLineStep}, .IsBent = true, .Rotation = -90},
    {.Direction = SE, .Step = {kNormalStep, -kLineStep}, .IsBent = true, .IsMirrored = true, .Rotation = 90},
};

IconDirection Continuing(IconDirection before, IconDirection direction) {
  // The direction before is the already adjusted one, so a run of SW alternates: SW, then WS, then
  // SW again, since WS ends southwards.
  if (direction == SW && (before == SW || before == West)) return WS;
  if (direction == SE && (before == SE || before == East)) return ES;
  return direction;
}

}  // namespace

float PositionOfChapter(int chapter, int chapterCount) {
  // A single chapter would divide by zero below. Of five chapters the second lies at 1 - 1/4 =
  // 0.75.
  if (chapterCount < 2) return 1;
  return std::clamp(1 - static_cast<float>(chapter - 1) / static_cast<float>(chapterCount - 1), 0.0f, 1.0f);
}

int ChapterAtPosition(float position, int chapterCount) {
  // Cuts the range into equal bands. With five chapters 0.75 gives 0.25 * 5 + 1 = 2.25, so 2;
  // position 0 gives 6, which is capped to 5.
  const auto chapter = static_cast<int>((1 - position) * static_cast<float>(chapterCount) + 1);
  return std::max(1, std::min(chapter, chapterCount));
}

List<PathStop> LayOutPath(const List<IconDirection>& directions) {
  List<PathStop> path;
  // Its empty direction is not in kShapes, so the first step is zero. East, South, East then gives
  // stops at (0, 0), (94, 0) and (94, -94).
  PathStop before;
  for (const IconDirection direction : directions) {
    path.push_back({before.Position + ShapeOf(before.Direction).Step, Continuing(before.Direction, direction)});
    before = path.back();
  }
  return path;
}

LineShape ShapeOf(IconDirection direction) {
  const auto* shape = std::ranges::find(kShapes, direction, &LineShape::Direction);
  return shape == std::end(kShapes) ? LineShape{} : *shape;
}

std::string StageIconPicture(std::string_view state, int stageSubType) {
  constexpr int kStrongStage = 2;
  return Format("stage-icon-{0}/{1}", state, stageSubType == kStrongStage ? "strong" : "plain");
}

PlayerInfos OthersInChapter(const PlayerInfos& players, int chapter) {
  PlayerInfos others;
  for (const auto& player : players) {
    const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(player->Stage);
    if (stage && stage->ChapterNumber == chapter && player->UID != Player().UserUID) others.push_back(player);
  }
  return others;
}

OrderedMap<std::int32_t, PlayerInfos> GroupByStage(const PlayerInfos& players) {
  OrderedMap<std::int32_t, PlayerInfos> groups;
  for (const auto& player : players) groups[player->Stage].push_back(player);
  return groups;
}

}  // namespace game
