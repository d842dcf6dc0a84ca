/*
 * Plays the town's errands and facilities by tapping through the screens, against a server whose
 * account the tests can edit. The fixture brings a player to the main scene with plenty of goods
 * and four known missions. The tests then tap, move the clock forward and read the client's own
 * player data. Several of them log in again at the end or midway, because a login tells what the
 * server knows, and that must agree with what the client worked out for itself.
 */
#include "app/GameTest.h"
#include "core/Clock.h"
#include "core/Records.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;

namespace {

// A player who has finished the first chapter and can pay for the first steps in the town.
class Town : public GameTest {
 protected:
  Town() {
    Start();
    ReachMainScene([](UserLoginResultMessage& player) {
      player.LastClearedStage = 10110;
      player.Level = 20;  // so that idle hours bring no new level
      for (const std::int32_t item : {4, 5, 8, 9, 11})
        FindOrAdd(player.ItemInfos, &ItemInfo::ItemID, item)->Count = 9000;
    });
    Settle();
    // The heroes of the start can staff the first three missions side by side. The second one that is completed
    // brings the next grade.
    server.Change(UserManager::Instance()->User().userID.Str(), [](game::server::Account& account) {
      account.Dispatch->ClearCount = 3;
      account.Dispatch->MissionList = {MakeRef(DispatchMissionInfo{.MissionUID = "a", .DispatchID = 7}),
                                       MakeRef(DispatchMissionInfo{.MissionUID = "b", .DispatchID = 8}),
                                       MakeRef(DispatchMissionInfo{.MissionUID = "c", .DispatchID = 11}),
                                       MakeRef(DispatchMissionInfo{.MissionUID = "d", .DispatchID = 9})};
    });
  }

