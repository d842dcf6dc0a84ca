#pragma once

#include "features/characters/strengthen/UICharacterRow.h"
#include "ui/kit/Kit.h"

namespace game {

// One of many strengthenings: the target, its materials, and the target one grade higher.
class UIFastCharacterUpgradeItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Strengthening& strengthening);

 private:
  Weak<UICharacterItem> m_targetCharacter;
  Weak<UICharacterRow> m_materialCharacters;
  Weak<UICharacterItem> m_resultCharacter;
};

}  // namespace game
