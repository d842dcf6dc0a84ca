#pragma once

#include "battleview/StageContent.h"
#include "features/campaign/sidestory/UISubCampaignChapterItem.h"
#include "ui/kit/Kit.h"
#include "ui/lists/PooledList.h"

namespace game {

class UISubCampaignChapterStagePanel;

// The side stories: a list of them, and the stages of the one that is chosen. A second tab lists the running seasons.
// The tab bar stays hidden, because a season cannot be played yet.
class UISubCampaignChapter : public Screen<UIType::kSubCampaignChapter>, public StageScreen {
 public:
  enum ToggleEnum { Sub = 0, Adventure = 1 };

  void Bind(Binder& b) override;
  void Initialize() override;
  bool OnBackPressed() override;
  void OnStageEnd(StageType) override { OnStagePanel(); }

  void OnClickToggle(int index);
  void OnStagePanel(Row<SubCampaignChapterData> chapter);
  void OnStagePanel();  // for the chapter that was shown last

 private:
  void OnOpen() override;
  void OnChapterPanel();
  void ShowChapters();
  void ShowSeasons();
  void StartStage(int stageID);
  void OnClickClose() { OnBackPressed(); }

  Weak<Node> m_uiSubCampaignChapterPanelGo;
  Weak<UISubCampaignChapterStagePanel> m_uiSubCampaignChapterStagePanel;
  PooledList<UISubCampaignChapterItem> m_uiSubCampaignChapterGridController;
  Weak<Node> m_seasonAdventureContent;
  Blueprint<UISeasonAdventureChapterItem> m_seasonTemplate;
  Weak<Node> m_bottomToggles;
  List<Weak<Node>> m_toggleButtons;  // the marks of the chosen tab
  int m_toggleIndex = Sub;
  Row<SubCampaignChapterData> m_lastChapter;
};

}  // namespace game
