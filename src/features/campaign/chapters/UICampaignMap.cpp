/*
 * Draws the current chapter as a path of stage icons with the player and others on it. ShowPath
 * fills m_path, from which CenterPath, ScrollToPlayer and ShowMarkers take their positions, so it
 * has to run first and must not leave the path empty. Other players and the battles of a stage are
 * asked from the server once and then kept in dictionaries, by chapter and by stage. An empty
 * answer about players is not kept.
 */
#include "features/campaign/chapters/UICampaignMap.h"

#include <algorithm>
#include <utility>

#include "gamedata/Data.h"
#include "gamedata/StageNumbers.h"
#include "gamedata/tables/ChapterInfoData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {
namespace {

const RegisterClass<UICampaignMap> kClass;
// The shortcut skips the chapter list but names it as the previous screen, so the back button of
// the map leads there and not to where the player came from.
const RegisterShortcut kShortcut(ShortcutType::MainChapterMap, ShortcutType::Main, [] {
  Ui().Close(UIType::kMain);
  Ui().Close(UIType::kCampaign);
  Ui().Open<UICampaignMap>()->SetPreUI(UIType::kCampaignInfo);
});

}  // namespace

void UICampaignMap::Bind(Binder& b) {
  b("m_background", m_background)("m_textTitle", m_textTitle)("m_textChapterLabel", m_textChapterLabel);
  b("m_scrollRect", m_scrollRect)("m_mapIconSpaceRect", m_mapIconSpaceRect)("m_pathOrigin", m_pathOrigin);
  b("m_lineTransform", m_lineTransform);
  b("m_stageTransform", m_stageTransform)("m_playerIconTransform", m_playerIconTransform);
  b("m_myProfileTransform", m_myProfileTransform)("m_myProfileImage", m_myProfileImage);
  b("m_buttonBattleInfo", m_buttonBattleInfo)("m_stageIconTemplate", m_stageIconTemplate);
  b("m_stageLineTemplate", m_stageLineTemplate)("m_playerIconTemplate", m_playerIconTemplate);
  b.On("OnClickBattleInfo", &UICampaignMap::OnClickBattleInfo).On("OnClickStart", &UICampaignMap::OnClickStart);
  b.On("OnClickBack", &UICampaignMap::OnClickBack);
}

void UICampaignMap::OnOpen() {
  const auto chapter = Data().ChapterInfoDataStorage()->GetChapterData(Player().CurrentChapter);
  const auto& stages = Data().StageInfoDataStorage()->GetChapterStages(Player().CurrentChapter);
  // The code below reads the last stop of the path, so a chapter without stages must not get any
  // further.
  if (!chapter || stages.empty()) return Close();
  m_background->SetPicture(Sprites().GetMainBackgroundSprite(chapter->MainBackground));
  m_textTitle->SetText(Texts().GetString(chapter->Title));
  m_textChapterLabel->SetText(Texts().GetString("ui_campaign_chapter", chapter->Chapter));
  m_myProfileImage->SetPicture(Sprites().GetCharacterProfile(Player().ProfileImage));
  m_buttonBattleInfo->Hide();
  ShowPath(stages, chapter->StageNumber);
  CenterPath();
  ScrollToPlayer();
  ShowOtherPlayers();
}

// --- The path

void UICampaignMap::ShowPath(List<Row<StageInfoData>> stages, int lastStage) {
  // The path depends on the order of the stages, and the stop with index i has to belong to stage
  // i + 1. The list came in by value, so sorting leaves the stored one as it is.
  std::ranges::sort(stages, {}, [](const auto& stage) { return NumberInChapter(stage->ID); });
  List<IconDirection> directions;
  for (const auto& stage : stages) directions.push_back(static_cast<IconDirection>(stage->IconConnectDirection));
  m_path = LayOutPath(directions);

  // The iterator moves in step with the rows, so each icon gets the stop that was made from its
  // own stage.
  auto stop = m_path.begin();
  ShowRows(*m_stageTransform, m_stageIconTemplate, stages, [&](UIStageIcon& icon, const auto& stage) {
    icon.Initialize(stage, lastStage);
    icon.GetNode().SetOffset(stop->Position);
    ++stop;
  });
  stop = m_path.begin();
  ShowRows(*m_lineTransform, m_stageLineTemplate, stages, [&](UIStageLine& line, const auto& stage) {
    const int number = NumberInChapter(stage->ID);
    line.Initialize(*stop, number >= Player().CurrentStageNum);
    line.SetActive(number != lastStage);
    ++stop;
  });
}

