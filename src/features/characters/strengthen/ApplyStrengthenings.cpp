/*
 * Carries out agreed strengthenings on the player's data: each target rises by one step, however
 * many materials it takes, and the materials leave both the player and the panel's list.
 */
#include "features/characters/strengthen/ApplyStrengthenings.h"

#include "core/Records.h"
#include "features/characters/roster/UICharacterMenu.h"
#include "features/characters/strengthen/UICharacterStrengthenPanel.h"
#include "player/ClientDataManager.h"

namespace game {

List<Ref<Item>> ApplyStrengthenings(const List<Strengthening>& strengthenings) {
  UICharacterStrengthenPanel& panel = Ui().Get<UICharacterMenu>()->StrengthenPanel();
  List<Ref<Item>> worn;
  for (const auto& [target, materials] : strengthenings) {
    Player().StrengthenCharacter(target->UID(), 1);
    for (const auto& material : materials) {
      Player().RemoveCharacter(material->UID());
      panel.RemoveMaterialCharacter(material->UID());
      // Equipment is looked up by the material's UID after its removal, so it must still be filed
      // under that UID.
      Append(worn, Player().GetEquipItem(material->UID()));
    }
  }
  return worn;
}

}  // namespace game
