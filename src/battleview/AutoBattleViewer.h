#pragma once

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

  // Begins the idle battle, or continues it where it was hidden.
  void ShowAutoBattle();
  void HideAutoBattle();
  // Ends the idle battle; call it before any other battle begins.
  void CleanUp();
  void ActiveCombatText(bool active) { m_stage->Options.ShowsNumbers = active; }

  std::function<engine::Vec2()> RewardBoxPos;  // the place to which the drops fly

  BattleStage& Stage() const { return *m_stage; }
  bool IsInitialized() const { return m_initialized; }
  const List<int>& ActivatedEnemies() const { return m_activatedEnemies; }
  const OrderedMap<int, int>& UsedSpawnPoints() const { return m_usedSpawnPoints; }
  // Lets an enemy come in at this place, or at a free one. Nothing happens when all places are taken.
  void CreateAutoBattleEnemyCharacter(int spawnPoint = -1);

 private:
  void StartAutoBattle();
  bool CreateParty() const;
  int FreeSpawnPoint() const;
  void OnLeaving(int battleId, const CharacterInstance& view);
  engine::Task Forget(int battleId, float seconds);

  engine::Weak<BattleStage> m_stage;
  bool m_initialized = false;
  List<int> m_activatedEnemies;            // battle ids of the enemies that count against the limit
  OrderedMap<int, int> m_usedSpawnPoints;  // by battle id
};

// The scene's viewer of the idle battle, made when it is first asked for.
AutoBattleViewer& AutoBattles();

}  // namespace game
