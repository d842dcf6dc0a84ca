#pragma once

#include <array>
#include <functional>

#include "battleview/BattleStage.h"
#include "core/List.h"
#include "core/OrderedMap.h"
#include "engine/Component.h"

namespace game {

// The fight behind the campaign screen, without an end and without a result: the campaign's party stands in the middle,
// and the monsters of the chapter keep running in from both sides. What they leave behind flies into the box of idle
// rewards; what is in there only the server knows. There is one in the scene:
//
//   AutoBattles().ShowAutoBattle();
class AutoBattleViewer : public engine::Component {
 public:
  static constexpr int kSpawnPoints = 6;

  void OnCreate() override;
  void OnFixedUpdate() override;

  // Begins a battle, or goes on where it was hidden.
  void ShowAutoBattle();
  void HideAutoBattle();
  // Before any other battle; the next one begins anew.
  void CleanUp();
  void ActiveCombatText(bool active) { m_stage->Options.ShowsNumbers = active; }

  std::function<engine::Vec2()> RewardBoxPos;  // where the drops fly to

  BattleStage& Stage() const { return *m_stage; }
  bool IsInitialized() const { return m_initialized; }
  const List<int>& ActivatedEnemies() const { return m_activatedEnemies; }
  const OrderedMap<int, int>& UsedSpawnPoints() const { return m_usedSpawnPoints; }
  // At this place of arrival, or at a free one: then nothing happens when all are taken.
  void CreateAutoBattleEnemyCharacter(int spawnPoint = -1);

 private:
  void StartAutoBattle();
  bool CreateParty() const;
  int FreeSpawnPoint() const;
  void OnLeaving(int battleId, const CharacterInstance& view);
  engine::Task Forget(int battleId, float seconds);

  engine::Weak<BattleStage> m_stage;
  bool m_initialized = false;
  List<int> m_activatedEnemies;            // by battle id, those that count against the most there may be
  OrderedMap<int, int> m_usedSpawnPoints;  // by battle id
};

// That of the scene, made on first use.
AutoBattleViewer& AutoBattles();

}  // namespace game
