#pragma once

#include <array>
#include <deque>
#include <map>
#include <optional>
#include <vector>

#include "battle/BattleCharacter.h"
#include "battle/BattleLogger.h"
#include "battle/BattleMath.h"
#include "battle/BattleParticipant.h"
#include "battle/BattleServices.h"
#include "core/List.h"
#include "core/Random.h"
#include "core/Ref.h"
#include "protocol/growth/Facility.h"

namespace game {
struct GameConstantsData;
class LogicDataManager;
class TempCharacterInfo;
}  // namespace game

namespace game::battle {

enum class BattleManagerState {
  BeforeBattle = 0,
  Enter = 1,  // the characters run in
  Battle = 2,
  Cutscene = 3,       // paused by a manual skill's cut-in
  CharacterShow = 4,  // paused by its ready pose
  AfterBattle = 5,
};

// What all characters of a side gain. The synergy of a battle between parties is worked out by InitializeBattle.
struct SideBonuses {
  BuffAmounts Encyclopedia;
  List<Ref<protocol::FacilityInfo>> Facilities;
  BuffAmounts Synergy;
};

struct BattleSide {
  BattleParticipants Participants;
  SideBonuses Bonuses;
  bool RunStart = true;  // runs in from outside
};

struct BattleSetUp {
  BattleSide Left;
  BattleSide Right;  // on a stage its monsters take the place of the participants
  // Of the left side, by slot; the right side stands mirrored. Like the box below, the same wherever the battle counts.
  List<Vector2> SpawnPositions{{-150, 100}, {-150, -110}, {-280, 190}, {-280, -20}, {-280, -230}};
  bool WithMaxHP = true;  // otherwise the participants' start ratios count
  bool IsStage = false;
};

struct RemovedCharacter {
  int BattleID = 0;
  Vector2 Position;
};

// One battle: two sides of up to five characters, stepped one frame (1/60 s) at a time.
//
//   BattleManager manager(Data(), services);
//   manager.CurrentRandomSeed = playLog.Seed;
//   manager.Initialize();
//   manager.InitializeBattle(setUp);
//   while (manager.Process()) {}
//
// The result depends on the seed, the set-up, the design data and the recorded manual skills, on nothing else: the
// visible battle, the arena, its replay and the checking worker must agree to the last bit.
class BattleManager {
 public:
  static constexpr int kNonAutoBattleTimeoutFrame = 5400;

  BattleManager(const LogicDataManager& data, BattleServices& services, Vector2 bottomLeft = {-300, -300},
                Vector2 topRight = {300, 300});
  BattleManager(const BattleManager&) = delete;
  BattleManager& operator=(const BattleManager&) = delete;
  ~BattleManager();

  // --- Settings of the caller
  int CurrentRandomSeed = 0;         // read by Initialize
  bool IsAutoBattleManager = false;  // the idle battle: no end, and the player's characters never die
  bool UseManualSkillAuto = false;   // the left side uses its manual skills by itself
  bool SkipCutscene = false;         // a short pose in place of the cut-in; changes nothing in the battle
  bool ForSimulate = false;          // nobody watches: no step is told, and nobody is queued for viewers
  List<Ref<protocol::PlayLogGameCharacterSkillUseInfo>> ManualSkillLogData;  // recorded uses to play again
  SideBonuses LeftBonuses;
  SideBonuses RightBonuses;

  // --- The battle
  BattleManagerState State = BattleManagerState::BeforeBattle;
  int Frame = 0;              // all frames, pauses included; events carry it
  int ActualBattleFrame = 0;  // frames of fighting, the run-in included; the time-out and recorded skills count these
  int WinSide = 0;            // 1 or 2 once decided; 0 when both sides fell together
  // In order of creation, which decides whose turn comes first. Viewers read them as const BattleCharacter.
  std::vector<BattleCharacter*> TotalCharacters;
  std::vector<BattleCharacter*> AddListBeforeProcess;  // join at the start of the next frame
  BattleCharacter* CurrentManualSkillCharacter = nullptr;
  Ref<game::battle::BattleLogger> BattleLogger;
  BattleRandomGenerator Random;

