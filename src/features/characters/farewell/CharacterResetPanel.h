#pragma once

#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterManagementItem.h"

namespace game {

// A list of the characters whose level can be reset, only to look at. No screen of the game holds it.
class CharacterResetPanel : public Component {
 public:
  void Bind(Binder& b) override;
  void Open();
  // Takes this character off the list.
  void UpdatePnael(const UICharacterItemData& character);

 private:
  void ShowEntries(List<Ref<UICharacterItemData>> entries);

  UICharacterManagementGridController m_grid;
  Weak<Node> m_emptyGo;
};

}  // namespace game
