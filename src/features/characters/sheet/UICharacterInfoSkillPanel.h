/*
 * Declares a panel that pairs a row of toggle icons with a single tooltip. The icons report their
 * changes through SetCurrentSkill and DisableSkillPanel, and the panel turns the other icons off
 * in return. SetInfo has to run first, because it gives the icons their skills and keeps the
 * character for the stats popup.
 */
#pragma once

#include <string>

#include "engine/Color.h"
#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"

namespace game {

class UISkillToggleIcon;
struct SkillData;

// The character's skills; a tap on one tells what it does. In the collection the panel also shows the character's
// stats.
class UICharacterInfoSkillPanel : public Component {
 public:
  void Read(Attributes& in) override;
  void Bind(Binder& b) override;

  void SetInfo(const Ref<UICharacterItemData>& data, bool isEncyclopedia);
  void SetCurrentSkill(const UISkillToggleIcon& icon);
  void DisableSkillPanel();

 private:
  void SetStatus(const UICharacterItemData& data);
  void ShowNextLevels(const SkillData& shown);
  void OnClickDetailInfo();
  Task CloseByNextTap();

  List<Weak<UISkillToggleIcon>> m_uISkillToggleIcons;
  Weak<Node> m_skillDescriptionTooltip;
  Weak<Label> m_textSkillName;
  Weak<Label> m_textSkillDescription;
  List<Weak<Label>> m_textNextSkillDescriptions;
  // Read fills these three from the look: for the first level's text, for further levels already
  // reached, and for closed ones.
  Color m_enableCurrentDescriptionColor;
  Color m_enableDescriptionColor;
  Color m_disableDescriptionColor;
  // Kept so that a new tap can stop the wait of the one before.
  TaskHandle m_tooltipCheckCoroutine;

  Weak<Node> m_encyclopediaBottomGo;
  Weak<Label> m_textLevel;
  Weak<Label> m_textLife;
  Weak<Label> m_textAtk;
  Weak<Label> m_textBlowDef;
  Weak<Label> m_textCutDef;
  Weak<Label> m_textCombatPower;
  Ref<UICharacterItemData> m_uICharacterItemData;
};

}  // namespace game
