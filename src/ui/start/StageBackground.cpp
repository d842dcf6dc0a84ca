/*
 * Picks the picture behind the main, party and battle screens and shifts it vertically to suit
 * each. The BackgroundWanted signal leads to SetBg(), which gets a picture from PictureOf() by the
 * kind of stage and hands it to the Image on the same node. Position is independent of that:
 * SetBgPos() turns a BgPosType into an offset. The free function SetBgPos() reaches the
 * backgrounds of the current scene and can reset their picture too.
 */
#include "ui/start/StageBackground.h"

#include <algorithm>
#include <array>

#include "engine/FrameLoop.h"
#include "engine/Scene.h"
#include "engine/controls/Image.h"
#include "engine/look/Blueprint.h"
#include "gamedata/Data.h"
#include "gamedata/Towers.h"
#include "gamedata/tables/ChapterInfoData.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const engine::RegisterClass<StageBackground> kClass;

// Indexed by the value of BgPosType, so the order must stay kMain, kSelect, kBattle. A new
// position needs a height here, or at() throws.
constexpr std::array<float, 3> kHeights{-138, 280, 138};

// The picture of a stage of the campaign: a chapter may go on at other places, or later in the day.
std::string ChapterPicture(Row<StageInfoData> stage) {
  // Without a stage row, or when its picture has an empty name, the main background of the
  // player's current chapter is used instead.
  const std::string own = stage ? Sprites().GetMainBackgroundSprite(stage->BackgroundImage) : "";
  if (!own.empty()) return own;
  const auto chapter = Data().ChapterDataStorage()->GetChapterData(Player().CurrentChapter);
  return chapter ? Sprites().GetMainBackgroundSprite(chapter->MainBackground) : "";
}

std::string PictureOf(StageType type, Row<StageInfoData> stage) {
  switch (type) {
    case StageType::kChapter: return ChapterPicture(stage);
    case StageType::kBounty: return Sprites().GetBountyChapterBg(Stage().SubTypeID);
    case StageType::kSubCampaignChapter: return stage ? Sprites().GetSubCampaignChapterBG(stage->ChapterNumber) : "";
    case StageType::kInstance: return Sprites().Get("InstanceDungeonBG", 1);
    case StageType::kArena: return Sprites().Get("ArenaBGs", Stage().StageID);
    case StageType::kGuildHunt: return Sprites().Get("GuildHuntBG", 1);
    case StageType::kInfinite:
    case StageType::kHalvenor:
    case StageType::kVoziv:
    case StageType::kDaruzed:
    case StageType::kOutlaw: return Sprites().GetInfinityChapterBg(static_cast<int>(RealmOfTower(type)));
    default: return "";
  }
}

}  // namespace

void StageBackground::OnCreate() {
  SetBgPos(BgPosType::kMain);
  m_stage =
      StageManager::Create().BackgroundWanted.Connect([this] { SetBg(Stage().StageType, Stage().StageInfoData); });
}

void StageBackground::SetBgPos(BgPosType position) {
  const float height = kHeights.at(static_cast<std::size_t>(position));
  // The picture is higher than the screen. A long phone sees more of it, but never its end.
  const float spare = std::max(0.0F, (GetNode().Size().Y - engine::Frames().Screen().Size.Y) / 2);
  // With a picture 1600 high on a screen of 1400, spare is 100, so the -138 of kMain becomes -100.
  // The 280 of kSelect is not clamped.
  GetNode().SetOffset({0, position == BgPosType::kSelect ? height : std::clamp(height, -spare, spare)});
}

void StageBackground::SetBg(StageType stageType, Row<StageInfoData> stageInfoData) {
  const std::string picture = PictureOf(stageType, stageInfoData);
  if (!picture.empty()) GetNode().Get<engine::Image>()->SetPicture(picture);
}

std::string StagePicture() { return PictureOf(Stage().StageType, Stage().StageInfoData); }

void SetBgPos(BgPosType position, bool changeMainBg) {
  if (!engine::Scene()) return;
  for (StageBackground* background : engine::Scene()->GetAllBelow<StageBackground>()) {
    background->SetBgPos(position);
    // The empty row makes ChapterPicture() skip the stage and take the picture of the player's
    // current chapter.
    if (changeMainBg) background->SetBg(StageType::kChapter, {});
  }
}

}  // namespace game
