/*
 * Checks how the entries of the level sync screen are built and sorted, and what a further slot
 * costs. The fixture logs a player in with five slots listed out of order: three hold a character,
 * one is empty, and one is empty with a delay. The sorting tests then compare entries by their
 * slot numbers.
 */
#include <gmock/gmock.h>

#include "features/characters/levelsync/UILevelSyncData.h"
#include "gamedata/LevelSyncRules.h"
#include "player/PlayerTest.h"

using namespace game;
using protocol::SyncCenterSlotInfo;
using ::testing::ElementsAre;

namespace {

// Character 1203 is of the second realm and 1204 of the first.
class SyncEntries : public PlayerTest {
 protected:
  SyncEntries() {
    Login({.CharacterInfos = {Character("a", 1, 2, 1204), Character("b", 1, 1, 1203), Character("c", 1, 1, 1203)},
           .LevelSyncList = {MakeRef(SyncCenterSlotInfo{.Slot = 5, .CharacterUID = "c"}),
                             MakeRef(SyncCenterSlotInfo{.Slot = 1, .DelayTime = kNoon}),
                             MakeRef(SyncCenterSlotInfo{.Slot = 2, .CharacterUID = "b"}),
                             MakeRef(SyncCenterSlotInfo{.Slot = 3}),
                             MakeRef(SyncCenterSlotInfo{.Slot = 4, .CharacterUID = "a"})}});
  }
  // Builds the entries on the first call and sorts that same list again later, so a second sort
  // starts from the order the first one left. The loop needs at least seven entries.
  std::vector<int> FirstSeven(SyncSortType sortType) {
    if (Entries.empty()) Entries = MakeSyncEntries();
    SortSyncEntries(Entries, sortType);
    std::vector<int> numbers;
    for (std::size_t i = 0; i < 7; ++i) numbers.push_back(Entries[i]->SlotNum);
    return numbers;
  }
  List<Ref<UILevelSyncData>> Entries;
};

TEST_F(SyncEntries, TheSlotsAreFollowedByOneToUnlockAndFortyLockedOnes) {
  const auto entries = MakeSyncEntries();
  ASSERT_EQ(entries.size(), 46U);
  EXPECT_EQ(entries[4]->SyncCenterSlotInfo->Slot, 5);
  EXPECT_FALSE(entries[5]->SyncCenterSlotInfo || entries[5]->IsDummy);
  EXPECT_TRUE(entries[6]->IsDummy);
  EXPECT_EQ(entries.back()->SlotNum, 46);
}

TEST_F(SyncEntries, CharactersComeFirstThenTheSlotsThatAreFreeSoonest) {
  // Slots 4, 5 and 2 hold characters, 3 is empty without a delay, 1 is empty with one, and 6 and 7
  // come after the player's five slots.
  EXPECT_THAT(FirstSeven(SyncSortType::Grade), ElementsAre(4, 5, 2, 3, 1, 6, 7));
  EXPECT_THAT(FirstSeven(SyncSortType::Rleam), ElementsAre(5, 2, 4, 3, 1, 6, 7));
  EXPECT_THAT(FirstSeven(SyncSortType::SlotNum), ElementsAre(1, 2, 3, 4, 5, 6, 7));
}

TEST_F(SyncEntries, AReleasedCharacterLeavesItsEntryAndTheOrder) {
  Entries = MakeSyncEntries();
  LevelSyncManager::Instance()->UpdateSlotCharacter(4, {});
  // Fresh entries stand in slot order, so index 3 is slot 4. It is refreshed before the sort and
  // then falls behind the empty slots 3 and 1.
  Entries[3]->UpdateSlotInfo();
  EXPECT_THAT(FirstSeven(SyncSortType::Grade), ElementsAre(5, 2, 3, 1, 4, 6, 7));
}

TEST(SyncSlotPrice, RisesAfterTheSecondSlotAndThenWithEveryThird) {
  GameConstantsData constants;
  constants.SyncCenterSlotPriceCard = 100;
  constants.SyncCenterSlotPriceDiamond = 50;
  // The expected prices follow a step of 1 + (count + 1) / 3 in whole numbers: count 4 gives step
  // 2, count 5 step 3. Cards cost 100 * step, cash 50 * (step + 1), so step 3 is 300 or 200.
  const struct {
    int Count, Cards, Cash;
  } prices[] = {{0, 100, 100}, {1, 100, 100}, {2, 200, 150}, {4, 200, 150}, {5, 300, 200}};
  for (const auto& [count, cards, cash] : prices) {
    EXPECT_EQ(SyncSlotPrice(constants, count, false), cards) << count;
    EXPECT_EQ(SyncSlotPrice(constants, count, true), cash) << count;
  }
}

}  // namespace
