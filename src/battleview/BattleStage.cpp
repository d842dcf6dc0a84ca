/*
 * Steps a battle and shows it. OnFixedUpdate advances the BattleManager, while OnUpdate reads its
 * state and queues and carries them over to one CharacterInstance per battle id in m_views. Each
 * view also has an Aside, a shift that exists only on screen and is added to the fighter's battle
 * position wherever the view is placed. m_started gates both updates: it is off while the battle
 * is paused or over, and then only the outcome is still drawn.
 */
#include "battleview/BattleStage.h"

#include <iterator>
#include <map>
#include <string_view>

#include "battle/ProjectileCharacter.h"
#include "battle/Skill.h"
#include "battleview/CharacterInstanceManager.h"
#include "battleview/EffectManager.h"
#include "battleview/FighterSpacing.h"
#include "engine/look/Attributes.h"
#include "engine/look/Binder.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/SkillData.h"
#include "player/PlayerBattleServices.h"
#include "shell/SoundManager.h"

namespace game {
namespace {

const engine::RegisterClass<BattleStage> kClass;

using battle::BattleCharacter;
using battle::BattleManagerState;
using battle::CharacterState;

// The animation for each state of a character. A state that is missing here keeps the last one.
const std::map<CharacterState, std::string_view> kAnimations{
    {CharacterState::RunAppear, "Move"},      {CharacterState::Move, "Move"},
    {CharacterState::Idle, "Idle"},           {CharacterState::Victory, "Victory"},
    {CharacterState::Knockback, "Knockback"}, {CharacterState::Pull, "Knockback"},
    {CharacterState::Levitate, "Knockback"},  {CharacterState::Knockdown, "Knockdown"},
    {CharacterState::StandUp, "StandUp"},     {CharacterState::BattleOut, "Freezing"},
    {CharacterState::Freeze, "Freezing"},     {CharacterState::Stun, "Stun"},
    {CharacterState::Summoned, "Appearance"},
};

engine::Vec2 PlaceOf(battle::Vector2 position) { return {position.x, position.y}; }

// The start is shifted a little, so that fighters who begin at one place part in different directions.
engine::Vec2 FirstAside(const BattleCharacter& character) {
  // Battle id 7 takes entry 7 % 5 = 2: a fighter of side 1 is shifted by {-18, 28}, one of the
  // other side by the mirrored {18, 28}.
  constexpr engine::Vec2 kSides[] = {{0, 0}, {-30, -24}, {-18, 28}, {-52, 4}, {12, -46}};
  const engine::Vec2 side = kSides[static_cast<std::size_t>(character.BattleID) % std::size(kSides)];
  return {character.Side == 1 ? side.X : -side.X, side.Y};
}

void Fall(CharacterInstance& view) {
  // A dead character comes here on every update until it is removed, so a view that has already
  // fallen must be left alone.
  if (view.IsFallen()) return;
  view.SetAnimation("Death");
  view.SetHpRageActive(false);
  view.ShowBuffs(false);
  view.DetachAllEffects(false);
}

}  // namespace

void BattleStage::Read(engine::Attributes& in) { in("box", m_box); }

void BattleStage::Bind(engine::Binder& b) { b("m_battleTransform", m_battleTransform)("m_darkObject", m_darkObject); }

void BattleStage::OnCreate() {
  // The manager takes the bounds of its field from m_box, so Read has to have run before this.
  m_manager = std::make_unique<battle::BattleManager>(Data(), BattleServicesOfPlayer(),
                                                      battle::Vector2{m_box.Min.X, m_box.Min.Y},
                                                      battle::Vector2{m_box.Max.X, m_box.Max.Y});
}

// The effects do not lie in the scene, so they are ended here: otherwise they would be seen in the next battle.
void BattleStage::OnHide() {
  if (const auto effects = EffectManager::Instance()) effects->TurnOffAllEffects();
}

Checked<CharacterInstance> BattleStage::ViewOf(int battleId) const {
  // Gives null for an id without a view, for instance before ShowNewCharacters has reached it or
  // after its removal. Callers have to check.
  const auto* view = m_views.Find(battleId);
  return view ? view->Get() : nullptr;
}

void BattleStage::OnFixedUpdate() {
  // Process returns true for as long as the battle goes on. m_started is cleared before OnFinished
  // is called, so a battle that the callback begins is not stopped again here.
  if (!m_started || m_manager->Process()) return;
  m_started = false;
  if (OnFinished) OnFinished();
}

void BattleStage::OnUpdate(float seconds) {
  if (!m_started) {
    if (m_manager->State == BattleManagerState::AfterBattle) ShowOutcome();
    return;
  }
  // New views are made before removals are handled. A character that came and went since the last
  // update then has a view to remove; the other way round, its view would be made too late and
  // stay.
  ShowNewCharacters();
  RemoveCharacters();
  // A cutscene leaves the darkening as it found it: on when it follows a skill announcement, off
  // otherwise.
  m_darkObject->SetActive(m_manager->State == BattleManagerState::CharacterShow ||
                          (m_manager->State == BattleManagerState::Cutscene && m_darkObject->IsActive()));
  // Runs before Mirror, which places each view with the Aside worked out here.
  SpreadFighters(seconds);
  for (const BattleCharacter* character : m_manager->TotalCharacters) {
    const auto view = ViewOf(character->BattleID);
    if (view && !character->IsRemovedFromBattle) Mirror(*character, *view);
  }
  PresentEvents();
}

void BattleStage::SetPaused(bool isPaused) {
  m_started = !isPaused;
  m_battleTransform->SetActive(!isPaused);
}

void BattleStage::CleanUp() {
  // This call is for the transform, which a paused battle leaves inactive. It also turns m_started
  // on, so that is switched off again right after.
  SetPaused(false);
  m_started = false;
  for (const auto& [battleId, view] : m_views) {
    if (view) view->Destroy();
  }
  m_views.Clear();
  m_darkObject->Hide();
  m_shake.Stop();
  StopCameraShake();
  Freeze(false);  // the battle may have been left during a cut-in
  m_manager->Initialize();
}

void BattleStage::Freeze(bool frozen) {
  SoundManager& sounds = *SoundManager::Instance();
  frozen ? sounds.PauseBattleFX() : sounds.UnPauseBattleFX();
  Effects().PauseAll(frozen);
}

// --- Who comes and goes

void BattleStage::ShowNewCharacters() {
  while (!m_manager->NewCharactersQueue.empty()) {
    const auto character = m_manager->NewCharactersQueue.front();
    m_manager->NewCharactersQueue.pop_front();
    const CharacterData& row = *character->CharacterLogicData;
    CharacterInstance& view = Characters().Load(row.Prefab);
    view.GetNode().SetParent(*m_battleTransform);
    // A projectile starts with its thrower's shift so that it leaves from where the thrower is
    // seen. Other characters that are not participants start without a shift.
    view.Aside = character->IsParticipant ? FirstAside(*character) : AsideOfThrower(*character);
    view.GetNode().SetOffset(PlaceOf(character->Position) + view.Aside);
    view.SetLocalScale(row.Scale);
    view.SetHpRageActive(Options.ShowsBars && !character->IsBossType && !character->IsProjectile(), character->Side);
    // The heading is the last step, from the previous position to the current one.
    if (character->IsProjectile()) view.SetHeading(PlaceOf(character->Position - character->PrevPosition), true);
    m_views.Set(character->BattleID, view);
  }
}

void BattleStage::RemoveCharacters() {
  while (!m_manager->RemovedCharactersQueue.empty()) {
    // Taken as a copy, because pop_front destroys the entry in the queue.
    const battle::RemovedCharacter removed = m_manager->RemovedCharactersQueue.front();
    m_manager->RemovedCharactersQueue.pop_front();
    const auto view = ViewOf(removed.BattleID);
    // Once out of the map, the view is no longer mirrored, so nothing disturbs its fade; the task
    // started below destroys it.
    m_views.Remove(removed.BattleID);
    if (!view) continue;
    // The final place comes from the queue entry, which carries its own copy of the position. It
    // is set before OnLeaving, whose receiver may read where the view stands.
    view->GetNode().SetOffset(PlaceOf(removed.Position) + view->Aside);
    if (OnLeaving) OnLeaving(removed.BattleID, *view);
    Start(CharacterInstance::DestroyAfterFadeOut(view.Get(), kFadeSeconds));
  }
}

// --- Where each one is seen

// The shift is only shown: the battle itself goes by the fighters' own places.
void BattleStage::SpreadFighters(float seconds) {
  // The fighters' views are held still in these states, so their shifts must not drift either.
  if (m_manager->State == BattleManagerState::CharacterShow || m_manager->State == BattleManagerState::Cutscene) return;
  std::vector<CharacterInstance*> views;
  std::vector<StandingFighter> fighters;
  for (const BattleCharacter* character : m_manager->TotalCharacters) {
    const auto view = ViewOf(character->BattleID);
    // The dead keep their last shift and no longer push others aside.
    if (!view || character->IsRemovedFromBattle || character->IsDead()) continue;
    // Projectiles take no room among the fighters; their shift follows the target instead.
    if (character->IsProjectile()) {
      LeadToTarget(static_cast<const battle::ProjectileCharacter&>(*character), *view);
      continue;
    }
    views.push_back(view.Get());
    fighters.push_back(
        {PlaceOf(character->Position), view->Aside, character->CharacterLogicData->Scale, character->Side});
  }
  // MakeRoom works on copies, so the new shifts are written back below. Both vectors are filled in
  // step, and the same index means the same fighter.
  MakeRoom(fighters, m_box, seconds);
  for (std::size_t i = 0; i < views.size(); ++i) views[i]->Aside = fighters[i].Aside;
}

engine::Vec2 BattleStage::AsideOfThrower(const BattleCharacter& character) const {
  if (!character.IsProjectile()) return {};
  const auto thrower = ViewOf(static_cast<const battle::ProjectileCharacter&>(character).Parent().BattleID);
  return thrower ? thrower->Aside : engine::Vec2{};
}

// A projectile leaves its thrower and reaches its target where the player sees them.
void BattleStage::LeadToTarget(const battle::ProjectileCharacter& thrown, CharacterInstance& view) const {
  const auto target = ViewOf(thrown.Target().BattleID);
  if (!target) return;
  const float done = PlaceOf(thrown.Position - thrown.PrevPosition).Length();
  const float left = PlaceOf(thrown.Target().Position - thrown.Position).Length();
  // Closes a part of the gap between the two shifts that matches the part of the way just covered:
  // a last step of 10 with 30 left closes a quarter, and with 0 left the whole gap is closed.
  // Without a step nothing changes, which also avoids dividing 0 by 0.
  if (done > 0) view.Aside += (target->Aside - view.Aside) * (done / (done + left));
}

// --- How each one looks now

void BattleStage::Mirror(const BattleCharacter& character, CharacterInstance& view) {
  view.CurrentBattleFrame = m_manager->ActualBattleFrame;
  view.GetNode().SetOffset(PlaceOf(character.Position) + view.Aside);
  view.SetLevitation(character.CurrentLevitateValue());
  view.SetHpRage(character.CurrentHP(), character.MaxHP(), character.CurrentRage(), character.MaxRage);
  // Position, levitation and bars are carried over in every state. Only the animation differs: an
  // announced skill lets its user alone move, and a cutscene stops everyone.
  if (m_manager->State == BattleManagerState::CharacterShow) return MirrorSkillPose(character, view);
  if (m_manager->State == BattleManagerState::Cutscene) return view.SetAnimationTimeScale(0);
  MirrorState(character, view);
  // Brings the user of a manual skill back from the front layer where MirrorSkillPose put it.
  view.SetSortingLayer(engine::Layer::kCharacter);
  // Comes after MirrorState, since the speed depends on the animation that is playing by then.
  view.SetAnimationTimeScale(AnimationSpeed(character, view));
}

// While a manual skill is announced, only the character who uses it moves, in front of the darkened field.
void BattleStage::MirrorSkillPose(const BattleCharacter& character, CharacterInstance& view) const {
  const BattleCharacter* user = m_manager->CurrentManualSkillCharacter;
  const bool isUser = user && user->BattleID == character.BattleID;
  view.SetSortingLayer(isUser ? engine::Layer::kFrontUI : engine::Layer::kCharacter);
  view.SetAnimationTimeScale(isUser ? 1.0f : 0.0f);
  if (isUser) view.SetAnimation("SkillReady");
}

void BattleStage::MirrorState(const BattleCharacter& character, CharacterInstance& view) const {
  // Death is handled before the direction is set, so a fallen character keeps the way it last
  // faced.
  if (character.State == CharacterState::Dead) return Fall(view);
  view.SetDirection(character.FaceRight);
  if (character.State == CharacterState::ProjectileMove) {
    return view.SetHeading(PlaceOf(character.Position - character.PrevPosition), character.FaceRight);
  }
  // A character that is nearly dead still shows the motion of its picked skill.
  if (character.State == CharacterState::UseSkill || character.State == CharacterState::NearDead) {
    return PlaySkill(character, view);
  }
  const auto animation = kAnimations.find(character.State);
  if (animation != kAnimations.end()) view.SetAnimation(animation->second);
}

void BattleStage::PlaySkill(const BattleCharacter& character, CharacterInstance& view) {
  if (!character.PickedSkill) return;
  const SkillData& skill = character.PickedSkill->LogicData;
  // This runs on each update, so a motion that is already playing must not be started again. The
  // same check keeps the sound to the moment when the motion begins; a skill without a motion name
  // plays no sound here.
  if (skill.SkillMotionName.empty() || view.IsPlaying(skill.SkillMotionName)) return;
  view.SetAnimation(skill.SkillMotionName);
  if (skill.SFXIndex != 0) SoundManager::Instance()->PlayBattleFX(static_cast<SoundType>(skill.SFXIndex), true);
}

float BattleStage::AnimationSpeed(const BattleCharacter& character, const CharacterInstance& view) {
  // Walking is played at the rate of the character's movement.
  if (view.IsPlaying("Move")) return character.PixelPerFrameRate();
  const battle::Skill* skill = character.PickedSkill;
  // The picked skill sets the speed only while its own motion is playing. Any other animation,
  // such as Idle, runs at normal speed even if a skill is still picked.
  return skill && view.IsPlaying(skill->LogicData.SkillMotionName) ? skill->PlaySpeed() : 1;
}

// The winners cheer and the last ones fall while the end is being told.
void BattleStage::ShowOutcome() {
  m_darkObject->Hide();
  for (const BattleCharacter* character : m_manager->TotalCharacters) {
    const auto view = ViewOf(character->BattleID);
    if (!view || character->IsRemovedFromBattle || !character->IsParticipant) continue;
    if (character->State == CharacterState::Victory) view->SetAnimation("Victory");
    // A view that is already disappearing must not be thrown back into the death animation.
    if (character->State == CharacterState::Dead && !view->IsPlaying("Disappear")) Fall(*view);
  }
  // OnUpdate returns early once the battle has stopped, so the removals still in the queue are
  // handled here.
  RemoveCharacters();
}

}  // namespace game
