#pragma once

#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"
#include "ui/widgets/UIRewardGridController.h"

namespace game {

class UICharacterItem;
class UINeedCurrencySingle;

// Shows what a level reset or a grade revert gives back and costs, and carries it out.
class UICharacterLevelResetPopup : public Popup<UIType::kCharacterLevelReset, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const Ref<UICharacterItemData>& character, bool isReset);
  void SetCharacterRevertItems(const UICharacterItemData& character);

 private:
  void ShowReset();
  void ShowRevert();
  void OnClickReset();
  void Reset();
  void Revert();

  Weak<Label> m_textTitle;
  Weak<Label> m_textReturn;
  Weak<UICharacterItem> m_currentIcon;
  Weak<UICharacterItem> m_afterIcon;
  UIRewardGridController m_returnGrid;
  Weak<UINeedCurrencySingle> m_cost;

  Ref<UICharacterItemData> m_uiCharacterItemData;
  bool m_isReset = true;
};

}  // namespace game
