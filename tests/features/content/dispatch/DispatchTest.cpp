/*
 * Drives the dispatch of characters on missions, from the bare rules up to the screen and its
 * popups. The fixture holds small tables and a player with an empty mission list, to which each
 * test adds characters and missions before it asks a rule or opens a window. Rule tests read the
 * resulting teams or the key of a refusal. Screen tests tap by node name and let time pass, since
 * the countdowns and gauges follow the clock.
 */
#include "core/Clock.h"
#include "core/TimeUtility.h"
#include "features/content/dispatch/DispatchRules.h"
#include "features/content/dispatch/UIDispatch.h"
#include "features/content/dispatch/UIDispatchGradePanel.h"
#include "features/content/dispatch/UIDispatchGradePopup.h"
#include "features/content/dispatch/UIDispatchManagementPopup.h"
#include "gamedata/Data.h"
#include "support/DesignData.h"
#include "support/UiTest.h"
#include "ui/widgets/UICharacterSelectItem.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class Dispatch : public UiTest {
 protected:
  // The first four have a row in DispatchData. kUnknown has none and stands for a mission in the
  // player's list that the tables do not know.
  enum { kOneSlot = 1, kTwoAlike, kTwoRealms, kInstant, kUnknown };

  Dispatch() : UiTest({"src/features/content", "content/characters"}) {
    // The helpers below write into this object without a check, so it has to exist before a test
    // adds a mission.
    EditPlayer().DispatchInfo = MakeRef(DispatchInfo{.Grade = 1});
    Register({{UIType::kDispatch, "Canvas/UIDispatch"},
              {UIType::kDispatchGrade, "CanvasPopup/UIDispatchGradePopup"},
              {UIType::kDispatchManagement, "CanvasPopup/UIDispatchManagementPopup"},
              {UIType::kDispatchSelect, "CanvasPopup/UIDispatchSelectPopup"}});
  }

  // The third slot is closed in each row, because a faction of 999 means that there is no such
  // slot. The grade does not matter then: kOneSlot asks for grade 5 in its second slot and is
  // still complete with one character.
  static std::string Mission(int id, int minutes, const std::string& slots) {
    return Format(
        "{0} Title=dispatch_title_1 Description=dispatch_desc_1 RewardIndex=4 RewardAmount=1 Duration={1} {2} "
        "CharacterFaction03=999 CharacterGrade03=999\n",
        id, minutes, slots);
  }
  // The realm serves as DataID too, which works because row 1 of CharacterDataModified has realm 1
  // and row 2 has realm 2. A further realm needs a row of its own.
  static void Own(const char* uid, int realm, int grade, int level) {
    const auto character = MakeRef<TempCharacterInfo>();
    *character->GameCharacterInfo = {.UID = uid, .DataID = realm, .Grade = grade, .Level = level};
    EditPlayer().TempCharacterInfos.push_back(character);
  }
  static void AddReady(int id) {
    Player().DispatchInfo->MissionList.push_back(MakeRef(DispatchMissionInfo{.DispatchID = id}));
  }
  // The finish is counted from the server's time, so a mission of 60 minutes with 15 left is three
  // quarters done.
  static void AddOngoing(int id, int minutesLeft) {
    const DateTime finish = TimeUtility::ServerBaseUtcNow() + TimeSpan::FromMinutes(minutesLeft);
    Player().DispatchInfo->MissionList.push_back(
        MakeRef(DispatchMissionInfo{.DispatchID = id, .State = DispatchMissionState::ONGOING, .FinishTime = finish}));
  }
  // A slot without a character gives an empty string, so the places in the result match the slots.
  static List<std::string> UidsOf(const DispatchTeam::Characters& characters) {
    List<std::string> uids;
    for (const auto& character : characters) uids.push_back(character ? character->UID() : "");
    return uids;
  }
  void Tap(std::string_view what) {
    person.NextFrame();  // rows that were just made get their places
    person.Tap(what);
    person.Wait(0.4f);
  }
  float WidthOf(std::string_view what) const { return person.Find(what).Size().X; }

  DesignData data{
      {"DispatchData",
       Mission(kOneSlot, 90, "CharacterFaction01=2 CharacterGrade01=3 CharacterFaction02=999 CharacterGrade02=5") +
           Mission(kTwoAlike, 60, "CharacterFaction01=1 CharacterGrade01=2 CharacterFaction02=1 CharacterGrade02=2") +
           Mission(kTwoRealms, 60, "CharacterFaction01=2 CharacterGrade01=2 CharacterFaction02=3 CharacterGrade02=2") +
           Mission(kInstant, 0, "CharacterFaction01=999 CharacterFaction02=999")},
      {"DispatchGradeData",
       "1 MissionNumber=3 UpgradeRequired=10\n 2 MissionNumber=4 UpgradeRequired=20\n 3 MissionNumber=5"},
      {"CharacterDataModified", "1 Realm=1 Icon=tamsin\n 2 Realm=2 Icon=tock"},
      {"ItemDataModified", "4 ItemGrade=1"},
      {"ContentLimitData", "8 ConditionValue=0"},
      {"GameConstants", "DispatchResetPrice=[20,40]"}};
};

