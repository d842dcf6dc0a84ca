#pragma once

#include <functional>

#include "features/characters/strengthen/UICharacterRow.h"
#include "ui/kit/Kit.h"

namespace game {

// Asks before a strengthening that the player may regret. `action` runs when the player goes on.
class UIStrengthenCheckPopup : public Popup<UIType::kStrengthenCheck> {
 public:
  void Bind(Binder& b) override;

  // Warns of materials that were born heroic.
  void SetInfo(const CharacterList& materials, std::function<void()> action);
  // Warns that this other copy of the target has a higher grade.
  void SetInfo(const Ref<TempCharacterInfo>& copy, std::function<void()> action);

 private:
  void OnClickOK();

  Weak<UICharacterRow> m_materialCharacters;
  Weak<Node> m_materialsText;
  Weak<Node> m_higherCopyText;
  std::function<void()> m_action;
};

}  // namespace game