void UICampaignMap::CenterPath() {
  const auto [left, right] = std::ranges::minmax(m_path, {}, [](const PathStop& stop) { return stop.Position.X; });
  const Vec2 scale = m_pathOrigin->Scale();
  // Puts the middle of the path's width at zero: stops from X 0 to 188 at scale 1 give an offset
  // of -94.
  m_pathOrigin->SetOffset({-(left.Position.X + right.Position.X) / 2 * scale.X, 0});
  // No step in the path leads upwards, so the last stop is the lowest one. Y falls downwards,
  // hence the minus sign. The layout has to be renewed before ScrollToPlayer sets a position in
  // it.
  m_mapIconSpaceRect->SetHeight(-m_path.back().Position.Y * scale.Y);
  GetNode().LayoutNow();
}

void UICampaignMap::ScrollToPlayer() {
  // Stage numbers count from 1 and stops from 0, so stage 3 stands at index 2. A number past the
  // end is held at the last stop; it must be at least 1.
  const auto stop = std::min(static_cast<std::size_t>(Player().CurrentStageNum), m_path.size()) - 1;
  const Vec2 place = m_path[stop].Position;
  m_myProfileTransform->SetOffset(place);
  const float height = -m_path.back().Position.Y;
  // For a stop at Y -94 on a path 188 high this is -94 / 188 + 1 = 0.5. A path that only goes
  // sideways has no height to divide by and stays at the top.
  m_scrollRect->SetVerticalPosition(height > 0 ? place.Y / height + 1 : 1);
}

// --- Other players

void UICampaignMap::ShowOtherPlayers() {
  const int chapter = Player().CurrentChapter;
  if (const auto* known = m_chapterPlayerInfoDict.Find(chapter)) return ShowMarkers(*known);
  // Clears the markers of an earlier chapter, which would otherwise stand on the wrong path until
  // the answer arrives.
  ShowMarkers({});
  const auto onPlayers = [this, chapter](const Players& players) {
    if (players.empty()) return;  // Somebody may have come by the next time, so the server is asked again then.
    // The key is the chapter that was asked for, even if the player has moved on since. A list
    // that OthersInChapter leaves empty is kept as well.
    m_chapterPlayerInfoDict[chapter] = OthersInChapter(players, chapter);
    ShowMarkers(m_chapterPlayerInfoDict[chapter]);
  };
  Api().SendChapterPlayStatus(chapter, Alive(this, onPlayers));
}

// Players stand on the stage after the one that they have cleared, so that stage's number is the index of their stop.
void UICampaignMap::ShowMarkers(const PlayerInfos& players) {
  List<std::pair<Vec2, PlayerInfos>> groups;
  for (const auto& [stage, group] : GroupByStage(players)) {
    // Whoever has cleared stage 3 stands at index 3, the fourth stop. After the last stage there
    // is no such stop, and the player gets no marker.
    const auto stop = static_cast<std::size_t>(NumberInChapter(stage));
    if (stop < m_path.size()) groups.push_back({m_path[stop].Position, group});
  }
  ShowRows(*m_playerIconTransform, m_playerIconTemplate, groups, [](UICampaignPlayerIcons& marker, const auto& group) {
    marker.GetNode().SetOffset(group.first);
    marker.SetInfo(group.second);
  });
}

void UICampaignMap::OnToggleStageInfo(const UIStageIcon& stageInfo) {
  // Has to be worked out before the next line overwrites the stage. A second tap on the same icon
  // hides the button, while a tap on another one moves it there.
  const bool isShownHere = m_buttonBattleInfo->IsActive() && m_currentStageInfoData == stageInfo.StageInfoData;
  m_currentStageInfoData = stageInfo.StageInfoData;
  m_buttonBattleInfo->SetOffset(stageInfo.GetNode().Offset());
  m_buttonBattleInfo->SetActive(!isShownHere);
}

void UICampaignMap::ShowWinners(int stageID) {
  PlaySound(SoundType::sfx_UI_button_onclick_false);
  // A kept answer is shown again without asking the server, so battles fought since then do not
  // appear in it.
  if (const auto* known = m_stagePlayLogDict.Find(stageID)) {
    Ui().Open(*known);
    return;
  }
  const auto onBattles = [this, stageID](const protocol::PlayLogResult& answer) {
    m_stagePlayLogDict[stageID] = {
        .StageID = stageID, .PlayLogs = answer.PlayLogList, .Players = answer.PlayerInfoList};
    Ui().Open(m_stagePlayLogDict[stageID]);
  };
  Api().SendPlayLogRequest(protocol::PlayType::Chapter, stageID, Alive(this, onBattles));
}

// --- Leaving

void UICampaignMap::OnPlayGame() {
  Close();
  OpenPartyForCurrentStage(kType);
}

void UICampaignMap::OnClickBack() {
  Accept();
  // Any previous screen other than the chapter list leads back to the campaign screen.
  Ui().Open(m_preUItype == UIType::kCampaignInfo ? UIType::kCampaignInfo : UIType::kCampaign);
  Close();
}

bool UICampaignMap::OnBackPressed() {
  OnClickBack();
  return true;
}

}  // namespace game
