/*
 * Checks the hall, its facilities and their perks, first as rules and then on the screen. Tables
 * built in code give each level simple numbers, so that expected percentages and prices can be
 * worked out from the level. Tests set the player's buildings, perks, account level and gold, then
 * ask for a refusal or a badge, or open a panel and tap through it. A facility has to be built
 * before a perk can be set in it.
 */
#include "core/Records.h"
#include "features/content/facilities/FacilityDisplay.h"
#include "features/content/facilities/UIFacility.h"
#include "gamedata/Data.h"
#include "support/DesignData.h"
#include "support/UiTest.h"
#include "ui/TutorialHooks.h"
#include "ui/widgets/UINoticeBase.h"

using namespace game;
using enum protocol::FacilityType;
using ::testing::ElementsAre;
using ::testing::HasSubstr;

namespace {

constexpr int kCap = 12;
constexpr int kPrice = 100;

// Every level costs kPrice in gold, also the last one.
std::string LevelTable() {
  std::string rows;
  for (int type = 1; type <= 4; ++type) {
    for (int level = 0; level <= kCap; ++level) {
      // The id is made of type and level, so type 2 at level 3 is row 203. LimitType 999 on the
      // last row marks the cap, as the price alone would not show it.
      rows += Format("{0} FacilityType={1} Level={2} LimitType={3} FeeIndex2=4 FeeAmount2={4}\n", type * 100 + level,
                     type, level, level == kCap ? 999 : 0, kPrice);
    }
  }
  return rows;
}

// Level 4 of perk 21 is row 2104, with a ratio of 4 and a material bonus of 8. A smaller lastLevel
// makes the table of a perk end before the cap of its facility.
std::string PerkRows(int type, const std::string& columns, int lastLevel = kCap) {
  std::string rows;
  for (int level = 0; level <= lastLevel; ++level) {
    rows += Format(
        "{0} PerkType={1} JobType={1} PerkLevel={2} AddRewardRatio={2} AddMaterial={3} {4} "
        "PerkTitle=ui_main_03 PerkDesc=ui_main_04 LevelupItemIndex02=4 LevelupItemAmount02={5}\n",
        type * 100 + level, type, level, level * 2, columns, kPrice);
  }
  return rows;
}

class Facilities : public UiTest {
 protected:
  Facilities() : UiTest({"src/features/content"}) {
    // The gold pays for exactly one level, so one piece less is already too little.
    SetGold(kPrice);
    EditPlayer().Level = 20;
    Register({{UIType::kFacility, "Canvas/UIFacility"},
              {UIType::kFacilityLevelup, "CanvasPopup/UIFacilityLevelupPopup"},
              {UIType::kFacilityPerkLevelup, "CanvasPopup/UIFacilityPerkLevelupPopup"},
              {UIType::kFacilityResearchPerkLevelup, "CanvasPopup/UIFacilityResearchPerkLevelupPopup"}});
  }

  static void SetGold(int count) {
    // The whole list of items is replaced, so nothing else that the player held is left.
    EditPlayer().Items = {MakeRef<Item>(MakeRef(protocol::ItemInfo{.ItemID = ItemID::Gold, .Count = count}), Data())};
  }
  static void Build(FacilityType type, int level) {
    // Level 0 is told by the facility's absence from the list. Calling this with 0 does not tear
    // down one that stands already.
    if (level > 0) FindOrAdd(EditPlayer().FacilityList, &protocol::FacilityInfo::FacilityType, type)->Level = level;
  }
  // Build the facility first: the entry found here is used without a check.
  static void SetPerk(FacilityType type, int perkType, int level) {
    auto& perks = FindBy(Player().FacilityList, &protocol::FacilityInfo::FacilityType, type)->PerkList;
    FindOrAdd(perks, &protocol::FacilityPerkInfo::PerkType, perkType)->Level = level;
  }
  void Show(FacilityType type) {
    Ui().Open<UIFacility>()->OnPanel(type);
    person.NextFrame();
  }
  void Tap(std::string_view what) {
    person.Tap(what);
    person.Wait(0.4f);
  }
  void Back() {
    person.Back();
    person.Wait(0.4f);
  }

