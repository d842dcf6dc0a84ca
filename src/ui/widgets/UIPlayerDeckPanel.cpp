/*
 * Shows a deck by putting each member's icon at the member's own position. The characters come
 * from the client's own data or are built from the given record.
 */
#include "ui/widgets/UIPlayerDeckPanel.h"

#include "core/Records.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"

namespace game {
namespace {

const RegisterClass<UIPlayerDeckPanel> kClass;

// Gives null when the record lacks the character or the client does not know it; SetInfo() then
// leaves the place empty.
Ref<TempCharacterInfo> CharacterOf(const protocol::PlayerInfo& player, const Text& uid) {
  const auto record = FindBy(player.CharacterList, &protocol::GameCharacterInfo::UID, uid);
  if (!record || !IsKnownCharacter(record)) return nullptr;
  const auto character = MakeRef<TempCharacterInfo>();
  character->GameCharacterInfo = record;
  return character;
}

}  // namespace

void UIPlayerDeckPanel::Bind(Binder& b) { b("m_characterItems", m_characterItems, StageManager::kPartySize); }

void UIPlayerDeckPanel::SetInfo(const protocol::PlayerInfo& player, protocol::DeckType deckType, bool isMyDeck) {
  for (const auto& item : m_characterItems) item->Hide();
  const auto ofType = FindBy(player.DeckList, &protocol::DeckInfo::Type, deckType);
  const auto deck = ofType ? ofType : player.Deck;
  if (!deck) return;
  for (const auto& member : deck->Deck) {
    const auto character = isMyDeck ? Player().GetCharacterInfo(member->UID) : CharacterOf(player, member->UID);
    // As an unsigned number a negative position becomes huge, so the one comparison below rejects
    // it together with positions past the last icon.
    const auto place = static_cast<std::size_t>(member->Position);
    if (!character || place >= m_characterItems.size()) continue;
    m_characterItems[place]->Setup(MakeRef<UICharacterItemData>(character), /*syncCheckByLevel=*/false);
  }
}

}  // namespace game
