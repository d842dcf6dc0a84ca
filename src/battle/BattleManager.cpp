#include "battle/BattleManager.h"

#include <algorithm>
#include <iterator>

#include "battle/PassiveSkill.h"
#include "battle/Skill.h"
#include "gamedata/tables/CharacterData.h"

namespace game::battle {
namespace {

constexpr int kManualSkillSleepFrame = 60;  // length of a cut-in
constexpr int kManualSkillBlockFrame = 3;   // frames of fighting between two cut-ins
constexpr int kEnterFrame = 100;

}  // namespace

BattleManager::BattleManager(const LogicDataManager& data, BattleServices& services, Vector2 bottomLeft,
                             Vector2 topRight)
    : m_data(data), m_services(services), m_bottomLeft(bottomLeft), m_topRight(topRight) {}

BattleManager::~BattleManager() = default;

bool BattleManager::Process() {
  if (!AddListBeforeProcess.empty()) AdmitNewCharacters();
  if (State == BattleManagerState::BeforeBattle) Begin();
  ++Frame;
  if (IsPaused()) return true;

  ++ActualBattleFrame;
  CheckManualSkillActivationByLogData();
  PublishDelayedLogs();
  if (!IsAutoBattleManager && ActualBattleFrame >= kNonAutoBattleTimeoutFrame) {
    State = BattleManagerState::AfterBattle;
    // A side that has fallen may still have arrows in flight.
    const auto stands = [this](int side) {
      return std::any_of(TotalCharacters.begin(), TotalCharacters.end(), [side](const BattleCharacter* character) {
        return character->Side == side && !character->IsDead() && !character->IsProjectile();
      });
    };
    WinSide = stands(1) && !stands(2) ? 1 : 2;
    return false;
  }

  int leftAlive = 0;
  int rightAlive = 0;
  for (BattleCharacter* character : TotalCharacters) {
    if (character->IsRemovedFromBattle) continue;
    character->Process();
    // A character that is killed in this frame still counts, since deaths take effect at its end.
    if (!character->IsDead()) ++(character->Side == 1 ? leftAlive : rightAlive);
  }
  if (State == BattleManagerState::Enter) {
    if (Frame >= kEnterFrame) StartFighting();
    return true;
  }
  for (BattleCharacter* character : TotalCharacters) {
    if (character->NextState != CharacterState::None) ApplyNextState(*character);
  }
  if (!m_removeListAfterProcess.empty()) RemoveLeavingCharacters();
  return !IsDecided(leftAlive, rightAlive);
}

void BattleManager::AdmitNewCharacters() {
  for (BattleCharacter* character : AddListBeforeProcess) {
    TotalCharacters.push_back(character);
    if (character->HasSkillOn(InvokeCondition::PartnerLifeLow)) m_partnerWatchers.push_back(character);
    WakePartnersOf(*character);
  }
  AddListBeforeProcess.clear();
}

void BattleManager::WakePartnersOf(const BattleCharacter& character) {
  for (BattleCharacter* watcher : m_partnerWatchers) {
    if (watcher->IsOnSideOf(character)) watcher->Rest.End();
  }
}

void BattleManager::Begin() {
  for (BattleCharacter* character : TotalCharacters) {
    for (const auto& passive : character->PassiveSkills) passive->OnBattleBegin();
  }
  State = m_useEnterState ? BattleManagerState::Enter : BattleManagerState::Battle;
}

// Characters that have not arrived yet are put in their places.
void BattleManager::StartFighting() {
  for (BattleCharacter* character : TotalCharacters) {
    character->Position = character->BattleStartPosition;
    character->ChangeState(CharacterState::Move);
  }
  State = BattleManagerState::Battle;
}

// --- Manual skills and their pauses

bool BattleManager::IsPaused() {
  if (State != BattleManagerState::Cutscene && State != BattleManagerState::CharacterShow) return false;
  if (Frame < m_resumeFrame) return true;
  const int readyFrame = CurrentManualSkillCharacter->CharacterLogicData->SkillReadyFrame;
  if (State == BattleManagerState::Cutscene && readyFrame != 0) {
    State = BattleManagerState::CharacterShow;
    m_resumeFrame = Frame + readyFrame;
    return true;
  }
  State = BattleManagerState::Battle;
  Publish(BattleLog::EventType::ResumeForCutscene, *CurrentManualSkillCharacter);
  CurrentManualSkillCharacter = nullptr;
  return true;
}

// The pause itself changes nothing, since nobody acts in it. What follows from a cut-in is therefore the same whether
// the player watches it or not. Whoever skips cut-ins sees the ready pose of every character that has one.
bool BattleManager::TryUseManualSkill(BattleCharacter& character) {
  if (ActualBattleFrame < m_manualSkillBlockFrom + kManualSkillBlockFrame) return false;
  if (character.Side != 1) return true;

  const CharacterData& row = *character.CharacterLogicData;
  const bool hasCutscene = !row.MainSkillCutscene.empty();
  if (hasCutscene) m_manualSkillBlockFrom = ActualBattleFrame;
  const int cutsceneFrames = hasCutscene ? kManualSkillSleepFrame : 0;
  const int pause = SkipCutscene ? row.SkillReadyFrame : cutsceneFrames;
  if (pause == 0) return true;
  State = SkipCutscene ? BattleManagerState::CharacterShow : BattleManagerState::Cutscene;
  m_resumeFrame = Frame + pause;
  CurrentManualSkillCharacter = &character;
  Publish(BattleLog::EventType::PauseForCutscene, character);
  return true;
}

void BattleManager::CheckManualSkillActivationByLogData() {
  if (ManualSkillLogData.empty()) return;
  UseManualSkillAuto = false;
  for (const auto& use : ManualSkillLogData) {
    if (use->Frame != ActualBattleFrame) continue;
    for (BattleCharacter* character : TotalCharacters) {
      // Only uses of the left side are ever recorded; any other is forged.
      if (character->Side != 1 || character->BattleID != use->BattleID) continue;
      character->ActivateManualSkillAtThisFrame = true;
    }
  }
}

// --- Events

void BattleManager::Publish(BattleLog::EventType type, const BattleCharacter& owner, double value1, double value2,
                            double value3, double value4, double value5) {
  BattleLogger->NewEvent({.Type = type,
                          .OwnerSide = owner.Side,
                          .OwnerID = owner.BattleID,
                          .Frame = Frame,
                          .Value1 = value1,
                          .Value2 = value2,
                          .Value3 = value3,
                          .Value4 = value4,
                          .Value5 = value5});
}

void BattleManager::AddDelayedBattleLog(int afterFrame, const BattleLog& event) {
  if (afterFrame > 0) m_delayedBattleLogs[ActualBattleFrame + afterFrame].push_back(event);
}

void BattleManager::PublishDelayedLogs() {
  const auto due = m_delayedBattleLogs.begin();
  if (due == m_delayedBattleLogs.end() || due->first != ActualBattleFrame) return;
  for (BattleLog& event : due->second) {
    event.Frame = Frame;
    BattleLogger->NewEvent(event);
  }
  m_delayedBattleLogs.erase(due);
}

// --- The end of a frame

void BattleManager::ApplyNextState(BattleCharacter& character) {
  if (IsAutoBattleManager && character.Side == 1 && !character.IsSummoned()) return;
  if (character.State != CharacterState::NearDead && character.HasOnDeadSkill()) {
    character.NextState = CharacterState::NearDead;
    character.PickedSkill = nullptr;
  }
  character.ChangeState(character.NextState);
  if (character.NextState == CharacterState::Dead && !character.IsSummoned()) TellOfDeath(character);
  character.NextState = CharacterState::None;
}

void BattleManager::TellOfDeath(BattleCharacter& dead) {
  for (const auto& passive : dead.PassiveSkills) passive->OnDead();
  for (BattleCharacter* other : TotalCharacters) {
    if (other == &dead) continue;
    for (const auto& passive : other->PassiveSkills) passive->OnSomeoneDead(dead);
  }
}

void BattleManager::RemoveFromBattle(BattleCharacter& character) {
  if (!ForSimulate) RemovedCharactersQueue.push_back({character.BattleID, character.Position});
  m_removeListAfterProcess.push_back(&character);
}

// Participants stay in the lists, marked, since the result needs them.
void BattleManager::RemoveLeavingCharacters() {
  for (BattleCharacter* character : m_removeListAfterProcess) {
    if (character->IsParticipant) {
      character->IsRemovedFromBattle = true;
      continue;
    }
    std::erase(TotalCharacters, character);
    std::erase(m_partnerWatchers, character);
    for (Line& line : m_lines[character->Side == 1 ? 0 : 1]) std::erase(line, character);
    if (character->IsProjectile() && !character->CharacterLogicData->Targetable) Free(*character);
  }
  m_removeListAfterProcess.clear();
  if (IsAutoBattleManager) FreeForgotten();
}

// The idle battle never ends, so whoever has left it is freed as soon as nobody in it points at him, not even by way of
// others who have left.
void BattleManager::FreeForgotten() {
  std::vector<const BattleCharacter*> known(TotalCharacters.begin(), TotalCharacters.end());
  known.insert(known.end(), AddListBeforeProcess.begin(), AddListBeforeProcess.end());
  if (CurrentManualSkillCharacter) known.push_back(CurrentManualSkillCharacter);
  const auto isKnown = [&known](const BattleCharacter* character) {
    return std::find(known.begin(), known.end(), character) != known.end();
  };
  for (std::size_t i = 0; i < known.size(); ++i) {
    for (const BattleCharacter* other : known[i]->KnownCharacters()) {
      if (other && !isKnown(other)) known.push_back(other);
    }
  }
  std::erase_if(m_characters, [&](const auto& character) { return !isKnown(character.get()); });
}

// Only for a projectile at which nobody can have aimed: the idle battle launches thousands of them an hour.
void BattleManager::Free(const BattleCharacter& character) {
  const auto owned = std::find_if(m_characters.rbegin(), m_characters.rend(),
                                  [&](const auto& known) { return known.get() == &character; });
  if (owned != m_characters.rend()) m_characters.erase(std::next(owned).base());
}

// A side without survivors has lost as soon as nothing moves any more: a projectile in flight may still decide.
bool BattleManager::IsDecided(int leftAlive, int rightAlive) {
  if (IsAutoBattleManager || (leftAlive > 0 && rightAlive > 0)) return false;
  const bool isQuiet = std::all_of(
      TotalCharacters.begin(), TotalCharacters.end(),
      [](const BattleCharacter* character) { return character->State == CharacterState::Idle || character->IsDead(); });
  if (!isQuiet) return false;
  for (BattleCharacter* character : TotalCharacters) {
    if (!character->IsDead()) character->ChangeState(CharacterState::Victory);
  }
  State = BattleManagerState::AfterBattle;
  if (leftAlive > 0) WinSide = 1;
  if (rightAlive > 0) WinSide = 2;
  return true;
}

}  // namespace game::battle
