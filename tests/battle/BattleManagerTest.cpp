/*
 * Runs whole battles: setting up both sides or a stage's monsters, the run-in, the end by victory,
 * draw or time, and the endless idle battle. A set-up goes into the manager, which queues the
 * characters; each processed frame then moves them on until processing reports the end. Much here
 * guards repeatability: order of creation, battle IDs, frame numbers and random seed must lead to
 * the same events. The last tests work out the bonuses from tables without a battle.
 */
#include "Battlefield.h"
#include "battle/SynergyBuffs.h"
#include "gamedata/tables/StageInfoData.h"
#include "protocol/battle/InstanceDungeon.h"
#include "tools/battle_bench/Fingerprint.h"

class BattleManagerTest : public Battlefield {
 protected:
  // Level and grade are both 1, so that a fighter has the plain stats. An empty UID leaves the
  // naming to the manager.
  static Ref<BattleParticipant> Participant(int characterId, const std::string& uid = "") {
    auto participant = MakeRef<BattleParticipant>();
    participant->CharacterInfo->SetDataID(characterId);
    participant->CharacterInfo->SetUID(uid);
    participant->CharacterInfo->SetGrade(1);
    participant->CharacterInfo->SetLevel(1);
    return participant;
  }

  // The five places of the left side. The right side uses the same ones mirrored, so -150 becomes
  // 150.
  BattleManagerTest() { SetUp.SpawnPositions = {{-150, 0}, {-150, -110}, {-250, 0}, {-250, -60}, {-250, -110}}; }

  BattleSetUp SetUp;
};

TEST_F(BattleManagerTest, CreatesBothSidesInTheOrderOfTheirMaps) {
  // Place 3 is listed before place 0 on purpose: creation follows the order of entry, and so do
  // the battle IDs, which begin at 2 and run on into the right side.
  SetUp.Left.Participants = {{3, Participant(kPlain)}, {0, Participant(kPlain)}};
  // Just the first two can be created. Places -1 and 9 do not exist, and character 777 has no row;
  // they are left out without disturbing the rest.
  SetUp.Right.Participants = {{1, Participant(kPlain)},
                              {2, Participant(kPlain, "boss")},
                              {-1, Participant(kPlain)},
                              {9, Participant(kPlain)},
                              {4, Participant(777)}};
  Manager().InitializeBattle(SetUp);
  ASSERT_EQ(Manager().AddListBeforeProcess.size(), 4U);
  EXPECT_EQ(SetUp.Left.Participants.At(3)->BattleID, 2);
  EXPECT_EQ(SetUp.Left.Participants.At(0)->BattleID, 3);
  EXPECT_EQ(SetUp.Right.Participants.At(1)->BattleID, 4);
  EXPECT_EQ(SetUp.Right.Participants.At(2)->BattleID, 5);
  // Without a UID of its own an enemy is named after its battle ID.
  EXPECT_EQ(SetUp.Right.Participants.At(1)->CharacterInfo->UID(), "Enemy 4");
  EXPECT_EQ(SetUp.Right.Participants.At(2)->CharacterInfo->UID(), "boss");

  const BattleCharacter& enemy = *Manager().AddListBeforeProcess[2];
  // Place 1 mirrored is 150, and the way to run in adds 100 * 5 = 500.
  EXPECT_EQ(enemy.Position, (Vector2{650, -110}));  // 100 steps of 5 outside its place
  EXPECT_FALSE(enemy.FaceRight);
}

TEST_F(BattleManagerTest, StartsWithTheHPThatWasCarriedOver) {
  SetUp.Left.Participants = {{0, Participant(kPlain)}};
  SetUp.Left.Participants.At(0)->StartHPRatio = 0.25F;
  SetUp.Left.Participants.At(0)->StartRageRatio = 0.5F;
  SetUp.WithMaxHP = false;
  Manager().InitializeBattle(SetUp);
  // A quarter of 1000 HP, and below half of a full rage of 100.
  EXPECT_EQ(Manager().AddListBeforeProcess[0]->CurrentHP(), 250);
  EXPECT_EQ(Manager().AddListBeforeProcess[0]->CurrentRage(), 50);
}

