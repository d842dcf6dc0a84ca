#pragma once

#include <functional>

#include "battle/BattleParticipant.h"
#include "battleview/BattleStage.h"
#include "core/Ref.h"
#include "engine/Component.h"
#include "engine/controls/Image.h"
#include "protocol/core/Records.h"

namespace game {

// The player's battles against a stage, from the first step to the reward. There is one in the scene:
//
//   BattleViewer& viewer = Battles();
//   viewer.LeftSideParticipants = ...;
//   if (viewer.CanStart()) Api().SendChapterStartReqeust(deck, [](int seed) { Battles().StartBattle(seed, bonuses); });
class BattleViewer : public engine::Component {
 public:
  static constexpr float kCheerSeconds = 1;  // seconds for which the winners cheer

  void Bind(engine::Binder& b) override;
  void OnCreate() override;

  // The player's party by slot. The party screen fills it; the stage brings the other side itself.
  battle::BattleParticipants LeftSideParticipants;
  battle::BattleParticipants RightSideParticipants;
  // False for a battle that no server knows of; its result is shown all the same.
  bool IsReported = true;

  BattleStage& Stage() const { return *m_stage; }
  battle::BattleManager& Manager() const { return m_stage->Manager(); }

  // Tells the player when the party is empty.
  bool CanStart() const;
  // Open the battle's screen first, since its buttons get their characters here.
  void StartBattle(int seed, const battle::SideBonuses& left, bool withMaxHP = true);
  // Ends the battle and gives all views back; without force only when it has been decided.
  void CleanUp(bool force);

  // --- The two halves of StartBattle, for whoever ends its battles in another way
  // Starts the music and takes over the device's options.
  void PrepareScene() const;
  // Shows a battle. The task that `afterwards` makes runs when it is decided, and CleanUp() stops it.
  void Play(int seed, const battle::BattleSetUp& setUp, std::function<engine::Task()> afterwards);

 private:
  void ShowGround() const;
  void BindStatusButtons(const battle::BattleParticipants& party) const;
  engine::Task FinishAfterAWhile();
  void Finish();
  void ShowResult(const Ref<protocol::RewardResultInfo>& reward);

  engine::Weak<BattleStage> m_stage;
  engine::Weak<engine::Node> m_ground;
  engine::Weak<engine::Image> m_background;
  engine::TaskHandle m_finish;
};

// The scene's viewer of battles, made when it is first asked for.
BattleViewer& Battles();

}  // namespace game
