/*
 * Serves two different warnings with one popup. Each SetInfo overload fills the same character
 * row, shows its own text and stores the action that OnClickOK runs.
 */
#include "features/characters/strengthen/UIStrengthenCheckPopup.h"

#include <utility>

namespace game {
namespace {

const RegisterClass<UIStrengthenCheckPopup> kClass;

}  // namespace

void UIStrengthenCheckPopup::Bind(Binder& b) {
  b("m_materialCharacters", m_materialCharacters)("m_materialsText", m_materialsText);
  b("m_higherCopyText", m_higherCopyText).On("OnClickOK", &UIStrengthenCheckPopup::OnClickOK);
}

void UIStrengthenCheckPopup::SetInfo(const CharacterList& materials, std::function<void()> action) {
  m_materialCharacters->SetInfo(materials);
  // Both texts are set on each call, so the other warning's text does not remain from an earlier
  // use.
  m_materialsText->Show();
  m_higherCopyText->Hide();
  m_action = std::move(action);
}

void UIStrengthenCheckPopup::SetInfo(const Ref<TempCharacterInfo>& copy, std::function<void()> action) {
  m_materialCharacters->SetInfo({copy});
  m_materialsText->Hide();
  m_higherCopyText->Show();
  m_action = std::move(action);
}

void UIStrengthenCheckPopup::OnClickOK() {
  // The popup closes here only when RunBeforeClose returns true.
  if (RunBeforeClose(m_action)) Close();
}

}  // namespace game
