/*
 * Plays the dungeon through its screens: battles, item offers, camps, chests, revives and the end
 * of a run. Cellars prepares a run in the account and logs in again, or changes the client's live
 * copy through Run() where the server need not know. Wounds, falls, finds and recruits belong to
 * the run and carry over from slot to slot, so the steps of the long tests depend on each other.
 * EndingCellars moves the clock past the end of the run and expects the same question, login and
 * new run from wherever the player is.
 */
#include "app/StageTest.h"
#include "battle/BattleCharacter.h"
#include "battleview/BattleViewer.h"
#include "core/Clock.h"
#include "core/Format.h"
#include "core/Records.h"
#include "engine/controls/ScrollView.h"
#include "gamedata/tables/StageMonsterData.h"
#include "player/ClientDataManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/PassManager.h"
#include "shell/SoundManager.h"
#include "ui/TutorialHooks.h"
#include "ui/lists/ListView.h"
#include "ui/widgets/UINoticeBase.h"

using namespace game;
using namespace protocol;
using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class Cellars : public StageTest {
 protected:
  using RunChange = std::function<void(InstanceDungeonInfo&)>;
  // Compared with the Side of a battle character in Fighter, so the values must stay those that
  // the battle uses.
  enum Side { kParty = 1, kEnemies = 2 };

  void OpenMap() {
    Tap(kContentsTab);
    Tap("Deep Cellars");
  }
  // The run exists only after the first login, so the change takes a second one.
  void OpenMapWith(const RunChange& change, std::int64_t chimes = 1000) {
    Arrive(10110);
    ChangeAccount([&](UserLoginResultMessage& player) {
      change(*player.InstanceDungeonList[0]);
      // Sets the count instead of adding to it, so the sums in the tests start from a known
      // amount.
      FindBy(player.ItemInfos, &ItemInfo::ItemID, ItemID::Cash)->Count = chimes;
    });
    ComeBack();
    // Forgets the two logins, so a test that expects no requests sees only its own.
    server.TakeExchanges();
  }
  void ComeBack() {
    LogInAgain();
    OpenMap();
  }

  // The client's live copy: a change made here shows on screens opened afterwards, without any
  // request being sent.
  static InstanceDungeonInfo& Run() { return *Dungeon().InstanceDungeonInfo; }
  static Ref<InstanceItemnInfo> Item(int id, InstanceItemTargetType target) {
    return MakeRef(InstanceItemnInfo{id, InstanceItemApplyType::kTargetRandom, target});
  }
  // The default stage gives a recruit that can be built; the test of the camp passes a stage for
  // which that is not so.
  static Ref<InstanceCharacterInfo> Recruit(const char* uid, int stage = 50153) {
    return MakeRef(InstanceCharacterInfo{.UID = uid, .DataID = 12, .StageInfoDataID = stage});
  }
  // Slots count from 1 and the icons from 0, so slot 3 is "m_instanceStageIcons[2]".
  static std::string Slot(int number) { return Format("m_instanceStageIcons[{0}]", number - 1); }
  void Enter(int slot) { Tap(Slot(slot) + "/Current"); }
  int Listed(const char* list) const { return person->Find(list).Get<ListView>()->End(); }

  void ChooseInDungeon(std::initializer_list<int> heroes) {
    for (const int hero : heroes) Tap("UIInstanceCharacterSelectItem/" + std::to_string(hero));
  }
  // Answers null where nobody takes part at that slot, and the tests use this to show that a
  // fallen enemy has not come back.
  static battle::BattleCharacter* Fighter(Side side, int slot) {
    for (battle::BattleCharacter* one : Battles().Manager().TotalCharacters) {
      if (one->Side == side && one->StartIndex == slot && one->IsParticipant) return one;
    }
    return nullptr;
  }
  static float HealthOf(const battle::BattleCharacter& one) {
    return static_cast<float>(one.CurrentHP()) / static_cast<float>(one.MaxHP());
  }
  // Needs a fighter at the slot, since the pointer is used unchecked. The health and the next
  // state are set together, so the two agree when the battle goes on.
  static void LetFall(Side side, int slot) {
    Fighter(side, slot)->SetCurrentHP(0);
    Fighter(side, slot)->NextState = battle::CharacterState::Dead;
  }
  void Win() {
    WaitForResult();
    EXPECT_TRUE(person->Sees("Victory!"));
    Tap(kOnwards);
  }
  // Two steps: the first tap picks an offer, and the second takes it. The button for the second
  // appears only once something is picked.
  void TakeFirstItem() {
    Tap("m_offers[0]");
    Tap("m_buttons[1]");
  }
  // Chooses nobody, so it relies on the party that an earlier battle of the same run has left in
  // place.
  void WinBattleAt(int slot) {
    Enter(slot);
    Tap(kFight);
    Win();
  }
  // A chest has no party screen and no battle: entering it opens the reward at once, and the slot
  // gets its flag after that.
  void OpenChestAt(int slot) {
    Enter(slot);
    EXPECT_TRUE(Ui().IsOpen(UIType::kGetItem));
    Back();
    EXPECT_TRUE(person->Sees(Slot(slot) + "/node/m_flagAnimator"));
  }
};

