#pragma once

#include <functional>
#include <string>

#include "player/UICharacterItemData.h"
#include "protocol/battle/Deck.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterSelectItem;

// Returns the name that the player gave a saved party, or a numbered default name.
std::string NameOfPreset(const protocol::DeckInfo& deck);

// The row of a saved party with its members. A tap calls Clicked. On a stage of several parties it first
// refuses when a member cannot join, or asks when one would leave another party.
class UICharacterDeckItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<protocol::DeckInfo>& deckInfo);

  std::function<void(const protocol::DeckInfo&)> Clicked;
  // Tells how to mark a member. Without it all are shown as free to join.
  std::function<UICharacterItemData::CheckState(const TempCharacterInfo&)> StateOf;

 private:
  void OnClickDeck();

  List<Weak<UICharacterSelectItem>> m_uiCharacterSelectItems;  // by position in the party
  Weak<Label> m_textName;
  Ref<protocol::DeckInfo> m_deckInfo;
};

}  // namespace game
