#pragma once

#include "battle/BattleManager.h"
#include "battle/BattleServices.h"
#include "tools/battle_bench/SampleDraws.h"

namespace game::battle {

// One of endlessly many different battles: parties, levels, equipment, bonuses and the kind of content all follow from
// its number alone.
class SampleBattle : private BattleServices {
 public:
  SampleBattle(const LogicDataManager& data, int number);

  // Call it once, after the manager's settings are made.
  void Begin();
  // Instead: five against five who cannot fall, for the whole time of a battle.
  void BeginFullFight();
  BattleManager& Manager() { return m_manager; }
  // The idle battle never ends; it is left after so many frames.
  bool IsOver() const { return m_manager.IsAutoBattleManager && m_manager.Frame >= 3000; }
  // The record of the finished battle, without which a result would not be complete.
  protocol::PlayLogInfo PlayLog();

 private:
  enum class Content { kArena, kStage, kDungeon, kGuildHunt, kIdle };

  SideBonuses Bonuses();
  void BeginIdleBattle();

  game::StageType StageType() const override;
  Row<StageInfoData> StageInfo() const override;
  int CurrentPartyStageIndex() const override { return m_partyIndex; }
  BuffAmounts FacilityBuffs(const List<Ref<protocol::FacilityInfo>>& facilities, JobType job) const override;
  List<std::pair<int, Row<StageMonsterData>>> DungeonEnemies() const override;
  Ref<protocol::InstanceStageInfo> DungeonStage() const override;
  Ref<protocol::InstanceCharacterPlayInfo> CarriedState(std::string_view uid) const override;
  BuffAmounts DungeonItemBuffs(const CharacterData& character, int line) const override;

  const LogicDataManager& m_data;
  SampleDraws m_draws;
  Content m_content;
  int m_stageId = 0;
  int m_partyIndex = 0;
  BattleManager m_manager;
};

}  // namespace game::battle
