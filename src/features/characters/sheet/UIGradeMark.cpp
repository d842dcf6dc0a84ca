/*
 * Draws a grade as a badge, a tinted name and a star picture, all chosen by the same number.
 */
#include "features/characters/sheet/UIGradeMark.h"

#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIGradeMark> kClass;

}  // namespace

void UIGradeMark::Bind(Binder& b) {
  b("m_imageGrade", m_imageGrade)("m_textGrade", m_textGrade)("m_imageStrengthen", m_imageStrengthen);
}

void UIGradeMark::SetGrade(int grade) {
  m_imageGrade->SetPicture(Sprites().GetGradeIconSprite(grade));
  m_textGrade->SetText(Texts().GetGradeName(grade));
  m_textGrade->SetTint(SpriteManager::GetGradeTextColor(grade));
  m_imageStrengthen->SetActive(grade >= GradeEnum::kMyth);
  if (grade < GradeEnum::kMyth) return;
  // Stars count from kMyth: that grade takes picture 0, two grades higher takes picture 2. The
  // return above keeps lower grades from giving a negative index.
  m_imageStrengthen->SetPicture(Sprites().GetStrengthenStar(grade - GradeEnum::kMyth));
  m_imageStrengthen->SetNativeSize();
}

}  // namespace game
