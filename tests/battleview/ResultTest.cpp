/*
 * Follows a battle from its last blow over the report to the server and the result screen to the
 * place the player returns to. Some tests fight a real battle against a fake server, which records
 * the requests and gives prepared answers; others hand a finished log and a reward straight to the
 * result screen. The smaller screens around it, mission lines and account levels, are tested
 * alone. The fixture adds the network and more screens to the battle's world, and takes the
 * network away again before the scene goes.
 */
#include "battleview/BattleViewTest.h"
#include "battleview/StageContent.h"
#include "battleview/UIAccountLevelup.h"
#include "battleview/UIBattleMissionLine.h"
#include "battleview/UIBattleResult.h"
#include "net/NetworkTest.h"
#include "protocol/core/MessageType.h"

namespace {

// The screens that battles start from, as the battles know them.
template <UIType type>
class Origin : public Screen<type>, public StageScreen {
 public:
  void OnStageEnd(StageType) override { ++Returns; }
  int Returns = 0;
};
class Campaign : public Origin<UIType::kCampaign> {};
class Bounty : public Origin<UIType::kBounty> {};
class Tower : public Origin<UIType::kInfinityDungeon> {};
// Not a StageScreen, so it hears nothing of a stage's end. Inside the tests the name Party finds
// the inherited function instead, which is why they refer to this screen by its UIType.
class Party : public Screen<UIType::kCharacterSelect> {};
const engine::RegisterClass<Campaign> kCampaign;
const engine::RegisterClass<Bounty> kBounty;
const engine::RegisterClass<Tower> kTower;
const engine::RegisterClass<Party> kParty;

// A campaign battle that a server knows of: three against one, who does not last long.
class ResultTest : public BattleViewTest {
 protected:
  ResultTest() {
    PassManager::Create();
    HalvenorNetworkManager::Create();
    auto server = std::make_unique<FakeServer>();
    Server = server.get();
    // The network takes ownership of the server. The plain pointer kept in Server is good until
    // the network is destroyed.
    Network().SetTransport(std::move(server));
    Network().SetSessionData("me", "key");
    // The base has set up two screens already; this list names them again along with the places a
    // battle can lead to.
    Ui().InitUI(*engine::Scene()->GetAllBelow<UIRoot>().front(), {{UIType::kBattle, "Canvas/UIBattle"},
                                                                  {UIType::kBattleResult, "Canvas/UIBattleResult"},
                                                                  {UIType::kAccountLevelup, "Canvas/UIAccountLevelup"},
                                                                  {UIType::kCampaign, "Canvas/Campaign"},
                                                                  {UIType::kBounty, "Canvas/Bounty"},
                                                                  {UIType::kInfinityDungeon, "Canvas/Tower"},
                                                                  {UIType::kCharacterSelect, "Canvas/Party"},
                                                                  {UIType::kGetItem, "CanvasPopup/UIGetItemPopup"}});
    // Makes the end of a battle send a request, which the tests read from the server.
    Battles().IsReported = true;
    Stage().SetCurrentStage(StageType::kChapter, 10101, 0, false);
    EditPlayer().PlayLog = MakeRef<protocol::PlayLogInfo>();
    EditPlayer().EncyclopediaInfo = MakeRef<protocol::EncyclopediaInfo>();
  }
  ~ResultTest() override {
    NetworkManager::Destroy();
    HalvenorNetworkManager::Destroy();
    PassManager::Destroy();
  }

  // Three against one decides the outcome. Returns when the stage has stopped, which is before the
  // report is sent and the result opens, so a test can still step in between or has to wait for
  // the result.
  void FightToTheEnd(bool wins) {
    if (wins) {
      Fight({1, 1, 1}, {1});
    } else {
      Fight({1}, {1, 1, 1});
    }
    person.WaitFor([] { return !Battles().Stage().IsStarted(); }, 100);
  }
  static Ref<protocol::RewardResultInfo> Reward(std::int64_t gold) {
    return MakeRef(
        protocol::RewardResultInfo{.ItemInfos = {MakeRef(protocol::ItemInfo{.ItemID = ItemID::Gold, .Count = gold})}});
  }

