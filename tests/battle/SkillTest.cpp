/*
 * Plays small battles frame by frame to pin down which skills a fighter gets, when they start and
 * when they rest. Rows are added first, since the fighters are made from them; then Step moves the
 * battle on, and the logged events, the states and the random state are checked. The random state
 * matters because a battle that is run again must draw the same numbers.
 */
#include <map>

#include "Battlefield.h"
#include "gamedata/tables/SkillData.h"

using UsableType = Skill::UsableType;

class SkillTest : public Battlefield {
 protected:
  // Two fighters side by side; the left one has the skills of the rows that were added.
  void SetUp(const std::string& skillList) {
    // Having a parameter, this is not the hook that googletest calls by itself, so a test calls it
    // after adding its rows.
    AddCharacter(2, "SkillList=" + skillList);
    // The last argument is the level: 25 reaches a RequireLevel of 20 but not one of 30.
    User = &Fighter(1, {0, 0}, 2, -1, 25);
    Enemy = &Fighter(2, {10, 0});
  }

  std::vector<int> SubSkillIds() const {
    std::vector<int> ids;
    for (const auto& skill : User->SubSkills) ids.push_back(skill->LogicData.ID);
    return ids;
  }
  // The frames of one use in which something hits.
  std::vector<int> HitFrames(int frames) {
    // Frames count from 1 at the call, not from the start of the battle, and several hits in one
    // frame give one entry.
    std::vector<int> found;
    for (int frame = 1; frame <= frames; ++frame) {
      const std::size_t before = Events(Event::Attack).size();
      Step();
      if (Events(Event::Attack).size() > before) found.push_back(frame);
    }
    return found;
  }

  BattleCharacter* User = nullptr;
  BattleCharacter* Enemy = nullptr;
};

// Only 3001 is listed, yet at level 25 the user has 3002, and at level 10 it has 3001. Of the two
// manual skills the one with the higher Priority is kept, and 9999, which has no row, is passed
// over.
TEST_F(SkillTest, HasTheHighestLevelOfEachLineThatItsOwnerReaches) {
  Add("SkillData", "3001 RequireLevel=1\n 3002 RequireLevel=20\n 3003 RequireLevel=30");
  Add("SkillData", "4001 SkillKind=1\n 5001 SkillKind=1 Priority=7");
  SetUp("[3001,4001,5001,9999]");
  EXPECT_EQ(SubSkillIds(), std::vector{3002});
  EXPECT_EQ(User->ManualSkill->LogicData.ID, 5001);
  EXPECT_EQ(Fighter(1, {}, 2, -1, 10).SubSkills.front()->LogicData.ID, 3001);
}

TEST_F(SkillTest, TriesSkillsByPriority) {
  Add("SkillData", "100 Priority=1\n 200 Priority=1\n 300 Priority=2");
  SetUp("[100,200,300]");
  // The higher Priority goes first; of the two with Priority 1, the one listed later, 200, is
  // ahead of 100.
  EXPECT_EQ(SubSkillIds(), (std::vector{300, 200, 100}));
}

TEST_F(SkillTest, IsReadySomeChecksAfterTheStartAndAfterEachUse) {
  Add("SkillData",
      "100 TotalFrame=5 EffectFrame=[1] Target=3 RangeX=90 RangeY=90 SkillDamage=0.1 CooldownFrame=120 "
      "StartCooldownFrame=30");
  SetUp("[100]");
  // Effect frame 1 hits in the frame in which the skill starts. The 4 frames left of the first use
  // and the cooldown of 120 put the next hit at 154; a third would come at 278, after the 200
  // frames watched.
  EXPECT_EQ(HitFrames(200), (std::vector{30, 30 + 4 + 120}));
}

TEST_F(SkillTest, PlaysFasterWithAttackSpeedWithinLimits) {
  Add("SkillData",
      "100 TotalFrame=100 EffectFrame=[30,31] Target=3 RangeX=90 RangeY=90 SkillDamage=0.1 CooldownFrame=200");
  AddCharacter(2, "SkillList=[100]");
  struct Case {
    float Speed;
    std::vector<int> Hits;
  };
  // Effect frames are divided by the speed and rounded: 31 / 1.25 = 24.8 gives 25, and 31 / 2 =
  // 15.5 gives 16. Speed 10 gives 6 and not 3, which fits a limit of 5: 30 / 5 = 6 and 31 / 5 =
  // 6.2 share one frame and so one entry.
  for (const Case& each : {Case{1, {30, 31}}, {1.25F, {24, 25}}, {2, {15, 16}}, {10, {6}}}) {
    Manager().Initialize();
    BattleCharacter& user = Fighter(1, {0, 0}, 2);
    Fighter(2, {10, 0});
    user.Stats.Set(StatLayer::Base, StatType::AtkSpeed, each.Speed);
    EXPECT_EQ(HitFrames(99), each.Hits) << each.Speed;
  }
}

