/*
 * Fills a character's square for a list and, on a tap, hands the record to Clicked if a callback
 * is set there.
 */
#include "ui/widgets/UICharacterManagementItem.h"

namespace game {
namespace {

const RegisterClass<UICharacterManagementItem> kClass;

}  // namespace

void UICharacterManagementItem::Setup(const Ref<game::UICharacterItemData>& data) {
  UICharacterItem::Setup(data, false);
  // Comes after the base Setup(), which fills the square anew and would replace this level.
  if (data->ParentUI == UIType::kRecycle) UpdateCurrentLevel();
  SetButtonEnabled(true);
}

void UICharacterManagementItem::OnClickItem() {
  if (Clicked) Clicked(UICharacterItemData);
}

List<Ref<UICharacterItemData>> EntriesOf(const List<Ref<TempCharacterInfo>>& characters, UIType parent) {
  List<Ref<UICharacterItemData>> entries;
  for (const auto& character : characters) {
    entries.push_back(MakeRef<UICharacterItemData>(character));
    entries.back()->SetParentUI(parent);
  }
  return entries;
}

}  // namespace game
