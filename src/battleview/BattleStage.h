#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "battle/BattleManager.h"
#include "battleview/CameraShake.h"
#include "battleview/CharacterInstance.h"
#include "battleview/FlyingTexts.h"
#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Row.h"
#include "engine/Component.h"

namespace game {

namespace battle {
class ProjectileCharacter;
}

// What a spectator sees of a battle. The battle itself knows nothing of it.
struct BattleStageOptions {
  bool ShowsNumbers = true;  // damage, healing, the names of buffs
  bool ShowsBars = true;     // HP and rage
  bool ShowsBuffs = true;    // their icons
  bool ShowsCutIns = true;   // of the player's manual skills
  bool Shakes = true;
  bool TrimsLog = false;  // drops events that were shown, for a battle without end
};

// Draws one running battle: steps it by a frame in each fixed step, gives every character a view, copies them into the
// views in each frame that is drawn, and shows what the battle's log tells. It reads the battle and never changes it.
//
// Whoever shows a battle sets it up, starts it, and hears of its end:
//   m_stage->Manager().Initialize(); ...
//   m_stage->Begin();
class BattleStage : public engine::Component {
 public:
  static constexpr float kFadeSeconds = 0.5f;

  void Read(engine::Attributes& in) override;  // box="-300 -300 300 300": nobody leaves it
  void Bind(engine::Binder& b) override;
  void OnCreate() override;
  void OnFixedUpdate() override;
  void OnUpdate(float seconds) override;
  void OnHide() override;

  battle::BattleManager& Manager() const { return *m_manager; }
  BattleStageOptions Options;
  List<CameraShakeTemplate> CameraShakeTemplates{{0.2f, 6, 20}, {0.35f, 12, 25}, {0.6f, 20, 30}};
  std::function<void()> OnFinished;                 // the battle is decided; its last poses are still shown
  std::function<void(int battleId)> OnManualSkill;  // the cut-in of a player's character is due
  // The damage that a boss has taken so far, and how many stacks its passive has counted for it.
  std::function<void(double totalDamage, int stack)> OnBossDamage;
  // Called when a character begins to fade away.
  std::function<void(int battleId, const CharacterInstance& view)> OnLeaving;

  void Begin() { m_started = true; }
  bool IsStarted() const { return m_started; }
  // Hides all characters and stops the battle until it goes on.
  void SetPaused(bool isPaused);
  // Gives all views back and resets the battle.
  void CleanUp();

  Checked<CharacterInstance> ViewOf(int battleId) const;

 private:
  using Event = battle::BattleLog;

  void Freeze(bool frozen);  // stops sounds and effects during a cut-in

  // --- Characters (BattleStage.cpp)
  void ShowNewCharacters();
  void RemoveCharacters();
  void SpreadFighters(float seconds);
  engine::Vec2 AsideOfThrower(const battle::BattleCharacter& character) const;
  void LeadToTarget(const battle::ProjectileCharacter& thrown, CharacterInstance& view) const;
  void Mirror(const battle::BattleCharacter& character, CharacterInstance& view);
  void MirrorSkillPose(const battle::BattleCharacter& character, CharacterInstance& view) const;
  void MirrorState(const battle::BattleCharacter& character, CharacterInstance& view) const;
  static void PlaySkill(const battle::BattleCharacter& character, CharacterInstance& view);
  static float AnimationSpeed(const battle::BattleCharacter& character, const CharacterInstance& view);
  void ShowOutcome();

  // --- What the log tells (BattleStageEvents.cpp)
  void PresentEvents();
  void Present(const Event& event);
  void ShowNumber(EffectType type, const CharacterInstance& view, const Event& event);
  std::vector<engine::Rect> LifeBars() const;
  void OnAttack(const Event& event, CharacterInstance& view);
  void OnAvoid(const Event& event, CharacterInstance& view);
  void OnDamageOverTime(const Event& event, CharacterInstance& view);
  void OnHeal(const Event& event, CharacterInstance& view);
  void OnHealOverTime(const Event& event, CharacterInstance& view);
  void OnCreateEffect(const Event& event, CharacterInstance& view);
  void OnAddBuff(const Event& event, CharacterInstance& view);
  void OnRemoveBuff(const Event& event, CharacterInstance& view);
  void OnUseManualSkill(const Event& event) const;
  void OnShakeCamera(int number);

  std::unique_ptr<battle::BattleManager> m_manager;
  engine::Rect m_box{{-300, -300}, {300, 300}};
  OrderedMap<int, engine::Weak<CharacterInstance>> m_views;  // by battle id
  bool m_started = false;
  FlyingTexts m_texts;
  engine::TaskHandle m_shake;
  engine::Weak<engine::Node> m_battleTransform;
  engine::Weak<engine::Node> m_darkObject;
};

}  // namespace game
