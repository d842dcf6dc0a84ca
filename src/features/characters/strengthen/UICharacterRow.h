#pragma once

#include "features/characters/strengthen/Strengthening.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {

// The icons of a few characters side by side.
class UICharacterRow : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const CharacterList& characters);

 private:
  Blueprint<UICharacterItem> m_iconTemplate;
};

}  // namespace game
