#pragma once

#include <functional>

#include "core/Row.h"
#include "ui/kit/Kit.h"

namespace game {

class UISubCampaignChapterStageItem;
struct SubCampaignChapterData;

// The stages of one side story, and below them the chests that its stars open.
class UISubCampaignChapterStagePanel : public Component {
 public:
  static constexpr float kBarMaxSize = 665.4F;

  void Bind(Binder& b) override;
  void SetInfo(Row<SubCampaignChapterData> chapter);

  std::function<void(int stageID)> StageChosen;

 private:
  void ShowStages();
  void ShowChests();
  void OnClickReward(int index);
  void OnClickInfo();

  Weak<Image> m_background;
  Weak<Label> m_textTitle;
  Weak<Node> m_stages;
  Blueprint<UISubCampaignChapterStageItem> m_stageTemplate;
  Weak<Label> m_textStarValue;
  Weak<Node> m_rewardBarRect;
  // These five have an entry for each chest.
  List<Weak<Node>> m_chests;
  List<Weak<Node>> m_rewardBoxImageList;
  List<Weak<Node>> m_receivedRewardList;
  List<Weak<Node>> m_enableRewardBackList;
  List<Weak<Label>> m_textThresholds;
  Row<SubCampaignChapterData> m_subCampaignChapterData;
};

}  // namespace game
