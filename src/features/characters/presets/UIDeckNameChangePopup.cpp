/*
 * Checks a new preset name whenever the input changes, sends it to the server and closes after the
 * answer. SetInfo must come first, since it supplies the deck type and the callback that the later
 * steps use.
 */
#include "features/characters/presets/UIDeckNameChangePopup.h"

#include <utility>

#include "net/api/HalvenorNetworkManager.h"
#include "ui/kit/StringUtility.h"

namespace game {
namespace {

const RegisterClass<UIDeckNameChangePopup> kClass;

constexpr int kShortestName = 2;
constexpr int kLongestName = 12;

}  // namespace

void UIDeckNameChangePopup::Bind(Binder& b) {
  b("m_nickNameInput", m_nickNameInput)("m_changeOn", m_changeOn)("m_changeOff", m_changeOff);
  b.On("OnValueChange", &UIDeckNameChangePopup::ValidateNickname);
  b.On("OnClickChange", &UIDeckNameChangePopup::OnClickChange);
}

void UIDeckNameChangePopup::SetInfo(protocol::DeckType deckType, std::function<void()> renamed) {
  m_deckType = deckType;
  m_renamed = std::move(renamed);
  m_nickNameInput->SetSilently("");
  // Called by hand to bring the button in line with the emptied field: a length of 0 is too short,
  // so the popup starts with m_changeOff.
  ValidateNickname();
}

void UIDeckNameChangePopup::ValidateNickname() {
  const std::string& name = m_nickNameInput->GetText();
  const int length = engine::Utf16Length(name);
  // Both limits are inclusive and count UTF-16 units, so an emoji outside the basic plane counts
  // as two.
  const bool isValid = length >= kShortestName && length <= kLongestName && StringUtility::isSafeOneWordString(name);
  ShowTwin(m_changeOn, m_changeOff, isValid);
}

void UIDeckNameChangePopup::OnClickChange() {
  Accept();
  Api().SendDeckSave(m_deckType, m_nickNameInput->GetText(), Alive(this, [this] {
                       if (RunBeforeClose(m_renamed)) Close();
                     }));
}

}  // namespace game
