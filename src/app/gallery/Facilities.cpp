/*
 * Shows the facilities with their perks, the unlock animation and the level-up popups.
 * OpenFacility gives the player a fixed set of buildings, opens the screen and selects a panel.
 * The other samples start from it, so they don't depend on what the account has built. From there
 * they pick a perk, switch on a toggle or lay a popup over the screen.
 */
#include "app/gallery/GallerySamples.h"
#include "features/content/facilities/UIFacility.h"
#include "features/content/facilities/UIFacilityItem.h"
#include "features/content/facilities/UIFacilityLevelupPopup.h"
#include "features/content/facilities/UIFacilityPerkLevelupPopup.h"
#include "features/content/facilities/UIFacilityResearchPerkLevelupPopup.h"
#include "features/content/facilities/UIFacilityToggle.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

using protocol::FacilityInfo;
using protocol::FacilityPerkInfo;

// Each perk is copied into an object of its own, so the facility shares nothing with the list
// passed in. Without perks the list stays empty.
Ref<FacilityInfo> Built(FacilityType type, int level, const List<FacilityPerkInfo>& perks = {}) {
  const auto facility = MakeRef(FacilityInfo{.FacilityType = type, .Level = level});
  for (const FacilityPerkInfo& perk : perks) facility->PerkList.push_back(MakeRef(FacilityPerkInfo(perk)));
  return facility;
}

UIFacility& OpenFacility(FacilityType type = FacilityType::Facility) {
  // Industry is left out on purpose of the picture: its samples, among them the one called build,
  // show a facility the player doesn't have yet.
  EditPlayer().FacilityList = {Built(FacilityType::Facility, 3), Built(FacilityType::Farm, 2, {{11, 2}, {12, 1}}),
                               Built(FacilityType::Research, 3, {{1, 3}, {2, 2}, {5, 1}})};
  UIFacility& screen = *Ui().Open<UIFacility>();
  // The panel is chosen after the screen is open and the list is set, since it shows what the list
  // holds.
  screen.OnPanel(type);
  return screen;
}

UIFacility& SelectPerk(FacilityType type, int perkType) {
  UIFacility& screen = OpenFacility(type);
  for (UIFacilityToggle* toggle : screen.GetNode().GetAllBelow<UIFacilityToggle>()) {
    // The toggles of the whole screen are searched, so the check for visibility leaves out those
    // of panels not shown. Without a match the facility's panel stays as it opened.
    if (toggle->IsVisible() && toggle->PerkType == perkType) screen.OnPerkPanel(*toggle);
  }
  return screen;
}

void ShowResearchCharacters() {
  for (Toggle* toggle : SelectPerk(FacilityType::Research, 2).GetNode().GetAllBelow<Toggle>()) {
    // Other toggles lie below the same screen, so the name singles out the one that shows the
    // characters.
    if (toggle->GetNode().Name() == "m_characterInfoToggle") toggle->Set(true);
  }
}

// Starts the animation as a lesson does, by the hook alone.
void ShowUnlocking() {
  UIFacilityItem& item = *OpenFacility().GetNode().GetAllBelow<UIFacilityItem>()[1];
  // The cast calls the hook through the TutorialFacility interface. The hook returns the
  // animation, and it runs because the item itself starts it.
  item.Start(static_cast<TutorialFacility&>(item).StartUnlockFacilityTutorial());
}

// OpenFacility comes first because it fills the facility list. Farm stands there at level 2 and
// gives a real level-up, while Industry is missing from it and gives the first build.
void ShowLevelUp(FacilityType type) {
  OpenFacility();
  Ui().Open<UIFacilityLevelupPopup>()->SetInfo(FacilityLevelRow(type));
}

// The popup's class is a parameter because farm and research perks have popups of their own,
// filled in the same way.
template <class PerkPopup>
void ShowPerkLevelUp(FacilityType type, int perkType) {
  OpenFacility();
  // The perk is read from the player, so OpenFacility must have set the perks before.
  Ui().Open<PerkPopup>()->SetInfo(Perk::OfPlayer(type, perkType));
}

// Closing a perk panel leaves the screen open, so the screen's last sample shows the main facility.
const RegisterSamples kSamples{
    {.Screen = UIType::kFacility, .Open = [] { OpenFacility(); }},
    {.Screen = UIType::kFacility, .Variant = "farm", .Open = [] { OpenFacility(FacilityType::Farm); }},
    {.Screen = UIType::kFacility, .Variant = "farm-perk", .Open = [] { SelectPerk(FacilityType::Farm, 21); }},
    {.Screen = UIType::kFacility, .Variant = "industry", .Open = [] { OpenFacility(FacilityType::Industry); }},
    {.Screen = UIType::kFacility, .Variant = "research-perk", .Open = [] { SelectPerk(FacilityType::Research, 5); }},
    {.Screen = UIType::kFacility, .Variant = "research-characters", .Open = ShowResearchCharacters},
    {.Screen = UIType::kFacility, .Variant = "unlock", .Open = ShowUnlocking},
    {.Screen = UIType::kFacilityLevelup, .Open = [] { ShowLevelUp(FacilityType::Farm); }},
    {.Screen = UIType::kFacilityLevelup, .Variant = "build", .Open = [] { ShowLevelUp(FacilityType::Industry); }},
    {.Screen = UIType::kFacilityPerkLevelup,
     .Open = [] { ShowPerkLevelUp<UIFacilityPerkLevelupPopup>(FacilityType::Farm, 12); }},
    {.Screen = UIType::kFacilityResearchPerkLevelup,
     .Open = [] { ShowPerkLevelUp<UIFacilityResearchPerkLevelupPopup>(FacilityType::Research, 2); }},
};

}  // namespace
}  // namespace game
