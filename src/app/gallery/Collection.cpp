/*
 * Shows the character collection and its level popup. The tab is reached through the shortcut to
 * the dictionary, and the popup through its own info click, so both follow a player's path.
 */
#include "app/gallery/GallerySamples.h"
#include "features/characters/collection/UICharacterDictionrayPopup.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {
namespace {

void ShowTab() { ShortcutManager::Create().OnClickShortCut(ShortcutType::CharacterDictionary); }

const RegisterSamples kSamples{
    {.Screen = UIType::kCharacterMenu, .Variant = "collection", .Open = ShowTab},
    {.Screen = UIType::kCharacterDictionray,
     .Variant = "levels",
     .Open = [] { Ui().Open<UICharacterDictionrayPopup>()->OnClickInfo(); }},
};

}  // namespace
}  // namespace game