  // The farm has no group 1, and the table of its perk 22 ends early. The study stays locked.
  // Gate 30, just before the farm's, is shut too: it belongs to the pause in battle, and no facility may ask it.
  DesignData data{{"FacilityLevelData", LevelTable()},
                  {"FacilityFarmData", PerkRows(22, "AddRewardType=3", 2) + PerkRows(21, "AddRewardType=4") +
                                           PerkRows(11, "AddRewardType=1")},
                  {"FacilityIndustryData", PerkRows(1, "")},
                  {"FacilityResearchData", PerkRows(5, "")},
                  {"ItemDataModified",
                   "3 Name=it_nomal_03 Desc=it_nomal_03_desc\n 4 Name=it_nomal_04 Desc=it_nomal_04_desc\n"
                   "8 Name=it_nomal_08 Desc=it_nomal_08_desc"},
                  {"ContentLimitData",
                   "19 ConditionValue=0\n 30 ConditionValue=-1\n 31 ConditionValue=0\n 32 ConditionValue=0\n 33 "
                   "ConditionValue=-1"}};
};

// Missing gold is told before the cap and before the limit set by the hall. The hall itself needs
// an account level as high as its next level: 11 asks for 11. The farm ignores the account but may
// not outgrow the hall. An empty refusal does not always bring a badge: a farm without a hall has
// none, nor has the locked research.
TEST_F(Facilities, RefusalsComeInTheirOrderAndTheBadgeFollowsThem) {
  const struct {
    FacilityType Type;
    int Level, Hall, Account, Gold;
    std::string_view Refusal;
    bool HasNotice = false;
  } cases[] = {
      {Facility, 0, 0, 1, kPrice, "", true},
      {Facility, 10, 10, 10, kPrice, "mn_facility_toast_04"},
      {Facility, 10, 10, 11, kPrice, "", true},
      {Facility, kCap, kCap, 1, kPrice, "mn_facility_toast_02"},
      {Facility, kCap, kCap, 1, kPrice - 1, "mn_nom_shop_09"},
      {Farm, 5, 5, 20, kPrice, "mn_facility_toast_01"},
      {Farm, 5, 5, 20, 0, "mn_nom_shop_09"},
      {Farm, 4, 5, 1, kPrice, "", true},
      {Farm, 3, 0, 1, kPrice, ""},
      {Research, 0, 5, 20, kPrice, ""},
  };
  for (int row = 0; const auto& one : cases) {
    SCOPED_TRACE(row++);
    EditPlayer().FacilityList.clear();
    Build(Facility, one.Hall);
    // For the hall itself this overwrites the line above, so its rows carry the same number in
    // Level and Hall.
    Build(one.Type, one.Level);
    EditPlayer().Level = one.Account;
    SetGold(one.Gold);
    EXPECT_EQ(FacilityLevelUpRefusal(*FacilityLevelRow(one.Type)), one.Refusal);
    EXPECT_EQ(HasFacilityNotice(one.Type), one.HasNotice);
  }
}

TEST_F(Facilities, TheHubsBadgeStandsForAnyFacility) {
  Build(Facility, kCap);
  Build(Farm, kCap);
  // Hall and farm are at their cap, so the badge comes from the workshop, which is not built yet.
  // The locked research does not light it.
  EXPECT_TRUE(IsNoticeOn("Facility"));
  Build(Industry, kCap);
  EXPECT_FALSE(IsNoticeOn("Facility"));
}

// The last number of a Perk is its level, which has to be below that of the facility. At level 4
// the perk is refused with a farm of 4 and can grow with a farm of 5.
TEST_F(Facilities, APerkGrowsUpToItsFacility) {
  const Perk perk{Farm, 21, 4};
  EXPECT_EQ(perk.LevelUpRefusal(), "mn_facility_toast_03");
  Build(Farm, 4);
  EXPECT_EQ(PerkRefusalText(perk), "The Farm has to grow first.");
  EXPECT_FALSE(perk.HasNotice());
  Build(Farm, 5);
  EXPECT_TRUE(perk.HasNotice());
  EXPECT_FALSE((Perk{Farm, 22, 2}.HasNotice())) << "its table ends";
  // Beyond the end of its table a perk keeps the value of the last row, here level 2.
  EXPECT_EQ((Perk{Farm, 22, 4}.Percent()), 2);
  SetGold(0);
  // The perk has also reached the farm's level, but missing gold is told first.
  EXPECT_EQ((Perk{Farm, 21, 5}.LevelUpRefusal()), "mn_nom_shop_09");
}

TEST_F(Facilities, TheFarmScrollsToTheGroupsPlaceAndLetsTouchesThroughAgain) {
  const auto groups = FarmPerkGroups();
  ASSERT_EQ(groups.size(), 2U);
  // The table names 22 before 21, so the order comes from sorting.
  EXPECT_THAT(groups[0].PerkTypes, ElementsAre(21, 22));
  Show(Farm);
  ScrollView& list = *person.Find("m_itemScrollRect").Get<ScrollView>();
  // The place of the first group before any scrolling. A chosen group has to move here.
  const float top = person.Find("Farm21").WorldRect().Max.Y;
  Tap("Farm21");
  EXPECT_FLOAT_EQ(list.Position().Y, 1);
  Tap("Farm21");
  EXPECT_FALSE(person.Sees("m_uiFacilityUpgrade"));

  // The fixture's Tap would wait 0.4 seconds and miss the moment in which touches are blocked.
  person.Tap("Farm11");
  person.Wait(0.05f);
  EXPECT_TRUE(Ui().IsTouchDisabled());
  person.Wait(0.3f);
  // Touches are free again after the scroll, but the list itself stays fixed until the group is
  // closed.
  EXPECT_FALSE(Ui().IsTouchDisabled() || list.IsEnabled());
  EXPECT_NEAR(person.Find("Farm11").WorldRect().Max.Y, top, 0.5);
  Tap("Farm11");
  EXPECT_TRUE(list.IsEnabled());
  EXPECT_NEAR(person.Find("Farm21").WorldRect().Max.Y, top, 0.5);
}

TEST_F(Facilities, OnePerkIsSelectedAndBackReturnsToTheHall) {
  Build(Farm, 3);
  SetPerk(Farm, 22, 2);
  Show(Farm);
  // Perk 21 is at level 0 and may grow with a farm of 3. Perk 22 is at level 2, where its table
  // ends.
  EXPECT_TRUE(person.Sees("Farm21/m_perkLevelupNotice"));
  EXPECT_FALSE(person.Sees("Farm22/m_perkLevelupNotice"));
  Tap("Farm21");
  Tap("Farm22");
  EXPECT_FALSE(person.Sees("Farm21/m_onGo"));
  EXPECT_EQ(TextOf("m_textAddRewardValue"), "2%");
  EXPECT_EQ(TextOf("m_textAddRewardLabel"), "More gold") << "its item has no label of its own";
  Tap("m_buttonUpgrade");
  EXPECT_TRUE(person.Sees(Texts().GetString("mn_facility_toast_02")));

  Back();
  EXPECT_TRUE(person.Sees("m_uiFacilityPanel") && person.Sees("m_textBottomDescription"));
  EXPECT_FALSE(person.Sees("m_uiFacilityUpgrade"));
  // Entering again from the hall must not bring back the old selection.
  Tap("m_uIFacilityItems[0]");
  EXPECT_FALSE(person.Sees("Farm22/m_onGo"));
}

TEST_F(Facilities, OnlyTheResearchPopupHidesTheLastLevelsNumber) {
  for (const auto& [type, perk] : {std::pair(Industry, 1), {Research, 5}}) {
    Build(type, kCap);
    // One level below the cap, so the next level shown is the last one, 12.
    SetPerk(type, perk, kCap - 1);
  }
  Show(Industry);
  EXPECT_FALSE(person.Sees("m_uINeedCurrencyBar")) << "the facility is at its cap";
  EXPECT_TRUE(person.Sees("m_buttonLevelUp/m_fullGo"));
  EXPECT_FALSE(person.Sees("Industry2")) << "the table lacks it";
  Tap("Industry1");
  Tap("m_buttonUpgrade");
  EXPECT_THAT(TextOf("m_next/m_textLevel"), testing::EndsWith(">12"));
  // These come from the material bonus, twice the level: 2 * 11 and 2 * 12. The ratio would give
  // 11% and 12%.
  EXPECT_TRUE(person.Sees("22%") && person.Sees("24%"));
  Back();
  Show(Research);
  Tap("Research5");
  Tap("m_buttonUpgrade");
  EXPECT_EQ(TextOf("m_textNextLevel"), MaxString());
}

// A facility at level 3 is improved to 4, while one that is not in the player's list is built.
TEST_F(Facilities, TheLevelUpPopupTellsBuildingFromImproving) {
  Build(Farm, 3);
  Show(Farm);
  Tap("m_buttonLevelUp");
  EXPECT_TRUE(person.Sees("Upgrade the Farm") && person.Sees("m_levelUpGo"));
  EXPECT_THAT(TextOf("m_textMessage2"), HasSubstr("can reach level 4"));
  Back();
  Show(Industry);
  Tap("m_buttonLevelUp");
  EXPECT_TRUE(person.Sees("Build the Workshop"));
  EXPECT_FALSE(person.Sees("m_levelUpGo"));
}

// The third item is the research, whose gate is shut. It shows no level, and a tap leaves the hall
// open.
TEST_F(Facilities, ALockedFacilityDoesNotOpen) {
  Show(Facility);
  EXPECT_FALSE(person.Sees("m_uIFacilityItems[2]/m_textLevel"));
  Tap("m_uIFacilityItems[2]");
  EXPECT_TRUE(person.Sees("m_uiFacilityPanel"));
}

TEST_F(Facilities, TheUnlockAnimationBlocksTouchesForASecondAndEndsOnTheRealLevel) {
  Show(Facility);
  Node& button = person.Find("m_uIFacilityItems[0]");
  const Image& picture = *person.Find("m_image").Get<Image>();
  button.Start(button.Get<TutorialFacility>()->StartUnlockFacilityTutorial());
  // The two checks stand on either side of the full second, at 0.9 and 1.1.
  person.Wait(0.9f);
  EXPECT_TRUE(Ui().IsTouchDisabled() && picture.IsGrey());
  person.Wait(0.2f);
  EXPECT_FALSE(Ui().IsTouchDisabled() || picture.IsGrey());
  EXPECT_EQ(TextOf("m_uIFacilityItems[0]/m_textLevel"), "Lv.0");
  EXPECT_EQ(button.Find("m_lockGo")->Alpha(), 0);

  button.Start(button.Get<TutorialFacility>()->StartUnlockFacilityTutorial());
  // Hiding the button stops its animation halfway. A block that outlived it would leave the whole
  // screen dead to touches.
  button.Hide();
  EXPECT_FALSE(Ui().IsTouchDisabled()) << "an animation that is cut short lifts its block";
}

}  // namespace
