#pragma once

#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"

namespace game {

class UINeedCurrencyBar;
class UISkillIcon;

// Shows how the next level makes a skill stronger, and takes that level.
class UISkillUpgradePopup : public Popup<UIType::kSkillUpgradePopup> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const Ref<UICharacterItemData>& uicharacterData);

 private:
  void ShowSkills();
  void OnClickLevelUp();

  Weak<UISkillIcon> m_currentSkill;
  Weak<UISkillIcon> m_nextSkill;
  Weak<Label> m_textCurrentName;
  Weak<Label> m_textCurrentDescription;
  Weak<Label> m_textNextName;
  Weak<Label> m_textNextDescription;
  Weak<UINeedCurrencyBar> m_uiNeedCurrencyBar;
  Ref<UICharacterItemData> m_uicharacterData;
};

}  // namespace game