  FakeServer* Server = nullptr;
};

TEST_F(ResultTest, AWonBattleIsReportedAndItsRewardArrives) {
  // The answer must be ready before the fight, because the request goes out while the test is
  // waiting.
  Server->Answers(protocol::ChapterFinishResult{.RewardResult = Reward(500)});
  FightToTheEnd(true);
  EXPECT_TRUE(Server->Requests.empty());  // the winners cheer first
  person.WaitFor("m_uiRewardGridController");
  ASSERT_EQ(Server->Requests.size(), 1u);
  const auto request = protocol::Decode<protocol::ChapterFinishRequest>(Server->Requests.front().Message);
  EXPECT_TRUE(request->PlayLog->IsPlayerWin);
  EXPECT_EQ(Player().Gold(), 500);
  EXPECT_EQ(Battles().Manager().State, battle::BattleManagerState::BeforeBattle);
  // No damage numbers may be left hanging over the result.
  EXPECT_TRUE(Shown(EffectType::Damage).empty());

  const auto heroes = [] { return Ui().Get<UIBattleResult>()->GetNode().GetAllBelow<CharacterInstance>().size(); };
  EXPECT_EQ(heroes(), 3u);
  person.Tap("Onwards");
  // The result screen has to give up its three heroes when it closes.
  EXPECT_EQ(heroes(), 0u);
  EXPECT_FALSE(Ui().IsOpen(UIType::kBattleResult));
  EXPECT_EQ(Ui().Get<Campaign>()->Returns, 1);
}

TEST_F(ResultTest, WhatWasTakenApartOnArrivalIsShownOnTheWayOut) {
  const auto reward = Reward(500);
  // Two entries of the same item, which the popup adds up: 30 + 40 is the 70 expected below. The
  // 500 of the reward itself does not count there.
  for (const int gold : {30, 40}) {
    reward->AutoDismantleRewardInfos.push_back(MakeRef(protocol::ItemInfo{.ItemID = ItemID::Gold, .Count = gold}));
  }
  Server->Answers(protocol::ChapterFinishResult{.RewardResult = reward});
  FightToTheEnd(true);
  person.WaitFor("Onwards");
  EXPECT_FALSE(Ui().IsOpen(UIType::kGetItem));
  person.Tap("Onwards");
  EXPECT_TRUE(Ui().IsOpen(UIType::kGetItem));
  EXPECT_TRUE(person.Sees("70"));
}

TEST_F(ResultTest, TheHeadingNamesEveryNewHeroOnce) {
  constexpr int kNotInTheTables = 99;
  const auto battle = MakeRef<battle::BattleLogger>();
  battle->IsLeftSideWin = true;
  // A hero who comes twice is named once, and names keep the order of their first appearance. An
  // id without a table row is passed over; if nobody is left to name, the general heading stands.
  for (const auto& [heroes, heading] : {std::pair{List<int>{1}, "Tamsin Peel joins you!"},
                                        {{2, 2}, "Odo Bellwether joins you!"},
                                        {{1, 2, 1}, "Tamsin Peel and Odo Bellwether join you!"},
                                        {{kNotInTheTables, 2}, "Odo Bellwether joins you!"},
                                        {{kNotInTheTables}, "What you bring home"}}) {
    const auto reward = Reward(500);
    for (const int id : heroes) reward->CharacterInfos.push_back(MakeRef(protocol::GameCharacterInfo{.DataID = id}));
    Ui().Open<UIBattleResult>()->SetResult(battle, reward);
    EXPECT_TRUE(person.Sees(heading)) << heading;
  }
  const auto reward = Reward(500);
  reward->CharacterInfos = {MakeRef(protocol::GameCharacterInfo{.DataID = 1}),
                            MakeRef(protocol::GameCharacterInfo{.DataID = 2, .AutoDismantled = true})};
  Ui().Open<UIBattleResult>()->SetResult(battle, reward);
  EXPECT_TRUE(person.Sees("Tamsin Peel joins you!")) << "the other one was seen off on arrival";

  // From here on hero 1 is known already, so the same reward brings nobody new.
  EditPlayer().AddEncyclopediaInfo(1);
  Ui().Open<UIBattleResult>()->SetResult(battle, reward);
  EXPECT_TRUE(person.Sees("What you bring home")) << "he has been there for long";
}

TEST_F(ResultTest, ATapBringsAllAtOnce) {
  const auto battle = MakeRef<battle::BattleLogger>();
  battle->IsLeftSideWin = true;
  const auto reward = Reward(500);
  reward->CharacterInfos = {MakeRef(protocol::GameCharacterInfo{.DataID = 1})};
  Ui().Open<UIBattleResult>()->SetResult(battle, reward);
  // Long enough for the screen to be open, but too short for the hero to have his turn.
  person.Wait(0.2f);
  EXPECT_FALSE(person.Sees("m_heroPlaces[0]")) << "the new hero comes later";
  // The corner is enough, as the tap need not hit a button.
  person.TapAt({0, 0});
  EXPECT_TRUE(person.Sees("m_heroPlaces[0]/plain"));
  person.Wait(0.3f);
  EXPECT_EQ(person.Find("gifts").Alpha(), 1);
  for (const auto* item : Ui().Get<UIBattleResult>()->GetNode().GetAllBelow<UIRewardItem>()) {
    // Cells of the grid without data have nothing to show and are left out.
    EXPECT_TRUE(!item->Data || item->IsVisible());
  }
}

TEST_F(ResultTest, ManyRewardsAndAMissionLeaveThePartyInSight) {
  const auto fighter =
      MakeRef(protocol::PlayLogGameCharacterInfo{.GameCharacter = MakeRef(protocol::GameCharacterInfo{.DataID = 1})});
  // Five entries for one and the same fighter, which make a full party on the result.
  EditPlayer().PlayLog->Player = MakeRef(protocol::PlayLogUserInfo{.GameCharacterLogInfoList = {5, fighter}});
  EditPlayer().IsLoggedIn = true;
  EditPlayer().UpdateMissionList({MakeRef(protocol::MissionInfo{.MissionID = 2, .Count = 3})});
  const auto battle = MakeRef<battle::BattleLogger>();
  battle->IsLeftSideWin = true;
  const auto reward = Reward(500);
  // Fills up to twelve with the first item, so that the reward panel gets as large as this test
  // needs.
  reward->ItemInfos.resize(12, reward->ItemInfos.front());
  Ui().Open<UIBattleResult>()->SetResult(battle, reward);
  person.Wait(1);
  ASSERT_TRUE(person.Sees("m_missionBlock"));
  const auto party = Ui().Get<UIBattleResult>()->GetNode().GetAllBelow<CharacterInstance>();
  ASSERT_EQ(party.size(), 5u);
  const float panelTop = person.Find("m_rewardsGo").WorldRect().Max.Y;
  // Y grows upwards here, so the heroes must stand higher than the upper edge of the panel.
  for (const auto* hero : party) EXPECT_GT(hero->GetNode().WorldPosition().Y, panelTop);
}

TEST_F(ResultTest, ThePartyLooksAsTheBattleHasLeftIt) {
  // No answer is prepared for the server, so the pose depends on the outcome of the battle and not
  // on a reward.
  for (const auto& [wins, pose] : {std::pair{true, "Victory"}, {false, "Beaten"}}) {
    FightToTheEnd(wins);
    person.WaitFor("UIBattleResult");
    const auto party = Ui().Get<UIBattleResult>()->GetNode().GetAllBelow<CharacterInstance>();
    EXPECT_TRUE(party.front()->IsPlaying(pose)) << pose;
    // The next round waits for this screen to appear, which would succeed at once if it were still
    // open.
    Ui().Close(UIType::kBattleResult);
  }
}

TEST_F(ResultTest, AVictoryWithoutARewardIsStillOne) {
  // The server has no answer prepared, so there is no reward to show.
  FightToTheEnd(true);
  person.WaitFor("Onwards");
  EXPECT_TRUE(Ui().Get<UIBattleResult>()->GetNode().Find("m_winObjects")->IsActive());
  EXPECT_FALSE(person.Sees("m_rewardsGo"));
  person.Tap("Onwards");
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaign));
  EXPECT_FALSE(Ui().IsOpen(UIType::kGetItem));
}

