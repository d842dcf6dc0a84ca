#pragma once

#include <string>

#include "battle/BattleManager.h"
#include "battle/BattleServices.h"
#include "protocol/battle/PlayLog.h"

namespace game::battle {

// A battle that nobody watches, set up from the play log that the server keeps at its start. It writes into the records
// of the logs that it is given, and the log that it returns is what a client would report.
class PlayLogBattle : private BattleServices {
 public:
  // Throws DataError for a stage that these design tables do not have.
  PlayLogBattle(const LogicDataManager& data, const protocol::PlayLogInfo& server);

  // The party wears what the server knows of, and uses its manual skills by itself.
  protocol::PlayLogInfo Fight();
  // Fights a reported battle again, with the equipment and the manual skills that only the report knows.
  protocol::PlayLogInfo Rerun(const protocol::PlayLogInfo& report);

  // Both sides as a finished log records them, for whoever runs the battle himself. No stage is asked for its monsters.
  static BattleSetUp SetUpOf(const LogicDataManager& data, const protocol::PlayLogInfo& log);

  // What had to be left out because these design tables do not know it. Empty: nothing.
  const std::string& LeftOut() const { return m_leftOut; }

 private:
  protocol::PlayLogInfo Run(BattleManager& manager, const Ref<protocol::PlayLogUserInfo>& equipped);
  BattleSide SideOf(const Ref<protocol::PlayLogUserInfo>& recorded, const Ref<protocol::PlayLogUserInfo>& equipped);
  List<Ref<protocol::ItemInfo>> EquipmentOf(const std::string& characterUid,
                                            const List<Ref<protocol::EquipmentInfo>>& equipment);
  void LeaveOut(const std::string& what);
  bool IsArena() const { return m_server.Type == protocol::PlayType::Arena; }

  game::StageType StageType() const override { return static_cast<game::StageType>(m_server.Type); }
  Row<StageInfoData> StageInfo() const override { return m_stage; }
  int CurrentPartyStageIndex() const override;
  BuffAmounts FacilityBuffs(const List<Ref<protocol::FacilityInfo>>& facilities, JobType job) const override;

  const LogicDataManager& m_data;
  const protocol::PlayLogInfo& m_server;
  Row<StageInfoData> m_stage;
  std::string m_leftOut;
};

}  // namespace game::battle
