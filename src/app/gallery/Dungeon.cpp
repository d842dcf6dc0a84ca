/*
 * Builds a dungeon run in the middle of play and shows its map and popups. RunAfter rewrites the
 * shared run with a chosen progress, items and health, and ShowMap opens the map on it. Offers and
 * the party are added after ShowMap, because RunAfter clears the item offers. Press then clicks a
 * button by its node name to reach a state that opening alone does not give.
 */
#include "app/gallery/GallerySamples.h"
#include "engine/controls/Button.h"
#include "features/content/dungeon/UIInstanceDungeon.h"
#include "player/ClientDataManager.h"
#include "player/InstanceDungeonManager.h"

namespace game {
namespace {

using namespace protocol;
using Target = InstanceItemTargetType;

// The target decides how the item applies: kAllLive reaches all who live, and other targets such
// as kFront use the random rule.
Ref<InstanceItemnInfo> ItemFor(Target target, int itemID) {
  const auto apply =
      target == Target::kAllLive ? InstanceItemApplyType::kAllLive : InstanceItemApplyType::kTargetRandom;
  return MakeRef(InstanceItemnInfo{itemID, apply, target});
}

// The run holds a few items. Every third character has fallen, and the others are wounded.
InstanceDungeonInfo& RunAfter(int lastClearedSlot) {
  Dungeon().UpdateInstanceDungeonList();
  InstanceDungeonInfo& run = *Dungeon().InstanceDungeonInfo;
  run.LastClearedStage = lastClearedSlot;
  run.InstanceItemSelectList.clear();
  run.InstanceItemList = {ItemFor(Target::kAllLive, 4), ItemFor(Target::kController, 7), ItemFor(Target::kFront, 9),
                          ItemFor(Target::kCut, 8), ItemFor(Target::kRear, 10)};
  // Must be empty before the loop, because the list's size serves there as the index of the
  // character.
  run.InstanceChracterPlayList.clear();
  for (const auto& character : Player().TempCharacterInfos) {
    // The size before the push is the index, and its remainder by 3 gives 0, 0.4 or 0.8. Character
    // 0 has no health, character 1 has 0.4, character 2 has 0.8, and character 3 starts over at 0.
    // The next value is the rest up to 1. Comparing with 0 is exact here, as 0 times 0.4 is 0.
    const float health = static_cast<float>(run.InstanceChracterPlayList.size() % 3) * 0.4F;
    run.InstanceChracterPlayList.push_back(
        MakeRef(InstanceCharacterPlayInfo{character->UID(), health, 1 - health, health == 0}));
  }
  return run;
}

// Sets the run up before the map opens. The samples use 0 for a fresh run, 4 for halfway and 8 for
// the last chest.
void ShowMap(int lastClearedSlot) {
  LeaveHome();
  RunAfter(lastClearedSlot);
  Ui().Open(UIType::kInstanceDungeon);
}

void ShowOverMap(UIType popup) {
  ShowMap(4);
  Ui().Open(popup);
}

// Clicks the first active button whose node has exactly this name, then returns, so a second one
// of that name stays untouched. If none fits, nothing happens.
void Press(UIType screen, std::string_view button) {
  for (Button* candidate : Ui().GetUI(screen)->GetNode().GetAllBelow<Button>()) {
    if (candidate->GetNode().Name() == button && candidate->IsActive()) return candidate->OnClick();
  }
}

void ShowItemOffer() {
  ShowMap(4);
  // Set after ShowMap, whose RunAfter empties this list. The press below picks the offer at index
  // 1, the second one.
  Dungeon().InstanceDungeonInfo->InstanceItemSelectList = {ItemFor(Target::kAllLive, 100), ItemFor(Target::kVoziv, 6),
                                                           ItemFor(Target::kFront, 9)};
  Ui().Open(UIType::kInstanceItemSelect);
  Press(UIType::kInstanceItemSelect, "m_offers[1]");
}

void ShowRecruitOffer() {
  ShowMap(2);
  // The short UIDs just tell the three recruits apart.
  const auto recruit = [](const char* uid, int characterID) {
    return MakeRef(InstanceCharacterInfo{.UID = uid, .DataID = characterID, .StageInfoDataID = 50153});
  };
  Dungeon().InstanceDungeonInfo->CampCharacterSelectList = {recruit("a", 12), recruit("b", 6), recruit("c", 101)};
  Ui().Open(UIType::kInstanceMemberSelect);
  Press(UIType::kInstanceMemberSelect, "m_offers[0]");
}

void ShowParty() {
  ShowMap(3);
  // The dungeon has a deck of its own, so it borrows the campaign's party before the press on the
  // current stage.
  const auto party = Player().GetDeckInfo(DeckType::Chapter)->Deck;
  EditPlayer().SetDeckInfo(MakeRef(DeckInfo{.Type = DeckType::InstanceDungeon, .Deck = party}), false);
  Press(UIType::kInstanceDungeon, "Current");
}

const RegisterSamples kSamples{
    {.Screen = UIType::kInstanceDungeon, .Open = [] { ShowMap(0); }},
    {.Screen = UIType::kInstanceDungeon, .Variant = "halfway", .Open = [] { ShowMap(4); }},
    {.Screen = UIType::kInstanceDungeon, .Variant = "last-chest", .Open = [] { ShowMap(8); }},
    {.Screen = UIType::kInstanceDungeon, .Variant = "party", .Open = ShowParty},
    {.Screen = UIType::kInstanceItemSelect, .Open = ShowItemOffer},
    {.Screen = UIType::kInstanceMemberSelect, .Open = ShowRecruitOffer},
    {.Screen = UIType::kInstanceItemStorage, .Open = [] { ShowOverMap(UIType::kInstanceItemStorage); }},
    {.Screen = UIType::kInstanceMemberInfo, .Open = [] { ShowOverMap(UIType::kInstanceMemberInfo); }},
    {.Screen = UIType::kInstanceRevive, .Open = [] { ShowOverMap(UIType::kInstanceRevive); }},
    {.Screen = UIType::kInstanceDungeonInfo, .Open = [] { ShowOverMap(UIType::kInstanceDungeonInfo); }},
};

}  // namespace
}  // namespace game