TEST_F(ResultTest, AVictoryThatNobodyOfThePartyLivedToSeeIsNone) {
  FightToTheEnd(true);
  // The fight is won and the party is cheering, but nothing has been reported yet. The survivors
  // are counted at the report and not at the last blow, so taking everybody's health now turns the
  // win into a defeat.
  for (battle::BattleCharacter* fighter : Battles().Manager().TotalCharacters) fighter->SetCurrentHP(0);
  person.WaitFor("m_loseObjects");
  EXPECT_FALSE(
      protocol::Decode<protocol::ChapterFinishRequest>(Server->Requests.front().Message)->PlayLog->IsPlayerWin);
}

TEST_F(ResultTest, ABattleLeftInItsLastMomentIsReportedToNobody) {
  FightToTheEnd(true);
  // Still in the moment between the last blow and the report.
  person.Tap("m_pauseButton");
  person.Tap("m_pausePanelReplayButton");
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterSelect));
  // Longer than the report would take, so a request that was merely late would show up as well.
  person.Wait(3);
  EXPECT_TRUE(Server->Requests.empty());
  EXPECT_FALSE(Ui().IsOpen(UIType::kBattleResult));
}

TEST_F(ResultTest, ADefeatOffersHelp) {
  // With 0 as the last cleared stage, the first of the two shortcuts is locked.
  ContentLimitDataStorage::SetServices({.LastClearedStage = [] { return 0; }});
  FightToTheEnd(false);
  person.WaitFor("m_loseObjects");
  EXPECT_EQ(Player().Gold(), 0);
  EXPECT_FALSE(person.Sees("m_failMoveButtons[0]"));  // locked
  EXPECT_TRUE(person.Sees("m_failMoveButtons[1]"));
  // Tapping the text of the locked shortcut must not lead away from the result.
  person.Tap("m_textFailShortCut[0]");
  EXPECT_TRUE(Ui().IsOpen(UIType::kBattleResult));
  person.Tap("Try again");
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterSelect));
}

