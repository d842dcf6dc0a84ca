/*
 * Shows one entry of a bulk strengthening as target, materials and result, without changing the
 * target.
 */
#include "features/characters/strengthen/UIFastCharacterUpgradeItem.h"

#include "features/characters/sheet/CharacterPreview.h"

namespace game {
namespace {

const RegisterClass<UIFastCharacterUpgradeItem> kClass;

}  // namespace

void UIFastCharacterUpgradeItem::Bind(Binder& b) {
  b("m_targetCharacter", m_targetCharacter)("m_materialCharacters", m_materialCharacters);
  b("m_resultCharacter", m_resultCharacter);
}

void UIFastCharacterUpgradeItem::Setup(const Strengthening& strengthening) {
  const TempCharacterInfo& target = *strengthening.Target;
  m_targetCharacter->Setup(MakeRef<UICharacterItemData>(strengthening.Target), false);
  m_materialCharacters->SetInfo(strengthening.Materials);
  // The result is a preview built from the data ID, grade and level: a target at grade 3 and level
  // 40 appears at grade 4 and level 40.
  m_resultCharacter->Setup(MakePreview(target.DataID(), target.Grade() + 1, target.Level()), false);
}

}  // namespace game
