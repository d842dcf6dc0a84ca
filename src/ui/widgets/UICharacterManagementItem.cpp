#include "ui/widgets/UICharacterManagementItem.h"

namespace game {
namespace {

const RegisterClass<UICharacterManagementItem> kClass;

}  // namespace

void UICharacterManagementItem::Setup(const Ref<game::UICharacterItemData>& data) {
  UICharacterItem::Setup(data, false);
  SetButtonEnabled(true);
}

}  // namespace game
