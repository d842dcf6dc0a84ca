/*
 * Checks that shortcuts, and the arrows of missions that use them, end on the right screen or are
 * refused by a closed gate. The destinations are a table played as a parameterized test, one new
 * game for each row, while the mission tests go through the mission data in a single game and
 * therefore return home between steps. Arrive sets up the player by the last stage he has cleared,
 * Run follows a shortcut, and GoHome restores the starting point. A new shortcut or a new kind of
 * mission needs a row in the matching table.
 */
#include "app/GameTest.h"
#include "gamedata/Data.h"
#include "gamedata/tables/MissionData.h"
#include "player/ClientDataManager.h"
#include "protocol/growth/Mission.h"
#include "standin/server/Missions.h"
#include "ui/UIManager.h"
#include "ui/kit/TapRefused.h"
#include "ui/widgets/ShortcutManager.h"

using namespace game;

namespace {

// Where a shortcut ends: on this screen, where the player sees this node or text, if one is named.
struct Destination {
  ShortcutType Shortcut;
  UIType Screen;
  // Null means that having the screen open is enough.
  const char* Sees = nullptr;
};
// GoogleTest finds this function through the type's namespace and uses it to print a parameter, so
// a failing row is named by its shortcut's number and not by raw bytes.
void PrintTo(const Destination& destination, std::ostream* out) { *out << static_cast<int>(destination.Shortcut); }

// A feature adds a row for each of its shortcuts, in the order of their numbers. Each row is played in a game of its
// own, by a player who has come to the middle of the second chapter.
constexpr Destination kDestinations[] = {
    {ShortcutType::CharacterMenu, UIType::kCharacterMenu},
    {ShortcutType::CharacterStrengthen, UIType::kCharacterMenu, "m_panels[1]"},
    {ShortcutType::CharacterDictionary, UIType::kCharacterMenu, "m_panels[2]"},
    {ShortcutType::CharacterDeckSetting, UIType::kCharacterMenu, "m_panels[3]"},

    {ShortcutType::Content, UIType::kContents},
    {ShortcutType::Bounty, UIType::kBounty, "Hushling Hunt"},
    {ShortcutType::Infinity, UIType::kInfinityDungeon, "m_floors"},
    {ShortcutType::InfinityHalvenor, UIType::kInfinityDungeon, "m_floors"},
    {ShortcutType::InfinityVoziv, UIType::kInfinityDungeon, "m_floors"},
    {ShortcutType::InfinityDaruzed, UIType::kInfinityDungeon, "m_floors"},
    {ShortcutType::InfinityOutlaw, UIType::kInfinityDungeon, "m_floors"},
    {ShortcutType::InstanceDungeon, UIType::kInstanceDungeon},
    {ShortcutType::SubCampaignChapter, UIType::kSubCampaignChapter},
    {ShortcutType::BattlePVP, UIType::kArena, "m_normalCard"},

    {ShortcutType::Main, UIType::kCampaign},
    {ShortcutType::MainChapterSelect, UIType::kCharacterSelect},
    {ShortcutType::MainChapterMap, UIType::kCampaignMap, "The River That Held Its Breath"},
    {ShortcutType::MainQuickAutoBattle, UIType::kFastAutoBattleConfirm},

    {ShortcutType::MainEvent, UIType::kEvent},
    {ShortcutType::MainPackageShop, UIType::kPremiumShop},

    {ShortcutType::MainInventory, UIType::kInventory, "m_goNormalPanel"},
    {ShortcutType::MainPost, UIType::kPost, "Welcome to Halvenor"},
    {ShortcutType::MainFriends, UIType::kFriends},
    {ShortcutType::MainDismissEquipment, UIType::kInventory, "m_goDismantlePanel"},

    {ShortcutType::MainEventSelect, UIType::kAttendance, "Day 7"},
    {ShortcutType::Voziv, UIType::kVoziv},
    {ShortcutType::Facility, UIType::kFacility, "Workshop"},
    {ShortcutType::Dispatch, UIType::kDispatch, "Choose"},
    {ShortcutType::Guild, UIType::kGuildJoin},

    {ShortcutType::Friends, UIType::kFriends},
    {ShortcutType::IngameShop, UIType::kInGameShop, "Odds and Ends"},

    {ShortcutType::Trainning, UIType::kLevelSync},
    {ShortcutType::CashShop, UIType::kPremiumShop},
    {ShortcutType::Gacha, UIType::kShop, "Write to Everybody"},
    {ShortcutType::GachaRealm, UIType::kShop, "Write to Halvenor"},
    {ShortcutType::GachaFriend, UIType::kShop, "Letters between Friends"},
    {ShortcutType::GachaPickup, UIType::kShop, "Write to Doctor Pockets"},

    {ShortcutType::ProfilePopupOpen, UIType::kProfile},
};

// Shared by the plain tests below and, through Shortcut, by the parameterized one.
class Shortcuts : public GameTest {
 protected:
  void Arrive(int lastClearedStage) {
    constexpr int kWeeklyAttendanceEvent = 4;
    Start();
    ReachMainScene([=](protocol::UserLoginResultMessage& player) { player.LastClearedStage = lastClearedStage; });
    // MainEventSelect depends on the current event. With this one the table expects it to end on
    // the attendance screen.
    ShortcutManager::Create().SetCurrentEventID(kWeeklyAttendanceEvent);
  }
  void Run(ShortcutType shortcut) {
    ShortcutManager::Create().OnClickShortCut(shortcut);
    Settle();
  }
  // Goes back at most three times, stopping early once the main screen is open without a popup,
  // and then selects the campaign. The limit keeps a screen that cannot be left from looping for
  // good.
  void GoHome() {
    for (int step = 0; step < 3 && (Ui().IsPopupOpened() || !Ui().IsOpen(UIType::kMain)); ++step) {
      person->Back();
      Settle();
    }
    Run(ShortcutType::Main);
  }
};

// GoogleTest needs the parameter interface beside the fixture; keeping it in a class of its own
// leaves TEST_F usable with Shortcuts.
class Shortcut : public Shortcuts, public ::testing::WithParamInterface<Destination> {};

TEST_P(Shortcut, EndsOnItsScreen) {
  const auto& [shortcut, screen, sees] = GetParam();
  Arrive(10205);
  // The player arrives on the campaign, so he is first led away from it. Otherwise the check that
  // the screen is not yet open would fail for that row.
  if (screen == UIType::kCampaign) Run(ShortcutType::Content);
  // A screen that was open beforehand would let the test pass without the shortcut doing anything.
  ASSERT_FALSE(Ui().IsOpen(screen));
  Run(shortcut);
  EXPECT_TRUE(Ui().IsOpen(screen));
  // The text is streamed only on failure, and a failure needs a non-null text, so a null pointer
  // is never printed.
  EXPECT_TRUE(!sees || person->Sees(sees)) << sees;
}
INSTANTIATE_TEST_SUITE_P(Shortcuts, Shortcut, ::testing::ValuesIn(kDestinations));

// A gate that is closed for everybody refuses at any stage, so the missions behind it are let off.
TEST_F(Shortcuts, AMissionShowsOnlyOnceTheGatesOnItsWayAreOpen) {
  Arrive(10205);
  // Sets the stage, follows the mission's shortcut and reports whether a refusal was signalled on
  // the way. It ends at home, so the next call starts from the same place.
  const auto isRefused = [this](const MissionData& mission, int lastClearedStage) {
    EditPlayer().LastClearedStage = lastClearedStage;
    bool refused = false;
    // Connected before the shortcut runs, since the refusal is signalled during it. The flag is
    // declared first and so outlives the connection that writes to it.
    const Connection watch = TapRefused().Connect([&refused] { refused = true; });
    Run(static_cast<ShortcutType>(mission.Shortcut));
    GoHome();
    return refused;
  };
  constexpr int kStageThatOpensMissions = 10102;
  for (const auto& [id, mission] : Data().MissionDataStorage()->MissionDataDict()) {
    // The guide's missions are left out; the test of the arrows below covers them.
    if (id >= MissionDataStorage::kGuideStartMissionID) continue;
    // A mission cannot be seen before the mission screen itself is open. One unlocked at stage 0
    // is therefore tried at 10102, and one unlocked at 10201 at that stage.
    const int shownFrom = std::max(mission.UnlockStageIndex, kStageThatOpensMissions);
    // Fails for a mission that is refused when it first appears but allowed at 10205, because it
    // was then shown too early. The second call is made only after a refusal in the first.
    EXPECT_TRUE(!isRefused(mission, shownFrom) || isRefused(mission, 10205)) << id;
  }
}

// Where the player does what a mission counts, and what he finds there for it.
struct Place {
  // Matched against the ClearConditionType of a mission.
  server::Feat Counted;
  UIType Screen;
  const char* Sees;
};
// The first row with the mission's condition is used. A condition without a row stops the arrow
// test at the first mission that has it.
const Place kPlaces[] = {
    {server::Feat::kCampaignBattle, UIType::kCharacterSelect, kFight},
    {server::Feat::kIdleClaim, UIType::kCampaign, "AutoBattleRewardButton"},
    {server::Feat::kCharacterLevel, UIType::kCharacterMenu, "m_panels[0]"},
    {server::Feat::kDay, UIType::kCampaign, "PlayButton"},
    {server::Feat::kCharacterShopDraw, UIType::kShop, "Write to Everybody"},
    {server::Feat::kBountyWin, UIType::kBounty, "Hushling Hunt"},
    {server::Feat::kTowerFloor, UIType::kInfinityDungeon, "m_floors"},
    {server::Feat::kArenaBattle, UIType::kArena, "m_normalCard"},
    {server::Feat::kGuildHunt, UIType::kGuildJoin, "UIGuildJoin"},
    {server::Feat::kDispatchFinish, UIType::kDispatch, "Choose"},
    {server::Feat::kHeartSent, UIType::kFriends, "m_allHeartOff"},
    {server::Feat::kShopPurchase, UIType::kInGameShop, "Odds and Ends"},
    {server::Feat::kCharacterStrengthen, UIType::kCharacterMenu, "m_panels[1]"},
    {server::Feat::kEquipmentStrengthen, UIType::kCharacterMenu, "m_panels[0]"},  // a hero's sheet strengthens his gear
    {server::Feat::kStage, UIType::kCharacterSelect, kFight},
};

TEST_F(Shortcuts, TheArrowOfEachMissionLeadsToWhereItIsDone) {
  Arrive(10205);
  for (const auto& [id, mission] : Data().MissionDataStorage()->MissionDataDict()) {
    // All groups are emptied so that the mission put in next is the only one listed, and the
    // shortcut button that is tapped can belong to no other.
    for (const auto& group : EditPlayer().MissionGroupInfoList) group->MissionList.clear();
    const auto type = static_cast<protocol::MissionType>(mission.Type);
    Player().GetMissionGroupInfo(type)->MissionList = {MakeRef(protocol::MissionInfo{.MissionID = id})};
    if (id >= MissionDataStorage::kGuideStartMissionID) {
      // Leaving the campaign and coming back makes the screen read the changed mission list.
      Run(ShortcutType::Content);
      Run(ShortcutType::Main);  // which shows the guide's next mission
    } else {
      Tap("Missions");
      // Types count from 1: 1 is Daily, 2 is Weekly and 3 is Deeds. Any other type makes at()
      // throw instead of picking a wrong tab.
      Tap(std::array{"Daily", "Weekly", "Deeds"}.at(static_cast<std::size_t>(mission.Type - 1)));
    }
    Tap("m_shortcutButton");
    const auto place =
        std::ranges::find(kPlaces, static_cast<server::Feat>(mission.ClearConditionType), &Place::Counted);
    // Must come before the iterator is used, as the end of the table has no row to read.
    ASSERT_NE(place, std::end(kPlaces)) << id;
    EXPECT_TRUE(Ui().IsOpen(place->Screen) && person->Sees(place->Sees)) << id;
    Look("mission-" + std::to_string(id));
    // All missions share one game, so whatever the arrow opened is closed before the next one is
    // tried.
    Back();
    GoHome();
  }
}

TEST_F(Shortcuts, FromAFinishedTowerThePlayerFindsTheOthers) {
  Arrive(10205);
  // Puts the plain tower at its end, so its shortcut shows the menu of towers where it otherwise
  // shows floors. The shortcut to another tower must still go straight to that tower's floors.
  EditPlayer().ClearInfinityDungeonStage(StageType::kInfinite, 30030);
  Run(ShortcutType::Infinity);
  EXPECT_TRUE(person->Sees("m_menuPanelGo"));
  Back();
  Run(ShortcutType::InfinityVoziv);
  EXPECT_TRUE(person->Sees("m_floors"));
}

TEST_F(Shortcuts, ARefusedShopTabLeavesNoChoiceWaiting) {
  // One stage short of the one that opens the shop. The refused shortcut would have chosen "Write
  // to Everybody"; if that choice were kept, the tap on the tab below would open it instead of the
  // first tab.
  Arrive(10102);
  Run(ShortcutType::Gacha);
  EXPECT_FALSE(Ui().IsOpen(UIType::kShop));
  EditPlayer().LastClearedStage = 10103;
  Tap("m_toggles[4]");
  EXPECT_TRUE(person->Sees("Write to Doctor Pockets")) << "the first tab, not that of the shortcut";
}

TEST_F(Shortcuts, AClosedGateEndsTheWay) {
  // With no stage cleared, the way to the event is refused at its start, and neither the event
  // screen nor a popup may be left open.
  Arrive(0);
  Run(ShortcutType::MainEventSelect);
  EXPECT_FALSE(Ui().IsOpen(UIType::kEvent) || Ui().IsPopupOpened());
}

}  // namespace
