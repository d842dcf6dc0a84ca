/*
 * Follows gear through its life on the screens: won, worn, strengthened, taken apart by hand and
 * then on arrival, with items for use in between. The long test keeps one account throughout, so
 * each amount it checks builds on the steps before. Belongings turns all that the player owns into
 * lines of text, and a new login must bring back the same lines.
 */
#include "app/GameTest.h"
#include "core/Numbers.h"
#include "core/Records.h"
#include "player/ClientDataManager.h"

using namespace game;

namespace {

constexpr int kHourglass = 51;
// Paths of a badge on the heroes' tab and of the hero's first gear slot; a badge within the slot
// is reached by adding to its path.
constexpr auto kHeroesBadge = "m_toggles[0]/m_uiNotices[0]";
constexpr auto kWeaponSlot = "m_uICharacterItemSlots[0]";

class Equipment : public GameTest {
 protected:
  // All items with their counts, wearers and strengthening, and the options.
  static std::vector<std::string> Belongings() {
    std::vector<std::string> all;
    for (const auto& item : Player().Items) {
      // Leaves out items with a count of zero, so one that is used up but still listed equals one
      // that is gone after the login.
      if (item->Count() == 0) continue;
      // Asks first whether the item is worn, so the equipment is looked into only where there is a
      // wearer.
      const std::string wearer = item->IsEquipped() ? item->ItemInfo->Equipment->EquipedCharacterUID.Str() : "";
      all.push_back(
          Format("{0} {1} x{2} +{3} {4}", item->ItemID(), item->UID(), item->Count(), item->Strengthen(), wearer));
    }
    for (const auto& option : Player().OptionInfos) {
      all.push_back(Format("option {0} {1}", static_cast<int>(option->Option), option->Setting));
    }
    return all;
  }
};

// Stage 1-1 pays two weapons for the first hero and gear EXP; 1-2 pays two more of that grade.
TEST_F(Equipment, IsWonWornStrengthenedAndDismantled) {
  Start();
  ReachMainScene([](protocol::UserLoginResultMessage& player) {
    player.CharacterInfos[0]->Level = 2;
    FindOrAdd(player.ItemInfos, &protocol::ItemInfo::ItemID, kHourglass)->Count = 1;
  });
  WinNextStage("gear-1-won");
  EXPECT_TRUE(person->Sees(kHeroesBadge));

  const auto hero = Player().TempCharacterInfos[0];
  // Taken before any gear is worn, so that a rise can be shown afterwards.
  const float power = hero->CombatPower();
  Tap(kHeroesTab);
  Tap("UICharacterManagementItem");
  EXPECT_TRUE(person->Sees(std::string(kWeaponSlot) + "/m_noticeGo"));
  Tap("Best gear");
  EXPECT_GT(hero->CombatPower(), power);
  EXPECT_EQ(TextOf("m_textCombatPower"), ToFormatString(hero->CombatPower()));
  Tap(kWeaponSlot);
  Tap("m_goStrengthen");
  Look("gear-2-strengthened");
  EXPECT_EQ(Player().GetEquipItem(hero->UID())[0]->Strengthen(), 1);
  Back();
  // Both badges go only when nothing better is left to do: first the one on the slot, then the one
  // on the tab.
  EXPECT_FALSE(person->Sees(std::string(kWeaponSlot) + "/m_noticeGo"));
  Back();
  EXPECT_FALSE(person->Sees(kHeroesBadge));

  Tap(kCampaignTab);
  // Works out the sum anew, so the text on the screen is held against the present gear and not
  // against an older total.
  Player().UpdateTotalPower();
  EXPECT_EQ(TextOf("m_textTotalPower"), ToFormatString(Player().TotalPower));
  Tap("Bag");
  Tap("Take gear apart");
  Tap("UIItemToggle");
  Tap("m_buttonSelectedDismantle");
  Look("gear-3-dismantled");
  EXPECT_EQ(Player().EquipmentEXP(), 20);
  Tap(kOk);

  Tap("For use");
  Tap("UIItemToggle");
  // Read before the item is used and compared afterwards with the gold really gained, so the
  // preview and the effect have to agree.
  const std::string preview = TextOf("m_textGetItemText");
  const std::int64_t gold = Player().Gold();
  Tap("Use");
  EXPECT_GT(Player().Gold(), gold);
  EXPECT_EQ(preview, "<sprite name=\"4\">" + ToFormatString(Player().Gold() - gold));
  Tap(kOk);
  Look("gear-4-used");

  Tap("Take apart on arrival");
  Tap("grade-2");
  Look("gear-5-question");
  Tap(kOk);
  Tap(kOk);
  Back();
  WinNextStage("gear-6-won-again");
  Look("gear-7-dismantled-on-arrival");
  EXPECT_FALSE(Player().GetItem(10103));
  // The weapons won in stage 1-2 never reach the bag: the gear EXP rises from 20 to 60 instead.
  EXPECT_EQ(Player().EquipmentEXP(), 60);

  const auto left = Belongings();
  LogInAgain();
  // The order after a login may differ, so only the contents are compared.
  EXPECT_THAT(Belongings(), ::testing::UnorderedElementsAreArray(left));
}

TEST_F(Equipment, TenKeepsakesBringAHeroAndTheBagsBadgeGoes) {
  constexpr auto kBagBadge = "m_buttons[0]/m_uiNotices[2]";
  Start();
  ReachMainScene([](protocol::UserLoginResultMessage& player) {
    player.LastClearedStage = 10101;
    // Twelve pieces bring one hero, and those left over are too few to keep the badge on the bag.
    FindOrAdd(player.ItemInfos, &protocol::ItemInfo::ItemID, std::int32_t{ItemID::RerePiece})->Count = 12;
  });
  Settle();
  EXPECT_TRUE(person->Sees(kBagBadge));
  const std::size_t heroes = Player().TempCharacterInfos.size();
  Tap("Bag");
  Tap("For use");
  Tap("UIItemToggle");
  Tap("Use");
  Look("gear-keepsakes");
  ASSERT_EQ(Player().TempCharacterInfos.size(), heroes + 1);
  EXPECT_EQ(Player().TempCharacterInfos.back()->Grade(), GradeEnum::kRare);
  Tap(kOk);
  Back();
  EXPECT_FALSE(person->Sees(kBagBadge));
}

}  // namespace
