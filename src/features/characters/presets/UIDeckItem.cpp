/*
 * Draws one preset as a party or as an offer to unlock it, and leads its buttons to the
 * confirmation, the party screen or the name popup. SetInfo stores the deck type that the handlers
 * use, so it must run before a button is tapped. After an unlock or a rename the row does not
 * redraw itself but has the panel above it list the presets anew.
 */
#include "features/characters/presets/UIDeckItem.h"

#include "engine/draw/RichText.h"
#include "features/characters/presets/UICharacterDeckPanel.h"
#include "features/characters/presets/UIDeckNameChangePopup.h"
#include "gamedata/Prices.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/widgets/UICharacterDeckItem.h"
#include "ui/widgets/UICharacterItem.h"

namespace game {
namespace {

const RegisterClass<UIDeckItem> kClass;

std::string DefaultNameOf(protocol::DeckType type) { return NameOfPreset({.Type = type}); }

}  // namespace

void UIDeckItem::Bind(Binder& b) {
  b("m_uiCharacterItems", m_uiCharacterItems, StageManager::kPartySize)("m_textName", m_textName);
  b("m_enableItems", m_enableItems)("m_disableItem", m_disableItem);
  b.On("OnClickExpand", &UIDeckItem::OnClickExpand).On("OnClickDeckEdit", &UIDeckItem::OnClickDeckEdit);
  b.On("OnClickEditPartyName", &UIDeckItem::OnClickEditPartyName);
}

void UIDeckItem::SetInfo(protocol::DeckType deckType) {
  m_deckType = deckType;
  const auto deck = Player().GetDeckInfo(deckType);
  ShowTwin(m_enableItems, m_disableItem, !!deck);
  // A locked preset has no deck to take a name from, so its name is made from the type alone. Tags
  // are escaped because a player's name goes into a label as text.
  m_textName->SetText(engine::EscapeTags(deck ? NameOfPreset(*deck) : DefaultNameOf(deckType)));
  if (deck) ShowMembers(*deck);
}

void UIDeckItem::ShowMembers(const protocol::DeckInfo& deck) {
  // All icons are hidden first, so a position that this deck leaves empty keeps nothing from an
  // earlier one.
  for (const auto& icon : m_uiCharacterItems) icon->Hide();
  for (const auto& member : deck.Deck) {
    const auto character = Player().GetCharacterInfo(member->UID);
    // The position is the index into the icons, so a member outside 0 to kPartySize - 1 is
    // skipped, as is one whose character is not found.
    if (!character || member->Position < 0 || member->Position >= StageManager::kPartySize) continue;
    m_uiCharacterItems[static_cast<std::size_t>(member->Position)]->Setup(MakeRef<UICharacterItemData>(character),
                                                                          false);
  }
}

void UIDeckItem::OnClickExpand() {
  Accept();
  ConfirmSpendSaying(Texts().GetString("mn_chr_forming_15", DefaultNameOf(m_deckType)),
                     PriceOfPreset(Player().GameConstants(), m_deckType), Alive(this, [this] { Unlock(); }),
                     "mn_chr_forming_14");
}

void UIDeckItem::Unlock() {
  Api().SendDeckUnlock(m_deckType,
                       Alive(this, [this] { GetNode().GetInParents<UICharacterDeckPanel>()->ShowLastPreset(); }));
}

void UIDeckItem::OnClickDeckEdit() {
  Accept();
  Ui().Close(UIType::kMain);
  Ui().Close(UIType::kCharacterMenu);
  Stage().SetCurrentStageType(StageType::kChapter);
  Ui().Open(PartyRoute{.List = PartyRoute::ListType::DeckEdit, .Deck = m_deckType, .ReturnTo = UIType::kCharacterMenu});
}

void UIDeckItem::OnClickEditPartyName() {
  Accept();
  const auto panel = GetNode().GetInParents<UICharacterDeckPanel>().Get();
  // The callback is tied to the panel and not to this row, because OnPanel draws the rows again
  // and needs nothing of the row that opened the popup.
  Ui().Open<UIDeckNameChangePopup>()->SetInfo(m_deckType, Alive(panel, [panel] { panel->OnPanel(); }));
}

}  // namespace game
