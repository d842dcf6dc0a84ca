#pragma once

#include "features/characters/collection/UICharacterDictionrayItem.h"
#include "features/characters/roster/CharacterMenuPanel.h"
#include "ui/kit/Kit.h"

namespace game {

class UICollectionLevel;

// The collection tab: every character of the game, and the rewards for collecting its copies.
class UICharacterDictionaryPanel : public CharacterMenuPanel {
 public:
  void Bind(Binder& b) override;
  void OnPanel() override;

  void UpdateDictionrayItems();
  void UpdateDictionaryLevel();
  // Lights the button that claims all exactly while there is something to claim.
  void UpdateGetRewardAble();

 private:
  void Refresh();
  void ShowSection(std::size_t section);
  void OnClickCharacter(const UICharacterDictionrayItem& item);
  void OnClickRewardAll();
  void OnClickNoReward();
  void OnClickInfo();
  void ShowReward(const Ref<protocol::RewardResultInfo>& reward);
  void OnClaimed();

  Blueprint<UICharacterDictionrayItem> m_itemTemplate;
  List<Weak<Node>> m_sections;                // each holds a heading and one of the grids
  List<Weak<Node>> m_gradeContentTransforms;  // the grids of the other, the rare and the heroic characters
  Weak<UICollectionLevel> m_level;
  Weak<Node> m_rewardAllButton;
  Weak<Node> m_rewardAllButtonOff;
};

}  // namespace game
