#pragma once

#include "features/campaign/chapters/UICampaignItem.h"
#include "ui/kit/Kit.h"

namespace game {

// The list of the campaign's chapters. After a drag it glides until the nearest card lies in the middle.
class UICampaignInfo : public Screen<UIType::kCampaignInfo> {
 public:
  void Bind(Binder& b) override;
  bool OnBackPressed() override;

 private:
  void OnOpen() override;
  void ShowCards();
  void OnValueChange();
  Task GlideWhenAtRest();
  void OnClickBack();

  Weak<ScrollView> m_scrollRect;
  Weak<Node> m_contentTransform;
  Weak<Node> m_spaceStart;  // this spacer and the next let the first and the last card reach the middle of the view
  Weak<Node> m_spaceEnd;
  Blueprint<UICampaignItem> m_navigateItemTemplate;
  int m_maxChapterIndex = 0;
  int m_currentChapterIndex = 0;  // the chapter nearest to the middle
  TaskHandle m_glide;
};

}  // namespace game
