/*
 * Shows the strengthening of characters, from the tab in the character menu through the checks and
 * popups to the success screen. Some samples take the first of the fast strengthenings that the
 * player's own roster allows, others use previews of characters made for the picture. No sample
 * carries a strengthening out.
 */
#include "app/gallery/GallerySamples.h"
#include "features/characters/roster/UICharacterMenu.h"
#include "features/characters/sheet/CharacterPreview.h"
#include "features/characters/strengthen/BulkStrengthening.h"
#include "features/characters/strengthen/UICharacterStrengthenPanel.h"
#include "features/characters/strengthen/UICharacterStrengthenPopup.h"
#include "features/characters/strengthen/UICharacterStrengthenSuccess.h"
#include "features/characters/strengthen/UIFastCharacterUpgradePopup.h"
#include "features/characters/strengthen/UIStrengthenCheckPopup.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {
namespace {

// The gallery's player owns three rare copies of two characters.
Strengthening Sample() { return FastStrengthenings()[0]; }

void ShowTab() { ShortcutManager::Create().OnClickShortCut(ShortcutType::CharacterStrengthen); }

// The menu must be open before its panel can be reached, hence ShowTab first. The tap picks the
// character that the sample would raise.
void ShowTarget() {
  ShowTab();
  Ui().Get<UICharacterMenu>()->StrengthenPanel().OnClickCharacterIcon(Sample().Target, {});
}

// The hero comes from a preview at level 20, so the player need not own it.
Ref<TempCharacterInfo> Heroic(int characterID, int grade) {
  return MakePreview(characterID, grade, 20)->TempCharacterInfo;
}

void ShowSuccess() {
  const auto target = Sample().Target;
  const auto before = UIStrengthenStats::TextsOf(UICharacterItemData(target));
  // The result is imitated by a preview of the same character and level, one grade higher: a
  // target of grade 4 is shown risen to 5. The texts for the comparison come from the target
  // itself, which stays as it is.
  const auto risen = MakePreview(target->DataID(), target->Grade() + 1, target->Level());
  Ui().Open<UICharacterStrengthenSuccess>()->SetInfo(risen->TempCharacterInfo, before, {});
}

const RegisterSamples kSamples{
    {.Screen = UIType::kCharacterMenu, .Variant = "strengthen", .Open = ShowTab},
    {.Screen = UIType::kCharacterMenu, .Variant = "strengthen-target", .Open = ShowTarget},
    {.Screen = UIType::kStrengthenCheck,
     .Open =
         [] {
           // A list of two heroes is checked here, while the next sample passes a single hero.
           Ui().Open<UIStrengthenCheckPopup>()->SetInfo(CharacterList{Heroic(6, 5), Heroic(10, 5)}, {});
         }},
    {.Screen = UIType::kStrengthenCheck,
     .Variant = "higher-copy",
     .Open = [] { Ui().Open<UIStrengthenCheckPopup>()->SetInfo(Heroic(12, 12), {}); }},
    {.Screen = UIType::kCharacterStrengthenPopup,
     .Open = [] { Ui().Open<UICharacterStrengthenPopup>()->SetInfo(Sample()); }},
    {.Screen = UIType::kCharacterStrengthenSuccess, .Open = ShowSuccess},
    {.Screen = UIType::kFastStrengthen,
     .Open = [] { Ui().Open<UIFastCharacterUpgradePopup>()->SetInfo(FastStrengthenings(), "mn_chr_Enc_04"); }},
};

}  // namespace
}  // namespace game