// Both slots ask for realm 1 and at least grade 2. "common" fails by its grade, "foreign" by its
// realm, and "away" is on a mission already. Of the two at level 12 the lower grade comes first.
TEST_F(Dispatch, CandidatesFitTheSlotAndStartWithTheLowestLevel) {
  Own("high", 1, 3, 30);
  Own("low", 1, 3, 12);
  Own("lowest", 1, 2, 12);
  Own("common", 1, 1, 1);
  Own("foreign", 2, 3, 1);
  Own("away", 1, 3, 1);
  EditPlayer().DispatchCharacters = {"away"};
  AddReady(kTwoAlike);
  DispatchTeam team = DispatchMissions()[0];
  EXPECT_THAT(UidsOf(team.Candidates(0)), ElementsAre("lowest", "low", "high"));

  // A character picked for slot 1 is no longer offered to slot 0 but stays in the list of its own
  // slot. Filling the rest therefore gives slot 0 the next one, "low".
  team.Pick(1, team.Candidates(1)[0]);
  EXPECT_THAT(UidsOf(team.Candidates(0)), ElementsAre("low", "high"));
  EXPECT_THAT(UidsOf(team.Candidates(1)), ElementsAre("lowest", "low", "high"));
  EXPECT_FALSE(team.IsComplete());
  team.FillEmptySlots();
  EXPECT_THAT(UidsOf(team.Picked()), ElementsAre("low", "lowest"));
}

TEST_F(Dispatch, StaffingAllUsesEachCharacterOnceAndSkipsWhatCannotBeFilled) {
  Own("only", 2, 3, 1);
  AddOngoing(kOneSlot, 5);
  // The ongoing mission has place 0, so these get places 1 to 4. kTwoRealms also needs realm 3,
  // which nobody has, and must not keep "only" for its first slot. The mission at place 3 then
  // gets the character, and its twin at place 4 finds nobody left.
  for (const int id : {kUnknown, kTwoRealms, kOneSlot, kOneSlot}) AddReady(id);
  const auto teams = StaffReadyMissions();
  ASSERT_EQ(teams.size(), 1U);
  EXPECT_EQ(teams[0].Mission(), Player().DispatchInfo->MissionList[3]);
  EXPECT_THAT(UidsOf(teams[0].Picked()), ElementsAre("only"));
}

// DispatchResetPrice has two prices, so two resets are allowed and a count of 2 is refused. The
// lack of a ready mission is told first, even when the resets are used up as well.
TEST_F(Dispatch, ANewListNeedsAReadyMissionAndAResetLeft) {
  Player().DispatchInfo->ResetCount = 2;
  AddOngoing(kOneSlot, 5);
  EXPECT_EQ(DispatchResetRefusal(), "mn_dispatch_toast_05");
  AddReady(kOneSlot);
  EXPECT_EQ(DispatchResetRefusal(), "mn_dispatch_toast_08");
  Player().DispatchInfo->ResetCount = 1;
  EXPECT_THAT(DispatchResetRefusal(), IsEmpty());
}

