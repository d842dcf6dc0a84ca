#include "features/characters/presets/UIDeckNameChangePopup.h"

#include <utility>

#include "net/api/HalvenorNetworkManager.h"

namespace game {
namespace {

const RegisterClass<UIDeckNameChangePopup> kClass;

constexpr int kShortestName = 2;
constexpr int kLongestName = 12;

}  // namespace

void UIDeckNameChangePopup::Bind(Binder& b) {
  b("m_nickNameInput", m_nickNameInput).On("OnClickChange", &UIDeckNameChangePopup::OnClickChange);
}

void UIDeckNameChangePopup::SetInfo(protocol::DeckType deckType, std::function<void()> renamed) {
  m_deckType = deckType;
  m_renamed = std::move(renamed);
  m_nickNameInput->SetInfo(kShortestName, kLongestName);
  m_nickNameInput->SetText("");
}

void UIDeckNameChangePopup::OnClickChange() {
  Accept();
  Api().SendDeckSave(m_deckType, m_nickNameInput->GetText(), Alive(this, [this] {
                       if (RunBeforeClose(m_renamed)) Close();
                     }));
}

void UIDeckNameChangePopup::Close() {
  Accept();
  UIPopup::Close();
}

}  // namespace game
