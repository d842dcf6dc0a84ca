#pragma once

#include <functional>
#include <string>

#include "protocol/battle/Deck.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterSelectItem;

// What the player calls a saved party; without a name of his own its number.
std::string NameOfPreset(const protocol::DeckInfo& deck);

// A saved party with its members; a tap asks for it.
class UICharacterDeckItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<protocol::DeckInfo>& deckInfo);

  std::function<void(const protocol::DeckInfo&)> Clicked;

 private:
  void OnClickDeck();

  List<Weak<UICharacterSelectItem>> uICharacterSelectItems;  // by place
  Weak<Label> m_textName;
  Ref<protocol::DeckInfo> m_deckInfo;
};

}  // namespace game
