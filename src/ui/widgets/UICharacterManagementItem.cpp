#include "ui/widgets/UICharacterManagementItem.h"

#include "engine/look/Blueprint.h"

namespace game {

const engine::RegisterClass<UICharacterManagementItem> kCharacterManagementItem;

void UICharacterManagementItem::Setup(const Ref<game::UICharacterItemData>& data) {
  UICharacterItem::Setup(data, false);
  SetButtonEnabled(true);
}

}  // namespace game
