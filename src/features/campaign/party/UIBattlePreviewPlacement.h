#pragma once

#include "battleview/CharacterInstance.h"
#include "engine/controls/TouchArea.h"
#include "ui/kit/Kit.h"

namespace game {

struct CharacterData;

// One place of a party before the battle: who stands there, at which level, on the ring of his grade.
class UIBattlePreviewPlacement : public Component {
 public:
  void Read(Attributes& in) override;
  void Bind(Binder& b) override;

  // Whoever stands there already stays as he is.
  void SetCharacter(const CharacterData& character, int level, int grade, bool isTrainee = false);
  void Clear();

  // The figure goes with the finger and comes back.
  void Carry(Vec2 way);
  engine::TouchArea& Touches() const { return *GetNode().Get<engine::TouchArea>(); }

 private:
  void SetLevelText(int level, int grade, bool isTrainee);

  int m_slot = 0;
  bool m_isEnemy = false;
  Weak<Node> ShadowObject;
  Weak<Label> LevelText;
  Weak<Image> m_gradeRound;
  Weak<Node> m_place;
  Weak<CharacterInstance> m_model;
  int m_character = 0;  // whose model it is
};

}  // namespace game
