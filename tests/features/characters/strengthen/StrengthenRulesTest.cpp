/*
 * Tests the rules behind strengthening without opening the tab: who can be strengthened, who may
 * serve as material, which warnings apply, and which sets the bulk functions put together. All of
 * them look at the characters the player owns, so each test builds its roster first and its
 * results depend on everyone in it. Sets are compared as text, target first and then its materials
 * in order.
 */
#include "features/characters/MenuTabsTest.h"
#include "features/characters/strengthen/BulkStrengthening.h"
#include "features/characters/strengthen/StrengthenChoice.h"
#include "ui/widgets/UINoticeBase.h"

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using enum StrengthenState;

namespace {

class StrengthenRules : public MenuTabsTest {
 protected:
  // Each as "target: material material".
  static std::vector<std::string> Told(const List<Strengthening>& strengthenings) {
    std::vector<std::string> told;
    for (const auto& [target, materials] : strengthenings) {
      told.push_back(target->UID() + ":");
      for (const auto& material : materials) told.back() += " " + material->UID();
    }
    return told;
  }
};

TEST_F(StrengthenRules, MarkWhoHasEnoughMaterials) {
  // Own runs for all rows before the first check, so the rows also count as materials for each
  // other. The three copies have two others each and can rise, while the pair from one realm lacks
  // a third. Adding a row can change the state of another.
  const struct {
    Ref<TempCharacterInfo> Character;
    StrengthenState State;
  } owned[] = {
      {Own("copy 1", 1, 101, 4), kStrengthenAble},
      {Own("copy 2", 1, 101, 4), kStrengthenAble},
      {Own("copy 3", 1, 101, 4), kStrengthenAble},
      {Own("no copies", 1, 102, 4), kNone},
      {Own("one of two in its realm", 1, 54, 2), kNone},
      {Own("the other of the two", 1, 55, 2), kNone},
      {Own("another realm", 1, 60, 2), kNone},
      {Own("rare at its end", 1, 54, 6), kMaxLevel},
      {Own("heroic at that grade", 1, 102, 6), kStrengthenAble},
      {Own("highest of all", 1, 102, 21), kMaxLevel},
      {Own("no realm: one of grade 5", 1, 70, 4), kStrengthenAble},
      {Own("no realm: needs nobody", 1, 70, 5), kStrengthenAble},
  };
  for (const auto& [character, state] : owned)
    EXPECT_EQ(StrengthenChoice().GetState(character), state) << character->UID();
}

TEST_F(StrengthenRules, ATargetDecidesWhoIsAMaterial) {
  const auto target = Own("target", 1, 101, 6);
  StrengthenChoice choice(target);
  // A character that can rise no further itself still serves as material for a target of its realm
  // and grade.
  const auto cappedRare = Own("capped", 1, 54, 6);
  EXPECT_EQ(choice.GetState(target), kTarget);
  EXPECT_EQ(choice.GetState(cappedRare), kMaterialRound);
  EXPECT_EQ(choice.GetState(Own("realm", 1, 60, 6)), kLock);
  EXPECT_EQ(choice.GetState(Own("grade", 1, 101, 5)), kLock);
  // The highest grade is reported as such even while a target is chosen, not as locked.
  EXPECT_EQ(choice.GetState(Own("highest", 1, 101, 21)), kMaxLevel);
  choice.Add(cappedRare);
  EXPECT_EQ(choice.GetState(cappedRare), kMaterial);
}

TEST_F(StrengthenRules, AMaterialFillsTheFirstEmptySlot) {
  StrengthenChoice choice(Own("target", 1, 54, 2));
  EXPECT_EQ(choice.Add(Own("a", 1, 55, 2)), 0);
  EXPECT_FALSE(choice.IsComplete());
  EXPECT_EQ(choice.Add(Own("b", 1, 55, 2)), 1);
  const auto third = Own("c", 1, 55, 2);
  // Two slots are full, so the third material is turned away with -1 and the choice stays as it
  // is. Once slot 0 is emptied, the same character goes there and not to the end.
  EXPECT_EQ(choice.Add(third), -1);
  choice.EmptySlot(0);
  EXPECT_FALSE(choice.IsComplete());
  EXPECT_EQ(choice.Add(third), 0);
  EXPECT_TRUE(choice.IsComplete());
}

TEST_F(StrengthenRules, WarnOfHeroicMaterialsWhereOthersWouldDo) {
  const auto heroic = Own("heroic", 1, 102, 5);
  // The target would accept a rare character as well, so the heroic one is reported and the rare
  // one is not. The next two targets have no such alternative and give no warning.
  EXPECT_THAT(PreciousMaterialsOf({Own("a", 1, 101, 5), {Own("rare", 1, 54, 5), heroic}}), ElementsAre(heroic));
  EXPECT_THAT(PreciousMaterialsOf({Own("needs copies", 1, 102, 4), {heroic}}), IsEmpty());
  EXPECT_THAT(PreciousMaterialsOf({Own("no realm", 1, 70, 4), {heroic}}), IsEmpty());
}

TEST_F(StrengthenRules, WarnOfTheBestHigherCopy) {
  const auto target = Own("target", 1, 101, 6);
  Own("equal", 1, 101, 6);
  Own("another character", 1, 102, 8);
  EXPECT_FALSE(HigherCopyOf(*target));
  Own("higher", 1, 101, 7);
  // The best copy is owned between two lower ones, so neither the first nor the last higher copy
  // found would pass.
  const auto best = Own("best", 1, 101, 8);
  Own("higher too", 1, 101, 7);
  EXPECT_EQ(HigherCopyOf(*target), best);
  // Higher copies exist here too, but a target of grade 5 gets no warning, and below neither does
  // one that was born rare.
  EXPECT_FALSE(HigherCopyOf(*Own("low grade", 1, 101, 5)));
  Own("rare, higher", 1, 54, 7);
  EXPECT_FALSE(HigherCopyOf(*Own("born rare", 1, 54, 6)));
}

TEST_F(StrengthenRules, CopiesAreDealtInTurnToTheHighestLevels) {
  // Owned in reverse, so that the result shows a sorting of its own. Seven copies make 7 / 3 = 2
  // sets: m0 and m1 become targets, m2 to m5 are dealt to them by turns, and m6 is left over.
  for (const char* uid : {"m6", "m5", "m4", "m3", "m2", "m1"}) Own(uid, 1, 54, 2);
  Own("m0", 1, 54, 2);
  Own("h0", 1, 101, 4);
  Own("h1", 9, 101, 4);
  Own("h2", 1, 101, 4);
  Own("too few", 1, 55, 2);
  // Level 9 makes "h1" the target although "h0" comes before it, and a character without copies
  // forms no set.
  EXPECT_THAT(Told(FastStrengthenings()), ElementsAre("m0: m2 m4", "m1: m3 m5", "h1: h0 h2"));
}

TEST_F(StrengthenRules, SuggestionsPreferLevelsThenCharactersWithAHeroicCopy) {
  Own("a", 1, 54, 3);
  Own("b", 1, 55, 3);
  Own("another realm", 1, 60, 3);
  EXPECT_THAT(Told(SuggestedStrengthenings()), ElementsAre("b: a"));
  // The roster grows from step to step. This copy makes "a" the target instead of "b", and then
  // the higher level of "b" outweighs it.
  Own("heroic copy", 1, 54, 4);
  EXPECT_THAT(Told(SuggestedStrengthenings()), ElementsAre("a: b"));
  Player().GetCharacterInfo("b")->SetLevel(2);
  EXPECT_THAT(Told(SuggestedStrengthenings()), ElementsAre("b: a"));
}

TEST_F(StrengthenRules, TheBadgeStandsForCopiesOnly) {
  Own("a", 1, 54, 2);
  Own("b", 1, 54, 2);
  Own("c", 1, 55, 2);
  // "c" is of the same realm, so these three would be enough for a strengthening, but the badge
  // waits for three copies of one character.
  EXPECT_FALSE(IsNoticeOn("CharacterStrengthen"));
  Own("d", 1, 54, 2);
  EXPECT_TRUE(IsNoticeOn("CharacterStrengthen"));
  // Replaces the design data while it is in scope, and the badge goes out although the copies are
  // still there.
  const DesignData locked{{"ContentLimitData", "10 ConditionValue=10104"}};
  EXPECT_FALSE(IsNoticeOn("CharacterStrengthen"));
}

}  // namespace