// Gives the manager row 7 of the stage table whatever is asked, and a stage type that a test can
// choose before handing the object over.
struct StageServices : BattleServices {
  game::StageType StageType() const override { return Type; }
  Row<StageInfoData> StageInfo() const override { return Data().StageInfoDataStorage()->GetStageInfoData(7); }
  static const LogicDataManager& Data() { return *LogicDataManager::Instance(); }
  game::StageType Type = game::StageType::kChapter;
};

TEST_F(BattleManagerTest, PutsTheMonstersOfTheStageOnTheRightSide) {
  // Slot 2 is empty and slot 4 names a monster without a row, so two monsters appear. They keep
  // the places of their slots, counted from 0: slot 1 stands at 0 and slot 3 at 2.
  Add("StageInfoDataModified", "7 MonsterID_01=70 MonsterID_03=71 MonsterID_04=999");
  Add("StageMonsterDataModified", "70 CharacterID=1 Grade=1 Level=1 WeaponID=500\n 71 CharacterID=1 Grade=1 Level=10");
  Add("ItemDataModified", "500 MainCategory=1 ItemStatusID1=5 BuffID1=101");
  Add("ItemStatusDataModified", "5 AtkBase=30.0");
  Add("BuffData", "101 Buff=101 StatType=3");
  auto services = std::make_unique<StageServices>();
  services->Type = StageType::kGuildHunt;
  Services = std::move(services);
  // On a stage the monsters take the right side over, and this participant must not appear among
  // them.
  SetUp.Right.Participants = {{1, Participant(kPlain)}};
  SetUp.IsStage = true;
  Manager().InitializeBattle(SetUp);
  const auto& monsters = Manager().AddListBeforeProcess;
  ASSERT_EQ(monsters.size(), 2U);
  EXPECT_EQ(monsters[0]->StartIndex, 0);
  // 100 of its own and 30 from the weapon.
  EXPECT_EQ(monsters[0]->GetCurrentStatValue(StatType::Atk), 130);
  EXPECT_EQ(monsters[1]->StartIndex, 2);
  EXPECT_EQ(monsters[1]->Level, 10);
  EXPECT_TRUE(monsters[1]->IsBossType);  // all prey of a guild hunt is
}

TEST_F(BattleManagerTest, LetsEverybodyRunInBeforeTheFightAndEndsIntime) {
  SetUp.Left.Participants = {{0, Participant(kPlain)}};
  SetUp.Right.Participants = {{0, Participant(kPlain)}};
  Manager().InitializeBattle(SetUp);
  // The run-in covers 500 units at 5 a frame, so it is over after exactly 100 frames, and these
  // already count as battle frames.
  Step(100);
  EXPECT_EQ(Manager().State, BattleManagerState::Battle);
  EXPECT_EQ(Manager().ActualBattleFrame, 100);
  for (const BattleCharacter* character : Manager().TotalCharacters) {
    EXPECT_EQ(character->Position, character->BattleStartPosition);
    EXPECT_EQ(character->State, CharacterState::Move);
  }
  int calls = 100;
  while (Manager().Process()) ++calls;
  // The 5400th call reports the end, which is 90 seconds at 60 frames. Both fighters still stand,
  // and running out of time counts as a win for side 2.
  EXPECT_EQ(calls, 5399);
  EXPECT_EQ(Manager().WinSide, 2);
}

TEST_F(BattleManagerTest, IsWonWhenOneSideHasFallenAndDrawnWhenBothHave) {
  BattleCharacter& left = Fighter(1, {0, 0});
  BattleCharacter& right = Fighter(2, {100, 0});
  Step();
  right.Damage(5000);
  EXPECT_TRUE(Manager().Process());  // who dies in a frame still counts in it
  EXPECT_FALSE(Manager().Process());
  EXPECT_EQ(Manager().WinSide, 1);
  EXPECT_EQ(left.State, CharacterState::Victory);

  Manager().Initialize();
  // Setting the next state directly makes both die in the same frame, so neither side's blow comes
  // first.
  for (const int side : {1, 2}) Fighter(side, {0, 0}).NextState = CharacterState::Dead;
  EXPECT_TRUE(Manager().Process());
  EXPECT_FALSE(Manager().Process());
  EXPECT_EQ(Manager().WinSide, 0);
}