TEST_F(ResultTest, EachContentHearsOfItsBattlesAndOpensAgain) {
  using protocol::MessageType;
  for (const auto& [type, request, screen] :
       {std::tuple{StageType::kBounty, MessageType::kBountyFinishRequest, UIType::kBounty},
        {StageType::kVoziv, MessageType::kInfiniteDungeonFinishRequest, UIType::kInfinityDungeon}}) {
    Stage().SetCurrentStage(type, 10101, 0, false);
    FightToTheEnd(false);
    person.WaitFor("m_loseObjects");
    // Looks at the latest request, because the server keeps those of the earlier rounds.
    EXPECT_EQ(Server->Requests.back().Type, request);
    EXPECT_FALSE(Ui().IsOpen(screen));
    person.Tap("Leave");
    EXPECT_TRUE(Ui().IsOpen(screen));
    // Closed again so that the next kind of battle does not start with this screen open.
    Ui().Close(screen);
  }
}

TEST_F(ResultTest, HowFarAMissionIs) {
  engine::Node& node = engine::AnyBlueprint::Load("UIBattleMissionLine").Build(engine::Frames().Root());
  UIBattleMissionLine& line = *node.Get<UIBattleMissionLine>();
  // Mission 1 asks for stage 10205, the fifth of its chapter, so its goal is 5. Stage 10203 gives
  // 3 of them, 10107 belongs to the chapter before and gives 0, and 10301 lies beyond and stays at
  // 5. Mission 2 simply counts, 3 out of 4.
  for (const auto& [id, count, progress, isComplete] : {std::tuple{1, 10107, "0/5", false},
                                                        {1, 10203, "3/5", false},
                                                        {1, 10205, "5/5", true},
                                                        {1, 10301, "5/5", true},
                                                        {2, 3, "3/4", false}}) {
    line.SetMissionString(MakeRef(protocol::MissionInfo{.MissionID = id, .Count = count}));
    EXPECT_TRUE(line.IsActive());
    EXPECT_EQ(node.Find("m_progress/m_textProgress")->Get<engine::Label>()->GetText(), progress);
    EXPECT_EQ(node.Find("m_enableQuestBg")->IsActive(), isComplete);
  }
  // There is no mission 99 in the tables, so the line hides itself.
  line.SetMissionString(MakeRef(protocol::MissionInfo{.MissionID = 99}));
  EXPECT_FALSE(line.IsActive());
}

TEST_F(ResultTest, TwoNewLevels) {
  EditPlayer().Level = 7;
  // Level 7 takes 100 and level 8 takes 150, so 260 leads to level 9 with 10 left over.
  EditPlayer().SetPrimaryCount(ItemID::AccountEXP, 260);
  UIAccountLevelup& screen = *Ui().Get<UIAccountLevelup>();
  EXPECT_FALSE(screen.IsLevelUp());
  EditPlayer().LevelUpRewards = {Reward(10), Reward(20)};
  EXPECT_TRUE(screen.IsLevelUp());
  std::int64_t goldAtEnd = 0;
  // Notes the gold at the moment the screen ends, to show that the rewards have arrived by then.
  screen.SetEndFunction([&goldAtEnd] { goldAtEnd = Player().Gold(); });

  Ui().Open(UIType::kAccountLevelup);
  EXPECT_TRUE(person.Sees("9"));
  EXPECT_EQ(Player().Level, 9);
  EXPECT_EQ(Player().AccountEXP(), 10);
  // The levels count as soon as the screen opens, but the gold of both rewards, 10 + 20, comes
  // when it is closed.
  EXPECT_EQ(Player().Gold(), 0);
  EXPECT_FALSE(screen.IsLevelUp());
  person.Back();
  EXPECT_EQ(goldAtEnd, 30);
  EXPECT_FALSE(screen.IsActive());
  EXPECT_FALSE(screen.IsLevelUp());

  // The next opener has nothing to go on with.
  EditPlayer().LevelUpRewards = {Reward(10)};
  Ui().Open(UIType::kAccountLevelup);
  person.Back();
  // The end function was used up the first time. Had it run again, it would have noted 40.
  EXPECT_EQ(goldAtEnd, 30);
}

}  // namespace
