#pragma once

#include <functional>

#include "protocol/battle/Deck.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"

namespace game {

// Gives a preset another name.
class UIDeckNameChangePopup : public Popup<UIType::kDeckNameChange, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;

  // `renamed` runs when the server has stored the name.
  void SetInfo(protocol::DeckType deckType, std::function<void()> renamed);

 private:
  void ValidateNickname();
  void OnClickChange();

  Weak<InputField> m_nickNameInput;
  Weak<Node> m_changeOn;
  Weak<Node> m_changeOff;
  protocol::DeckType m_deckType{};
  std::function<void()> m_renamed;
};

}  // namespace game
