/*
 * Checks how equipment is chosen, put on, swapped, taken off and strengthened, from the character
 * sheet, the popup of a piece and the roster. Each test places pieces in the player's bag or on a
 * character, opens a screen and taps through it. It then compares the request that was sent with
 * what the player wears afterwards. Ann is the character whose sheet is opened, while Bob holds
 * pieces that are not free.
 */
#include "features/characters/equipment/Equipment.h"

#include "features/characters/EquipmentScreensTest.h"
#include "features/characters/roster/UICharacterMenu.h"
#include "gamedata/tables/CharacterData.h"
#include "ui/routes/ItemRoutes.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/UINoticeBase.h"

using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

constexpr auto kWeaponSlot = "m_uICharacterItemSlots[0]";
constexpr auto kArmorSlot = "m_uICharacterItemSlots[1]";

class EquipmentTest : public EquipmentScreensTest {
 protected:
  // The pairs of the last equip request: "piece>wearer".
  std::vector<std::string> TakeEquipRequest() {
    const auto request = TakeRequest<protocol::EquipmentEquipReqeust>();
    std::vector<std::string> pairs;
    for (const auto& one : request->EquipRequestList) {
      // An empty wearer means that the piece comes off, so "worn>" takes the piece "worn" off
      // whoever has it on.
      pairs.push_back(one->EquipmentUID.Str() + ">" + one->CharacterUID.Str());
    }
    return pairs;
  }
  static std::vector<std::string> WornBy(const char* character) {
    std::vector<std::string> uids;
    for (const auto& item : Player().GetEquipItem(character)) uids.push_back(item->UID());
    return uids;
  }
  bool SlotShows(const std::string& slot, const std::string& part) const { return person.Sees(slot + "/" + part); }
  void OpenWeaponSlot() {
    Show(Ann);
    Tap(kWeaponSlot);
  }

  // Both exist before a test body starts, so a piece can name "ann" or "bob" as its wearer at
  // once.
  Ref<TempCharacterInfo> Ann = Own("ann", 2, 1, 2);
  Ref<TempCharacterInfo> Bob = Own("bob", 1, 2, 2);
};

TEST_F(EquipmentTest, AccessoriesFitByJobAndAllElseByWeaponClass) {
  const struct {
    int Item;
    int Character;
    EquipmentType Slot;
    bool Fits;
  } cases[] = {
      {kWeapon, 1, EquipmentType::kWeapon, true},   {kBlade, 1, EquipmentType::kWeapon, false},
      {kArmor, 1, EquipmentType::kArmor, true},     {kArmor, 1, EquipmentType::kWeapon, false},
      {10144, 4, EquipmentType::kAccessory1, true}, {10141, 2, EquipmentType::kAccessory1, false},
      {10142, 2, EquipmentType::kAccessory1, true}, {ItemID::Gold, 1, EquipmentType::kWeapon, false},
  };
  // The pairs differ in one thing at a time: the same armor is tried in two slots, and two
  // accessories are tried on the same character. Gold is no equipment at all and must simply come
  // out as not fitting.
  for (const auto& [item, character, slot, fits] : cases) {
    const auto wearer = Data().CharacterDataStorage()->GetCharacterData(character);
    EXPECT_EQ(Fits(*Data().ItemDataStorage()->GetItemData(item), *wearer, slot), fits) << item << " " << character;
  }
}

// --- The sheet

TEST_F(EquipmentTest, BestGearTakesTheFirstOfTheStrongestFreePiecesAndLeavesAnEqualOne) {
  // The strongest weapon is Bob's and therefore not free. The free ones only equal what Ann wears,
  // and a swap for equal power is not worth a request, so there is neither a badge nor traffic.
  Piece("taken", kHeroicWeapon, "bob")->CombatPower = 900;
  Piece("a", kWeapon)->CombatPower = 500;
  Piece("b", kWeapon)->CombatPower = 500;
  const auto worn = Piece("worn", kWeapon, "ann");
  worn->CombatPower = 500;
  Show(Ann);
  EXPECT_FALSE(person.Sees("m_equipAutoNoticeGo"));
  Tap("Best gear");
  EXPECT_THAT(Server->Requests, IsEmpty());

  // One point less makes both free weapons better than the worn one. Of the equal pair "a" is
  // taken, as it was added first.
  worn->CombatPower = 499;
  Piece("apron", kArmor);
  Show(Ann);
  EXPECT_TRUE(SlotShows(kWeaponSlot, "m_noticeGo") && person.Sees("m_equipAutoNoticeGo"));
  Tap("Best gear");
  // The pieces put on come first and the displaced one follows without a wearer, all in a single
  // request.
  EXPECT_THAT(TakeEquipRequest(), ElementsAre("a>ann", "apron>ann", "worn>"));
  EXPECT_THAT(WornBy("ann"), ElementsAre("a", "apron"));
  EXPECT_FALSE(SlotShows(kWeaponSlot, "m_noticeGo") || person.Sees("m_equipAutoNoticeGo"));

  Tap("Take all off");
  EXPECT_THAT(TakeEquipRequest(), ElementsAre("a>", "apron>"));
  EXPECT_TRUE(SlotShows(kArmorSlot, "m_goPlus"));
  // With nothing left to take off, the button must not send an empty request.
  Tap("Take all off");
  EXPECT_THAT(Server->Requests, IsEmpty());
}

