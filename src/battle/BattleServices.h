#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "core/List.h"
#include "core/Ref.h"
#include "core/Row.h"
#include "gamedata/Enums.h"
#include "model/ModelServices.h"

namespace protocol {
struct FacilityInfo;
struct InstanceCharacterPlayInfo;
struct InstanceStageInfo;
struct UserBasicInfo;
}  // namespace protocol

namespace game {
struct CharacterData;
struct StageInfoData;
struct StageMonsterData;
}  // namespace game

namespace game::battle {

// What a battle asks of the rest of the game. A battle without a stage, a dungeon or an arena needs none of it, so
// everything answers "nothing" by default.
class BattleServices {
 public:
  virtual ~BattleServices() = default;

  virtual game::StageType StageType() const { return game::StageType::kNone; }
  virtual Row<StageInfoData> StageInfo() const { return {}; }
  virtual int CurrentPartyStageIndex() const { return 0; }

  virtual BuffAmounts FacilityBuffs(const List<Ref<protocol::FacilityInfo>>&, JobType) const { return {}; }
  // The level at which the player's own character of this UID plays, or 0 when it is not level-synced.
  virtual int SyncLevel(std::string_view /*uid*/) const { return 0; }

  // The dungeon run: its enemies by slot, what its characters carry from stage to stage, and its items' buffs for a
  // character that stands in front (line 1), behind (2) or nowhere (0).
  virtual List<std::pair<int, Row<StageMonsterData>>> DungeonEnemies() const { return {}; }
  virtual Ref<protocol::InstanceStageInfo> DungeonStage() const { return {}; }
  virtual Ref<protocol::InstanceCharacterPlayInfo> CarriedState(std::string_view /*uid*/) const { return {}; }
  virtual void KeepCarriedStates(const List<Ref<protocol::InstanceCharacterPlayInfo>>&) {}
  virtual void DropCarriedStates(const List<Ref<protocol::InstanceCharacterPlayInfo>>&) {}
  virtual BuffAmounts DungeonItemBuffs(const CharacterData&, int /*line*/) const { return {}; }

  // The opponent that the play log of an arena battle names.
  virtual Ref<protocol::UserBasicInfo> ArenaOpponent() const { return {}; }
  virtual std::string CharacterName(const CharacterData&) const { return {}; }
  virtual std::string ClientVersion() const { return {}; }
  virtual std::string BundleVersion() const { return {}; }
};

}  // namespace game::battle
