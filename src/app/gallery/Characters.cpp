/*
 * Opens the character list and the sheet of one character with its skills, status and upgrade
 * popups. The sheet samples share SampleCharacter, which picks from the player's own characters,
 * so they show the same hero. ShowSkillText goes on from ShowSkills, which goes on from the plain
 * sheet.
 */
#include <algorithm>

#include "app/gallery/GallerySamples.h"
#include "features/characters/sheet/UICharacterInfo.h"
#include "features/characters/sheet/UICharacterStautsPopup.h"
#include "features/characters/sheet/UISkillIcon.h"
#include "features/characters/sheet/UISkillUpgradePopup.h"
#include "player/ClientDataManager.h"
#include "ui/routes/CharacterRoutes.h"

namespace game {
namespace {

// A character whose next level opens a skill.
Ref<UICharacterItemData> SampleCharacter() {
  // The first character at level 7 wins. The result is used without a check for the end, so the
  // account must hold one at exactly that level.
  const auto isNear = [](const auto& character) { return character->Level() == 7; };
  return MakeRef<UICharacterItemData>(*std::ranges::find_if(Player().TempCharacterInfos, isNear));
}

void ShowFewHeroes() {
  // The roster is cut before the tab opens, so the list is built from the few that remain.
  KeepOnlyParty(UIType::kCharacterMenu);
  GoToTab(BottomToggleType::kCharacter);
}

void ShowSkills() {
  Ui().Open(CharacterInfoRoute{.Character = SampleCharacter()});
  // False picks the skills side of the sheet's toggle.
  Ui().Get<UICharacterInfo>()->OnClickToggle(false);
}

void ShowSkillText() {
  ShowSkills();
  // Switches on the first skill icon's toggle, as a tap would. The icons are searched below the
  // sheet, so ShowSkills must have opened it.
  Ui().Get<UICharacterInfo>()->GetNode().GetAllBelow<UISkillToggleIcon>().front()->GetNode().Get<Toggle>()->Set(true);
}

void ShowPreview() {
  // The same hero as in the other samples, but seen as an entry of the collection.
  Ui().Open(CharacterInfoRoute{.Character = SampleCharacter(), .As = CharacterInfoRoute::View::kCollection});
}

const RegisterSamples kSamples{
    {.Screen = UIType::kCharacterMenu, .Open = [] { GoToTab(BottomToggleType::kCharacter); }},
    {.Screen = UIType::kCharacterMenu, .Variant = "few-heroes", .Open = ShowFewHeroes},
    {.Screen = UIType::kCharacterInfo, .Open = [] { Ui().Open(CharacterInfoRoute{.Character = SampleCharacter()}); }},
    {.Screen = UIType::kCharacterInfo, .Variant = "skills", .Open = ShowSkills},
    {.Screen = UIType::kCharacterInfo, .Variant = "skill-text", .Open = ShowSkillText},
    {.Screen = UIType::kCharacterInfo, .Variant = "preview", .Open = ShowPreview},
    {.Screen = UIType::kCharacterStatus, .Open = [] { UICharacterStautsPopup::OpenFor(*SampleCharacter()); }},
    {.Screen = UIType::kSkillUpgradePopup,
     .Open = [] { Ui().Open<UISkillUpgradePopup>()->SetInfo(SampleCharacter()); }},
};

}  // namespace
}  // namespace game