TEST_F(Cellars, AWholeRunIsPlayed) {
  OpenMapWith([](InstanceDungeonInfo&) {});
  Look("dungeon-map");
  Tap(Slot(2));
  EXPECT_TRUE(Ui().IsOpen(UIType::kInstanceDungeon)) << "only the current slot takes taps";

  // Tamsin goes alone. She falls, but so does the second enemy, and the first one is wounded.
  Enter(1);
  EXPECT_EQ(TextOf("m_textChapterNum"), "Deep Cellars 1");
  EXPECT_EQ(TextOf("m_textInstanceBonusPowerPercentage"), "");
  ChooseInDungeon({1});
  Tap(kFight);
  // Three enemies in three states: wounded to half, fallen and untouched. The second battle below
  // must find each of them as the first one left it.
  Fighter(kEnemies, 0)->SetCurrentHP(Fighter(kEnemies, 0)->MaxHP() / 2);
  LetFall(kEnemies, 1);
  // She is the only one placed, so her fall ends the battle as a defeat.
  LetFall(kParty, 0);
  WaitForResult();
  Tap(kFightAgain);
  // The party was Tamsin alone, so without her it is empty.
  EXPECT_THAT(Placed(), IsEmpty());
  ChooseInDungeon({1, 2, 3, 4, 5});
  Look("dungeon-party");
  EXPECT_THAT(Placed(), ElementsAre(2, 3, 4, 5)) << "the fallen stay down";
  Tap(kFight);
  EXPECT_NEAR(HealthOf(*Fighter(kEnemies, 0)), 0.5, 0.01);
  EXPECT_FALSE(Fighter(kEnemies, 1));
  EXPECT_TRUE(Fighter(kEnemies, 2));
  Win();
  EXPECT_EQ(PassManager::Instance()->GetPassInfo(PassManager::kInstancePassID)->Guage, 10);

  // The offer cannot be dismissed, not even by a restart.
  Back();
  person->TapAt({0, 620});
  Settle();
  ASSERT_TRUE(Ui().IsOpen(UIType::kInstanceItemSelect) && Ui().IsOpen(UIType::kInstanceDungeon));
  // Remembered to show that a restart brings the same offer and does not draw a new one.
  const int offered = Run().InstanceItemSelectList[0]->InstanceItemID;
  ComeBack();
  EXPECT_FALSE(person->Sees("m_buttons[1]")) << "nothing is chosen yet";
  TakeFirstItem();
  EXPECT_EQ(Run().InstanceItemList[0]->InstanceItemID, offered);
  WinBattleAt(2);
  TakeFirstItem();

  // Those on offer at the camp are no members yet.
  Enter(3);
  Back();
  Tap("Company");
  // Five heroes and no more, although the camp's candidates are already in the run.
  EXPECT_EQ(Listed("m_uiInstanceCharacterGridController"), 5);
  Back();
  Enter(3);
  const int recruit = Run().CampCharacterSelectList[1]->DataID;
  Tap("m_offers[1]");
  // Opens the sheet on top of the camp. The choice made just before has to survive this, as the
  // recruit is accepted right after Back.
  Tap("m_offers[1]/info");
  Look("dungeon-recruit-sheet");
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterInfo));
  Back();
  Tap("Come along");

  Enter(4);
  // Only battles are numbered: slot 3 is a camp, so slots 1, 2 and 4 are called 1, 2 and 3.
  EXPECT_EQ(TextOf("m_textChapterNum"), "Deep Cellars 3");
  ChooseInDungeon({recruit});
  Tap(kFight);
  // Four heroes are in place already, so the recruit becomes the fifth, at index 4.
  EXPECT_EQ(Battles().LeftSideParticipants.At(4)->EquipItemInfos.size(), 4U) << "the recruit's own equipment";
  Win();
  TakeFirstItem();
  ComeBack();

  Tap("Revive");
  Tap("Revive all");
  // The first revive costs 50, which leaves 950 of the 1000 that the run began with.
  EXPECT_EQ(Player().GetItemCount(ItemID::Cash), 950);
  Enter(5);
  EXPECT_THAT(Placed(), ElementsAre(2, 3, 4, 5, recruit)) << "the party outlives a restart";
  // The party is full with five. Tapping 2, who is placed, takes that hero out, and the tap on 1
  // fills the free place.
  ChooseInDungeon({2, 1});
  EXPECT_THAT(Placed(), Contains(1));
  Tap(kFight);
  Win();
  TakeFirstItem();
  OpenChestAt(6);
  WinBattleAt(7);
  TakeFirstItem();
  WinBattleAt(8);
  EXPECT_FALSE(Ui().IsPopupOpened()) << "no item before the last chest";
  Tap("Revive");
  EXPECT_TRUE(SeesText("ui_instance_revive_needless"));
  OpenChestAt(9);
  Look("dungeon-done");

  ComeBack();
  // Once the last slot is cleared, no slot is the current one.
  EXPECT_FALSE(person->Sees("Current"));
  EXPECT_FLOAT_EQ(person->Find("m_scrollRect").Get<ScrollView>()->Position().Y, 1);
  EXPECT_EQ(Player().GetItemCount(ItemID::InstanceToken), 140);
  // The 950 left after the revive plus the 30 and 100 earned since make 1080.
  EXPECT_EQ(Player().GetItemCount(ItemID::Cash), 950 + 30 + 100);
  Back();
  EXPECT_TRUE(Ui().IsOpen(UIType::kContents) && Ui().IsOpen(UIType::kMain));
}