TEST_F(EquipmentTest, ARefusedRequestChangesNothingAndThePlayerIsTold) {
  Piece("a", kWeapon);
  Show(Ann);
  RefuseNextRequest();
  // The refusal is reported through Screens::Ask, so it is led to the real popup here to make the
  // message visible.
  Screens::Ask = [](MessageSettings message) { Ui().Ask(std::move(message)); };
  Tap("Best gear");
  EXPECT_THAT(WornBy("ann"), IsEmpty());
  EXPECT_TRUE(person.Sees(Says("error_message_network2")));
  // Screens::Ask is not part of the fixture and outlasts the test, so a handler that ignores
  // messages is left behind.
  Screens::Ask = [](const MessageSettings&) {};
}

TEST_F(EquipmentTest, AnEmptySlotOffersTheFreePiecesThatFit) {
  // Neither piece can be offered: the blade is of the wrong weapon class and the other weapon is
  // worn by Bob. The slot therefore shows no plus, and a tap only brings a message.
  Piece("blade", kBlade);
  Piece("taken", kWeapon, "bob");
  Show(Ann);
  EXPECT_FALSE(SlotShows(kWeaponSlot, "m_goPlus"));
  person.Tap(kWeaponSlot);
  EXPECT_FALSE(SoundManager::Instance()->CanPlay(SoundType::sfx_UI_button_onclick_false));
  person.NextFrame();
  EXPECT_TRUE(person.Sees(Says("mn_character_09")));

  Piece("plain", kWeapon);
  Piece("heroic", kHeroicWeapon);
  OpenWeaponSlot();
  EXPECT_TRUE(person.Sees("Bell-Bronze Rolling Pin")) << "the best one is selected";
  TapEntry("m_currentItems", 1);
  EXPECT_TRUE(person.Sees("Borrowed Rolling Pin"));
  // Choosing the second entry must clear the first. There is no third entry, since the blade and
  // Bob's weapon are left out.
  EXPECT_FALSE(EntryShows("m_currentItems", 0, "m_toggleOnGo") || EntryAt("m_currentItems", 2));
  Tap("Put on");
  EXPECT_THAT(TakeEquipRequest(), ElementsAre("plain>ann"));
  EXPECT_FALSE(Ui().IsPopupOpened());
  EXPECT_TRUE(SlotShows(kWeaponSlot, "m_uIItemIcon"));
}

TEST_F(EquipmentTest, AReadOnlySheetOffersNothing) {
  Piece("worn", kWeapon, "ann");
  // This free piece would give the empty armor slot a plus and a badge on a normal sheet, so their
  // absence is due to the read-only view.
  Piece("apron", kArmor);
  Ui().Open(CharacterInfoRoute{.Character = Entry(Ann), .As = CharacterInfoRoute::View::kReadOnly});
  person.Wait(0.2F);
  EXPECT_FALSE(person.Sees("Best gear") || person.Sees("Take all off"));
  EXPECT_FALSE(SlotShows(kArmorSlot, "m_goPlus") || SlotShows(kArmorSlot, "m_noticeGo"));
  Tap(kArmorSlot);
  EXPECT_FALSE(Ui().IsPopupOpened() || person.Sees(Says("mn_character_09")));
  Tap(kWeaponSlot);
  EXPECT_TRUE(person.Sees(Says("it_equip_10101_desc")));
  EXPECT_FALSE(person.Sees("Take off"));
}

TEST_F(EquipmentTest, TheBadgesOfTheRosterFollowEachChangeAndSpareLevelOne) {
  // Three signs, "x" for a badge and "-" for none: the first two roster entries, then the menu's
  // own notice. "x-x" means that the first character can be improved, the second has no badge, and
  // the menu passes the news on.
  const auto badges = [this] {
    std::string shown;
    for (const int place : {0, 1}) shown += EntryShows("m_grid", place, "m_noticeGo") ? "x" : "-";
    return shown + (IsNoticeOn("CharacterMenu") ? "x" : "-");
  };
  Ann->SetLevel(9);
  Piece("a", kWeapon);
  Ui().Open(UIType::kMain);
  Ui().Open(UIType::kCharacterMenu);
  person.Wait(0.2F);
  EXPECT_EQ(badges(), "x-x");
  TapEntry("m_grid", 0);
  Tap("Best gear");
  Back();
  EXPECT_EQ(badges(), "---");
  // Taking the gear off from the roster frees the weapon again, so the same badges must return
  // without the screen being reopened.
  Tap("take-off");
  Tap("OK");
  EXPECT_EQ(badges(), "x-x");

  EditPlayer().LastClearedStage = 0;
  EXPECT_FALSE(IsNoticeOn("CharacterRoster")) << "the menu is still locked";
}

