/*
 * Opens the bounty and tower screens, either bare or moved on to one of their panels. OpenContent
 * leaves home, opens the screen and returns it, so a sample can go on with a call on that screen.
 * ShowBountyParty continues from ShowBountyStages, and ShowFloors lends the player other tower
 * progress until the screen closes.
 */
#include "app/gallery/GallerySamples.h"
#include "features/content/bounty/UIBounty.h"
#include "features/content/tower/UIInfinityDungeon.h"
#include "gamedata/Data.h"
#include "player/ClientDataManager.h"
#include "protocol/battle/InfiniteDungeon.h"

namespace game {
namespace {

template <class Content>
Content& OpenContent() {
  LeaveHome();
  return *Ui().Open<Content>();
}

void ShowBountyStages() {
  const auto daily = Data().BountyDataStorage()->GetBountyData(1);
  // Marks the first stage of bounty 1 as cleared. ShowBountyParty then tries the one after it,
  // LevelStages[1].
  EditPlayer().ClearBountyStage(daily->ID, daily->LevelStages[0]);
  OpenContent<UIBounty>().OnStagePanel(daily);
}

void ShowBountyParty() {
  ShowBountyStages();
  Ui().Get<UIBounty>()->TryStage(Data().BountyDataStorage()->GetBountyData(1)->LevelStages[1]);
}

void ShowFloors() {
  auto& towers = Player().InfiniteDungeonInfo->ClearInfoList;
  // A copy, not a reference: the next line overwrites the list itself, and the copy is what comes
  // back later.
  const auto before = towers;
  towers = {MakeRef(protocol::InfiniteDungeonClearInfo{.InfiniteDungeonID = 30, .LastClearedStage = 30008})};
  OpenContent<UIInfinityDungeon>().OnStagePanel(RealmType::None);
  // The progress returns on closing rather than at the end of this function, so the open screen
  // keeps the sample's floors.
  WhenClosed(UIType::kInfinityDungeon, [before] { EditPlayer().InfiniteDungeonInfo->ClearInfoList = before; });
}

void ShowRealmFloors() { OpenContent<UIInfinityDungeon>().OnStagePanel(RealmType::Voziv); }

const RegisterSamples kSamples{
    {.Screen = UIType::kBounty, .Open = OpenContent<UIBounty>},
    {.Screen = UIType::kBounty, .Variant = "stages", .Open = ShowBountyStages},
    {.Screen = UIType::kCharacterSelect, .Variant = "bounty", .Open = ShowBountyParty},
    {.Screen = UIType::kInfinityDungeon, .Open = OpenContent<UIInfinityDungeon>},
    {.Screen = UIType::kInfinityDungeon, .Variant = "floors", .Open = ShowFloors},
    {.Screen = UIType::kInfinityDungeon, .Variant = "realm", .Open = ShowRealmFloors},
};

}  // namespace
}  // namespace game
