#pragma once

#include <string>

#include "battle/BattleManager.h"
#include "battle/BattleServices.h"
#include "protocol/battle/PlayLog.h"

namespace game {

// A reported battle, fought again: as the server recorded it, with the equipment and the manual skills that only the
// player's report knows. It works on the records of both logs.
class Rerun : private battle::BattleServices {
 public:
  // Throws DataError for a stage that these design tables do not have.
  Rerun(const LogicDataManager& data, const protocol::ValidationLogInfo& battle);

  protocol::PlayLogInfo Fight();
  // What had to be left out because these design tables do not know it. Empty: nothing.
  const std::string& LeftOut() const { return m_leftOut; }

 private:
  battle::BattleSide SideOf(const Ref<protocol::PlayLogUserInfo>& recorded,
                            const Ref<protocol::PlayLogUserInfo>& equipped);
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
  const protocol::PlayLogInfo& m_user;
  Row<StageInfoData> m_stage;
  std::string m_leftOut;
};

}  // namespace game