TEST_F(BattleManagerTest, FightsTheSameBattleWhateverItFoughtBefore) {
  // The spread makes damage depend on the random numbers, so that another seed can lead to other
  // events.
  Add("GameConstants", "DmgRandom=0.3");
  Add("SkillData", "7 Target=3 TargetCount=1 RangeX=50 RangeY=50 SkillDamage=1.0 EffectFrame=[2] TotalFrame=9");
  AddCharacter(2, "SkillList=[7]");
  const auto fight = [&](BattleManager& manager, int seed) {
    // The seed is set before Initialize so that the battle begins with it. The participants are
    // made anew as well, because a set-up writes battle IDs into them.
    manager.CurrentRandomSeed = seed;
    manager.Initialize();
    SetUp.Left.Participants = {{0, Participant(2)}, {3, Participant(2)}};
    SetUp.Right.Participants = {{1, Participant(2)}, {2, Participant(2)}};
    manager.InitializeBattle(SetUp);
    while (manager.Process()) {
    }
    Fingerprint events;
    for (const BattleLog& event : manager.BattleLogger->battleLogs) events.Add(event);
    return events.Value();
  };
  const auto first = fight(Manager(), 7);
  // The battle with seed 8 in between leaves its traces in the manager; seed 7 must still repeat
  // the first result, and so must a manager that has not fought before.
  EXPECT_NE(fight(Manager(), 8), first);
  EXPECT_EQ(fight(Manager(), 7), first);
  BattleManager other(Manager().Data(), *Services, {-1000, -1000}, {1000, 1000});
  EXPECT_EQ(fight(other, 7), first);
}

TEST_F(BattleManagerTest, KeepsThePlayersHeroesAliveInTheIdleBattle) {
  Manager().IsAutoBattleManager = true;
  BattleCharacter& hero = Fighter(1, {0, 0});
  BattleCharacter& enemy = Fighter(2, {100, 0});
  Step();
  hero.Damage(5000);
  enemy.Damage(5000);
  // Long enough for the 180 frames after which the dead leave. The enemy is gone, while the hero
  // has taken the same damage and stays.
  Step(200);
  EXPECT_FALSE(hero.IsDead());
  EXPECT_EQ(Manager().TotalCharacters, std::vector{&hero});
}

TEST_F(BattleManagerTest, FreesTheFallenOfTheIdleBattleWhenNobodyPointsAtThem) {
  Manager().IsAutoBattleManager = true;
  Manager().ForSimulate = true;
  BattleCharacter& hero = Fighter(1, {0, 0});
  // Kills an enemy and waits until it has left the list of characters, which alone does not have
  // to free its memory.
  const auto fell = [this](BattleCharacter& enemy) {
    enemy.Damage(5000);
    Step(200);
  };
  BattleCharacter& taunter = Fighter(2, {100, 0});
  BattleCharacter& protector = Fighter(2, {200, 0});
  // Weak pointers watch the lifetime without prolonging it.
  const auto memoryOfTaunter = taunter.weak_from_this();
  const auto memoryOfProtector = protector.weak_from_this();
  Step();
  // A chain of plain pointers: the hero points at the taunter, and the taunter at its protector.
  // Freeing the protector because the hero does not point at it directly would leave the taunter
  // with a dangling pointer.
  hero.TauntTarget = &taunter;
  taunter.Defender = &protector;
  fell(protector);
  fell(taunter);
  EXPECT_FALSE(memoryOfTaunter.expired());
  EXPECT_FALSE(memoryOfProtector.expired()) << "a blow at the taunter would look for its protector";

  // Cuts the chain at its start. After another fall nothing living leads to the two any more, and
  // both are freed.
  hero.TauntTarget = nullptr;
  fell(Fighter(2, {100, 0}));
  EXPECT_TRUE(memoryOfTaunter.expired());
  EXPECT_TRUE(memoryOfProtector.expired());
}

