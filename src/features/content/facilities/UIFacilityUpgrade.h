#pragma once

#include "features/content/facilities/FacilityRules.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterManagementItem.h"

namespace game {

class UINeedCurrencyBar;
class UIStatusView;

// The detail panel of the selected perk: what it gives, what its next level costs, and the button for that level.
class UIFacilityUpgrade : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const Perk& perk);

 private:
  void ShowReward();
  void ShowResearch();
  void OnClickUpgrade();
  void OnClickResearchCharacter(bool isOn);

  Weak<Image> m_imagePerk;
  Weak<Label> m_textTitle;
  Weak<Label> m_textLevel;
  Weak<Label> m_textDescription;
  Weak<UINeedCurrencyBar> m_uiNeedCurrencyBar;
  Weak<Node> m_fullGo;

  Weak<Node> m_content;  // for the farm and the industry
  Weak<Label> m_textAddRewardLabel;
  Weak<Label> m_textAddRewardValue;
  Weak<Image> m_imageAddReward;

  Weak<Node> m_researchContent;
  Weak<UIStatusView> m_statusView;
  Weak<Toggle> m_characterInfoToggle;
  Weak<Node> m_characterPanelGo;
  Weak<Label> m_textCharacterPanelTitle;
  UICharacterManagementGridController m_uiCharacterManagementGridController;

  Perk m_perk;
};

}  // namespace game
