/*
 * Runs an endless battle on a BattleStage. StartAutoBattle resets everything, creates the party
 * and two enemies and begins the stage; from then on OnFixedUpdate adds enemies at a fixed frame
 * interval while the limit allows it. Enemies are tracked by battle id in two records: the used
 * spawn points, freed when the stage reports that the enemy leaves, and the list of active
 * enemies, shortened only after the fade. m_initialized decides whether ShowAutoBattle starts
 * afresh or resumes the paused battle.
 */
#include "battleview/AutoBattleViewer.h"

#include <array>

#include "battle/PassiveSkill.h"
#include "battle/SynergyBuffs.h"
#include "battleview/AutoBattleDropObject.h"
#include "battleview/EffectManager.h"
#include "battleview/ViewerOfScene.h"
#include "core/RandomUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/AutoBattleData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "model/ItemFactory.h"
#include "model/MonsterCharacter.h"
#include "player/ClientDataManager.h"
#include "player/StageManager.h"
#include "shell/SoundManager.h"
#include "shell/UserManager.h"

namespace game {
namespace {

const engine::RegisterClass<AutoBattleViewer> kClass;

using battle::Vector2;

// Indexed by party slot, so it needs an entry for each slot below StageManager::kPartySize; at()
// throws for a slot without one.
constexpr std::array<Vector2, 5> kPlayerStartPositions{
    {{120, -210}, {-120, -100}, {0, -160}, {120, -100}, {-120, -210}}};

struct SpawnPoint {
  Vector2 Start;  // lies outside of the screen
  Vector2 End;
};
// Points 0 to 2 lie on the left and 3 to 5 on the right. StartAutoBattle relies on this order to
// take one enemy from each side.
constexpr std::array<SpawnPoint, AutoBattleViewer::kSpawnPoints> kSpawnPositions{{{{-500, -50}, {-250, -50}},
                                                                                  {{-500, -150}, {-250, -150}},
                                                                                  {{-500, -230}, {-250, -230}},
                                                                                  {{500, -50}, {250, -50}},
                                                                                  {{500, -150}, {250, -150}},
                                                                                  {{500, -230}, {250, -230}}}};

}  // namespace

AutoBattleViewer& AutoBattles() { return ViewerOfScene<AutoBattleViewer>("AutoBattleViewer"); }

void AutoBattleViewer::OnCreate() {
  m_stage = GetNode().Get<BattleStage>().Get();
  m_stage->Options = {.ShowsBars = false, .ShowsBuffs = false, .ShowsCutIns = false, .Shakes = false, .TrimsLog = true};
  // The stage calls this for each removed character that has a view, not just for enemies.
  m_stage->OnLeaving = [this](int battleId, const CharacterInstance& view) { OnLeaving(battleId, view); };
}

// --- Shown, hidden, ended

void AutoBattleViewer::ShowAutoBattle() {
  // The flag is set only at the end of a successful start, so after a start without a party the
  // next call tries again from the beginning.
  if (!m_initialized) return StartAutoBattle();
  m_stage->SetPaused(false);
}

void AutoBattleViewer::HideAutoBattle() {
  // Pausing keeps the fighters and both enemy records, so the battle can go on from the same
  // point, but the effects are ended for good.
  m_stage->SetPaused(true);
  Effects().TurnOffAllEffects();
}

void AutoBattleViewer::CleanUp() {
  m_initialized = false;
  m_stage->CleanUp();
  m_activatedEnemies.clear();
  m_usedSpawnPoints.Clear();
}

void AutoBattleViewer::StartAutoBattle() {
  CleanUp();
  if (const auto user = UserManager::Instance()) ActiveCombatText(user->GetOptionActive(OptionType::CombatText));
  SoundManager::Instance()->ChangeBattleFXVolume(SoundVolumeStandard::AutoBattleFXVolume);
  game::Stage().SetCurrentStageType(StageType::kChapter);
  battle::BattleManager& manager = m_stage->Manager();
  manager.IsAutoBattleManager = true;
  manager.Initialize();
  if (!CreateParty()) return;
  // The first two enemies come from different sides.
  CreateAutoBattleEnemyCharacter(RandomUtility::GenerateRange(0, 3));
  CreateAutoBattleEnemyCharacter(RandomUtility::GenerateRange(3, 6));
  // Set only after the first two enemies exist, so that CreateAutoBattleEnemyCharacter leaves
  // their passives to the start of the battle instead of beginning them itself.
  m_initialized = true;
  m_stage->Begin();
}

// --- Who fights

bool AutoBattleViewer::CreateParty() const {
  const ClientDataManager& player = Player();
  const auto deck = player.GetDeckInfo(protocol::DeckType::Chapter);
  if (!deck) return false;
  battle::BattleManager& manager = m_stage->Manager();
  manager.LeftBonuses = {.Encyclopedia = player.EncyclopediaBuffValueDict, .Facilities = player.FacilityList};
  // Nobody stands in a slot that does not exist.
  const auto infoOf = [&player](const auto& member) {
    const bool hasSlot = member->Position >= 0;
    return hasSlot ? player.GetCharacterInfo(member->UID) : nullptr;
  };
  List<std::pair<RealmType, JobType>> members;
  for (const auto& member : deck->Deck) {
    const auto info = infoOf(member);
    if (info) members.emplace_back(info->RealmType(), info->JobType());
  }
  // Synergy depends on the whole party, so one pass over the deck gathers all members before a
  // second pass creates the heroes.
  manager.LeftBonuses.Synergy = battle::CreateSynergy(Data(), members);
  for (const auto& member : deck->Deck) {
    const auto info = infoOf(member);
    if (!info) continue;
    // Positions wrap round at the party size: a position equal to kPartySize stands at place 0
    // again.
    const auto slot = static_cast<std::size_t>(member->Position % StageManager::kPartySize);
    battle::BattleCharacter* hero = manager.CreateCharacter(*info, 1, kPlayerStartPositions.at(slot), -1);
    if (!hero) continue;
    for (const auto& item : player.GetEquipItemInfos(member->UID)) {
      hero->EquipItem(ItemFactory::Create(item)->BuffValueDict);
    }
    // Health is filled after the equipment is on, so that it reaches a maximum which the items may
    // have raised.
    hero->SetCurrentHPToMax();
    hero->State = battle::CharacterState::Idle;
  }
  // One member with character info is enough, even if the manager created no hero for it.
  return !members.empty();
}

void AutoBattleViewer::CreateAutoBattleEnemyCharacter(int spawnPoint) {
  if (spawnPoint < 0) spawnPoint = FreeSpawnPoint();
  const auto row = Data().AutoBattleDataStorage()->GetRandomAutoBattleData(Player().CurrentChapter);
  const auto monster = row ? Data().StageMonsterDataStorage()->GetStageMonsterData(row->MonsterID) : nullptr;
  // Without a table row, a monster or a free place no enemy comes. A place that the caller names
  // is not checked for being taken.
  if (!monster || spawnPoint < 0) return;
  const SpawnPoint& place = kSpawnPositions.at(static_cast<std::size_t>(spawnPoint));
  battle::BattleCharacter* enemy = m_stage->Manager().CreateCharacter(*CharacterOf(*monster), 2, place.Start, -1);
  if (!enemy) return;
  enemy->SetCurrentHPToMax();
  // The enemy is created at the outer point and runs in to the inner one.
  enemy->RunAppearTargetPosition = place.End;
  enemy->State = battle::CharacterState::RunAppear;
  // The battle begins the passives of those who are there from its start.
  if (m_initialized) {
    for (const auto& passive : enemy->PassiveSkills) passive->OnBattleBegin();
  }
  // Both records are filled together under the same battle id. OnLeaving needs the spawn point
  // entry to recognise an enemy, and without it the id would stay in the active list.
  m_activatedEnemies.push_back(enemy->BattleID);
  m_usedSpawnPoints.Set(enemy->BattleID, spawnPoint);
}

int AutoBattleViewer::FreeSpawnPoint() const {
  List<int> free;
  for (int point = 0; point < kSpawnPoints; ++point) {
    bool isUsed = false;
    for (const auto& [battleId, used] : m_usedSpawnPoints) isUsed |= used == point;
    if (!isUsed) free.push_back(point);
  }
  // A result of -1 tells the caller that all places are taken.
  return free.empty() ? -1 : RandomUtility::GenerateProbResult(free);
}

// Called after the stage has stepped the battle.
void AutoBattleViewer::OnFixedUpdate() {
  if (!m_stage->IsStarted()) return;
  const GameConstantsData& constants = Player().GameConstants();
  const int pause = constants.AutoBattleMobPopFrame;
  // With a pause of 300 an enemy may come at frames 300, 600 and so on. A pause of 0 or less turns
  // this off, and testing it first also avoids a division by zero.
  if (pause <= 0 || m_stage->Manager().Frame % pause != 0) return;
  if (static_cast<int>(m_activatedEnemies.size()) < constants.AutoBattleMaxMob) CreateAutoBattleEnemyCharacter();
}

// --- Who falls

// The enemy's place is free at once, but the enemy counts until it has faded.
void AutoBattleViewer::OnLeaving(int battleId, const CharacterInstance& view) {
  // Only enemies have an entry here, so party members and projectiles end at this line and leave
  // no drop.
  if (!m_usedSpawnPoints.Remove(battleId)) return;
  Start(Forget(battleId, view.CanFadeOut() ? BattleStage::kFadeSeconds : 0));
  if (!view.CanFadeOut() || !RewardBoxPos) return;
  // The place is read now, while the view still stands where the enemy fell; the stage starts its
  // removal right after this callback.
  const auto drop = Effects().ShowEffect(EffectType::AutoBattleDrop, view.GetNode().WorldPosition());
  if (drop) drop->Part<AutoBattleDropObject>().AciteItems(RewardBoxPos());
}

engine::Task AutoBattleViewer::Forget(int battleId, float seconds) {
  // Without a fade there is no wait, and the id is erased straight away.
  if (seconds > 0) co_await engine::Seconds(seconds);
  std::erase(m_activatedEnemies, battleId);
}

}  // namespace game
