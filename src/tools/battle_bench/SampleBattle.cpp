/*
 * Turns a number into a battle that is ready to be processed. The constructor draws the kind of
 * content and makes default settings, Begin or BeginFullFight then draws parties and bonuses and
 * hands them to the manager, and the overrides at the end answer the manager's questions from the
 * same fields. All these draws come from one generator in a fixed order, so a draw that is added,
 * dropped or moved changes whatever is drawn after it, and with it the battles behind the numbers.
 */
#include "tools/battle_bench/SampleBattle.h"

#include <array>

#include "battle/SynergyBuffs.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "protocol/battle/InstanceDungeon.h"

namespace game::battle {
namespace {

// Rows of tests/data/battle.
constexpr std::array kStages{101, 102, 103};
constexpr std::array kGuildHunts{301, 302};
constexpr int kDungeonStage = 201;
// Besides party index 0, this stage can also be fought with index 1.
constexpr int kTwoPartyStage = 103;

// One position for each of the five slots; the idle battle takes the first three.
const List<Vector2> kSpawnPositions{{-90, -40}, {-90, -130}, {-210, 10}, {-210, -85}, {-210, -180}};

}  // namespace

// The manager is the last member, so the tables and the draws already exist when it is built.
SampleBattle::SampleBattle(const LogicDataManager& data, int number)
    : m_data(data), m_draws(number), m_manager(data, *this, {-330, -220}, {330, 100}) {
  // The repeated entries are weights: of the draws 0 to 7, four give an arena and one each gives a
  // stage, a dungeon, a guild hunt and the idle battle.
  constexpr std::array kContents{Content::kArena, Content::kArena,   Content::kArena,     Content::kArena,
                                 Content::kStage, Content::kDungeon, Content::kGuildHunt, Content::kIdle};
  m_content = kContents[static_cast<std::size_t>(m_draws.Draw(0, 7))];
  m_manager.CurrentRandomSeed = m_content == Content::kIdle ? 0 : number;
  // These two are defaults. A caller may change them through Manager() as long as Begin has not
  // been called.
  m_manager.ForSimulate = true;
  m_manager.UseManualSkillAuto = true;
}

void SampleBattle::Begin() {
  m_manager.IsAutoBattleManager = m_content == Content::kIdle;
  m_manager.Initialize();
  if (m_content == Content::kIdle) return BeginIdleBattle();

  // A dungeon is the one content that does not ask for full HP; CarriedState() has an answer for
  // the HP left there.
  BattleSetUp setUp{.SpawnPositions = kSpawnPositions, .WithMaxHP = m_content != Content::kDungeon};
  setUp.IsStage = m_content != Content::kArena;
  // At most one of these three lines applies, and an arena keeps stage 0. StageInfo() and
  // CurrentPartyStageIndex() answer from these fields, so they are settled before the manager is
  // given the battle.
  if (m_content == Content::kStage) m_stageId = kStages[static_cast<std::size_t>(m_draws.Draw(0, 2))];
  if (m_content == Content::kGuildHunt) m_stageId = kGuildHunts[static_cast<std::size_t>(m_draws.Draw(0, 1))];
  if (m_content == Content::kDungeon) m_stageId = kDungeonStage;
  if (m_stageId == kTwoPartyStage) m_partyIndex = m_draws.Draw(0, 1);
  // Initializers in braces run from left to right, so the party is drawn before the bonuses with
  // any compiler.
  setUp.Left = {.Participants = m_draws.Party(), .Bonuses = Bonuses()};
  setUp.Right = {.Participants = m_draws.Party(), .Bonuses = Bonuses()};
  // One draw serves both sides, so they start alike: 1 to 9 give a running start, 0 does not.
  if (m_content == Content::kArena) setUp.Left.RunStart = setUp.Right.RunStart = m_draws.Draw(0, 9) > 0;
  m_manager.InitializeBattle(setUp);
}

// Replaces the content that the constructor drew with an arena and fills all five slots on both
// sides, with no bonuses and no stage.
void SampleBattle::BeginFullFight() {
  constexpr float kEndlessHP = 1e8;
  m_content = Content::kArena;
  m_manager.Initialize();
  BattleSetUp setUp{.SpawnPositions = kSpawnPositions};
  for (BattleSide* side : {&setUp.Left, &setUp.Right}) {
    for (int slot = 0; slot < 5; ++slot) side->Participants.Add(slot, m_draws.Fighter());
  }
  m_manager.InitializeBattle(setUp);
  // Before the first Process the fighters are still waiting in this list. The HP stat has to grow
  // first, since filling up before that would stop at the old maximum.
  for (BattleCharacter* character : m_manager.AddListBeforeProcess) {
    character->AddStat(StatLayer::Equipment, StatType::HP, kEndlessHP, false);
    character->SetCurrentHPToMax();
  }
}

// Places three characters on side 1 and six enemies without going through a BattleSetUp.
void SampleBattle::BeginIdleBattle() {
  m_manager.LeftBonuses = Bonuses();
  const auto add = [this](int side, Vector2 position) {
    // Of the drawn fighter just the character is used. Its equipment and start ratios are drawn
    // all the same and count in the order of draws.
    BattleCharacter* character = m_manager.CreateCharacter(*m_draws.Fighter()->CharacterInfo, side, position, -1);
    character->SetCurrentHPToMax();
    character->RunAppearTargetPosition = position;
    character->State = CharacterState::Idle;
    return character;
  };
  for (int i = 0; i < 3; ++i) add(1, kSpawnPositions[static_cast<std::size_t>(i)]);
  for (int i = 0; i < 6; ++i) {
    BattleCharacter* enemy = add(2, {static_cast<float>(60 * i), -60});
    // Moves the enemy but not its target, which add has already stored: the third one starts at x
    // 420 and has its target at 120.
    enemy->Position.x += 300;
    enemy->State = CharacterState::RunAppear;
  }
}

// Call it after the fight, since it reads the winning side. The level, name and picture are fixed,
// so they add nothing that varies to a hash over the log.
protocol::PlayLogInfo SampleBattle::PlayLog() {
  protocol::PlayLogInfo playLog{.Seed = m_manager.CurrentRandomSeed, .Stage = m_stageId};
  m_manager.BattleLogger->UpdatePlayLogInfo(m_manager, playLog, m_manager.WinSide == 1, 10, "left", "101");
  return playLog;
}

// The one default facility keeps the list from being empty, without which FacilityBuffs() would
// give nothing.
SideBonuses SampleBattle::Bonuses() {
  return {.Encyclopedia = CreateEncyclopediaBuffValueDict(m_data, m_draws.Draw(0, 12)),
          .Facilities = {MakeRef<protocol::FacilityInfo>()}};
}

// --- What the battle asks of the rest of the game

game::StageType SampleBattle::StageType() const {
  switch (m_content) {
    case Content::kArena: return game::StageType::kArena;
    case Content::kStage: return game::StageType::kChapter;
    case Content::kDungeon: return game::StageType::kInstance;
    case Content::kGuildHunt: return game::StageType::kGuildHunt;
    case Content::kIdle: break;
  }
  return game::StageType::kNone;
}

Row<StageInfoData> SampleBattle::StageInfo() const {
  return m_data.StageInfoDataStorage()->GetStageInfoData(m_stageId);
}

// A made-up amount that differs by job, so that mixing up jobs shows: job number 2 gets 10, number
// 3 gets 15.
BuffAmounts SampleBattle::FacilityBuffs(const List<Ref<protocol::FacilityInfo>>& facilities, JobType job) const {
  if (facilities.empty()) return {};
  return {{static_cast<int>(BuffType::StatUpAtk), 5.0F * static_cast<float>(job)}};
}

// The current stage must have a row with at least five monster ids, and their order gives the
// slots.
List<std::pair<int, Row<StageMonsterData>>> SampleBattle::DungeonEnemies() const {
  List<std::pair<int, Row<StageMonsterData>>> enemies;
  for (int slot = 0; slot < 5; ++slot) {
    const int id = StageInfo()->MonsterIDs[static_cast<std::size_t>(slot)];
    enemies.emplace_back(slot, m_data.StageMonsterDataStorage()->GetStageMonsterData(id));
  }
  return enemies;
}

Ref<protocol::InstanceStageInfo> SampleBattle::DungeonStage() const {
  auto stage = MakeRef(protocol::InstanceStageInfo{.StageInfoDataID = m_stageId});
  for (const auto& [slot, monster] : DungeonEnemies()) {
    stage->EnemyList.push_back(MakeRef(protocol::InstanceCharacterInfo{.DataID = monster->CharacterID}));
  }
  return stage;
}

// Whoever is asked about comes with three quarters of the HP and a quarter of the skill gauge.
Ref<protocol::InstanceCharacterPlayInfo> SampleBattle::CarriedState(std::string_view) const {
  return MakeRef(protocol::InstanceCharacterPlayInfo{.RemianHP = 0.75F, .SkillGuage = 0.25F});
}

BuffAmounts SampleBattle::DungeonItemBuffs(const CharacterData&, int line) const {
  return {{static_cast<int>(line == 1 ? BuffType::StatUpHP : BuffType::StatUpAtk), 25.0F}};
}

}  // namespace game::battle
