/*
 * Draws one entry of the strengthening list: its icon, the one mark that fits its state, and
 * whether it can be clicked.
 */
#include "features/characters/strengthen/UICharacterStrengthenItem.h"

#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UICharacterStrengthenItem> kClass;

// Relies on kMaxLevel being the last state: its value 6 gives 7 marks, indexed by state in Setup.
constexpr int kStates = static_cast<int>(StrengthenState::kMaxLevel) + 1;

}  // namespace

void UICharacterStrengthenItem::Bind(Binder& b) {
  b("m_icon", m_icon)("m_marks", m_marks, kStates)("m_materialFrame", m_materialFrame);
  b.On("OnClickItem", &UICharacterStrengthenItem::OnClickItem);
}

void UICharacterStrengthenItem::Setup(const Ref<UICharacterStrengthenData>& data) {
  m_icon->Setup(data, false);
  ShowOnly(m_marks, static_cast<int>(data->State));
  m_materialFrame->SetPicture(Sprites().GetGradeRoundSprite(data->TempCharacterInfo->Grade()));
  GetNode().Get<Button>()->SetEnabled(data->State != StrengthenState::kLock &&
                                      data->State != StrengthenState::kMaxLevel);
  // The plain name is set as well, so an item reused for another entry does not keep a lesson's
  // name.
  GetNode().Rename(data->TutorialName.empty() ? "UICharacterStrengthenItem" : data->TutorialName);
}

}  // namespace game
