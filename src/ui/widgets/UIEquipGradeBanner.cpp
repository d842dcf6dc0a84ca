/*
 * Shows the name of a grade with the one picture that belongs to it.
 */
#include "ui/widgets/UIEquipGradeBanner.h"

#include <algorithm>

namespace game {
namespace {

const RegisterClass<UIEquipGradeBanner> kClass;

}  // namespace

void UIEquipGradeBanner::Bind(Binder& b) { b("m_sprites", m_sprites)("m_textName", m_textName); }

void UIEquipGradeBanner::SetInfo(int grade) {
  // Integer division pairs the grades: 2 and 3 both give picture 1. With four pictures, grade 9
  // gives 4, cut to 3.
  ShowOnly(m_sprites, std::min(grade / 2, static_cast<int>(m_sprites.size()) - 1));
  m_textName->SetText(Texts().GetGradeName(grade));
}

}  // namespace game
