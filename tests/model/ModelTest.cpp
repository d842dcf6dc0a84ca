/*
 * Checks the power, order and stats that characters and items work out from the design tables.
 * Model objects reach their surroundings through the installed ModelServices, which Player stands
 * for: it supplies equipped items, the owner of an item and the buffs. The tables are chosen so
 * that attack alone has a weight, which lets a power be read as a plain sum. Tests change a
 * character, an item or the Player and then look at the result again.
 */
#include <gtest/gtest.h>

#include "model/CharacterInfoComparer.h"
#include "model/ItemFactory.h"
#include "model/TempCharacterInfo.h"
#include "support/DesignData.h"

using namespace game;

namespace {

// Installs itself for as long as it lives and takes itself out again, so that no model object is
// left with a dangling pointer. There can be just one at a time.
struct Player : ModelServices {
  Player() { SetModelServices(this); }
  ~Player() override { SetModelServices(nullptr); }

  List<Ref<Item>> EquippedItems(std::string_view) const override { return Items; }
  Ref<TempCharacterInfo> OwnedCharacter(std::string_view uid) const override {
    return uid == "hero" ? Hero : Ref<TempCharacterInfo>();
  }
  // Buff 1 is flat attack, so this adds 3, and the facilities add 1 more for a healer such as
  // character 10. That is the 4 in the sums of the tests below.
  BuffAmounts CollectionBuffs() const override { return {{1, 3.0F}}; }
  BuffAmounts FacilityBuffs(JobType job) const override {
    return job == JobType::Healer ? BuffAmounts{{1, 1.0F}} : BuffAmounts();
  }
  int SyncLevel() const override { return 2; }
  // Buff 2 raises attack by a rate, here one half. Buff 3 is a rate on a stat that has no weight
  // in these tables.
  BuffAmounts DungeonItemBuffs(const CharacterData&, int line) const override {
    return line == 1 ? BuffAmounts{{2, 0.5F}, {3, 0.5F}} : BuffAmounts();
  }

  List<Ref<Item>> Items;
  Ref<TempCharacterInfo> Hero;
};

class ModelTest : public testing::Test {
 protected:
  // A power of 100 at level 1 and 200 at level 2: only attack counts, and only the level's.
  DesignData Tables{{
      {"GameConstants", "AttCombat=1.0"},
      {"CharacterDataModified", "10 Job=5 Realm=2 EquipType=4"},
      {"StatusDataModified", "10 ATKCoef=1.0 AtkSpeed=1.0"},
      {"CharacterLevelDataModified", "1 Atk=100.0\n 2 Atk=200.0"},
      {"CharacterStrengthenDataModified", "1 GradeStatCoefficient=1.0\n 4 GradeStatCoefficient=2.0"},
      {"BuffData", "1 StatType=3\n 2 StatType=3 ValueAlgorithm=1\n 3 StatType=2 ValueAlgorithm=1"},
      {"ItemDataModified", "500 ItemGrade=3 ItemStatusID1=51 ItemStatusID2=52 ItemStatusID3=53 BuffID1=1"},
      {"ItemStatusDataModified", "51 AtkBase=20.5\n 52 AtkBase=30.0\n 53 AtkBase=40.0"},
  }};
  Player Owner;

  // The default uid is the one that Player knows, so an item can find this character as its
  // wearer.
  static Ref<TempCharacterInfo> Character(int dataId = 10, int grade = 1, int level = 1, const char* uid = "hero") {
    auto info = MakeRef<TempCharacterInfo>();
    info->SetUID(uid);
    info->SetDataID(dataId);
    info->SetGrade(grade);
    info->SetLevel(level);
    return info;
  }
  static Ref<Item> Equipment(protocol::EquipmentQuality quality = {}, int grade = 0, const char* uid = "piece") {
    auto equipment = MakeRef(protocol::EquipmentInfo{.UID = uid, .DataID = 500, .Quality = quality, .Grade = grade});
    return ItemFactory::Create(MakeRef(protocol::ItemInfo{.ItemID = 500, .Count = 1, .Equipment = equipment}));
  }
};

}  // namespace

TEST_F(ModelTest, CountsEverythingThatMakesACharacterStrong) {
  const auto hero = Owner.Hero = Character();
  const auto sword = Equipment();
  Owner.Items = {sword};
  // 100 from the level, 3 + 1 from the buffs and 20.5 from the sword.
  EXPECT_EQ(hero->CombatPower(), 124.5F);

  Owner.Items.clear();
  EXPECT_EQ(hero->CombatPower(), 124.5F);  // nobody said that something has changed
  // A power is kept until something marks it as stale. Setting the wearer looks up the hero by uid
  // and does so, and the next read finds no items: 100 + 4.
  sword->SetEquipCharacterUID("hero");
  EXPECT_EQ(hero->CombatPower(), 104);
  hero->SetGrade(4);
  // Grade 4 doubles the 100 from the level, but not the 4 from the buffs.
  EXPECT_EQ(hero->CombatPower(), 204);
  hero->SetInstanceCombatPower(5000);
  // A power set from outside goes before the calculated one.
  EXPECT_EQ(hero->CombatPower(), 5000);
}

