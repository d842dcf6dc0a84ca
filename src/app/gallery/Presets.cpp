/*
 * Pictures the popup that names a preset, and the presets tab of the character menu, for which it
 * first adds two decks to the player's list in the client.
 */
#include "app/gallery/GallerySamples.h"
#include "features/characters/presets/UIDeckNameChangePopup.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {
namespace {

using protocol::DeckType;

// One preset is filled and named, one is empty.
void ShowTab() {
  // The campaign's party is borrowed, so that the filled preset holds characters the player has.
  const auto members = Player().GetDeckInfo(DeckType::Chapter)->Deck;
  EditPlayer().DeckList.push_back(
      MakeRef(protocol::DeckInfo{.Type = DeckType::Preset01, .Deck = members, .Name = "Bellringers"}));
  EditPlayer().DeckList.push_back(MakeRef(protocol::DeckInfo{.Type = DeckType::Preset02}));
  ShortcutManager::Create().OnClickShortCut(ShortcutType::CharacterDeckSetting);
}

const RegisterSamples kSamples{
    {.Screen = UIType::kCharacterMenu, .Variant = "presets", .Open = ShowTab},
    {.Screen = UIType::kDeckNameChange,
     .Open = [] { Ui().Open<UIDeckNameChangePopup>()->SetInfo(DeckType::Preset01, {}); }},
};

}  // namespace
}  // namespace game
