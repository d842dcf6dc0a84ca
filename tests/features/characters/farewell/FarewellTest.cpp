/*
 * Checks the rules for parting with characters: who may be dismissed, reset or reverted, and what
 * the player gets back. The functions under test read the player's characters and the design
 * tables, so no screen is opened. Each test adds characters with Own and compares lists of UIDs or
 * item stacks, in which the order matters too.
 */
#include "features/characters/farewell/Farewell.h"

#include <gmock/gmock.h>

#include "core/Format.h"
#include "player/ClientDataManager.h"
#include "support/DesignData.h"

using namespace game;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

// Characters 1 and 2 are born heroic, 1 in the second realm and 2 without one. 3 is born rare.
class FarewellRules : public testing::Test {
 protected:
  // Members are initialised before this body and destroyed after the destructor's, so the tables
  // are there for as long as the manager is.
  FarewellRules() { ClientDataManager::Create(); }
  ~FarewellRules() override { ClientDataManager::Destroy(); }

  static Ref<TempCharacterInfo> Own(const char* uid, int id, int grade, int level = 1) {
    const auto character = MakeRef<TempCharacterInfo>();
    *character->GameCharacterInfo = {.UID = uid, .DataID = id, .Grade = grade, .Level = level};
    EditPlayer().TempCharacterInfos.push_back(character);
    return character;
  }
  static std::vector<std::string> Uids(const List<Ref<TempCharacterInfo>>& characters) {
    std::vector<std::string> uids;
    for (const auto& character : characters) uids.push_back(character->UID());
    return uids;
  }
  static std::vector<std::string> Stacks(const List<Ref<protocol::ItemInfo>>& items) {
    std::vector<std::string> stacks;
    for (const auto& item : items) stacks.push_back(Format("{0} x {1}", item->ItemID, item->Count));
    return stacks;
  }

  DesignData data{
      {"GameConstants", "RevertCharacterReturnItem1=33"},
      {"CharacterDataModified", "1 Grade=4 Realm=2\n2 Grade=4\n3 Grade=2 Realm=1"},
      {"CharacterLevelDataModified", "1 ExpConsume=10 CoinConsume=20\n2 ExpConsume=30 CoinConsume=40 PillConsume=1"},
      {"CharacterStrengthenDataModified", "7 ReturnCharacterNum1=1 ReturnFactionNum1=4 ReturnCharacterNum2=3"},
  };
};

TEST_F(FarewellRules, CommonCharactersMayLeaveAndGrownOnesStartOverUnlessTheyAreSynced) {
  // The first two are of grade 1 and may be dismissed, whatever their level. A reset needs a level
  // above 1, which leaves out "common". The synced one is in neither list despite its level 5.
  Own("common", 3, 1);
  Own("grown common", 3, 1, 2);
  Own("synced", 3, 1, 5)->IsLevelSyncCharacter = true;
  Own("rare", 3, 2, 9);
  EXPECT_THAT(Uids(DismissCandidates()), ElementsAre("common", "grown common"));
  EXPECT_THAT(Uids(ResetCandidates()), ElementsAre("rare", "grown common"));
}

TEST_F(FarewellRules, OnlySpareHeroicCopiesWithoutLevelsAreReverted) {
  Own("7", 1, 7);
  Own("9", 1, 9);
  Own("alone", 2, 8);
  Own("rare", 3, 6);
  Own("spare rare", 3, 6);
  // Copy "9" is the best of character 1 and is kept, "alone" has no second copy, and the rare pair
  // is not born heroic.
  EXPECT_THAT(Uids(RevertCandidates()), ElementsAre("7"));

  Own("17", 1, 17);
  Own("16", 1, 16);
  Own("15", 1, 15);
  Own("grown", 1, 8, 2);
  Own("5", 1, 5);
  // The earlier characters are still there. Now 17 is the copy to keep, so 9 becomes spare. Grade
  // 16 is too high and 5 too low, and the grown one has a level to lose. The rest run from high to
  // low.
  EXPECT_THAT(Uids(RevertCandidates()), ElementsAre("15", "9", "7"));
}

TEST_F(FarewellRules, AResetGivesBackEachItemWhereItIsFirstNeeded) {
  // The row of a level holds the price of leaving it, so going from 1 to 3 adds rows 1 and 2: 10 +
  // 30 experience and 20 + 40 gold. Pills are first needed in row 2 and so come last.
  EXPECT_THAT(Stacks(CalculateCharacterLevelUpResource(1, 3)), ElementsAre("1 x 40", "4 x 60", "21 x 1"));
  EXPECT_THAT(Stacks(CalculateCharacterLevelUpResource(1, 2)), ElementsAre("1 x 10", "4 x 20"));
  EXPECT_THAT(CalculateCharacterLevelUpResource(1, 1), IsEmpty());
}

TEST_F(FarewellRules, ARevertGivesCopiesOfGradeFiveAndItemsOfTheRealm) {
  // Character 1 is of realm 2, so the configured item 33 for the first realm becomes 34. Row 7
  // grants four of them and one copy.
  const auto withRealm = RevertPreviewOf(*Own("a", 1, 7));
  ASSERT_EQ(withRealm->CharacterInfos.size(), 1U);
  EXPECT_EQ(withRealm->CharacterInfos[0]->Grade, 5);
  EXPECT_THAT(Stacks(withRealm->ItemInfos), ElementsAre("34 x 4"));

  // Without a realm there is no matching item, and the second set of numbers applies: three copies
  // instead.
  const auto withoutRealm = RevertPreviewOf(*Own("b", 2, 7));
  EXPECT_EQ(withoutRealm->CharacterInfos.size(), 3U);
  EXPECT_THAT(withoutRealm->ItemInfos, IsEmpty());
}

}  // namespace