TEST_F(Cellars, TheHubsBadgeWaitsForTheGateAndForTheFirstBattle) {
  // This is the dungeon's entry on the hub, the same path that kContentsOnScreen gives for it.
  const auto hasBadge = [this] { return person->Find("m_entries[2]").GetAllBelow<UINoticeBase>().at(0)->IsActive(); };
  Arrive(10109);
  OpenMap();
  // With 10109 cleared the gate is still shut, so the tap opens nothing and there is no badge;
  // 10110 opens it.
  EXPECT_FALSE(Ui().IsOpen(UIType::kInstanceDungeon) || hasBadge());
  ChangeAccount([](UserLoginResultMessage& player) { player.LastClearedStage = 10110; });
  ComeBack();
  Back();
  EXPECT_TRUE(hasBadge());
  Tap("Deep Cellars");
  // One cleared slot in the client's copy is enough to take the badge away, so no battle has to be
  // fought here.
  Run().LastClearedStage = 1;
  Back();
  EXPECT_FALSE(hasBadge());
}

TEST_F(Cellars, ABattleStartsWithTheCarriedStatesAndCostsNothingWhenItIsLeft) {
  OpenMapWith([](InstanceDungeonInfo& run) { run.InstanceItemList = {Item(9, InstanceItemTargetType::kFront)}; });
  const auto uidOf = [](std::size_t hero) { return Player().TempCharacterInfos[hero]->UID(); };
  // The second hero comes in with a quarter of the health and half the gauge, and the first one
  // has fallen.
  const auto wounded = MakeRef(InstanceCharacterPlayInfo{.UID = uidOf(1), .RemianHP = 0.25F, .SkillGuage = 0.5F});
  Run().InstanceChracterPlayList = {wounded, MakeRef(InstanceCharacterPlayInfo{.UID = uidOf(0), .IsDead = true})};
  // Saves the chapter's party, with the fallen hero in it, as a preset; loading it must leave that
  // hero out.
  EditPlayer().DeckList.push_back(MakeRef(DeckInfo{DeckType::Preset01, Player().GetDeckInfo(DeckType::Chapter)->Deck}));
  Enter(1);
  LoadFirstPreset();
  EXPECT_THAT(Placed(), ElementsAre(4, 3, 2, 5)) << "a preset does not bring back the fallen";
  EXPECT_THAT(TextOf("m_textInstanceBonusPowerPercentage"), testing::MatchesRegex(R"(\+[0-9]+\.[0-9]%)"));
  Tap(kFight);
  EXPECT_NEAR(HealthOf(*Fighter(kParty, 1)), 0.25, 0.01);
  EXPECT_EQ(Battles().LeftSideParticipants.At(1)->StartRageRatio, 0.5F);
  EXPECT_EQ(HealthOf(*Fighter(kParty, 2)), 1);
  LetFall(kParty, 1);
  Tap("m_pauseButton");
  Tap("m_pausePanelExitButton");
  EXPECT_TRUE(Ui().IsOpen(UIType::kInstanceDungeon));
  // The hero fell in the battle that was left, but the run still has the entry from before it, so
  // leaving has written nothing back.
  EXPECT_EQ(Dungeon().GetCharacterPlayInfo(uidOf(1)), wounded);

  Tap("Company");
  Tap("UIInstanceCharacterItem");
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterInfo));
  Back();
  EXPECT_TRUE(Ui().IsOpen(UIType::kInstanceMemberInfo));
  EXPECT_FALSE(Ui().IsOpen(UIType::kMain));
}

