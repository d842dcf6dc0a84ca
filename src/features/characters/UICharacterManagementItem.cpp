/*
 * Sets an entry up through its base class and then switches its button on, each time anew.
 */
#include "features/characters/UICharacterManagementItem.h"

#include "engine/Blueprint.h"

namespace game {

const engine::RegisterClass<UICharacterManagementItem> kCharacterManagementItem;

void UICharacterManagementItem::Setup(const Ref<game::UICharacterItemData>& data) {
  UICharacterItem::Setup(data, false);
  SetButtonEnabled(true);
}

}  // namespace game