TEST_F(EquipmentTest, EquipmentThatAPromotionFreesLightsTheRostersTab) {
  const auto piece = Piece("a", kWeapon, "bob");
  Ui().Open(UIType::kMain);
  const auto menu = Ui().Open<UICharacterMenu>();
  const auto badge = menu->GetNode().GetAllBelow<UINoticeBase>()[0];
  EXPECT_FALSE(badge->IsActive());
  // Called directly with the freed piece, so only the menu's reaction is tested and no promotion
  // takes place.
  menu->OnStrengthened({.Equipment = {piece}});
  EXPECT_TRUE(badge->IsActive());
}

// --- The popup of a piece

TEST_F(EquipmentTest, StrengtheningIsPaidAndEndsAtTheHighestLevel) {
  const auto piece = Piece("a", kWeapon, "ann");
  const float power = Ann->CombatPower();
  Give(ItemID::EquipmentEXP, 100);
  Give(ItemID::Gold, 1000);
  OpenWeaponSlot();
  Tap("m_goStrengthen");
  EXPECT_EQ(TakeRequest<protocol::EquipmentStrengthenReqeust>()->TargetUID, "a");
  EXPECT_EQ(piece->Strengthen(), 1);
  EXPECT_GT(Ann->CombatPower(), power);
  // The first level costs 40 of 100 experience and 400 of 1000 gold. What is left does not pay for
  // the second level, so the disabled button stands there and its tap sends nothing.
  EXPECT_EQ(Player().EquipmentEXP(), 60);
  EXPECT_EQ(Player().Gold(), 600);
  EXPECT_FALSE(person.Sees("m_highestLevelGo"));
  Tap("m_goDisableStrengthen");
  EXPECT_THAT(Server->Requests, IsEmpty());

  Back();
  // The popup is closed before the new savings arrive and opened again after them. Two more levels
  // then reach 3, the highest, where price and button give way to a note.
  Give(ItemID::EquipmentEXP, 9000);
  Give(ItemID::Gold, 9000);
  Tap(kWeaponSlot);
  Tap("m_goStrengthen");
  Tap("m_goStrengthen");
  EXPECT_EQ(piece->Strengthen(), 3);
  EXPECT_FALSE(person.Sees("m_needCurrencyBar") || person.Sees("m_goStrengthen"));
  EXPECT_TRUE(person.Sees("m_highestLevelGo"));
}

TEST_F(EquipmentTest, APieceWithoutAnAlternativeCanOnlyBeTakenOff) {
  Piece("a", kWeapon, "ann");
  // The blade is free but does not fit, so it must not count as an alternative.
  Piece("blade", kBlade);
  OpenWeaponSlot();
  EXPECT_TRUE(person.Sees("m_disableChangeEquipment"));
  Tap("Take off");
  EXPECT_THAT(TakeEquipRequest(), ElementsAre("a>"));
  EXPECT_FALSE(Ui().IsPopupOpened() || SlotShows(kWeaponSlot, "m_uIItemIcon"));
}

TEST_F(EquipmentTest, APieceIsSwappedWithAnotherCharactersOrChangedForAFreeOne) {
  Piece("a", kWeapon, "ann");
  Piece("free", kWeapon);
  Piece("b", kHeroicWeapon, "bob");
  OpenWeaponSlot();
  Tap("Change");
  EXPECT_TRUE(EntryShows("m_alternatives", 0, "m_goButtonChange"));
  EXPECT_FALSE(EntryAt("m_alternatives", 2)) << "the worn piece itself is not listed";
  Tap("Swap");
  // A swap moves both pieces in one request: Ann's goes to Bob and Bob's to Ann.
  EXPECT_THAT(TakeEquipRequest(), ElementsAre("a>bob", "b>ann"));
  EXPECT_THAT(WornBy("bob"), ElementsAre("a"));

  Tap(kWeaponSlot);
  Tap("Change");
  Tap("Put on");
  // A free piece has no wearer to give anything back to, so the displaced "b" just becomes free,
  // and Bob keeps "a".
  EXPECT_THAT(TakeEquipRequest(), ElementsAre("free>ann", "b>"));
  EXPECT_THAT(WornBy("ann"), ElementsAre("free"));
  EXPECT_FALSE(Ui().IsPopupOpened());
}

TEST_F(EquipmentTest, TwoGradesShareABannerAndTheHighestGradesGetTheLast) {
  const auto piece = Piece("a", kWeapon);
  // From grade 3 to 7 are four grades and thus two banners, from 1 to 3. At that rate 16 would lie
  // far past the last banner, so it is held at 4.
  for (const auto& [grade, banner] : {std::pair(3, 1), {7, 3}, {16, 4}}) {
    piece->SetItemGrade(grade);
    Ui().Open(EquipmentInfoRoute{.Item = piece});
    person.Wait(0.5F);
    EXPECT_TRUE(person.Sees(Format("m_sprites[{0}]", banner))) << grade;
  }
}

}  // namespace