// Both sides can fall in the same frame, which is a defeat.
TEST_F(Cellars, ABattleWhoseEnemiesHaveAllFallenIsWonAtOnce) {
  OpenMapWith([](InstanceDungeonInfo& run) {
    // Marks every enemy of the first stage as fallen before the battle, so it starts with nobody
    // to beat.
    for (const auto& enemy : run.InstanceStageList[0]->EnemyList) {
      run.InstanceChracterPlayList.push_back(MakeRef(InstanceCharacterPlayInfo{.UID = enemy->UID, .IsDead = true}));
    }
  });
  Enter(1);
  ChooseInDungeon({1});
  Tap(kFight);
  Win();
  EXPECT_EQ(Run().LastClearedStage, 1);
}

TEST_F(Cellars, AnItemOfferShowsWhatFitsAndWhomItHelps) {
  using Target = InstanceItemTargetType;
  OpenMapWith([](InstanceDungeonInfo& run) {
    run.LastClearedStage = 1;
    // The item 999 gets no place among the offers, so the others move up: m_offers[0] helps three
    // heroes, m_offers[1] nobody, and m_offers[2] is item 9 for the front line.
    run.InstanceItemSelectList = {Item(999, Target::kHit), Item(6, Target::kHalvenor), Item(6, Target::kDaruzed),
                                  Item(9, Target::kFront), Item(10, Target::kRear)};
  });
  // Nothing is picked yet, so this tap must send no request.
  Tap("m_buttons[0]");
  EXPECT_THAT(TakeRequests(), IsEmpty());
  Tap("m_offers[0]");
  EXPECT_EQ(Listed("m_uiCharacterManagementGridController"), 3);
  Tap("m_offers[1]");
  EXPECT_TRUE(SeesText("ui_instance_item_nobody"));
  Tap("m_offers[2]");
  EXPECT_TRUE(SeesText("ui_instance_item_front"));
  Tap("Take it");
  Tap("Finds");
  EXPECT_TRUE(person->Sees("A copper pot lid. The front line: 12% less damage."));
  Back();
  Back();

  // With 999 as the only item there would be nothing to take, and an offer closes only by taking
  // something.
  Run().InstanceItemSelectList = {Item(999, Target::kHit)};
  Tap("Deep Cellars");
  EXPECT_FALSE(Ui().IsPopupOpened()) << "it could never be closed";
  Back();
  Run().InstanceItemSelectList = {Item(10, Target::kRear)};
  Tap("Deep Cellars");
  EXPECT_TRUE(person->Sees("m_offers[0]"));
  EXPECT_FALSE(person->Sees("m_offers[1]"));
}

