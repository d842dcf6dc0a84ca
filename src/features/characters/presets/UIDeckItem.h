#pragma once

#include "protocol/battle/Deck.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterItem;

// One preset: its name and members, or the button that unlocks it.
class UIDeckItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(protocol::DeckType deckType);

 private:
  void ShowMembers(const protocol::DeckInfo& deck);
  void OnClickExpand();
  void Unlock();
  void OnClickDeckEdit();
  void OnClickEditPartyName();

  protocol::DeckType m_deckType{};
  List<Weak<UICharacterItem>> m_uiCharacterItems;  // by position
  Weak<Node> m_enableItems;
  Weak<Node> m_disableItem;
  Weak<Label> m_textName;
};

}  // namespace game
