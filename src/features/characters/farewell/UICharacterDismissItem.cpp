/*
 * Keeps the check mark of a row in the roster panel: Setup reads it from there, and Checked writes
 * a change back. The roster menu must exist and hold a panel, since Roster takes the first one it
 * finds.
 */
#include "features/characters/farewell/UICharacterDismissItem.h"

#include "features/characters/roster/UICharacterManagementPanel.h"
#include "features/characters/roster/UICharacterMenu.h"

namespace game {
namespace {

const RegisterClass<UICharacterDismissItem> kClass;

UICharacterManagementPanel& Roster() {
  return *Ui().Get<UICharacterMenu>()->GetNode().GetAllBelow<UICharacterManagementPanel>().at(0);
}

}  // namespace

void UICharacterDismissItem::Setup(const Ref<UICharacterItemData>& character) {
  const bool isCheck = Roster().GetCheckDismiss(character);
  UICharacterCheckItem::Setup(MakeRef<UICharacterCheckData>(character->TempCharacterInfo, isCheck));
  // The callback captures character by value, since it runs after Setup has returned.
  Checked = [character](const UICharacterCheckData& mark) { Roster().SetCheckDismiss(mark.IsCheck, character); };
}

}  // namespace game
