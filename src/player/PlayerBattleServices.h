#pragma once

#include <functional>
#include <string>

#include "battle/BattleServices.h"

namespace game {

// What the battles that the player fights ask of the rest of the game.
class PlayerBattleServices : public battle::BattleServices {
 public:
  // Known above the player's state; app/ fills them in.
  std::function<std::string(const CharacterData&)> NameOfCharacter;
  std::function<std::string()> VersionOfClient;
  std::function<std::string()> VersionOfBundles;

  game::StageType StageType() const override;
  Row<StageInfoData> StageInfo() const override;
  int CurrentPartyStageIndex() const override;
  BuffAmounts FacilityBuffs(const List<Ref<protocol::FacilityInfo>>& facilities, JobType job) const override;
  int SyncLevel(std::string_view uid) const override;
  List<std::pair<int, Row<StageMonsterData>>> DungeonEnemies() const override;
  Ref<protocol::InstanceStageInfo> DungeonStage() const override;
  Ref<protocol::InstanceCharacterPlayInfo> CarriedState(std::string_view uid) const override;
  void KeepCarriedStates(const List<Ref<protocol::InstanceCharacterPlayInfo>>& states) override;
  void DropCarriedStates(const List<Ref<protocol::InstanceCharacterPlayInfo>>& states) override;
  BuffAmounts DungeonItemBuffs(const CharacterData& character, int line) const override;
  Ref<protocol::UserBasicInfo> ArenaOpponent() const override;
  std::string CharacterName(const CharacterData& character) const override;
  std::string ClientVersion() const override;
  std::string BundleVersion() const override;
};

// The services of the running game.
PlayerBattleServices& BattleServicesOfPlayer();

}  // namespace game