  void Enter(const char* house) {
    Tap(kRealmTab);
    Tap(house);
  }
  // Starts the program again, which would set the clock back.
  void ComeBack() {
    const DateTime then = Clock::UtcNow();
    Start();
    // The time is put back before the login, so that the server sees the player return at the
    // moment he left. With the time that Start sets, errands and idle hours would be counted from
    // the wrong moment.
    Clock::Hold(then);
    TapToBegin();
    WaitForMainScene();
  }
  void RaiseFacility() {
    Tap("m_buttonLevelUp");
    Tap("m_buttonConfirm");
  }
  void RaisePerk(const char* toggle) {
    Tap(toggle);
    Tap("m_buttonUpgrade");
    Tap("m_buttonConfirm");
  }
  // Returns the gold of one idle hour.
  std::int64_t ClaimIdleHour() {
    const std::int64_t before = Player().GetItemCount(ItemID::Gold);
    // Goes to 3630 seconds after the last claim, however much of that has already passed, so that
    // two calls are paid for the same span. If 100 seconds are gone, the clock moves by 3530. The
    // 30 seconds on top keep the hour from falling short.
    Clock::Advance(Player().LastAutoBattleRewardClaimTime + TimeSpan::FromSeconds(3630) - Clock::UtcNow());
    Tap("AutoBattleRewardButton");
    Tap(kOk);
    const std::int64_t gained = Player().GetItemCount(ItemID::Gold) - before;
    while (Ui().IsPopupOpened()) Back();
    return gained;
  }
  static List<std::int64_t> Goods() {
    List<std::int64_t> counts;
    for (const int item : {4, 5, 8, 9, 10, 11}) counts.push_back(Player().GetItemCount(item));
    return counts;
  }
  static List<float> Powers() {
    List<float> powers;
    // The order is that of TempCharacterInfos, so that an index means the same hero in two lists
    // and in the player's data.
    for (const auto& character : Player().TempCharacterInfos) powers.push_back(character->CombatPower());
    return powers;
  }
};

TEST_F(Town, ErrandsGoOutComeBackAndRaiseTheGrade) {
  Enter("Errands");
  Tap("m_buttonDispatchGo");
  Tap("UICharacterCheckItem");
  Look("staffing");
  Tap("m_buttonEnableDispatch");
  EXPECT_EQ(Player().DispatchCharacters.size(), 1U);
  // One hero is away already, and the quick start sends three more on the errands that are left,
  // which makes four.
  Tap("m_buttonFast");
  Tap("m_buttonOK");
  EXPECT_FALSE(Ui().IsPopupOpened());
  const auto away = Player().DispatchCharacters;
  EXPECT_EQ(away.size(), 4U);
  Back();
  EXPECT_FALSE(person->Sees("m_entries[5]/m_uiNotices[0]"));

  ComeBack();
  EXPECT_EQ(Player().DispatchCharacters, away);
  Enter("Errands");
  EXPECT_FALSE(person->Sees("m_buttonCompleteGo"));
  // Five minutes end the errand of a single hero, so 4 - 1 = 3 stay away after the claim. The ten
  // minutes further down end the others. The short wait after each step gives the open screen time
  // to notice.
  Clock::Advance(TimeSpan::FromMinutes(5));
  person->Wait(2.1f);
  Look("one-is-back");
  Tap("m_buttonCompleteGo");
  Back();
  EXPECT_EQ(Player().DispatchCharacters.size(), 3U);
  Clock::Advance(TimeSpan::FromMinutes(10));
  person->Wait(2.1f);
  Tap("m_buttonCompleteAll");
  person->Back();
  // The account starts with 3 cleared errands, and three more make 6 where the grade asks for 5.
  // The one too many counts for the next grade, which asks for 15. The old count is shown first,
  // so the waits must keep this order.
  person->WaitFor("6 / 5");
  person->WaitFor("1 / 15");
  Look("new-grade");
  Back();
  // The errands paid 140 of item 8 and 40 of item 9. The fifth count is that of item 10, which the
  // fixture does not hand out.
  EXPECT_THAT(Goods(), ElementsAre(9000, 9000, 9140, 9040, 0, 9000));

  Tap("m_buttonReset");
  EXPECT_TRUE(person->Sees("Ask for new errands for 20 Chimes?"));
  Tap(kOk);
  EXPECT_EQ(Player().DispatchInfo->MissionList.size(), 4U);
  // Mission d was the only one not sent out, and asking for new errands must replace it too.
  EXPECT_NE(Player().DispatchInfo->MissionList[0]->MissionUID.Str(), "d");
  // The fixture's 9000 less the price of 20.
  EXPECT_EQ(Player().GetItemCount(ItemID::Cash), 8980);
  const auto goods = Goods();
  ComeBack();
  EXPECT_EQ(Goods(), goods);
}

TEST_F(Town, ErrandsThatEndedOvernightAreClaimedAfterOneLogin) {
  Enter("Errands");
  Tap("m_buttonFast");
  Tap("m_buttonOK");
  Clock::Advance(TimeSpan::FromDays(1));
  ComeBack();
  Enter("Errands");
  // Mission d was never started, so it does not outlive the day. Otherwise there would be seven.
  EXPECT_EQ(Player().DispatchInfo->MissionList.size(), 6U) << "three that are back, and the new day's three";
  Tap("m_buttonCompleteAll");
  EXPECT_THAT(Player().DispatchCharacters, testing::IsEmpty());
}

TEST_F(Town, AnErrandStillPaysWhenItsHeroIsGone) {
  Enter("Errands");
  Tap("m_buttonDispatchGo");
  Tap("m_buttonAllSelect");
  Tap("m_buttonEnableDispatch");
  // Only common heroes can be dismissed. A promotion removes its materials in the same way on both sides.
  const Text hero = Player().DispatchCharacters[0];
  ChangeAccount(
      [&](UserLoginResultMessage& player) { FindBy(player.CharacterInfos, &GameCharacterInfo::UID, hero)->Grade = 1; });
  const std::size_t heroes = Player().TempCharacterInfos.size();
  Api().SendChracterDismantle({hero}, [](const auto&) {});
  Settle();
  // Stops here if the hero is still there, since the claim below would then prove nothing.
  ASSERT_EQ(Player().TempCharacterInfos.size(), heroes - 1);

  Clock::Advance(TimeSpan::FromMinutes(6));
  ComeBack();
  // Taken after the login and before the claim, so that only the claim can make the difference.
  const auto goods = Goods();
  Enter("Errands");
  Tap("m_buttonCompleteGo");
  EXPECT_NE(Goods(), goods);
  EXPECT_THAT(Player().DispatchCharacters, testing::IsEmpty());
}

TEST_F(Town, TheFarmRaisesIdleRewardsAndTheStudyOneJob) {
  const std::int64_t usual = ClaimIdleHour();
  Tap(kRealmTab);
  EXPECT_TRUE(person->Sees("m_entries[2]/m_uiNotices[1]"));
  Tap("Town Hall");
  Look("hall");
  EXPECT_TRUE(person->Sees("m_uIFacilityItems[0]/m_levelupNotice"));
  RaiseFacility();
  Tap("Farm");
  RaiseFacility();
  RaisePerk("Farm12");
  Look("perk-raised");
  EXPECT_EQ(TextOf("m_textAddRewardValue"), "5%");
  EXPECT_TRUE(person->Sees("Farm12/m_levelupEffectGo"));
  Back();

  // Taken after the farm's perk, so that a change can come only from the Study.
  const List<float> before = Powers();
  Tap("Study");
  RaiseFacility();
  RaisePerk("Research5");
  Tap("m_characterInfoToggle");
  EXPECT_TRUE(person->Sees("Every Healer"));
  Tap("UICharacterManagementItem");
  Look("healers");
  for (std::size_t i = 0; i < before.size(); ++i) {
    // Compares two truths, so it fails both when a healer gains nothing and when anybody else
    // gains something.
    EXPECT_EQ(Powers()[i] > before[i], Player().TempCharacterInfos[i]->JobType() == JobType::Healer) << i;
  }
  Back();
  Tap("Workshop");
  RaiseFacility();
  Back();
  Back();
  EXPECT_FALSE(Ui().IsOpen(UIType::kFacility));

  Tap(kCampaignTab);
  // Multiplies before it divides, and drops the fraction. A usual hour of 1010 gold gives 5050 /
  // 100 = 50 more, so 1060 are expected.
  EXPECT_EQ(ClaimIdleHour(), usual + usual * 5 / 100);
  const auto goods = Goods();
  const auto powers = Powers();
  ComeBack();
  EXPECT_EQ(Goods(), goods);
  EXPECT_EQ(Powers(), powers);
}

TEST_F(Town, ClosingTheFacilitiesRefreshesTheHubsBadge) {
  // What is left pays for one level of the hall and not for a second.
  EditPlayer().DecreaseItem(ItemID::FacilityMaterial, 8400, true);
  Enter("Town Hall");
  RaiseFacility();
  // Empties the record of requests, so that the check below sees only what the second try sends.
  // The client must turn that one down by itself.
  TakeRequests();
  Tap("m_buttonLevelUp");
  EXPECT_TRUE(person->Sees(Texts().GetString("mn_nom_shop_09")));
  EXPECT_THAT(TakeRequests(), testing::IsEmpty());
  Back();
  EXPECT_FALSE(person->Sees("m_entries[2]/m_uiNotices[1]"));
}

TEST_F(Town, ARefusedStartSendsNobodyAway) {
  Enter("Errands");
  // The client has loaded its missions by now and goes on offering them, while the server no
  // longer knows any. Clearing them before the screen opens could leave nothing to start.
  server.Change(UserManager::Instance()->User().userID.Str(),
                [](game::server::Account& account) { account.Dispatch->MissionList.clear(); });
  Tap("m_buttonFast");
  person->Tap("m_buttonOK");
  person->WaitFor("UIMessagePopup");
  EXPECT_THAT(Player().DispatchCharacters, testing::IsEmpty());
  // The client's list still holds the mission, and the refusal must leave it ready to be started.
  EXPECT_EQ(Player().DispatchInfo->MissionList[0]->State, DispatchMissionState::READY);
}

}  // namespace