// Played twice as fast, the first action ends where the second begins; the last keeps the duration of its row.
TEST_F(SkillTest, ShortensAHitActionToTheStartOfTheNext) {
  Add("SkillData",
      "100 TotalFrame=100 EffectFrame=[10,14] Target=3 RangeX=90 RangeY=90 CooldownFrame=200 "
      "HitAction1=5 HitActionStart1=10 HitActionFrame1=20 HitAction2=6 HitActionStart2=14 HitActionFrame2=20");
  SetUp("[100]");
  // At speed 2 the actions start in frames 10 / 2 = 5 and 14 / 2 = 7, so the first gets 2 frames
  // instead of 20. One of them is used up in the frame of the hit, which leaves 1, and for the
  // second 20 - 1 = 19.
  User->Stats.Set(StatLayer::Base, StatType::AtkSpeed, 2);
  std::map<CharacterState, int> frames;
  for (int frame = 0; frame < 40; ++frame) {
    Step();
    ++frames[Enemy->State];
  }
  EXPECT_EQ(frames[CharacterState::Freeze], 1);  // the enemy's own turn in the frame of the hit counts
  EXPECT_EQ(frames[CharacterState::Stun], 19);
}

TEST_F(SkillTest, ForTheMomentOfDeathKeepsItsOwnerGoingUntilItIsDone) {
  Add("SkillData", "100 InvokeCondition=5 TotalFrame=10 EffectFrame=[5] Target=3 RangeX=90 RangeY=90 SkillDamage=1.0");
  SetUp("[100]");
  Step(20);
  EXPECT_EQ(Enemy->CurrentHP(), 1000);
  // More than the whole life. The user stays NearDead for the 10 frames of the skill, whose hit
  // takes 100 from the enemy, and dies in the frame after them.
  User->Damage(5000);
  Step(10);
  EXPECT_EQ(User->State, CharacterState::NearDead);
  EXPECT_EQ(Enemy->CurrentHP(), 900);
  Step();
  EXPECT_TRUE(User->IsDead());
}

TEST_F(SkillTest, RollsAOnceSkillOneTimeOnly) {
  Add("SkillData", "100 InvokeCondition=3 InvokeRate=0 Target=3");
  SetUp("[100]");
  Skill& skill = *User->SubSkills.front();
  // A rate of 0 fails any roll. This failure uses up the only chance, so the second check has to
  // answer before it draws a number.
  EXPECT_EQ(skill.CanUse(false), UsableType::InvokeFail);
  const auto before = Manager().Random;
  EXPECT_EQ(skill.CanUse(false), UsableType::AlreadyUsed);
  EXPECT_EQ(Manager().Random, before);
}

TEST_F(SkillTest, RollsAnAnswerToAHitAtEachCheck) {
  Add("SkillData", "100 InvokeCondition=4 InvokeRate=0 Target=3");
  SetUp("[100]");
  Skill& skill = *User->SubSkills.front();
  // Without a hit the check ends before the roll. One point of damage is enough to reach it, and
  // the changed random state shows that a number was drawn.
  const auto before = Manager().Random;
  EXPECT_EQ(skill.CanUse(false), UsableType::NoHit);
  EXPECT_EQ(Manager().Random, before);
  User->Damage(1);
  EXPECT_EQ(skill.CanUse(false), UsableType::InvokeFail);
  EXPECT_NE(Manager().Random, before);
}

// --- Rests

// The user has one skill, which waits for a life of at most half, and so it rests without an end.
class RestTest : public SkillTest {
 protected:
  // InvokeRate is the limit of life in percent here, not a chance. A rest that still lasts 1000
  // checks ahead counts as endless, so that only the event of the test can end it.
  void RestOn(InvokeCondition condition) {
    Add("SkillData", "100 InvokeRate=50 TotalFrame=9 Target=3 RangeX=90 RangeY=90 InvokeCondition=" +
                         std::to_string(static_cast<int>(condition)));
    SetUp("[100]");
    Partner = &Fighter(1, {-50, 0});
    Step(10);
    ASSERT_TRUE(User->Rest.LastsAt(User->SkillChecks() + 1000));
  }
  void ExpectSkillInNextFrame() {
    Step();
    EXPECT_EQ(User->State, CharacterState::UseSkill);
  }

