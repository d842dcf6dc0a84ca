#pragma once

#include "core/Row.h"
#include "engine/Component.h"
#include "engine/Node.h"
#include "engine/Weak.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "engine/controls/Toggle.h"
#include "gamedata/tables/SkillData.h"

namespace game {

class UICharacterInfoSkillPanel;

// A skill as a small picture with its level. Its look is UISkillIcon.xml.
class UISkillIcon : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  virtual void Setup(const Row<SkillData>& skillData, bool isLock);
  bool IsLock() const { return m_lockGo->IsActive(); }

 private:
  engine::Weak<engine::Image> m_imageSkill;
  engine::Weak<engine::Node> m_goSpecial;  // the one that the player fires
  engine::Weak<engine::Label> m_textLevel;
  engine::Weak<engine::Node> m_lockGo;
};

// One of the skills panel: on, it tells what the skill does.
class UISkillToggleIcon : public UISkillIcon {
 public:
  void Bind(engine::Binder& b) override;
  void Setup(const Row<SkillData>& skillData, bool isLock) override;
  const Row<SkillData>& Skill() const { return m_skillData; }
  void TurnOff() { GetNode().Get<engine::Toggle>()->SetSilently(false); }

 private:
  void OnChangeToggle(bool isOn);

  Row<SkillData> m_skillData;
};

}  // namespace game
