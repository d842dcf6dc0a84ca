#pragma once

#include "battleview/CharacterInstance.h"
#include "engine/controls/TouchArea.h"
#include "ui/kit/Kit.h"

namespace game {

struct CharacterData;

// One place of a party before the battle: its character, the level, and a ring in the colour of the grade.
class UIBattlePreviewPlacement : public Component {
 public:
  void Read(Attributes& in) override;
  void Bind(Binder& b) override;

  // Shows this character. A figure that stands there already is kept.
  void SetCharacter(const CharacterData& character, int level, int grade, bool isTrainee = false);
  void Clear();

  // Moves the figure with the finger; (0, 0) brings it back.
  void Carry(Vec2 way);
  engine::TouchArea& Touches() const { return *GetNode().Get<engine::TouchArea>(); }

 private:
  void SetLevelText(int level, int grade, bool isTrainee);

  int m_slot = 0;
  bool m_isEnemy = false;
  Weak<Node> m_shadowObject;
  Weak<Label> m_levelText;
  Weak<Image> m_gradeRound;
  Weak<Node> m_place;
  Weak<CharacterInstance> m_model;
  int m_character = 0;  // the character whose figure is shown
};

}  // namespace game
