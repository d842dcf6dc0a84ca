#pragma once

#include "core/Row.h"
#include "gamedata/tables/SkillData.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterInfoSkillPanel;

// A skill as a small picture with its level. Its look is UISkillIcon.xml.
class UISkillIcon : public Component {
 public:
  void Bind(Binder& b) override;
  virtual void Setup(const Row<SkillData>& skillData, bool isLock);
  bool IsLock() const { return m_lockGo->IsActive(); }

 private:
  Weak<Image> m_imageSkill;
  Weak<Node> m_goSpecial;  // marks the skill that the player fires
  Weak<Label> m_textLevel;
  Weak<Node> m_lockGo;
};

// An icon of the skills panel. While it is on, the panel tells what the skill does.
class UISkillToggleIcon : public UISkillIcon {
 public:
  void Bind(Binder& b) override;
  void Setup(const Row<SkillData>& skillData, bool isLock) override;
  const Row<SkillData>& Skill() const { return m_skillData; }
  void TurnOff() { GetNode().Get<Toggle>()->SetSilently(false); }

 private:
  void OnChangeToggle(bool isOn);

  Row<SkillData> m_skillData;
};

}  // namespace game