TEST_F(Dispatch, AnEmptyListRefusesEveryButton) {
  AddReady(kUnknown);
  Ui().Open<UIDispatch>();
  EXPECT_TRUE(person.Sees("m_completeGo"));
  // The list is emptied behind the open screen, so each button has to look at the missions when it
  // is tapped.
  Player().DispatchInfo->MissionList.clear();
  for (const auto& [button, toast] : {std::pair("m_buttonReset", "mn_dispatch_toast_05"),
                                      {"m_buttonFast", "mn_dispatch_toast_07"},
                                      {"m_buttonCompleteAll", "mn_dispatch_toast_01"}}) {
    Tap(button);
    EXPECT_TRUE(person.Sees(Texts().GetString(toast))) << button;
  }
}

// The full bar is 351.02 wide. With 15 of 60 minutes left it shows 45/60, which is 263.27. After
// 59 seconds it has not moved, and after 61 it shows 46/60, about 269.1.
TEST_F(Dispatch, ARowCountsDownAndItsGaugeMovesOnceAMinute) {
  AddOngoing(kTwoAlike, 15);
  AddReady(kUnknown);
  AddReady(kOneSlot);
  Ui().Open<UIDispatch>();
  // A ready mission shows its whole duration, 90 minutes, and an ongoing one the time that is
  // left.
  EXPECT_TRUE(person.Sees("01:30:00"));
  EXPECT_TRUE(person.Sees("00:15:00"));
  person.Wait(59);
  EXPECT_NEAR(WidthOf("m_imageBar"), 263.27, 0.01);
  person.Wait(2);
  EXPECT_NEAR(WidthOf("m_imageBar"), 269.1, 0.2);
  EXPECT_FALSE(person.Sees("m_buttonCompleteGo") || person.Sees("m_uiNotice"));

  // Together with the 61 seconds above this makes 15:01, just past the finish. The wait then gives
  // the row time to notice it.
  Clock::Advance(TimeSpan::FromMinutes(14));
  person.Wait(2.1f);
  EXPECT_TRUE(person.Sees("m_buttonCompleteGo") && person.Sees("m_uiNotice"));
  EXPECT_FALSE(person.Sees("m_buttonProcessGo"));
}

TEST_F(Dispatch, AReusedRowForgetsTheCountdownOfItsLastMission) {
  AddOngoing(kInstant, 1);
  Ui().Open<UIDispatch>();
  // A duration of 0 cannot give a ratio of elapsed time, so the bar is expected to be full.
  EXPECT_NEAR(WidthOf("m_imageBar"), 351.02, 0.01) << "a mission without a duration";
  Player().DispatchInfo->MissionList.clear();
  AddReady(kOneSlot);
  Ui().Get<UIDispatch>()->SetInfo();
  // The old mission had one minute left. Waiting longer than that would reveal a countdown that
  // still runs in the row.
  person.Wait(63);
  EXPECT_TRUE(person.Sees("01:30:00") && person.Sees("m_buttonDispatchGo"));
  EXPECT_FALSE(person.Sees("m_imageBar"));
}

TEST_F(Dispatch, TheStaffingPopupPicksForTheChosenSlotAndOpensOnTheFirst) {
  Own("a", 1, 2, 11);
  Own("b", 1, 2, 22);
  AddReady(kTwoAlike);
  Ui().Open<UIDispatch>();
  const auto marks = [] {
    List<bool> shown;
    for (const auto* item : engine::Frames().Root().GetAllBelow<UICharacterCheckItem>()) {
      if (item->IsVisible()) shown.push_back(item->GetNode().Find("m_checkGo")->IsVisible());
    }
    return shown;
  };
  // Candidates are tapped by their place in the list, since the list changes with the chosen slot
  // and with the picks.
  const auto tapCandidate = [&](std::size_t place) {
    person.TapAt(person.Find("m_uiCharacterCheckGridController")
                     .Get<ListView>()
                     ->ItemAt(static_cast<int>(place))
                     ->WorldRect()
                     .Center());
  };
  Tap("m_buttonDispatchGo");
  EXPECT_FALSE(person.Sees("m_needCharacterSlots[2]"));
  tapCandidate(0);
  // The second tap replaces the pick of the first slot, so one mark moves instead of two being
  // set.
  tapCandidate(1);
  EXPECT_THAT(marks(), ElementsAre(false, true));
  Tap("m_needCharacterSlots[1]");
  // "b" now belongs to the first slot, which leaves "a" as the one candidate here.
  EXPECT_THAT(marks(), ElementsAre(false));
  tapCandidate(0);
  EXPECT_TRUE(person.Sees("m_buttonEnableDispatch"));
  // Tapping a picked character takes it back, and the team is incomplete again.
  tapCandidate(0);
  EXPECT_TRUE(person.Sees("m_buttonDisableDispatch"));

  person.Back();
  person.Wait(0.4f);
  // Opening the popup anew drops the earlier picks and returns to the first slot.
  Tap("m_buttonDispatchGo");
  EXPECT_TRUE(person.Sees("m_needCharacterSlots[0]/m_onGo"));
  EXPECT_THAT(marks(), ElementsAre(false, false));
  Tap("m_buttonAllSelect");
  // Each slot now has one of the two characters, so the first lists just its own.
  EXPECT_THAT(marks(), ElementsAre(true));
  EXPECT_TRUE(person.Sees("m_buttonEnableDispatch"));
}

