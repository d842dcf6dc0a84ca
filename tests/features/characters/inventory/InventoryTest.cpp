/*
 * Checks the inventory: what each tab lists, how equipment is taken apart, how the automatic
 * switches are saved and how items are used. Tests stock the player with Piece and Stack, open a
 * screen through the helpers of the fixture, and prepare the server's answer before the tap that
 * sends a request. They then check both the request and what is left in the player's hands. The
 * last test stands apart and computes idle rewards without any screen.
 */
#include "features/characters/inventory/Inventory.h"

#include <limits>

#include "features/characters/EquipmentScreensTest.h"
#include "features/characters/inventory/UIInventory.h"
#include "model/IdleRewards.h"
#include "ui/routes/ItemRoutes.h"
#include "ui/widgets/ShortcutManager.h"

using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

constexpr int kHourglass = 51;
constexpr int kParcel = 53;
constexpr int kCharacterPiece = 71;  // Ten of them make one use.

class InventoryTest : public EquipmentScreensTest {
 protected:
  void OpenInventory() {
    Ui().Open(UIType::kInventory);
    person.Wait(0.5F);
  }
  // Opens the popup of the first usable item.
  void OpenUsableItem() {
    OpenInventory();
    Tap("For use");
    TapEntry("m_items", 0);
  }
  void OpenSwitches() {
    OpenInventory();
    Tap(Says("mn_inventory_auto"));
  }
  void TapBeside() {
    // Lies below the popups used here, so a tap closes whatever is on top instead of pressing
    // something.
    person.TapAt({0, -620});
    person.Wait(0.5F);
  }
  static std::vector<int> Listed(InventoryTab tab) {
    std::vector<int> ids;
    for (const auto& item : InventoryItems(tab)) ids.push_back(item->ItemID());
    return ids;
  }
  // The smallest reward that can be recognised: one stack of equipment experience, which also
  // shows up in the player's savings.
  static Ref<protocol::RewardResultInfo> GearExp(int count) {
    const auto exp = MakeRef(protocol::ItemInfo{.ItemID = ItemID::EquipmentEXP, .Count = count});
    return MakeRef(protocol::RewardResultInfo{.ItemInfos = {exp}});
  }
};

TEST_F(InventoryTest, EachTabListsItsItemsInItsOrder) {
  constexpr int kUnknown = 999;
  Piece("plain", kWeapon);
  Piece("heroic", kHeroicWeapon);
  Piece("worn", kArmor, "ann");
  for (const int id : {kHourglass, kCharacterPiece, kUnknown, int{ItemID::AccountEXP}}) Stack(id, 5);
  Stack(kParcel, 0);
  // Left out are the worn armor, the item that no table knows, the account experience and the
  // parcel with a count of 0.
  EXPECT_THAT(Listed(InventoryTab::kAll), ElementsAre(1, 4, kHourglass, kCharacterPiece, kWeapon, kHeroicWeapon));
  EXPECT_THAT(Listed(InventoryTab::kEquipment), ElementsAre(kHeroicWeapon, kWeapon));
  // The special tabs turn the order round: here 71 stands before 51, and among the equipment the
  // heroic weapon comes first.
  EXPECT_THAT(Listed(InventoryTab::kUsable), ElementsAre(kCharacterPiece, kHourglass));
  EXPECT_THAT(Listed(InventoryTab::kOther), ElementsAre(1, 4));

  OpenInventory();
  // Places count from 0, so 4 is the plain weapon in the list of the first tab.
  TapEntry("m_items", 4);
  EXPECT_TRUE(person.Sees("Borrowed Rolling Pin"));
  EXPECT_FALSE(person.Sees("Strengthen")) << "equipment of the inventory is read-only";
}

TEST_F(InventoryTest, ATapBesideTheRewardClosesItAndTheNextOneClosesTheInventory) {
  OpenInventory();
  Ui().Get<UIInventory>()->ShowReward(GearExp(1));
  person.Wait(0.5F);
  TapBeside();
  EXPECT_FALSE(person.Sees("m_uIGetItemPopupInPopup"));
  EXPECT_TRUE(Ui().IsOpen(UIType::kInventory));
  TapBeside();
  EXPECT_FALSE(Ui().IsOpen(UIType::kInventory));
}

// --- Dismantling

