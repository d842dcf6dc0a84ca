/*
 * Checks whom the items of a dungeon run can help, how items are described and which of them are
 * listed. The fixture logs in through the local game, changes the player's first run and lets the
 * dungeon take the changes over. The tests then call the rules directly, without any window.
 */
#include "features/content/dungeon/DungeonRules.h"

#include <gmock/gmock.h>

#include "net/LocalGame.h"

using namespace game;
using namespace protocol;
using Target = InstanceItemTargetType;

namespace {

// The player owns the characters 1 to 5, of whom the first has fallen. Character 6 has joined and 12 is on offer.
class DungeonRules : public LocalGame {
 protected:
  DungeonRules() {
    // The login is asked for once the network is ready, and its answers arrive over several
    // frames. The player's dungeon list can be read only after the network is idle.
    Api().initNetwork([](bool) { Api().InitLogin([](bool) {}, 0); });
    while (!Network().IsIdle()) Frame();
    InstanceDungeonInfo& run = *Player().InstanceDungeonList[0];
    const auto fallen =
        MakeRef(InstanceCharacterPlayInfo{.UID = Player().TempCharacterInfos[0]->UID(), .IsDead = true});
    run.InstanceChracterPlayList = {fallen};
    run.CampCharacterList = {MakeRef(InstanceCharacterInfo{"joined", 6, 50153})};
    run.CampCharacterSelectList = {MakeRef(InstanceCharacterInfo{"offered", 12, 50153})};
    // This has to follow the changes above, which were made to the player's data and not through
    // the dungeon.
    Dungeon().UpdateInstanceDungeonList();
    OfferedRecruits();
  }

  static constexpr int kHam = 1;
  static constexpr int kMustard = 2;
  static constexpr int kHoney = 6;
  static constexpr int kSoup = 100;
  static constexpr auto kForAll = InstanceItemApplyType::kAllLive;
  static constexpr auto kForSome = InstanceItemApplyType::kTargetRandom;
};

// Ham and soup are given the same two types, yet the soup leaves out the fallen character 1, so
// the result also depends on the item itself. With kAllDie the soup lists just the fallen one.
// Character 12 is merely on offer and appears in no list.
TEST_F(DungeonRules, AnItemListsTheMembersWhomItHelps) {
  struct Case {
    InstanceItemnInfo Item;
    std::vector<int> Helped;
  };
  const Case cases[] = {
      {{kHam, kForAll, Target::kAllLive}, {1, 2, 3, 4, 5, 6}},
      {{kSoup, kForAll, Target::kAllLive}, {2, 3, 4, 5, 6}},
      {{kSoup, InstanceItemApplyType::kAllDie, Target::kAllLive}, {1}},
      {{kHoney, kForSome, Target::kVoziv}, {3, 6}},
      {{kHoney, kForSome, Target::kDaruzed}, {}},
      {{kHoney, kForSome, Target::kAttacker}, {1, 6}},
      {{kHoney, kForSome, Target::kHit}, {1, 2, 3, 5}},
      {{kHoney, kForSome, Target::kCut}, {4, 6}},
  };
  for (const auto& [item, helped] : cases) {
    std::vector<int> listed;
    for (const auto& member : GetInstanceTargetCharacters(item)) listed.push_back(member->DataID());
    // The order is left open here, because the check below the loop covers it.
    EXPECT_THAT(listed, testing::UnorderedElementsAreArray(helped)) << static_cast<int>(item.TargetType);
  }
  EXPECT_EQ(GetInstanceTargetCharacters(cases[0].Item)[0]->UID(), "joined") << "the strongest first";
}

// The honey names its target before the value, while items for all go without that. The soup gives
// no number.
TEST_F(DungeonRules, ADescriptionNamesValueAndTarget) {
  EXPECT_EQ(DescriptionOf({kHam, kForAll, Target::kAllLive}), "A whole ham: HP +120.");
  EXPECT_EQ(DescriptionOf({kMustard, kForAll, Target::kAllLive}), "Very old mustard: attack +8%.");
  EXPECT_EQ(DescriptionOf({kHoney, kForSome, Target::kOutlaw}), "Honey from home. Outlaws: attack +20%.");
  EXPECT_EQ(DescriptionOf({kSoup, kForAll, Target::kAllLive}), "Hot soup: full HP for all who still stand.");
}

// The soup counts as used up and 999 has no data, so the ham alone remains.
TEST_F(DungeonRules, UsedUpAndUnknownItemsAreNotListed) {
  for (const int id : {kSoup, kHam, 999}) {
    Dungeon().InstanceDungeonInfo->InstanceItemList.push_back(MakeRef(InstanceItemnInfo{id}));
  }
  ASSERT_EQ(LastingItems().size(), 1U);
  EXPECT_EQ(LastingItems()[0]->InstanceItemID, kHam);
}

}  // namespace
