/*
 * Shows one portrait with its check mark and passes a tap on to the owner through OnCheck, which
 * the owner sets.
 */
#include "features/social/profile/UIProfileSelectItem.h"

#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIProfileSelectItem> kClass;

}  // namespace

void UIProfileSelectItem::Bind(Binder& b) {
  b("m_imageProfile", m_imageProfile)("m_checkGo", m_checkGo).On("OnClick", &UIProfileSelectItem::OnClick);
}

void UIProfileSelectItem::Setup(const UIProfileSelectData& choice) {
  m_choice = choice;
  m_imageProfile->SetPicture(Sprites().GetCharacterProfile(choice.ID));
  m_checkGo->SetActive(choice.Check);
}

void UIProfileSelectItem::OnClick() {
  // A tap on the portrait already marked is ignored.
  if (!m_choice.Check) OnCheck(m_choice.ID);
}

}  // namespace game