TEST_F(InventoryTest, OnlyTheTickedPiecesAreDismantled) {
  for (const char* uid : {"a", "b", "c"}) Piece(uid, kWeapon);
  // The shortcut opens the inventory with dismantling already switched on, so the ticks are
  // available without another tap.
  ShortcutManager::Create().OnClickShortCut(ShortcutType::MainDismissEquipment);
  person.Wait(0.5F);
  Tap("Tick all");
  Tap("Cancel");
  Tap("Take gear apart");
  Tap("m_disableButtonSelectedDismantle");
  EXPECT_THAT(Server->Requests, IsEmpty()) << "leaving the mode has removed the ticks";

  Tap("Tick all");
  // A tap on a ticked piece removes its tick, which leaves "a" and "c".
  TapEntry("m_items", 1);
  Server->Answers(protocol::EquipmentDismantleResult{.RewardResult = GearExp(40)});
  Tap("m_buttonSelectedDismantle");
  EXPECT_THAT(TakeRequest<protocol::EquipmentDismantleReqeust>()->TargetList, ElementsAre("a", "c"));
  EXPECT_TRUE(Player().GetItem("b") && !Player().GetItem("a") && !Player().GetItem("c"));
  EXPECT_EQ(Player().EquipmentEXP(), 40);

  // The icon of the reward must lie within its grid, which a check of visibility alone would not
  // show.
  const Vec2 reward = EntryAt("m_uiRewardGridController", 0)->WorldRect().Center();
  EXPECT_TRUE(person.Find("m_uiRewardGridController").WorldRect().Contains(reward));
  Back();
  EXPECT_FALSE(person.Sees("m_uIGetItemPopupInPopup") || EntryAt("m_items", 1));
  EXPECT_TRUE(person.Sees("m_disableButtonSelectedDismantle"));
  // Changing the tab also ends the dismantling mode, so the normal panel is back, and its list is
  // empty as only a weapon is left.
  Tap("For use");
  EXPECT_TRUE(person.Sees("m_goNormalPanel") && person.Sees(Says("mn_inventory_empty")));
}

TEST_F(InventoryTest, ARefusedDismantlingKeepsThePiece) {
  Piece("a", kWeapon);
  OpenInventory();
  Tap("Take gear apart");
  TapEntry("m_items", 0);
  // The request still goes out and is recorded. Only the refusal must keep the piece from being
  // removed and the reward from being shown.
  RefuseNextRequest();
  Tap("m_buttonSelectedDismantle");
  EXPECT_THAT(TakeRequest<protocol::EquipmentDismantleReqeust>()->TargetList, ElementsAre("a"));
  EXPECT_TRUE(Player().GetItem("a"));
  EXPECT_FALSE(person.Sees("m_uIGetItemPopupInPopup"));
}

TEST_F(InventoryTest, ASwitchAsksBeforeItGoesOnAndIsSavedOnEveryWayOut) {
  OpenSwitches();
  Tap("grade-2");
  // Cancel answers the question about the switch and leaves it off. The OK after it closes the
  // switches, and as nothing differs, nothing is sent.
  Tap("Cancel");
  Tap("OK");
  EXPECT_THAT(Server->Requests, IsEmpty()) << "nothing has changed";

  Tap(Says("mn_inventory_auto"));
  Tap("grade-2");
  // This OK confirms the question, and Back then closes the switches, which must save just like
  // their own button. Only the changed option is sent.
  Tap("OK");
  Back();
  EXPECT_EQ(TakeRequest<protocol::OptionSettingRequest>()->OptionList.size(), 1U);
  EXPECT_EQ(Player().GetOptionSetting(protocol::OptionType::AutoDismantleItemGrade2), 1);
  EXPECT_TRUE(Ui().IsOpen(UIType::kInventory) && !person.Sees("grade-2"));

  Tap(Says("mn_inventory_auto"));
  Tap("grade-2");
  // Switching off destroys nothing, so it is not asked about. The tap beside the popup is the
  // third way out and saves as well.
  EXPECT_FALSE(Ui().IsOpen(UIType::kMessagePopup));
  TapBeside();
  EXPECT_EQ(Player().GetOptionSetting(protocol::OptionType::AutoDismantleItemGrade2), 0);
}

TEST_F(InventoryTest, ARefusedSwitchStaysOff) {
  OpenSwitches();
  Tap("grade-4");
  Tap("OK");
  // Must stand between the two OKs: the first only confirms the question, and the second closes
  // the switches and sends the request.
  RefuseNextRequest();
  Tap("OK");
  EXPECT_THAT(Player().OptionInfos, IsEmpty());
  OpenSwitches();
  EXPECT_TRUE(person.Sees("grade-4"));
  EXPECT_FALSE(person.Sees("grade-4/m_toggleOns[3]"));
}

// --- Using