TEST_F(ModelTest, PlaysAtTheCommonLevelWhenSynced) {
  const auto hero = Character();
  // Set before the power is first read. The character itself is level 1, but the common level is
  // 2: 200 + 4.
  hero->IsLevelSyncCharacter = true;
  EXPECT_EQ(hero->Level(), 2);
  EXPECT_EQ(hero->CombatPower(), 204);
}

// Half of 100 + 3 + 1 more attack in front; the rate of the barrier counts for nothing.
TEST_F(ModelTest, CountsTheItemsOfADungeonByLine) {
  const auto hero = Character();
  EXPECT_EQ(hero->CalculateInstanceDungeonCombatPower(1), 156);
  EXPECT_EQ(hero->CalculateInstanceDungeonCombatPower(4), 104);
  EXPECT_EQ(hero->CalculateInstanceDungeonCombatPower(-1), 104);
}

TEST_F(ModelTest, HasNoPowerWithoutADesignRow) {
  const auto unknown = Character(99);
  // Unlike a direct question to the tables, a model object with an unknown ID answers with zeros
  // and None and does not throw.
  EXPECT_EQ(unknown->CombatPower(), 0);
  EXPECT_EQ(unknown->InstanceDungeonCombatPower(), 0);
  EXPECT_EQ(unknown->JobType(), JobType::None);
  const auto item = ItemFactory::Create(MakeRef(protocol::ItemInfo{.ItemID = 99}));
  EXPECT_EQ(item->CombatPower, 0);
  EXPECT_EQ(item->ItemGrade(), 0);
  EXPECT_EQ(item->StatusKey(), 0);
}

TEST_F(ModelTest, PutsTheStrongestCharactersFirst) {
  const auto low = Character(10, 1, 2, "a");
  const auto high = Character(10, 4, 1, "b");
  const auto twin = Character(10, 4, 1, "c");
  const auto order = [](CharacterSortType type, const auto& a, const auto& b) {
    return CharacterInfoComparer(type).Compare(*a, *b);
  };
  EXPECT_LT(order(CharacterSortType::kGrade, high, low), 0);
  EXPECT_LT(order(CharacterSortType::kLevel, low, high), 0);
  // The twins differ in nothing but their uid. It has to break the tie, or their order could
  // change from one sort to the next.
  for (const auto type : {CharacterSortType::kAttack, CharacterSortType::kGrade, CharacterSortType::kRealm}) {
    EXPECT_LT(order(type, high, twin), 0);
    EXPECT_GT(order(type, twin, high), 0);
    EXPECT_EQ(order(type, twin, twin), 0);
  }
}

TEST_F(ModelTest, TakesAnItemsStatsByItsQuality) {
  using protocol::EquipmentQuality;
  // The quality picks one of the three status columns: Low the first, 51, and High the third, 53,
  // whose attack of 40 becomes the value of buff 1. A quality outside the range gives 0.
  EXPECT_EQ(Equipment(EquipmentQuality::Low)->StatusKey(), 51);
  EXPECT_EQ(Equipment(EquipmentQuality::High)->StatusKey(), 53);
  EXPECT_EQ(Equipment(EquipmentQuality::High)->BuffValueDict.At(1), 40);
  EXPECT_EQ(Equipment(static_cast<EquipmentQuality>(7))->StatusKey(), 0);

  const auto stack = ItemFactory::Create(MakeRef(protocol::ItemInfo{.ItemID = 500, .Count = 7}));
  // A stack has no equipment to store a strengthening in, so the call changes nothing.
  stack->SetStrengthen(5);
  EXPECT_EQ(stack->Strengthen(), 0);
  EXPECT_EQ(stack->ItemGrade(), 3);
  EXPECT_FALSE(stack->IsEquipped());
}

TEST_F(ModelTest, LeavesOutAnOptionThatTheTablesDoNotKnow) {
  const auto item = Equipment();
  for (const int buffId : {1, 999}) {
    item->ItemInfo->Equipment->OptionList.push_back(MakeRef(protocol::EquipmentOptionInfo{.BuffID = buffId}));
  }
  item->CalculateCombatPower();
  // The item's own 20.5 and as much again for option 1 make 41. Buff 999 has no row and is
  // skipped.
  EXPECT_EQ(item->CombatPower, 41);
}

TEST_F(ModelTest, PutsTheBestItemsFirst) {
  const auto weak = Equipment(protocol::EquipmentQuality::Low, 2, "a");
  const auto strong = Equipment(protocol::EquipmentQuality::High, 2, "b");
  const auto graded = Equipment(protocol::EquipmentQuality::Low, 3, "c");
  // Grade counts before quality: a Low piece of grade 3 beats a High one of grade 2.
  EXPECT_LT(Item::IsCompareItem(*graded, *strong), 0);
  EXPECT_LT(Item::IsCompareItem(*strong, *weak), 0);
  EXPECT_GT(Item::IsCompareItem(*weak, *strong), 0);
}
