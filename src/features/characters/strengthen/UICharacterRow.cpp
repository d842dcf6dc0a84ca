/*
 * Fills a row of icons by giving ShowRows the template and a callback that wraps each character in
 * the data its icon needs.
 */
#include "features/characters/strengthen/UICharacterRow.h"

namespace game {
namespace {

const RegisterClass<UICharacterRow> kClass;

}  // namespace

void UICharacterRow::Bind(Binder& b) { b("m_iconTemplate", m_iconTemplate); }

void UICharacterRow::SetInfo(const CharacterList& characters) {
  ShowRows(GetNode(), m_iconTemplate, characters, [](UICharacterItem& icon, const Ref<TempCharacterInfo>& character) {
    icon.Setup(MakeRef<UICharacterItemData>(character), false);
  });
}

}  // namespace game
