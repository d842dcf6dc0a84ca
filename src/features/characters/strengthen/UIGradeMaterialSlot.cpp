/*
 * Draws a material slot in two parts: SetInfo paints what the slot needs, and SetMaterial shows or
 * hides the chosen character's icon. Neither touches the other's widgets, so a material can change
 * without a new SetInfo.
 */
#include "features/characters/strengthen/UIGradeMaterialSlot.h"

#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIGradeMaterialSlot> kClass;

}  // namespace

void UIGradeMaterialSlot::Bind(Binder& b) {
  b("m_gradeBackground", m_gradeBackground)("m_profileImage", m_profileImage)("m_realmSymbol", m_realmSymbol);
  b("m_realmImage", m_realmImage)("m_strengthenEdge", m_strengthenEdge)("m_icon", m_icon);
}

void UIGradeMaterialSlot::SetInfo(int realm, int grade, const std::string& profileSprite) {
  m_gradeBackground->SetPicture(Sprites().GetGradeBGSprite(grade));
  m_gradeBackground->SetTint(SpriteManager::GetIconGradeColor(grade));
  m_realmImage->SetPicture(Sprites().GetIconCharacterRealm(realm));
  m_profileImage->SetPicture(profileSprite);
  m_realmSymbol->SetPicture(Sprites().GetRealmBaseSprite(realm));
  // The realm's symbol shows only where no portrait is given.
  m_realmSymbol->SetActive(profileSprite.empty());
  // Odd grades get the edge: 3 % 2 is 1 and shows it, 4 % 2 is 0 and hides it.
  m_strengthenEdge->SetActive(grade % 2 == 1);
}

void UIGradeMaterialSlot::SetMaterial(const Ref<TempCharacterInfo>& material) {
  if (!material) return m_icon->Hide();
  m_icon->Setup(MakeRef<UICharacterItemData>(material), false);
}

}  // namespace game
