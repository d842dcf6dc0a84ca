#pragma once

#include "battle/BattleManager.h"
#include "battle/BattleServices.h"
#include "protocol/battle/PlayLog.h"
#include "tools/battle_bench/SampleDraws.h"

namespace game::battle {

// A battle that the game plays, with what its server knows and what the player's client reports. All follows from the
// number.
class RecordedBattle : private BattleServices {
 public:
  RecordedBattle(const LogicDataManager& data, protocol::PlayType type, int stageId, int number);

  protocol::ValidationLogInfo Play();

 private:
  // A party, and the server's record of it.
  BattleSide Party(const Ref<protocol::PlayLogUserInfo>& recorded);
  void Fight(BattleManager& manager);
  bool IsArena() const { return m_server->Type == protocol::PlayType::Arena; }

  game::StageType StageType() const override { return static_cast<game::StageType>(m_server->Type); }
  Row<StageInfoData> StageInfo() const override;
  int CurrentPartyStageIndex() const override { return m_server->TypeID; }
  BuffAmounts FacilityBuffs(const List<Ref<protocol::FacilityInfo>>& facilities, JobType job) const override;
  List<std::pair<int, Row<StageMonsterData>>> DungeonEnemies() const override;
  std::string ClientVersion() const override { return "1.4.0"; }
  std::string BundleVersion() const override { return "120"; }

  const LogicDataManager& m_data;
  SampleDraws m_draws;
  Ref<protocol::PlayLogInfo> m_server;
};

}  // namespace game::battle