TEST_F(InventoryTest, ItemsAreUsedInWholeSteps) {
  const auto pieces = Stack(kCharacterPiece, 25);
  OpenUsableItem();
  EXPECT_TRUE(person.Sees("Keepsake of Lump") && EntryShows("m_items", 0, "m_contentGo/m_noticeGo"));
  // Ten pieces make one use, so 25 allow two uses and the count stops at 20.
  Tap("plus");
  EXPECT_EQ(TextOf("m_textUseCount"), "20/25");
  // The steps go 20, 10, 0, and the third tap finds nothing more to take away. Using 0 items gives
  // a message and no request.
  for (int i = 0; i < 3; ++i) Tap("minus");
  Tap("Use");
  EXPECT_TRUE(person.Sees(Says("ui_main_50")));
  EXPECT_THAT(Server->Requests, IsEmpty());

  // A tap in the middle of the slider lands on a whole step, 10, halfway between 0 and 20.
  Tap("m_slider");
  EXPECT_EQ(TextOf("m_textUseCount"), "10/25");
  Tap("plus");
  Server->Answers(protocol::ItemUseResult{.RewardResult = GearExp(1)});
  Tap("Use");
  EXPECT_EQ(TakeRequest<protocol::ItemUseRequest>()->Count, 20);
  EXPECT_EQ(pieces->Count(), 5);
  EXPECT_TRUE(person.Sees("m_uIGetItemPopupInPopup"));
  // The 5 pieces left are fewer than one use, so both the item and its tab lose their badge.
  EXPECT_FALSE(EntryShows("m_items", 0, "m_contentGo/m_noticeGo") || person.Sees("m_notices[0]"));
}

TEST_F(InventoryTest, LargeCountsAreUsedExactlyAndFitTheRequest) {
  // This is 2^24 + 1, the first whole number that a 32-bit float cannot hold. A count that passed
  // through one would arrive as 16,777,216.
  constexpr int kNoFloat = 16'777'217;
  constexpr int kMost = std::numeric_limits<std::int32_t>::max();
  // The second stack exceeds the 32-bit count of the request, so 2,147,483,647 are used and
  // 2,852,516,353 stay in the grid.
  for (const auto& [held, used] : {std::pair<std::int64_t, int>(kNoFloat, kNoFloat), {5'000'000'000, kMost}}) {
    Stack(kHourglass, held);
    OpenUsableItem();
    Server->Answers(protocol::ItemUseResult{.RewardResult = GearExp(1)});
    Tap("Use");
    EXPECT_EQ(TakeRequest<protocol::ItemUseRequest>()->Count, used);
    EXPECT_EQ(EntryShows("m_items", 0, "m_contentGo"), held > used) << "a used-up item leaves the grid";
  }
}

TEST_F(InventoryTest, AShopOnlyDescribesAnItem) {
  Ui().Open(ItemInfoRoute{.Item = Stack(kHourglass, 1), .From = ItemInfoRoute::Place::kShop});
  person.Wait(0.5F);
  EXPECT_TRUE(person.Sees(Says("it_nomal_51_desc")));
  EXPECT_FALSE(person.Sees("Use"));
}

TEST_F(InventoryTest, TheTestButtonIsHiddenAndOpensAMessage) {
  OpenInventory();
  EXPECT_FALSE(person.Sees("temp"));
  Ui().Get<UIInventory>()->GetNode().Find("PopupFrame/temp")->Show();
  Tap("temp");
  Tap("No");
  EXPECT_TRUE(Ui().IsOpen(UIType::kInventory) && !Ui().IsOpen(UIType::kMessagePopup));
}

TEST(IdleRewardsTest, EachPerkOfTheFarmAddsToWhatTheOnesBeforeHaveMade) {
  const DesignData data{
      {"AutoBattleRewardData", "1 ConditionType=1 ConditionIndex=7 PackageIndex=60"},
      {"RewardData", "601 PackageID=60 ReceiveID=4 MinValue=10\n602 PackageID=60 ReceiveID=1 MinValue=50"},
      {"FacilityFarmData", R"(
          1 PerkType=1 PerkLevel=1 AddRewardType=4 AddRewardRatio=10
          2 PerkType=2 PerkLevel=1 AddRewardType=4 AddRewardRatio=10
          3 PerkType=3 PerkLevel=1 AddRewardType=1 AddRewardRatio=5)"}};
  const auto farm = MakeRef(protocol::FacilityInfo{.FacilityType = protocol::FacilityType::Farm});
  // No FacilityFarmData row has perk type 99, so it must add nothing and do no harm.
  for (const int type : {1, 2, 3, 99}) {
    farm->PerkList.push_back(MakeRef(protocol::FacilityPerkInfo{.PerkType = type, .Level = 1}));
  }
  const auto rewards = IdleRewards(*data, 7, {farm}, 60);
  // The base is 10 x 60 = 600. The first perk makes it 660, and the second adds a tenth of that,
  // not of 600, which gives 726.
  EXPECT_EQ(rewards.At(ItemID::Gold), 726);
  // Only the third perk concerns this item: 50 x 60 = 3000, and 5 percent more is 3150.
  EXPECT_EQ(rewards.At(ItemID::CharacterEXP), 3150);
}

}  // namespace
