#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

#include "battle/BattleLog.h"
#include "battle/BattleParticipant.h"
#include "core/List.h"
#include "core/Ref.h"
#include "protocol/battle/PlayLog.h"

namespace game::battle {

class BattleManager;

// Records one battle. Viewers replay its events; afterwards they become the statistics and the play log. Screens keep
// the logger longer than the battle lasts.
class BattleLogger {
 public:
  static constexpr std::size_t kSlots = 5;
  using Slots = std::array<Ref<BattleParticipant>, kSlots>;  // empty slots are empty

  Slots LeftParticipants;
  Slots RightParticipants;
  std::vector<BattleLog> battleLogs;
  int lastCheckIndex = 0;  // up to here a viewer has read; it may drop what it has read and set this back to 0
  List<Ref<protocol::PlayLogGameCharacterSkillUseInfo>> ManualSkillUseActualFrameList;

  bool IsLeftSideWin = false;

  // By battle id; a summon's numbers count for its summoner. Filled by AnalysisBattleLog.
  using Totals = std::unordered_map<int, std::int64_t>;
  Totals DamageDealtByCharacter;
  Totals DamageTakenByCharacter;
  Totals BuffByCharacter;      // healing
  Totals RemainHPByCharacter;  // each character's own; filled by WriteOutcome()
  std::int64_t MaxDamageDealt = 0;
  std::int64_t MaxDamageTaken = 0;
  std::int64_t MaxBuffDone = 0;

  void NewEvent(const BattleLog& event) { battleLogs.push_back(event); }
  void AddParticipant(bool isLeftSide, int index, const Ref<BattleParticipant>& participant);
  void AddManualSkillUseLog(int actualBattleFrame, int battleId);

  void AnalysisBattleLog();
  // Fills in the outcome. A left side whose participants are all dead has lost, even when its last summon won.
  void UpdatePlayLogInfo(BattleManager& manager, protocol::PlayLogInfo& playLog, bool isLeftSideWin, int leftLevel,
                         const std::string& leftNickname, const std::string& leftProfileImageName);
  // The same for the battle test bench, whose battles have no stage, no opponent and no server.
  void TestUpdatePlayLogInfo(BattleManager& manager, protocol::PlayLogInfo& playLog, bool isLeftSideWin, int leftLevel,
                             const std::string& leftNickname, const std::string& leftProfileImageName);

 private:
  void WriteOutcome(BattleManager& manager, protocol::PlayLogInfo& playLog, bool isLeftSideWin);
  void CarryStates(const BattleManager& manager) const;
  Ref<protocol::PlayLogUserInfo> MakeUserInfo(const Slots& participants) const;
};

}  // namespace game::battle
