#pragma once

#include <string>

#include "core/List.h"
#include "core/Ref.h"
#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/Node.h"
#include "engine/Weak.h"
#include "engine/controls/Label.h"
#include "player/UICharacterItemData.h"

namespace game {

class UISkillToggleIcon;
struct SkillData;

// What a character can do; a tap on a skill tells more. For one of the collection also how strong it is.
class UICharacterInfoSkillPanel : public engine::Component {
 public:
  void Read(engine::Attributes& in) override;
  void Bind(engine::Binder& b) override;

  void SetInfo(const Ref<UICharacterItemData>& data, bool isEncyclopedia);
  void SetCurrentSkill(const UISkillToggleIcon& icon);
  void DisableSkillPanel();

 private:
  void SetStatus(const UICharacterItemData& data);
  void ShowNextLevels(const SkillData& shown);
  void OnClickDetailInfo();
  engine::Task CloseByNextTap();

  List<engine::Weak<UISkillToggleIcon>> m_uISkillToggleIcons;
  engine::Weak<engine::Node> m_skillDescriptionTooltip;
  engine::Weak<engine::Label> m_textSkillName;
  engine::Weak<engine::Label> m_textSkillDescription;
  List<engine::Weak<engine::Label>> m_textNextSkillDescriptions;
  engine::Color m_enableCurrentDescriptionColor;
  engine::Color m_enableDescriptionColor;
  engine::Color m_disableDescriptionColor;
  engine::TaskHandle m_tooltipCheckCoroutine;

  engine::Weak<engine::Node> m_encyclopediaBottomGo;
  engine::Weak<engine::Label> m_textLevel;
  engine::Weak<engine::Label> m_textLife;
  engine::Weak<engine::Label> m_textAtk;
  engine::Weak<engine::Label> m_textBlowDef;
  engine::Weak<engine::Label> m_textCutDef;
  engine::Weak<engine::Label> m_textCombatPower;
  Ref<UICharacterItemData> m_uICharacterItemData;
};

}  // namespace game
