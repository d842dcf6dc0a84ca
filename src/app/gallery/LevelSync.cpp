/*
 * Shows the level sync screen in several states and the popups above it. All samples but the one
 * for the instructors begin with LendSlots(), which fills the slots in the client and leaves a
 * task that puts the old ones back once the screen closes. OpenCentre() and OpenResonance() build
 * on it, and the popup samples build on those two.
 */
#include "app/gallery/GallerySamples.h"
#include "core/TimeUtility.h"
#include "features/characters/levelsync/UIExceedRewardPopup.h"
#include "features/characters/levelsync/UILevelSync.h"
#include "features/characters/levelsync/UILevelSyncInfoPopup.h"
#include "features/characters/levelsync/UILevelSyncSelectPopup.h"
#include "features/characters/levelsync/UILevelSyncSlotPopup.h"
#include "features/characters/levelsync/UITrainingInstructorPopup.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"

namespace game {
namespace {

using protocol::SyncCenterSlotInfo;
using Panel = UILevelSyncInfoPopup::PanelType;

// The characters are sorted by level, and these come after the five leaders.
Ref<TempCharacterInfo> Singer(std::size_t number) { return Player().TempCharacterInfos[10 + number]; }

// Fills some slots until the centre closes; the other screens are pictured without them.
void LendSlots() {
  // The old list is copied before it is replaced below. The undo clears the marks on the
  // characters and puts the list back first, so that the manager then initializes the levels from
  // the old state.
  WhenClosed(UIType::kLevelSync, [slots = Player().LevelSyncList] {
    for (const auto& character : Player().TempCharacterInfos) {
      character->IsLevelSyncCharacter = false;
      character->MarkCombatPowerStale();
    }
    EditPlayer().LevelSyncList = slots;
    EditPlayer().ResonatingLevelInfo = {};
    LevelSyncManager::Instance()->InitCharacterSyncLevel();
  });
  LevelSyncManager::Instance()->InitCharacterSyncLevel();
  // Three kinds of slot are seen: 1, 2 and 4 hold singers 0, 1 and 2, which are the characters at
  // 10, 11 and 12; slot 3 has a delay that ends in seven hours; slot 5 has neither.
  EditPlayer().LevelSyncList = {
      MakeRef(SyncCenterSlotInfo{.Slot = 1, .CharacterUID = Singer(0)->UID()}),
      MakeRef(SyncCenterSlotInfo{.Slot = 2, .CharacterUID = Singer(1)->UID()}),
      MakeRef(SyncCenterSlotInfo{.Slot = 3, .DelayTime = TimeUtility::ServerBaseUtcNow() + TimeSpan::FromHours(7)}),
      MakeRef(SyncCenterSlotInfo{.Slot = 4, .CharacterUID = Singer(2)->UID()}), MakeRef(SyncCenterSlotInfo{.Slot = 5})};
  LevelSyncManager::Instance()->UpdateLevelSyncList();
}

void OpenCentre() {
  LendSlots();
  Ui().Open(UIType::kLevelSync);
}

void OpenUnlockable() {
  LendSlots();
  // Set before the screen opens, so that the screen finds it on opening.
  LevelSyncManager::Instance()->IsExceedAble = true;
  Ui().Open(UIType::kLevelSync);
}

void OpenResonance() {
  LendSlots();
  // LendSlots() has initialized the levels without a resonance, so that is done again once this is
  // set. Its undo clears the resonance too.
  EditPlayer().ResonatingLevelInfo = MakeRef(protocol::SyncCenterResonatingLevelInfo{.Level = 263, .EXP = 2});
  LevelSyncManager::Instance()->InitCharacterSyncLevel();
  Ui().Open(UIType::kLevelSync);
}

void ShowUnlock() {
  OpenCentre();
  Ui().Get<UILevelSync>()->ShowUnlock({});
}

void ShowSlotInfo(Panel panel) {
  OpenCentre();
  // The number and the character must agree with LendSlots(), where slot 1 holds Singer(0).
  Ui().Open<UILevelSyncInfoPopup>()->SetInfo(1, Singer(0), panel);
}

void ShowReleased() {
  OpenCentre();
  List<Ref<Item>> equipment;
  for (const auto& item : Player().Items) {
    // Takes the first three pieces of equipment that are not worn, or fewer if the player has
    // fewer.
    if (item->ItemInfo->Equipment && !item->IsEquipped() && equipment.size() < 3) equipment.push_back(item);
  }
  // Slot 3 is the one with the delay, and Singer(3) is in none of the slots.
  Ui().Open<UILevelSyncInfoPopup>()->SetInfo(3, Singer(3), Panel::SyncReleaseResult, equipment);
}

void ShowSelection() {
  OpenCentre();
  // Slot 5 is the one that LendSlots() leaves empty.
  Ui().Open<UILevelSyncSelectPopup>()->SetInfo(5);
}

void ShowSlotPrice() {
  OpenCentre();
  // LendSlots() ends at slot 5, so 6 is the next one.
  Ui().Open<UILevelSyncSlotPopup>()->SetInfo(6);
}

void ShowOverResonance(UIType popup) {
  OpenResonance();
  Ui().Open(popup);
}

void ShowUnlockReward() {
  OpenResonance();
  const auto reward = SampleReward();
  // Leaves the three items of the sample reward without its two characters.
  reward->CharacterInfos.clear();
  Ui().Open<UIExceedRewardPopup>()->SetInfo(reward);
}

void ShowInstructors() {
  const protocol::TrainingSlotInfo slot{.TrainerSlot = 1, .Trainer = Player().TempCharacterInfos[1]->UID()};
  Ui().Open<UITrainingInstructorPopup>()->SetInfo(MakeRef<protocol::TrainingSlotInfo>(slot));
}

const RegisterSamples kSamples{
    {.Screen = UIType::kLevelSync, .Open = OpenCentre},
    {.Screen = UIType::kLevelSync, .Variant = "unlockable", .Open = OpenUnlockable},
    {.Screen = UIType::kLevelSync, .Variant = "unlock", .Open = ShowUnlock},
    {.Screen = UIType::kLevelSync, .Variant = "resonance", .Open = OpenResonance},
    {.Screen = UIType::kLevelSyncSlot, .Open = ShowSlotPrice},
    {.Screen = UIType::kLevelSyncSelect, .Open = ShowSelection},
    {.Screen = UIType::kLevelSyncInfo, .Open = [] { ShowSlotInfo(Panel::LevelSync); }},
    {.Screen = UIType::kLevelSyncInfo, .Variant = "release", .Open = [] { ShowSlotInfo(Panel::SyncRelease); }},
    {.Screen = UIType::kLevelSyncInfo, .Variant = "released", .Open = ShowReleased},
    {.Screen = UIType::kSyncLevelup, .Open = [] { ShowOverResonance(UIType::kSyncLevelup); }},
    {.Screen = UIType::kSyncLevelInfo, .Open = [] { ShowOverResonance(UIType::kSyncLevelInfo); }},
    {.Screen = UIType::kExceedReward, .Open = ShowUnlockReward},
    {.Screen = UIType::kTrainingInstructor, .Open = ShowInstructors},
};

}  // namespace
}  // namespace game
