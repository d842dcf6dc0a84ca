/*
 * Shows the farewell house with its reset and revert tabs, and the popup that asks about one
 * character. ShowTab opens the house on a tab, and the other samples build on it. The popups take
 * the first candidate of their kind, so the account needs at least one for each.
 */
#include "features/characters/farewell/Farewell.h"

#include "app/gallery/GallerySamples.h"
#include "features/characters/farewell/CharacterResetPanel.h"
#include "features/characters/farewell/UICharacterDismissItem.h"
#include "features/characters/farewell/UICharacterLevelResetPopup.h"
#include "features/characters/farewell/UIRecycle.h"

namespace game {
namespace {

using Tab = UIRecycle::ToggleType;

void ShowTab(Tab tab) { Ui().Open<UIRecycle>()->OnClickToggle(tab); }

// The flag picks the tab below and the popup's mode alike, so the two can't disagree.
void ShowPopup(const Ref<TempCharacterInfo>& character, bool isReset) {
  ShowTab(isReset ? Tab::kReset : Tab::kRevert);
  Ui().Open<UICharacterLevelResetPopup>()->SetInfo(MakeRef<UICharacterItemData>(character), isReset);
}

// No screen holds these two, so the gallery lays them over the farewell house for one picture.
void ShowUnusedWidgets() {
  ShowTab(Tab::kRevert);
  Node& screen = Ui().Get<UIRecycle>()->GetNode();
  CharacterResetPanel& panel = Blueprint<CharacterResetPanel>::Load("CharacterResetPanel").Spawn(screen);
  panel.Open();
  // The item hangs below the panel, so it goes when the panel is destroyed.
  UICharacterDismissItem& item =
      Blueprint<UICharacterDismissItem>::Load("UICharacterDismissItem").Spawn(panel.GetNode());
  item.GetNode().SetOffset({0, 480});
  // The character is set before the click that follows, so the click has one to act on.
  item.Setup(MakeRef<UICharacterItemData>(DismissCandidates()[0]));
  item.OnClickItem();
  // Without this the panel would stay on the house's node and cover later samples. The capture
  // refers to the spawned panel, not to a local object, so it still holds after this function
  // returns.
  WhenClosed(UIType::kRecycle, [&panel] { panel.Destroy(); });
}

const RegisterSamples kSamples{
    {.Screen = UIType::kRecycle, .Variant = "reset", .Open = [] { ShowTab(Tab::kReset); }},
    {.Screen = UIType::kRecycle, .Variant = "revert", .Open = [] { ShowTab(Tab::kRevert); }},
    {.Screen = UIType::kRecycle, .Variant = "unused-widgets", .Open = ShowUnusedWidgets},
    {.Screen = UIType::kCharacterLevelReset, .Open = [] { ShowPopup(ResetCandidates()[0], true); }},
    {.Screen = UIType::kCharacterLevelReset,
     .Variant = "revert",
     .Open = [] { ShowPopup(RevertCandidates()[0], false); }},
};

}  // namespace
}  // namespace game
