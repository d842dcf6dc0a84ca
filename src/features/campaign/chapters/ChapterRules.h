#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Ref.h"
#include "engine/Geometry.h"
#include "protocol/core/Player.h"

// The rules of the chapter list and the stage map, without widgets.
namespace game {

// --- The chapter list. Chapters count from 1, and a scroll position is 1 at the top and 0 at the bottom.
float PositionOfChapter(int chapter, int chapterCount);
int ChapterAtPosition(float position, int chapterCount);

// --- The path of the stage map

// Where the line from one stage to the next leads; the design data stores the numbers. The four diagonal ones are bent:
// SW and SE go down first, WS and ES go sideways first.
enum class IconDirection { SW = 1, South = 2, SE = 3, West = 4, East = 6, WS = 7, ES = 9 };

struct PathStop {
  engine::Vec2 Position;      // of the stage's icon; the first one lies at the origin
  IconDirection Direction{};  // of the line that leaves it
};
// Takes the direction of each stage. A bent line goes sideways first when the line before it ends towards that side.
List<PathStop> LayOutPath(const List<IconDirection>& directions);

// How a line's picture is placed. Unturned, a straight one leads east, and a bent one east and then south.
struct LineShape {
  IconDirection Direction{};
  engine::Vec2 Step;  // from one icon to the next
  bool IsBent = false;
  bool IsMirrored = false;
  float Rotation = 0;
};
LineShape ShapeOf(IconDirection direction);

// The picture of a stage's icon in a state: "current", "next" or "passed". An unknown subtype looks like the first.
std::string StageIconPicture(std::string_view state, int stageSubType);

// --- Other players. A player's Stage is the last one that the player has cleared.
using PlayerInfos = List<Ref<protocol::PlayerInfo>>;
// The other players whose stage belongs to this chapter. One who has cleared no stage yet belongs to none.
PlayerInfos OthersInChapter(const PlayerInfos& players, int chapter);
// Groups players by their stage, in the order in which the stages first appear.
OrderedMap<std::int32_t, PlayerInfos> GroupByStage(const PlayerInfos& players);

}  // namespace game
