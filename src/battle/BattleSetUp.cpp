/*
 * Builds the starting state of a battle. Initialize empties the manager and has to come first,
 * since it would wipe any character already created; InitializeBattle then fills the left side and
 * after it the right. Each participant goes through CreateCharacter, which finds its rows and
 * enters it in a line, and through Join, which gives the id, builds the skills and queues it.
 * Summons and projectiles skip the lines but end in Join as well. Ids come from one shared
 * counter, so the order of creation is part of the result.
 */
#include <algorithm>
#include <string>
#include <utility>

#include "battle/BattleManager.h"
#include "battle/PassiveSkill.h"
#include "battle/ProjectileCharacter.h"
#include "battle/Skill.h"
#include "battle/SummonedCharacter.h"
#include "battle/SynergyBuffs.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/PassiveData.h"
#include "gamedata/tables/SkillData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "model/ItemFactory.h"
#include "model/MonsterCharacter.h"
#include "protocol/battle/InstanceDungeon.h"

namespace game::battle {
namespace {

constexpr int kSlots = 5;
// How many frames of walking lie between a run-in start and the character's place.
constexpr float kRunInFrames = 100;

constexpr bool IsSlot(int slot) { return slot >= 0 && slot < kSlots; }

// Leaves both start ratios at 0; the dungeon branch of StageMonsters fills them in afterwards.
Ref<BattleParticipant> Monster(const LogicDataManager& data, const StageMonsterData& row) {
  auto participant = MakeRef<BattleParticipant>();
  participant->CharacterInfo = CharacterOf(row);
  participant->CreateEquipItemInfosForMonster(data, row);
  return participant;
}

}  // namespace

void BattleManager::Initialize() {
  StartLogger();
  TotalCharacters.clear();
  AddListBeforeProcess.clear();
  m_removeListAfterProcess.clear();
  m_partnerWatchers.clear();
  m_lines = {};
  m_delayedBattleLogs.clear();
  NewCharactersQueue.clear();
  RemovedCharactersQueue.clear();
  CurrentManualSkillCharacter = nullptr;
  // This list owns the characters, so it is emptied after the lists that only point at them.
  m_characters.clear();

  Frame = 0;
  ActualBattleFrame = 0;
  State = BattleManagerState::BeforeBattle;
  WinSide = 0;
  m_useEnterState = false;
  m_resumeFrame = 0;
  m_manualSkillBlockFrom = 0;
  m_battleID = 1;
  m_nextBuffUID = 0;
  // Equal seeds give equal draws from here on, which lets a battle be repeated.
  Random.InitSeed(CurrentRandomSeed);
}

// Reuses the memory of the last logger if nobody keeps it.
void BattleManager::StartLogger() {
  std::vector<BattleLog> memory;
  if (BattleLogger && BattleLogger.Shared().use_count() == 1) memory.swap(BattleLogger->battleLogs);
  // Drops the old entries but keeps the capacity, which is all that the new logger is meant to
  // inherit.
  memory.clear();
  BattleLogger = MakeRef<game::battle::BattleLogger>();
  BattleLogger->battleLogs.swap(memory);
}

void BattleManager::InitializeBattle(const BattleSetUp& setUp) {
  LeftBonuses = setUp.Left.Bonuses;
  RightBonuses = setUp.Right.Bonuses;
  // Replaces whatever Synergy came with the setup's bonuses by the one computed from the
  // participants.
  LeftBonuses.Synergy = CreateSynergy(m_data, setUp.Left.Participants);
  CreateParticipants(1, setUp, setUp.Left.Participants);

  // In a stage the given right side is only a fallback. The synergy below has to be computed from
  // the list that really fights, so the monsters are settled first.
  const BattleParticipants right = setUp.IsStage ? StageMonsters(setUp.Right.Participants) : setUp.Right.Participants;
  RightBonuses.Synergy = CreateSynergy(m_data, right);
  CreateParticipants(2, setUp, right);
  m_useEnterState = setUp.Left.RunStart || setUp.Right.RunStart;
}

void BattleManager::CreateParticipants(int side, const BattleSetUp& setUp, const BattleParticipants& participants) {
  const bool isLeft = side == 1;
  const bool runStart = isLeft ? setUp.Left.RunStart : setUp.Right.RunStart;
  for (const auto& [slot, participant] : participants) {
    if (!IsSlot(slot)) continue;  // slots also come from play logs and stored parties
    Vector2 position = setUp.SpawnPositions[static_cast<std::size_t>(slot)];
    // Spawn positions are written for the left side; the right side mirrors them, so (-300, 50)
    // becomes (300, 50).
    if (!isLeft) position.x = -position.x;
    TempCharacterInfo& info = *participant->CharacterInfo;
    BattleCharacter* character =
        runStart ? CreateCharacterFromOutside(info, side, position, slot) : CreateCharacter(info, side, position, slot);
    // Without rows for its id, level and grade the slot stays empty: the participant gets no
    // BattleID and no log entry.
    if (!character) continue;
    character->RunAppearTargetPosition = position;
    character->State = runStart ? CharacterState::RunAppear : CharacterState::Idle;
    character->IsParticipant = true;
    participant->BattleID = character->BattleID;
    // Needs the BattleID assigned above, and comes before the logging below so that the log
    // receives the completed participant.
    if (!isLeft) CompleteEnemy(*character, *participant);
    for (const auto& itemInfo : participant->EquipItemInfos) {
      character->EquipItem(ItemFactory::Create(itemInfo, m_data)->BuffValueDict);
    }
    // Comes after the equipment, so that the maximum is that of the equipped character. It also
    // replaces the HP that CreateCharacter took from the info.
    if (setUp.WithMaxHP) {
      character->SetCurrentHPToMax();
    } else {
      character->SetCurrentHPToRatio(participant->StartHPRatio, participant->StartRageRatio);
    }
    BattleLogger->AddParticipant(isLeft, slot, participant);
  }
}

// Enemies often come without an identity; the play log needs one, and the wearer of each piece.
void BattleManager::CompleteEnemy(BattleCharacter& character, BattleParticipant& participant) const {
  TempCharacterInfo& info = *participant.CharacterInfo;
  // An enemy with battle id 7 and no UID becomes "Enemy 7"; a UID that is already set stays.
  if (info.UID().empty()) info.SetUID("Enemy " + std::to_string(character.BattleID));
  if (m_services.StageType() == StageType::kGuildHunt) participant.IsBossType = true;
  character.IsBossType = participant.IsBossType;
  for (const auto& itemInfo : participant.EquipItemInfos) {
    if (itemInfo->Equipment && itemInfo->Equipment->EquipedCharacterUID.IsEmpty()) {
      itemInfo->Equipment->EquipedCharacterUID = info.UID();
    }
  }
}

BattleParticipants BattleManager::StageMonsters(const BattleParticipants& given) const {
  BattleParticipants monsters;
  if (m_services.StageType() == StageType::kInstance) {
    for (const auto& [slot, row] : m_services.DungeonEnemies()) {
      const auto participant = Monster(m_data, *row);
      // The same UID is the key under which CarriedState finds this enemy's HP and rage.
      participant->CharacterInfo->SetUID(row->UID);
      const auto carried = m_services.CarriedState(row->UID);
      // An enemy with no carried state starts with full HP and no rage.
      participant->StartHPRatio = carried ? carried->RemianHP : 1.0F;
      participant->StartRageRatio = carried ? carried->SkillGuage : 0.0F;
      monsters.Set(slot, participant);
    }
    return monsters;
  }
  const auto stage = m_services.StageInfo();
  if (!stage) return given;
  // MonsterIDs is one flat list with five entries per party stage: index 2 starts at entry 10 and
  // covers 10 to 14.
  const auto first = static_cast<std::size_t>(m_services.CurrentPartyStageIndex() * kSlots);
  for (int slot = 0; slot < kSlots; ++slot) {
    const std::size_t index = first + static_cast<std::size_t>(slot);
    // Past the end of the list the id is 0. An id without a row leaves its slot empty, and the
    // later slots keep their numbers.
    const int id = index < stage->MonsterIDs.size() ? stage->MonsterIDs[index] : 0;
    const auto row = m_data.StageMonsterDataStorage()->GetStageMonsterData(id);
    if (row) monsters.Add(slot, Monster(m_data, *row));
  }
  return monsters;
}

// --- Characters

BattleCharacter* BattleManager::CreateCharacter(TempCharacterInfo& info, int side, Vector2 position, int slot) {
  const int level = std::max(info.Level(), 1);
  const auto rows = CharacterRows::Find(m_data, info.DataID(), level, info.Grade());
  if (!rows) return nullptr;
  // The raised level is written back to the caller's info, but only once the rows are found.
  if (info.Level() != level) info.SetLevel(level);

  auto character = std::make_shared<BattleCharacter>(*this, *rows, level, info.Grade(), info.CharacterType, side, slot);
  character->SetCurrentHP(info.CurrentHP);
  character->SetRage(info.CurrentRage);
  character->StartIndex = slot;
  character->Position = character->BattleStartPosition = position;
  character->FaceRight = side == 1;
  // Slots 0 and 1 go to the front line, 2 to 4 to the rear. Any other slot or side gives a
  // character that stands in no line.
  if (IsSlot(slot) && (side == 1 || side == 2)) LineOf(side, slot < 2).push_back(character.get());
  return Join(std::move(character));
}

// The character starts so far away that it arrives when the fighting starts.
BattleCharacter* BattleManager::CreateCharacterFromOutside(TempCharacterInfo& info, int side, Vector2 position,
                                                           int slot) {
  BattleCharacter* character = CreateCharacter(info, side, position, slot);
  if (character && (side == 1 || side == 2)) {
    // Only Position moves; BattleStartPosition stays at the real place. At 3 pixels per frame a
    // left character starts 300 to the left of it.
    character->Position = position + (side == 1 ? kLeft : kRight) * kRunInFrames * character->PixelPerFrame();
  }
  return character;
}

BattleCharacter* BattleManager::CreateSummonedCharacter(BattleCharacter& owner, int characterId, Vector2 position,
                                                        CharacterType characterType, int summonDuration) {
  // A summon has no level or grade of its own and takes its owner's.
  const auto rows = CharacterRows::Find(m_data, characterId, owner.Level, owner.Grade);
  if (!rows) return nullptr;
  auto summon = std::make_shared<SummonedCharacter>(*rows, owner, characterType, summonDuration);
  summon->Position = IntoBox(position);
  summon->FaceRight = owner.Side == 1;
  BattleCharacter* character = Join(std::move(summon));
  // Has to follow Join, which assigns the BattleID that the event names.
  Publish(BattleLog::EventType::SummonCharacter, owner, character->BattleID);
  return character;
}

void BattleManager::CreateProjectileCharacter(int projectileId, Skill& skill, BattleCharacter& parent,
                                              BattleCharacter& target, const HitAction& hitAction) {
  const auto row = m_data.CharacterDataStorage()->GetCharacterData(projectileId);
  if (!row) return;
  auto projectile = std::make_shared<ProjectileCharacter>(*row, skill, parent, target, hitAction);
  const float scale = parent.CharacterLogicData->Scale;
  const float forward = skill.LogicData.StartObjX * scale;
  // The offset points the way the parent faces: from x 100 with offset 40 and scale 1.5, the start
  // is 160 facing right and 40 facing left.
  const Vector2 start{parent.Position.x + (parent.FaceRight ? forward : -forward),
                      parent.Position.y + skill.LogicData.StartObjY * scale};
  const Vector2 aim{target.Position.x, target.Position.y + skill.LogicData.EndObjY * scale};
  projectile->Position = start;
  // One unit behind the start, seen from the aim, so that the step from PrevPosition to Position
  // points at the target before the projectile has moved.
  projectile->PrevPosition = start + Normalized(start - aim);
  projectile->FaceRight = start.x < target.Position.x;
  Join(std::move(projectile));
}

// Gives a character its id and skills; its first turn comes in the next frame.
BattleCharacter* BattleManager::Join(std::shared_ptr<BattleCharacter> character) {
  BattleCharacter* joined = character.get();
  if (joined->Side == 1 || joined->Side == 2) joined->BattleID = GetBattleID();
  if (!joined->IsProjectile()) {
    // Skills are built before Initialize runs; a projectile gets neither.
    for (const int skillId : joined->CharacterLogicData->SkillList) BuildSkills(*joined, skillId);
    joined->Initialize();
  }
  // Copies the shared pointer, so it has to stay above the move into m_characters.
  if (!ForSimulate) NewCharactersQueue.emplace_back(character);
  AddListBeforeProcess.push_back(joined);
  m_characters.push_back(std::move(character));
  return joined;
}

// The highest level of the line of skills that the character has reached.
void BattleManager::BuildSkills(BattleCharacter& character, int firstSkillId) const {
  const auto row = m_data.SkillDataStorage()->GetAvailableHighestSkillData(firstSkillId, character.Level);
  if (!row) return;
  switch (row->SkillKind) {
    // There is room for one manual skill: a later one in SkillList replaces the earlier.
    case SkillKind::Manual: character.ManualSkill = std::make_unique<Skill>(character, *row); break;
    case SkillKind::Normal:
    case SkillKind::Active: character.SubSkills.push_back(std::make_unique<Skill>(character, *row)); break;
    case SkillKind::Passive:
      // One passive skill row can bring up to two passives; an id without a row is skipped.
      for (const int passiveId : {row->Passive1, row->Passive2}) {
        const auto passive = m_data.PassiveDataStorage()->GetPassiveData(passiveId);
        if (passive) character.PassiveSkills.push_back(CreatePassiveSkill(character, *passive));
      }
      break;
  }
}

}  // namespace game::battle
