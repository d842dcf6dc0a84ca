#pragma once

#include "protocol/core/Player.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {

// One party of a player as five icons, each at its place. A place whose character is unknown stays empty.
class UIPlayerDeckPanel : public Component {
 public:
  void Bind(Binder& b) override;

  // Shows the deck of that type, or the player's `Deck` where there is none. With isMyDeck the characters are the
  // player's own as they are now; otherwise those of the record.
  void SetInfo(const protocol::PlayerInfo& player, protocol::DeckType deckType, bool isMyDeck);

 private:
  List<Weak<UICharacterItem>> m_characterItems;  // by place
};

}  // namespace game