  // --- For viewers, who take from the front
  std::deque<Ref<const BattleCharacter>> NewCharactersQueue;
  std::deque<RemovedCharacter> RemovedCharactersQueue;

  const LogicDataManager& Data() const { return m_data; }
  const GameConstantsData& Constants() const;
  BattleServices& Services() const { return m_services; }
  const SideBonuses& BonusesOf(int side) const { return side == 1 ? LeftBonuses : RightBonuses; }

  // --- Set-up (BattleSetUp.cpp)
  void Initialize();  // starts over from CurrentRandomSeed, with a new logger
  void InitializeBattle(const BattleSetUp& setUp);
  // nullptr, and nothing done, when a design row is missing. Slot -1 for none.
  BattleCharacter* CreateCharacter(TempCharacterInfo& info, int side, Vector2 position, int slot);
  BattleCharacter* CreateCharacterFromOutside(TempCharacterInfo& info, int side, Vector2 position, int slot);
  BattleCharacter* CreateSummonedCharacter(BattleCharacter& owner, int characterId, Vector2 position,
                                           CharacterType characterType, int summonDuration);
  void CreateProjectileCharacter(int projectileId, Skill& skill, BattleCharacter& parent, BattleCharacter& target,
                                 const HitAction& hitAction);
  int GetBattleID() { return ++m_battleID; }
  int NextBuffUID() { return m_nextBuffUID++; }

  // --- Frame loop (BattleManager.cpp)
  bool Process();  // one frame; false when the battle has ended with it
  // False when no manual skill may start now. May pause the battle.
  bool TryUseManualSkill(BattleCharacter& character);
  void WakePartnersOf(const BattleCharacter& character);  // those whose skills wait for a partner's low life
  void RemoveFromBattle(BattleCharacter& character);      // at the end of the frame
  void AddManualSkillUsedFrame(int battleId) { BattleLogger->AddManualSkillUseLog(ActualBattleFrame, battleId); }

  void Publish(BattleLog::EventType type, const BattleCharacter& owner, double value1 = 0, double value2 = 0,
               double value3 = 0, double value4 = 0, double value5 = 0);
  // Publishes the event when so many frames of fighting have passed.
  void AddDelayedBattleLog(int afterFrame, const BattleLog& event);

  // --- Places (BattleTargets.cpp)
  void Move(BattleCharacter& character, Vector2 move);
  void SetPosition(BattleCharacter& character, Vector2 target);
  bool IsStandOn(const BattleCharacter& character, bool frontLine) const;
  bool HasLivingEnemy(const BattleCharacter& character) const;

  // --- Finders (BattleTargets.cpp); nullptr when there is nobody. On equal values the earlier character wins.
  BattleCharacter* FindNearestTarget(BattleCharacter& requester, bool sameSide) const;
  BattleCharacter* FindFarthestTarget(BattleCharacter& requester, bool sameSide) const;
  BattleCharacter* FindJobType(BattleCharacter& requester, JobType targetJob, bool sameSide);
  BattleCharacter* GetLowestLifeRatioCharacter(BattleCharacter& finder, bool sameSide, int& ratio) const;
  // By a skill's or a buff's own rule; no answer at all for a rule that names nobody.
  std::optional<BattleCharacter*> FindByRule(SkillTargetType rule, BattleCharacter& finder, bool sameSide);
  // The further targets of a skill or buff that has several.
  std::vector<BattleCharacter*> GetAdditionalSkillTargets(BattleCharacter& user, const BattleCharacter* mainTarget,
                                                          SkillType targetClass, SkillTargetType rule, int count,
                                                          bool includeMainTarget);

  // --- Attack rules (BattleAttack.cpp)
  void Attack(BattleCharacter& attacker, BattleCharacter& defender, Skill& skill, bool isFirstHit,
              const HitAction& hitAction);
  void Heal(BattleCharacter& healer, BattleCharacter& defender, Skill& skill, bool isFirstHit);
  void ProcessOnDamageStackPassive(BattleCharacter& attacker, BattleCharacter& defender, int atkValue);
  float RollLuck();  // the factor by which chance moves every damage