// Grade 1 needs 10 points, so 11 of them leave 1 towards the 20 of grade 2. Touches stay blocked
// until the new numbers are shown.
TEST_F(Dispatch, ANewGradeShowsTheOldOneForHalfASecond) {
  *EditPlayer().DispatchInfo = {.Grade = 2, .ClearCount = 1};
  Ui().Open<UIDispatchGradePopup>()->SetLevelUp(1, 11);
  person.Wait(0.4f);
  EXPECT_EQ(TextOf("m_textValue"), "11 / 10");
  EXPECT_TRUE(Ui().IsTouchDisabled());
  person.Wait(0.2f);
  EXPECT_EQ(TextOf("m_textValue"), "1 / 20");
  EXPECT_FALSE(Ui().IsTouchDisabled());
}

// Grade 3 is the last row and has no UpgradeRequired, so there is nothing to count towards.
TEST_F(Dispatch, TheTopGradeHasNoNextOneAndAFullBar) {
  Ui().Open<UIDispatchGradePopup>()->SetInfo(3, 0);
  EXPECT_FALSE(person.Sees("m_nextGradePanel") || person.Sees("m_arrowGo"));
  EXPECT_EQ(TextOf("m_textValue"), "");
  EXPECT_NEAR(WidthOf("m_barImage"), 485.95, 0.01);
}

// The range goes from the lowest to the highest grade with a ratio above zero. Without any ratio
// both ends are Common.
TEST_F(Dispatch, TheRangeOfGradesLeavesOutThePlus) {
  EXPECT_EQ(UIDispatchGradePanel::GetGradeRangeText({.MissionRatio3 = 5, .MissionRatio7 = 3}), "Rare ~ Renowned");
  EXPECT_EQ(UIDispatchGradePanel::GetGradeRangeText({.MissionRatio1 = 1, .MissionRatio9 = 1}), "Common ~ Legendary");
  EXPECT_EQ(UIDispatchGradePanel::GetGradeRangeText({}), "Common ~ Common");
}

TEST_F(Dispatch, TheManagementPopupClosesItsInnerPopupsFirst) {
  Own("a", 1, 2, 11);
  const auto popup = Ui().Open<UIDispatchManagementPopup>();
  popup->SetInfo();
  popup->UIDispatchCharacterSelectPopup->Open();
  popup->UIDispatchCharacterSelectPopup->SetInfo();
  popup->UIDispatchCharacteReleasePopup->Open();
  popup->UIDispatchCharacteReleasePopup->SetInfo(MakeRef<UICharacterItemData>(Player().TempCharacterInfos[0]));
  person.Wait(0.4f);
  EXPECT_THAT(TextOf("m_uiCharacterItem/m_textLevel"), testing::HasSubstr("11"));
  // Back closes what was opened last: first the release popup, then the selection with its grid,
  // and the management popup at the end.
  for (const char* closes : {"m_uiCharacterItem", "m_grid", "UIDispatchManagementPopup"}) {
    EXPECT_TRUE(person.Sees(closes));
    person.Back();
    person.Wait(0.4f);
    EXPECT_FALSE(person.Sees(closes));
  }
}

}  // namespace