  BattleCharacter* Partner = nullptr;
};

TEST_F(RestTest, EndsWithAChangeOfStats) {
  RestOn(InvokeCondition::OwnerLifeLow);
  User->AddStat(StatLayer::Passive, StatType::HP, 2000, false);
  ExpectSkillInNextFrame();
}

TEST_F(RestTest, EndsWhenAPartnerIsHurt) {
  RestOn(InvokeCondition::PartnerLifeLow);
  Partner->Damage(600);
  ExpectSkillInNextFrame();
}

TEST_F(RestTest, EndsWhenAHurtPartnerJoins) {
  RestOn(InvokeCondition::PartnerLifeLow);
  Fighter(1, {-90, 0}).SetCurrentHP(100);
  // Made in the middle of a frame, as a summon is, it is not seen yet by those whose turn follows.
  User->CheckSkill();
  // The check above found no hurt partner yet. Had it begun another endless rest, the newcomer
  // would go unnoticed in this frame.
  ExpectSkillInNextFrame();
}

TEST_F(RestTest, DoesNotBeginWhenAPickedSkillLosesItsTarget) {
  RestOn(InvokeCondition::OwnerLifeLow);
  // Both enemies are now out of range and this one is the nearer, 500 against 600, so the user has
  // to walk toward it. The other keeps the battle going after this one's death.
  Enemy->Position.x = 500;
  Fighter(2, {-600, 0});
  User->Damage(600);
  Step();
  ASSERT_EQ(User->State, CharacterState::Move);
  Enemy->Damage(5000);
  Step(2);
  ASSERT_EQ(User->State, CharacterState::Idle);
  // Walking again means that the skill was picked anew, for the second enemy, so the lost target
  // began no rest.
  Step();
  EXPECT_EQ(User->State, CharacterState::Move);
}

// --- Manual skills

class ManualSkillTest : public SkillTest {
 protected:
  static constexpr const char* kRow =
      "100 SkillKind=1 TotalFrame=20 EffectFrame=[10] Target=3 RangeX=90 RangeY=90 SkillDamage=0.1 CooldownFrame=100";

  std::size_t Uses() { return Events(Event::UseManualSkill).size(); }
};

TEST_F(ManualSkillTest, WaitsForTheTapOnTheLeftAndForNobodyOnTheRight) {
  Add("SkillData", kRow);
  SetUp("[100]");
  BattleCharacter& right = Fighter(2, {20, 0}, 2);
  Step(5);
  User->SetRage(100);
  right.SetRage(100);
  Step(2);
  EXPECT_EQ(Uses(), 1U);
  EXPECT_EQ(right.CurrentRage(), 0);

  User->ActivateManualSkillAtThisFrame = true;
  Step(2);
  EXPECT_EQ(Uses(), 2U);
  ASSERT_EQ(Manager().BattleLogger->ManualSkillUseActualFrameList.size(), 1U);
  // Five frames and two more have passed, so the tap is taken in frame 8. The earlier use, by the
  // right side, is not in the list.
  EXPECT_EQ(Manager().BattleLogger->ManualSkillUseActualFrameList[0]->Frame, 8);
  EXPECT_EQ(Manager().BattleLogger->ManualSkillUseActualFrameList[0]->BattleID, User->BattleID);
}

TEST_F(ManualSkillTest, IsPlayedAgainFromARecordOnlyForTheLeftSide) {
  Add("SkillData", kRow);
  SetUp("[100]");
  BattleCharacter& right = Fighter(2, {20, 0}, 2);
  // Frame 6 is the first to be played after Step(5). The right side is given no rage, so its flag
  // has to show whether the record reached it.
  for (const int battleId : {User->BattleID, right.BattleID}) {
    Manager().ManualSkillLogData.push_back(
        MakeRef(protocol::PlayLogGameCharacterSkillUseInfo{.Frame = 6, .BattleID = battleId}));
  }
  Step(5);
  User->SetRage(100);
  Step(2);
  EXPECT_EQ(Uses(), 1U);
  EXPECT_FALSE(right.ActivateManualSkillAtThisFrame) << "that would let it break off a running skill";
}

