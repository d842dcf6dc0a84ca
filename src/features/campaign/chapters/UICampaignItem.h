#pragma once

#include "features/campaign/chapters/UICampaignPlayerIcons.h"
#include "gamedata/tables/ChapterInfoData.h"
#include "ui/kit/Kit.h"

namespace game {

// A card of the chapter list. That of the current chapter shows the stages around the player's, and opens the map.
class UICampaignItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const ChapterInfoData& chapter);
  // Plays the opening animation when the card comes into the middle of the list, and the closing one when it leaves.
  void SetAnimation(bool isCurrent);
  void OnClickCampaign();

  int ChapterIndex = 0;

 private:
  void ShowCaptions(const ChapterInfoData& chapter);
  void ShowStages(const ChapterInfoData& chapter);

  Weak<Image> m_imageChapter;
  Weak<Node> m_chapterComplete;
  Weak<Node> m_lockObject;
  List<Weak<Label>> m_textChapterLabels;  // [0] on a locked card, [1] on any other
  List<Weak<Label>> m_textChapterNames;   // likewise
  Weak<Node> m_stages;
  List<Weak<Image>> m_imageStageIcons;  // the player's stage is the middle one
  List<Weak<Label>> m_textStages;
  List<Weak<Image>> m_imageLines;  // each leads on from the icon with its index
  Weak<UICampaignPlayerIcons> m_friendIcons;
  Weak<Animator> m_animator;
  bool m_isCurrent = false;  // it lies in the middle of the list
};

}  // namespace game
