#pragma once

#include <cstdint>

#include "core/OrderedMap.h"
#include "features/campaign/chapters/ChapterRules.h"
#include "features/campaign/chapters/UICampaignPlayerIcons.h"
#include "features/campaign/chapters/UIStageIcon.h"
#include "features/campaign/chapters/UIStageLine.h"
#include "features/campaign/party/StageStarter.h"
#include "ui/kit/Kit.h"
#include "ui/routes/PlayerRoutes.h"

namespace game {

// The stages of the current chapter as a path, with the player and other players on it. A stage that is not cleared yet
// offers the battles in which others have won it.
class UICampaignMap : public Screen<UIType::kCampaignMap>, public StageStarter {
 public:
  void Bind(Binder& b) override;
  bool OnBackPressed() override;

  // With kCampaignInfo the way back leads to the chapter list, else to the campaign screen.
  void SetPreUI(UIType preUI) { m_preUItype = preUI; }
  void OnToggleStageInfo(const UIStageIcon& stageInfo);
  // Lists the players who have won a stage. It also works while the map is closed.
  void ShowWinners(int stageID);
  void OnPlayGame() override;

 private:
  void OnOpen() override;
  void ShowPath(List<Row<StageInfoData>> stages, int lastStage);
  void CenterPath();
  void ScrollToPlayer();
  void ShowOtherPlayers();
  void ShowMarkers(const PlayerInfos& players);
  void OnClickStart() { StartCurrentStage(kType); }
  void OnClickBattleInfo() { ShowWinners(m_currentStageInfoData->ID); }
  void OnClickBack();

  Weak<Image> m_background;
  Weak<Label> m_textTitle;
  Weak<Label> m_textChapterLabel;
  Weak<ScrollView> m_scrollRect;
  Weak<Node> m_mapIconSpaceRect;
  Weak<Node> m_pathOrigin;  // the place of the first stage; the look enlarges all that lies on it
  Weak<Node> m_lineTransform;
  Weak<Node> m_stageTransform;
  Weak<Node> m_playerIconTransform;
  Weak<Node> m_myProfileTransform;
  Weak<Image> m_myProfileImage;
  Weak<Node> m_buttonBattleInfo;
  Blueprint<UIStageIcon> m_stageIconTemplate;
  Blueprint<UIStageLine> m_stageLineTemplate;
  Blueprint<UICampaignPlayerIcons> m_playerIconTemplate;

  UIType m_preUItype = UIType::kMain;
  List<PathStop> m_path;  // one stop for each stage of the chapter
  Row<StageInfoData> m_currentStageInfoData;
  // The server is asked for each of these only once in a scene.
  OrderedMap<std::int32_t, StagePlayersRoute> m_stagePlayLogDict;
  OrderedMap<std::int32_t, PlayerInfos> m_chapterPlayerInfoDict;
};

}  // namespace game
