#pragma once

#include "core/Ref.h"
#include "engine/Weak.h"
#include "engine/controls/Label.h"
#include "player/UICharacterItemData.h"
#include "ui/UIPopup.h"

namespace game {

class UINeedCurrencyBar;
class UISkillIcon;

// The next level makes a skill stronger: this shows how, and takes that level.
class UISkillUpgradePopup : public Popup<UIType::kSkillUpgradePopup> {
 public:
  void Bind(engine::Binder& b) override;
  void SetInfo(const Ref<UICharacterItemData>& uicharacterData);

 private:
  void ShowSkills();
  void OnClickLevelUp();

  engine::Weak<UISkillIcon> m_currentSkill;
  engine::Weak<UISkillIcon> m_nextSkill;
  engine::Weak<engine::Label> m_textCurrentName;
  engine::Weak<engine::Label> m_textCurrentDescription;
  engine::Weak<engine::Label> m_textNextName;
  engine::Weak<engine::Label> m_textNextDescription;
  engine::Weak<UINeedCurrencyBar> m_uiNeedCurrencyBar;
  Ref<UICharacterItemData> m_uicharacterData;
};

}  // namespace game
