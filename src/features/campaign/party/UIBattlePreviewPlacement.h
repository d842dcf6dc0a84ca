#pragma once

#include "battleview/CharacterInstance.h"
#include "engine/Component.h"
#include "engine/Weak.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "engine/controls/TouchArea.h"

namespace game {

struct CharacterData;

// One place of a party before the battle: who stands there, at which level, on the ring of his grade.
class UIBattlePreviewPlacement : public engine::Component {
 public:
  void Read(engine::Attributes& in) override;
  void Bind(engine::Binder& b) override;

  // Whoever stands there already stays as he is.
  void SetCharacter(const CharacterData& character, int level, int grade, bool isTrainee = false);
  void Clear();

  // The figure goes with the finger and comes back.
  void Carry(engine::Vec2 way);
  engine::TouchArea& Touches() const { return *GetNode().Get<engine::TouchArea>(); }

 private:
  void SetLevelText(int level, int grade, bool isTrainee);

  int m_slot = 0;
  bool m_isEnemy = false;
  engine::Weak<engine::Node> ShadowObject;
  engine::Weak<engine::Label> LevelText;
  engine::Weak<engine::Image> m_gradeRound;
  engine::Weak<engine::Node> m_place;
  engine::Weak<CharacterInstance> m_model;
  int m_character = 0;  // whose model it is
};

}  // namespace game
