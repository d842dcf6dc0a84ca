#pragma once

#include <functional>
#include <string>

#include "core/List.h"
#include "core/Ref.h"
#include "engine/Component.h"
#include "engine/Weak.h"
#include "engine/controls/Label.h"
#include "protocol/battle/Deck.h"

namespace game {

class UICharacterSelectItem;

// What the player calls a saved party; without a name of his own its number.
std::string NameOfPreset(const protocol::DeckInfo& deck);

// A saved party with its members; a tap asks for it.
class UICharacterDeckItem : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void Setup(const Ref<protocol::DeckInfo>& deckInfo);

  std::function<void(const protocol::DeckInfo&)> Clicked;

 private:
  void OnClickDeck();

  List<engine::Weak<UICharacterSelectItem>> uICharacterSelectItems;  // by place
  engine::Weak<engine::Label> m_textName;
  Ref<protocol::DeckInfo> m_deckInfo;
};

}  // namespace game