TEST_F(BattleManagerTest, HoldsAHandfulOfCharactersAfterAnHourOfTheIdleBattle) {
  Add("SkillData", "7 Target=3 RangeX=50 RangeY=50 SkillDamage=1.0 EffectFrame=[2] TotalFrame=9");
  AddCharacter(2, "SkillList=[7]");
  Manager().IsAutoBattleManager = true;
  Manager().ForSimulate = true;
  Fighter(1, {0, 0}, 2);
  std::vector<std::weak_ptr<const BattleCharacter>> enemies;
  // One new enemy every 5 seconds makes 720 in the hour, with 300 frames for each.
  for (int second = 0; second < 3600; second += 5) {
    enemies.push_back(Fighter(2, {200, 0}, 2).weak_from_this());
    Step(5 * 60);
  }
  const auto fallen =
      static_cast<std::size_t>(std::ranges::count_if(enemies, [](const auto& enemy) { return enemy.expired(); }));
  // At most five of them may still be in memory at the end, such as those just fighting or
  // falling.
  EXPECT_GE(fallen + 5, enemies.size());
}

TEST_F(BattleManagerTest, PublishesADelayedEventBeforeAnybodyActs) {
  Fighter(1, {0, 0});
  Step(10);
  // The delay counts from the present frame: 10 + 30 = 40. After 29 more frames the battle is at
  // 39 and nothing may show.
  Manager().AddDelayedBattleLog(30, {.Type = Event::DestroyEffect});
  Step(29);
  EXPECT_TRUE(Events(Event::DestroyEffect).empty());
  Step();
  ASSERT_EQ(Events(Event::DestroyEffect).size(), 1U);
  EXPECT_EQ(Events(Event::DestroyEffect)[0].Frame, 40);
}

// --- Bonuses

TEST_F(BattleManagerTest, RewardsMembersWhoShareARealmOrAJob) {
  // Category 1 goes by realm and category 2 by job.
  Add("SynergyData", "1 Category=1 Type=2 NumMember=2 BuffType=10 BuffValue=0.1");
  Add("SynergyData", "2 Category=1 Type=2 NumMember=3 BuffType=11 BuffValue=0.2");
  Add("SynergyData", "3 Category=2 Type=1 NumMember=2 BuffType=12 BuffValue=0.3");
  Add("SynergyData", "4 Category=2 Type=3 NumMember=2 BuffType=11 BuffValue=0.9");
  const LogicDataManager& data = Manager().Data();
  const auto synergy = [&](const List<std::pair<RealmType, JobType>>& members) {
    std::vector<std::pair<int, float>> found;
    for (const auto& [buffId, amount] : CreateSynergy(data, members)) found.emplace_back(buffId, amount);
    return found;
  };
  using Found = std::vector<std::pair<int, float>>;
  constexpr RealmType kRealm = RealmType::Voziv;
  EXPECT_EQ(synergy({{kRealm, JobType::Attacker}}), Found());
  // Three of one realm earn the row for three, buff 11, and not the row for two as well. The two
  // attackers add buff 12.
  EXPECT_EQ(synergy({{kRealm, JobType::Attacker}, {kRealm, JobType::Attacker}, {kRealm, JobType::Healer}}),
            (Found{{11, 0.2F}, {12, 0.3F}}));
  // More members than tiers give nothing; of two bonuses with one buff the first counts.
  EXPECT_EQ(synergy({{kRealm, JobType::Supporter}, {kRealm, JobType::Supporter}, {kRealm, JobType::Healer}}),
            (Found{{11, 0.2F}}));
}

TEST_F(BattleManagerTest, AddsUpWhatEachLevelOfTheCollectionGives) {
  // Only a login puts the rows in order, and the worker must find the same.
  const DesignData data({{"EncyclopediaData", R"(
      3 Buff1=9
      2 Buff1=7 BuffValue1=0.02 Buff2=8 BuffValue2=5.0
      1 Buff1=7 BuffValue1=0.01)"}},
                        LoadedFrom::kPropertyList);
  EXPECT_EQ(CreateEncyclopediaBuffValueDict(*data, 0).Size(), 0U);
  // Levels 1 and 2 add up: 0.01 + 0.02 = 0.03 for buff 7, and 5 for buff 8. Buff 9 belongs to
  // level 3 and must stay out, although its row comes first in the table.
  const BuffAmounts amounts = CreateEncyclopediaBuffValueDict(*data, 2);
  EXPECT_EQ(amounts.Size(), 2U);
  EXPECT_FLOAT_EQ(amounts.At(7), 0.03F);
  EXPECT_EQ(amounts.At(8), 5);
}
