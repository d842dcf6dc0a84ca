/*
 * Turns the events of a finished battle into totals of damage and healing for each fighter and
 * writes them, with the HP left, into the play log. AnalysisBattleLog() fills the totals by battle
 * id, WriteOutcome() adds the HP and builds both sides from the participant slots, and
 * UpdatePlayLogInfo() completes the log with names, levels and versions. The slots and events must
 * be there before. For an instance dungeon the states of the fighters are also handed to the
 * services, which must come after WriteOutcome() because it settles who has won.
 */
#include "battle/BattleLogger.h"

#include <algorithm>

#include "battle/BattleManager.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "protocol/battle/InstanceDungeon.h"

namespace game::battle {
namespace {

using protocol::InstanceCharacterPlayInfo;
using protocol::PlayLogUserInfo;
using protocol::UserBasicInfo;

// A fighter that never dealt, took or healed anything has no entry, and that counts as 0.
std::int64_t Of(const BattleLogger::Totals& totals, int battleId) {
  const auto found = totals.find(battleId);
  return found == totals.end() ? 0 : found->second;
}

// The total goes through float, which holds whole numbers exactly only up to 16,777,216: a total
// of 16,777,217 is shown as 16,777,216.
int Shown(std::int64_t total) { return ToInt(static_cast<float>(total)); }

std::int64_t Greatest(const BattleLogger::Totals& totals) {
  std::int64_t greatest = 0;
  for (const auto& [battleId, total] : totals) greatest = std::max(greatest, total);
  return greatest;
}

// The enemy as the play log names him.
struct EnemyFace {
  int CharacterID = 0;
  int Level = 0;
};

// The enemy list and the row's MonsterIDs are read with the same index, so both must be in the
// same order.
EnemyFace DungeonFace(const BattleManager& manager) {
  const auto stage = manager.Services().DungeonStage();
  if (!stage || stage->EnemyList.empty()) return {};
  const auto row = manager.Data().StageInfoDataStorage()->GetStageInfoData(stage->StageInfoDataID);
  // BossCharacterNumber counts from 1, so 3 means index 2. Without a row, or with a number outside
  // the enemy list, the first enemy is shown.
  const int boss = row ? row->BossCharacterNumber - 1 : 0;
  const auto index = boss >= 0 && boss < static_cast<int>(stage->EnemyList.size()) ? static_cast<std::size_t>(boss) : 0;
  EnemyFace face{.CharacterID = stage->EnemyList[index]->DataID};
  // The level comes only from the monster row. Where the index has no monster id, the face keeps
  // its character and level 0.
  if (!row || index >= BattleLogger::kSlots || index >= row->MonsterIDs.size()) return face;
  const auto monster = manager.Data().StageMonsterDataStorage()->GetStageMonsterData(row->MonsterIDs[index]);
  if (monster) face.Level = monster->Level;
  return face;
}

EnemyFace StageFace(const BattleManager& manager, int stageId, const BattleLogger::Slots& enemies) {
  const auto row = manager.Data().StageInfoDataStorage()->GetStageInfoData(stageId);
  // Without a row this is -1, which skips the boss slot and leads to the first filled one. The
  // boss slot may also be empty, with the same result.
  const int boss = row ? row->BossCharacterNumber - 1 : -1;
  Ref<BattleParticipant> face;
  if (boss >= 0 && boss < static_cast<int>(enemies.size())) face = enemies[static_cast<std::size_t>(boss)];
  if (!face) {
    const auto first = std::find_if(enemies.begin(), enemies.end(), [](const auto& enemy) { return bool(enemy); });
    if (first == enemies.end()) return {};
    face = *first;
  }
  return {.CharacterID = face->CharacterInfo->DataID(), .Level = face->CharacterInfo->Level()};
}

Ref<UserBasicInfo> Named(int level, const std::string& nickname, const std::string& profileImage) {
  return MakeRef(UserBasicInfo{.Level = level, .Nickname = nickname, .ProfileImage = profileImage});
}

Ref<UserBasicInfo> EnemyInfo(const BattleManager& manager, int stageId, const BattleLogger::Slots& enemies) {
  const StageType type = manager.Services().StageType();
  if (type == StageType::kArena) {
    const auto opponent = manager.Services().ArenaOpponent();
    return opponent ? Named(opponent->Level, opponent->Nickname, opponent->ProfileImage) : Named(0, "", "");
  }
  const EnemyFace face = type == StageType::kInstance ? DungeonFace(manager) : StageFace(manager, stageId, enemies);
  const auto row = manager.Data().CharacterDataStorage()->GetCharacterData(face.CharacterID);
  // A character without a design row still shows its level, but has no name or image. Otherwise
  // the character's id, as text, serves as the image.
  if (!row) return Named(face.Level, "", "");
  return Named(face.Level, manager.Services().CharacterName(*row), std::to_string(row->ID));
}

// Answers an empty string for a fighter that stands in none of the slots.
std::string UidOf(const BattleLogger::Slots& slots, int battleId) {
  for (const auto& participant : slots) {
    if (participant && participant->BattleID == battleId) return participant->CharacterInfo->UID();
  }
  return {};
}

// The test for 0 keeps a fighter whose MaxRage is 0 from a division by zero; its share is then 0.
float CarriedShare(int value, int greatest) { return value < 0 || greatest == 0 ? 0.0F : Ratio(value, greatest); }

}  // namespace

void BattleLogger::AddParticipant(bool isLeftSide, int index, const Ref<BattleParticipant>& participant) {
  // The test must come before the cast, which would turn -1 into a huge index. A participant
  // outside the slots is dropped silently, and a later one for the same slot replaces the earlier.
  if (index < 0 || index >= static_cast<int>(kSlots)) return;
  (isLeftSide ? LeftParticipants : RightParticipants)[static_cast<std::size_t>(index)] = participant;
}

void BattleLogger::AddManualSkillUseLog(int actualBattleFrame, int battleId) {
  ManualSkillUseActualFrameList.push_back(
      MakeRef(protocol::PlayLogGameCharacterSkillUseInfo{.Frame = actualBattleFrame, .BattleID = battleId}));
}

void BattleLogger::AnalysisBattleLog() {
  // Emptied first, so that a second run over the same events doesn't count them twice.
  DamageDealtByCharacter.clear();
  DamageTakenByCharacter.clear();
  BuffByCharacter.clear();
  std::unordered_map<int, int> summoners;
  // Follows the summoners up to the one that nobody summoned: if 7 summoned 12 and 12 summoned 15,
  // a hit by 15 counts for 7. A summon must stand in the log before the summoned one's first hit,
  // as the events are read only once, and summons must not form a ring.
  const auto fighter = [&](int battleId) {
    for (auto found = summoners.find(battleId); found != summoners.end(); found = summoners.find(battleId)) {
      battleId = found->second;
    }
    return battleId;
  };
  const auto addHit = [&](int dealer, int victim, double damage) {
    // Each hit is truncated by itself, so fractions don't add up: two hits of 10.9 give 20, not
    // 21.
    DamageDealtByCharacter[fighter(dealer)] += Truncate(damage);
    DamageTakenByCharacter[fighter(victim)] += Truncate(damage);
  };
  for (const BattleLog& event : battleLogs) {
    const int other = Truncate(event.Value1);
    switch (event.Type) {
      case BattleLog::EventType::SummonCharacter: summoners.emplace(other, event.OwnerID); break;
      case BattleLog::EventType::Attack:
      case BattleLog::EventType::AttackCri: addHit(event.OwnerID, other, event.Value5); break;
      // In damage and healing over time the event's owner is the one who receives it and Value1
      // names the source, so the ids change places compared with direct hits and heals.
      case BattleLog::EventType::AttackDoT: addHit(other, event.OwnerID, event.Value5); break;
      case BattleLog::EventType::Heal: BuffByCharacter[fighter(event.OwnerID)] += Truncate(event.Value5); break;
      case BattleLog::EventType::HealHoT: BuffByCharacter[fighter(other)] += Truncate(event.Value5); break;
      default: break;
    }
  }
  MaxDamageDealt = Greatest(DamageDealtByCharacter);
  MaxDamageTaken = Greatest(DamageTakenByCharacter);
  MaxBuffDone = Greatest(BuffByCharacter);
}

void BattleLogger::UpdatePlayLogInfo(BattleManager& manager, protocol::PlayLogInfo& playLog, bool isLeftSideWin,
                                     int leftLevel, const std::string& leftNickname,
                                     const std::string& leftProfileImageName) {
  // Must come first: it makes the Player and Enemy objects that are filled below, and sets
  // IsLeftSideWin, which CarryStates() reads.
  WriteOutcome(manager, playLog, isLeftSideWin);
  BattleServices& services = manager.Services();
  if (services.StageType() == StageType::kInstance) CarryStates(manager);

  playLog.Player->BasicInfo = Named(leftLevel, leftNickname, leftProfileImageName);
  for (const auto& log : playLog.Player->GameCharacterLogInfoList) {
    protocol::GameCharacterInfo& character = *log->GameCharacter;
    const int syncLevel = services.SyncLevel(character.UID);
    // A sync level of 0 or less means none, and the character's own level stands in for it.
    character.SyncLevel = syncLevel > 0 ? syncLevel : character.Level;
  }
  // Outside arena and instance dungeon the enemy is looked up by playLog.Stage, which the caller
  // must have set.
  playLog.Enemy->BasicInfo = EnemyInfo(manager, playLog.Stage, RightParticipants);
  playLog.SkillUseList = ManualSkillUseActualFrameList;
  playLog.LogicVersion = services.ClientVersion();
  playLog.BundleVersion = services.BundleVersion();
}

// Asks nothing of the services: carried states, sync levels, used skills and versions are left as
// they are.
void BattleLogger::TestUpdatePlayLogInfo(BattleManager& manager, protocol::PlayLogInfo& playLog, bool isLeftSideWin,
                                         int leftLevel, const std::string& leftNickname,
                                         const std::string& leftProfileImageName) {
  WriteOutcome(manager, playLog, isLeftSideWin);
  playLog.Player->BasicInfo = Named(leftLevel, leftNickname, leftProfileImageName);
  playLog.Enemy->BasicInfo = Named(0, "right side for tests", "");
}

// Writes the figures of both sides' characters and the winner.
void BattleLogger::WriteOutcome(BattleManager& manager, protocol::PlayLogInfo& playLog, bool isLeftSideWin) {
  AnalysisBattleLog();
  RemainHPByCharacter.clear();
  for (const BattleCharacter* character : manager.TotalCharacters) {
    RemainHPByCharacter[character->BattleID] = character->CurrentHP();
  }
  playLog.Player = MakeUserInfo(LeftParticipants);
  playLog.Enemy = MakeUserInfo(RightParticipants);

  const auto& fighters = playLog.Player->GameCharacterLogInfoList;
  // Only fighters in the left slots count here, not those they summoned. If all of them are down,
  // or the slots are empty, a reported win becomes a defeat.
  const bool anybodyLeft = std::any_of(fighters.begin(), fighters.end(), [](const auto& log) { return !log->IsDead; });
  IsLeftSideWin = playLog.IsPlayerWin = isLeftSideWin && anybodyLeft;
  // Keeps the manager's winner in agreement with the play log.
  if (isLeftSideWin && !anybodyLeft) manager.WinSide = 2;
}

// The player's characters go into the dungeon's next stage as they are. Beaten enemies are gone; after a defeat they
// keep their damage.
void BattleLogger::CarryStates(const BattleManager& manager) const {
  List<Ref<InstanceCharacterPlayInfo>> carried;
  List<Ref<InstanceCharacterPlayInfo>> beaten;
  for (const BattleCharacter* character : manager.TotalCharacters) {
    if (character->Side != 1 && character->Side != 2) continue;
    const bool isLeft = character->Side == 1;
    // IsDead goes by the state here, while the play log goes by HP. As the character is const,
    // MaxHP() is the reading that leaves the value kept by the rules untouched.
    auto state = MakeRef(InstanceCharacterPlayInfo{
        .UID = UidOf(isLeft ? LeftParticipants : RightParticipants, character->BattleID),
        .RemianHP = CarriedShare(character->CurrentHP(), character->MaxHP()),
        .SkillGuage = CarriedShare(character->CurrentRage(), character->MaxRage),
        .IsDead = character->IsDead(),
    });
    (isLeft || !IsLeftSideWin ? carried : beaten).push_back(std::move(state));
  }
  manager.Services().KeepCarriedStates(carried);
  // This is the corrected result: when the left side won but has nobody left, the enemies are
  // carried on with their damage instead of being dropped.
  if (IsLeftSideWin) manager.Services().DropCarriedStates(beaten);
}

Ref<PlayLogUserInfo> BattleLogger::MakeUserInfo(const Slots& participants) const {
  auto user = MakeRef<PlayLogUserInfo>();
  for (std::size_t slot = 0; slot < participants.size(); ++slot) {
    const auto& participant = participants[slot];
    if (!participant) continue;
    const int battleId = participant->BattleID;
    // A participant that is not among the manager's characters has no entry, so it counts as dead
    // with 0 HP.
    const std::int64_t hp = Of(RemainHPByCharacter, battleId);
    // Position is the slot itself, so gaps survive: fighters in slots 0 and 3 make two entries
    // with positions 0 and 3.
    user->Deck.push_back(MakeRef(protocol::DeckGameCharacterInfo{.Position = static_cast<std::int32_t>(slot),
                                                                 .UID = participant->CharacterInfo->UID()}));
    user->GameCharacterLogInfoList.push_back(MakeRef(protocol::PlayLogGameCharacterInfo{
        .GameCharacter = participant->CharacterInfo->GameCharacterInfo,
        .DamageDealt = Shown(Of(DamageDealtByCharacter, battleId)),
        .DamageTaken = Shown(Of(DamageTakenByCharacter, battleId)),
        .Buff = Shown(Of(BuffByCharacter, battleId)),
        .RemainHP = hp > 0 ? Shown(hp) : 0,
        .IsDead = hp <= 0,
    }));
    // The equipment of all fighters of a side goes into one list; items without equipment data are
    // passed over.
    for (const auto& item : participant->EquipItemInfos) {
      if (item->Equipment) user->EquipmentList.push_back(item->Equipment);
    }
  }
  return user;
}

}  // namespace game::battle