// A pick that fails is not in the record, so it may not draw a number: the battle that is run again would not.
TEST_F(ManualSkillTest, LeavesNoTraceWhenItFindsNobody) {
  Add("SkillData", "100 SkillKind=1 TotalFrame=20 Target=41 RangeX=90 RangeY=90 CooldownFrame=100");
  SetUp("[100]");
  BattleCharacter& fallen = Fighter(2, {20, 0}, kPlain, 0);
  Step(5);
  Enemy->State = fallen.State = CharacterState::Dead;
  User->SetRage(100);
  User->ActivateManualSkillAtThisFrame = true;
  const auto before = Manager().Random;
  Step();
  EXPECT_EQ(Manager().Random, before);
  EXPECT_FALSE(User->UsingManualSkill);
}

// Without its rage the skill never starts: whoever walks on toward nobody would lose by the time-out.
TEST_F(ManualSkillTest, IsGivenUpWhenItsRageIsTakenAndNobodyIsLeft) {
  Add("SkillData", kRow);
  SetUp("[100]");
  Enemy->Position.x = 900;
  User->SetRage(100);
  User->ActivateManualSkillAtThisFrame = true;
  Step();
  ASSERT_EQ(User->State, CharacterState::Move);
  User->SetRage(0);
  Enemy->Damage(5000);
  Step(2);
  EXPECT_EQ(Manager().State, BattleManagerState::AfterBattle);
  EXPECT_EQ(Manager().WinSide, 1);
}

TEST_F(ManualSkillTest, PausesTheBattleForItsCutIn) {
  Add("SkillData", kRow);
  AddCharacter(3, "SkillList=[100] MainSkillCutscene=\"Cut\" SkillReadyFrame=25");
  BattleCharacter& user = Fighter(1, {0, 0}, 3);
  Fighter(2, {10, 0});
  // The tap falls in frame 200. The pause takes 85 steps, so its end is logged with frame 200 + 85
  // = 285, while ActualBattleFrame stands at 200 until the step after.
  Step(199);
  user.SetRage(100);
  user.ActivateManualSkillAtThisFrame = true;
  Step();
  EXPECT_EQ(Manager().State, BattleManagerState::Cutscene);
  Step(84);
  EXPECT_TRUE(Events(Event::ResumeForCutscene).empty());
  Step();
  ASSERT_EQ(Events(Event::ResumeForCutscene).size(), 1U);
  EXPECT_EQ(Events(Event::ResumeForCutscene)[0].Frame, 285);
  EXPECT_EQ(Manager().ActualBattleFrame, 200);
  Step();
  EXPECT_EQ(Manager().ActualBattleFrame, 201);
}

TEST_F(ManualSkillTest, ShowsTheReadyPoseInPlaceOfACutInAlsoOfACharacterWithoutOne) {
  Add("SkillData", kRow);
  AddCharacter(3, "SkillList=[100] SkillReadyFrame=25");
  BattleCharacter& user = Fighter(1, {0, 0}, 3);
  Fighter(2, {10, 0});
  Manager().SkipCutscene = true;
  Step(199);
  user.SetRage(100);
  user.ActivateManualSkillAtThisFrame = true;
  Step();
  EXPECT_EQ(Manager().State, BattleManagerState::CharacterShow);
  Step(25);
  ASSERT_EQ(Events(Event::ResumeForCutscene).size(), 1U);
  EXPECT_EQ(Manager().ActualBattleFrame, 200);
}

// Whether the player watches cut-ins must not decide when the next manual skill may start.
TEST_F(ManualSkillTest, StartsInTheSameFramesWithAndWithoutCutIns) {
  Add("SkillData", kRow);
  AddCharacter(3, "SkillList=[100] MainSkillCutscene=\"Cut\" SkillReadyFrame=0");
  AddCharacter(4, "SkillList=[100]");
  const auto startFrames = [this](bool skipCutscene) {
    Manager().Initialize();
    Manager().SkipCutscene = skipCutscene;
    Manager().UseManualSkillAuto = true;
    for (const int id : {3, 4, 3}) Fighter(1, {0, 0}, id).SetRage(100);
    Fighter(2, {10, 0});
    std::vector<int> frames;
    // Measured in battle frames, because a pause takes steps without advancing them and its length
    // differs between the two runs.
    while (Manager().ActualBattleFrame < 30) {
      const std::size_t before = Uses();
      Step();
      // Two uses in one step give two entries, hence the 6 twice.
      for (std::size_t use = before; use < Uses(); ++use) frames.push_back(Manager().ActualBattleFrame);
    }
    return frames;
  };
  EXPECT_EQ(startFrames(false), (std::vector{3, 6, 6}));
  EXPECT_EQ(startFrames(true), (std::vector{3, 6, 6}));
}