TEST_F(Cellars, ACampShowsOnlyTheRecruitsThatCanBeBuilt) {
  constexpr int kMissingStage = 50199;
  OpenMapWith([](InstanceDungeonInfo& run) {
    run.LastClearedStage = 2;
    run.CampCharacterSelectList = {Recruit("lost", kMissingStage)};
  });
  Enter(3);
  EXPECT_TRUE(SeesText("ui_instance_nobody_here"));
  EXPECT_FALSE(Ui().IsPopupOpened());
  // The recruit who cannot be built stays in the list but takes up no place, so the second one is
  // shown at m_offers[0].
  Run().CampCharacterSelectList.push_back(Recruit("found"));
  Enter(3);
  EXPECT_TRUE(person->Sees("m_offers[0]"));
  EXPECT_FALSE(person->Sees("m_offers[1]"));
}

TEST_F(Cellars, RevivesGetDearerAndRunOut) {
  OpenMapWith([](InstanceDungeonInfo& run) { run.ReviveCount = 1; }, 100);
  // Leaves the client with 99 of 100, one less than this revive costs, so it is refused before
  // anything is sent. The login below brings back the server's 100, which is just enough.
  EditPlayer().DecreaseItem(ItemID::Cash, 1, true);
  Tap("Revive");
  Tap("Revive all");
  EXPECT_TRUE(SeesText("ui_instance_revive_too_dear"));
  EXPECT_THAT(TakeRequests(), IsEmpty());

  ComeBack();
  Tap("Revive");
  // One of the two revives is used up from the start, so one is left.
  EXPECT_EQ(TextOf("m_textCount"), "1/2");
  Tap("Revive all");
  EXPECT_EQ(Player().GetItemCount(ItemID::Cash), 0);
  Tap("Revive");
  EXPECT_EQ(TextOf("m_textCount"), "0/2");
  // With none left, the popup offers neither a button nor a price.
  EXPECT_FALSE(person->Sees("m_buttons[1]") || person->Sees("m_cost"));
}

TEST_F(Cellars, TheMapScrollsToItsEndForALesson) {
  OpenMapWith([](InstanceDungeonInfo&) {});
  // The cast is to a reference, so it throws if the map's screen does not have this interface, and
  // the test fails there.
  dynamic_cast<TutorialDungeonMap&>(*Ui().GetUI(UIType::kInstanceDungeon)).MoveScrollLastStage();
  person->Wait(1.5F);
  EXPECT_NO_THROW(Tap(Slot(9))) << "it is within reach";
}

