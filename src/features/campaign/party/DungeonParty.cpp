/*
 * Supplies the party screen and the battle with the state that a dungeon run carries from fight to
 * fight. Enemies and their deaths, the members' health and rage, and recruits' equipment are read
 * from Dungeon(). Party::ToParticipants calls ApplyDungeonState for each member, while the power
 * functions compare the party with and without the run's bonuses.
 */
#include "features/campaign/party/DungeonParty.h"

#include "core/Format.h"
#include "gamedata/Data.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "player/InstanceDungeonManager.h"

namespace game {

bool IsDungeonStage() { return Stage().StageType == StageType::kInstance; }

OrderedMap<int, Ref<StageMonsterData>> LivingDungeonEnemies() {
  const protocol::InstanceStageInfo& battle = *Dungeon().InstanceStageInfo;
  const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(battle.StageInfoDataID);
  OrderedMap<int, Ref<StageMonsterData>> enemies;
  // The slot advances past skipped enemies too, so the survivors keep their places: with 0 and 2
  // dead out of five, the keys are 1, 3 and 4.
  for (std::size_t slot = 0; slot < battle.EnemyList.size(); ++slot) {
    const protocol::InstanceCharacterInfo& enemy = *battle.EnemyList[slot];
    if (Dungeon().IsDeadCharacter(enemy.UID)) continue;
    const auto monster = InstanceDungeonManager::CreateInstanceCampCharacter(stage, enemy).second;
    if (!monster) continue;
    // Gives the monster the UID of the run's enemy, the same one by which the dead are looked up
    // above.
    monster->UID = enemy.UID;
    enemies.Add(static_cast<int>(slot), monster);
  }
  return enemies;
}

void ApplyDungeonState(battle::BattleParticipant& participant) {
  const std::string& uid = participant.CharacterInfo->UID();
  const auto state = Dungeon().StartStateOf(Dungeon().GetCharacterPlayInfo(uid));
  participant.StartHPRatio = state.RemianHP;
  participant.StartRageRatio = state.SkillGuage;
  const CampCharacter* recruit = Dungeon().GetInstanceCampCharacterInfos(uid);
  // Replaces the equipment that the caller has already filled in, so this function must run after
  // that step. For a character who is no recruit the caller's equipment stays.
  if (recruit) participant.EquipItemInfos = InstanceDungeonManager::GetInstanceCampCharacterItemInfos(*recruit);
}

float DungeonPowerOf(const Party& party) {
  float power = 0;
  for (int slot = 0; slot < Party::kSize; ++slot) {
    if (party.At(slot)) power += party.At(slot)->CalculateInstanceDungeonCombatPower(slot);
  }
  return power;
}

// A recruit's base power is rounded, so the two powers may differ by less than the text can show.
std::string DungeonBonusText(float dungeonPower, float basePower) {
  constexpr float kLeastPercent = 0.05F;
  // The share is taken of the dungeon power, not of the base: 1000 against 875 gives 125 / 1000,
  // or 12.5. The test also avoids a division by zero.
  const float percent = dungeonPower > 0 ? (dungeonPower - basePower) / dungeonPower * 100 : 0;
  // With one decimal, less than 0.05 would be shown as +0.0%. A negative difference gives no text
  // either.
  return percent < kLeastPercent ? std::string() : Format("+{0:F1}%", percent);
}

}  // namespace game