 private:
  using Line = std::vector<BattleCharacter*>;
  struct AffectedCharacters {
    std::vector<BattleCharacter*> Targets;
    std::vector<BattleCharacter*> Others;  // characters in the area on the side that the skill is not for
  };

  // --- Set-up
  void StartLogger();
  void CreateParticipants(int side, const BattleSetUp& setUp, const BattleParticipants& participants);
  BattleParticipants StageMonsters(const BattleParticipants& given) const;
  void CompleteEnemy(BattleCharacter& character, BattleParticipant& participant) const;
  void BuildSkills(BattleCharacter& character, int firstSkillId) const;
  BattleCharacter* Join(std::shared_ptr<BattleCharacter> character);

  // --- Frame loop
  void AdmitNewCharacters();
  void Begin();
  bool IsPaused();
  void CheckManualSkillActivationByLogData();
  void PublishDelayedLogs();
  void StartFighting();
  void ApplyNextState(BattleCharacter& character);
  void TellOfDeath(BattleCharacter& dead);
  void RemoveLeavingCharacters();
  void FreeForgotten();
  void Free(const BattleCharacter& character);
  bool IsDecided(int leftAlive, int rightAlive);

  // --- Places and finders
  Vector2 IntoBox(Vector2 position) const;
  void PublishMove(const BattleCharacter& character);
  BattleCharacter* FindInLine(const BattleCharacter& finder, bool sameSide, bool frontLine);
  BattleCharacter* FindSamePosition(const BattleCharacter& finder, bool sameSide);
  Line& LineOf(int side, bool frontLine) { return m_lines[side == 1 ? 0 : 1][frontLine ? 0 : 1]; }
  const Line& LineOf(int side, bool frontLine) const { return m_lines[side == 1 ? 0 : 1][frontLine ? 0 : 1]; }

  // --- Attack rules, from the whole attack down to one hit
  void AttackArea(BattleCharacter& attacker, BattleCharacter& mainTarget, Skill& skill, bool isFirstHit,
                  const HitAction& hitAction);
  bool AttackTarget(BattleCharacter& attacker, BattleCharacter& defender, Skill& skill, bool isFirstHit);
  bool Strike(BattleCharacter& attacker, BattleCharacter& defender, const Skill& skill);
  bool RollStrike(BattleCharacter& attacker, BattleCharacter& defender, const Skill& skill, float base);
  int RollDamage(const BattleCharacter& attacker, const BattleCharacter& defender, const Skill& skill, float base,
                 float defence, bool isShared, bool& isCritical);
  void PublishHit(BattleLog::EventType type, const BattleCharacter& attacker, const BattleCharacter& defender,
                  const Skill* skill, int damage, int dealt);
  void ReflectDamage(BattleCharacter& reflector, BattleCharacter& attacker);
  void HealByDamage(BattleCharacter& attacker, const Skill& skill);
  void HealTarget(BattleCharacter& healer, BattleCharacter& target, Skill& skill, bool isFirstHit);
  AffectedCharacters GetAffectCharacters(const BattleCharacter& attacker, const BattleCharacter& target,
                                         const Skill& skill) const;
  int GetEffectType(AttackType atkType, const Skill* skill, bool isCritical);

  const LogicDataManager& m_data;
  BattleServices& m_services;
  const Vector2 m_bottomLeft;
  const Vector2 m_topRight;

  std::vector<std::shared_ptr<BattleCharacter>> m_characters;  // owns all characters at which anybody may still point
  std::vector<BattleCharacter*> m_removeListAfterProcess;
  std::vector<BattleCharacter*> m_partnerWatchers;  // characters with a skill that waits for a partner's low life
  std::array<std::array<Line, 2>, 2> m_lines;       // side, then front and rear
  std::map<int, std::vector<BattleLog>> m_delayedBattleLogs;
  int m_battleID = 1;  // the last one given
  int m_nextBuffUID = 0;
  bool m_useEnterState = false;
  int m_resumeFrame = 0;
  int m_manualSkillBlockFrom = 0;  // in frames of fighting, so that no display option can move it
};

}  // namespace game::battle