TEST_F(Cellars, TheMapHasItsMusicAfterEveryWayOutOfABattle) {
  const auto hasMusic = [] { return SoundManager::Instance()->IsPlayingBGM(SoundType::bgm_content); };
  OpenMapWith([](InstanceDungeonInfo&) {});
  Enter(1);
  // The party chosen here stays for WinBattleAt below, which chooses nobody; leaving the battle
  // does not clear slot 1, so it can be entered again.
  ChooseInDungeon({1, 2, 3, 4, 5});
  Tap(kFight);
  Tap("m_pauseButton");
  Tap("m_pausePanelExitButton");
  EXPECT_TRUE(hasMusic());
  WinBattleAt(1);
  EXPECT_TRUE(hasMusic());
}

// The run has cleared its first slot, and ends while the player is somewhere in the dungeon.
class EndingCellars : public Cellars {
 protected:
  void OpenMapOfOldRun() {
    OpenMapWith([](InstanceDungeonInfo& run) { run.LastClearedStage = 1; });
  }
  void BeginBattle() {
    // Slot 1 counts as cleared in this run, so slot 2 is the current one.
    Enter(2);
    ChooseInDungeon({1, 2, 3, 4, 5});
    Tap(kFight);
  }
  void LetRunEnd() {
    // Three days take the clock past the end of the run; the wait then gives the open screen time
    // to notice.
    Clock::Advance(TimeSpan::FromDays(3));
    person->Wait(3);
  }
  void ExpectLoginAndNewRun() {
    // Back is tried first to show that the question stays. After the login the run must be a new
    // one, with nothing cleared and no old offer open.
    Back();
    ASSERT_TRUE(SeesText("error_message_newday")) << "it cannot be dismissed";
    Tap(kOk);
    TapToBegin();
    WaitForMainScene();
    OpenMap();
    EXPECT_EQ(Run().LastClearedStage, 0);
    EXPECT_FALSE(Ui().IsPopupOpened());
  }
};

TEST_F(EndingCellars, TheMapAsksForALogin) {
  OpenMapOfOldRun();
  LetRunEnd();
  ExpectLoginAndNewRun();
}

TEST_F(EndingCellars, TheQuestionCoversAMembersSheet) {
  OpenMapOfOldRun();
  Tap("Company");
  Tap("UIInstanceCharacterItem");
  LetRunEnd();
  ExpectLoginAndNewRun();
}

TEST_F(EndingCellars, TheQuestionCoversAnOpenOffer) {
  OpenMapOfOldRun();
  BeginBattle();
  Win();
  // The offer is already open when the run ends, so the question has to come up over it.
  LetRunEnd();
  EXPECT_ANY_THROW(Tap("m_buttons[0]")) << "the offer is out of reach";
  ExpectLoginAndNewRun();
}

TEST_F(EndingCellars, TheQuestionCoversAnOfferThatOpensTooLate) {
  OpenMapOfOldRun();
  BeginBattle();
  WaitForResult();
  // Here the run ends while the result is shown. The offer would open only with the next tap and
  // must not get in front of the question.
  LetRunEnd();
  Tap(kOnwards);
  EXPECT_ANY_THROW(Tap("m_buttons[0]")) << "the offer is out of reach";
  ExpectLoginAndNewRun();
}

TEST_F(EndingCellars, ThePartyScreenStartsNoBattle) {
  OpenMapOfOldRun();
  Enter(2);
  ChooseInDungeon({1});
  LetRunEnd();
  Tap(kFight);
  // The party is ready, but a battle of a run that is over must not even be asked for.
  EXPECT_THAT(TakeRequests(), IsEmpty());
  ExpectLoginAndNewRun();
}

TEST_F(EndingCellars, ABattleIsPaidBeforeItLeadsToTheLogin) {
  OpenMapOfOldRun();
  BeginBattle();
  // The clock moves during the battle, which is still fought to its end and shows its reward
  // before the question comes.
  LetRunEnd();
  WaitForResult();
  EXPECT_TRUE(person->Sees("UIRewardItem"));
  Tap(kOnwards);
  ExpectLoginAndNewRun();
}

}  // namespace
