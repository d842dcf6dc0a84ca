/*
 * Answers what a battle asks through the BattleServices interface by passing each question on to
 * the manager that holds the answer. Nothing is cached here, so a battle sees the managers' state
 * at the moment of the call. The states that characters carry through an instance dungeon are
 * read, kept and dropped through the same manager. Names and versions come from callbacks that
 * have to be set from outside.
 */
#include "player/PlayerBattleServices.h"

#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/StageManager.h"

namespace game {

PlayerBattleServices& BattleServicesOfPlayer() {
  // Created at the first call and shared from then on, so callbacks set on this object hold for
  // every later caller.
  static PlayerBattleServices services;
  return services;
}

StageType PlayerBattleServices::StageType() const { return Stage().StageType; }
Row<StageInfoData> PlayerBattleServices::StageInfo() const { return Stage().StageInfoData; }
int PlayerBattleServices::CurrentPartyStageIndex() const { return Stage().CurrentPartyStageIndex; }

BuffAmounts PlayerBattleServices::FacilityBuffs(const List<Ref<protocol::FacilityInfo>>& facilities,
                                                JobType job) const {
  return ClientDataManager::GetFacilityBuffDict(facilities, job);
}

int PlayerBattleServices::SyncLevel(std::string_view uid) const {
  const auto character = Player().GetCharacterInfo(uid);
  // 0 stands both for an unknown character and for one whose level is not synchronized.
  return character && character->IsLevelSyncCharacter ? character->Level() : 0;
}

List<std::pair<int, Row<StageMonsterData>>> PlayerBattleServices::DungeonEnemies() const {
  List<std::pair<int, Row<StageMonsterData>>> enemies;
  for (const auto& [slot, monster] : InstanceDungeonManager::Instance()->StageMonsterDatas) {
    // The slot travels with its row, because the place in the list need not match it.
    enemies.emplace_back(slot, monster.Get());
  }
  return enemies;
}

Ref<protocol::InstanceStageInfo> PlayerBattleServices::DungeonStage() const {
  return InstanceDungeonManager::Instance()->InstanceStageInfo;
}

Ref<protocol::InstanceCharacterPlayInfo> PlayerBattleServices::CarriedState(std::string_view uid) const {
  return InstanceDungeonManager::Instance()->GetCharacterPlayInfo(uid);
}

void PlayerBattleServices::KeepCarriedStates(const List<Ref<protocol::InstanceCharacterPlayInfo>>& states) {
  InstanceDungeonManager::Instance()->SetInstanceCharacterPlayInfo(states);
}

void PlayerBattleServices::DropCarriedStates(const List<Ref<protocol::InstanceCharacterPlayInfo>>& states) {
  InstanceDungeonManager::Instance()->RemoveInstanceCharacterPlayInfo(states);
}

BuffAmounts PlayerBattleServices::DungeonItemBuffs(const CharacterData& character, int line) const {
  return Model().DungeonItemBuffs(character, line);
}

Ref<protocol::UserBasicInfo> PlayerBattleServices::ArenaOpponent() const {
  return ArenaManager::Instance()->OpponentBasicInfo();
}

std::string PlayerBattleServices::CharacterName(const CharacterData& character) const {
  // Calling an empty std::function throws, so an unset callback gives an empty text instead. The
  // two versions below do the same.
  return NameOfCharacter ? NameOfCharacter(character) : std::string();
}
std::string PlayerBattleServices::ClientVersion() const { return VersionOfClient ? VersionOfClient() : std::string(); }
std::string PlayerBattleServices::BundleVersion() const {
  return VersionOfBundles ? VersionOfBundles() : std::string();
}

}  // namespace game
