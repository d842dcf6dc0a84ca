// Shows the events of the battle's log as numbers, effects, icons, sounds and shakes.
#include <algorithm>
#include <iterator>
#include <utility>

#include "battleview/BattleStage.h"
#include "battleview/DamageInstance.h"
#include "battleview/EffectManager.h"
#include "core/Numbers.h"
#include "core/RandomUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/BuffData.h"
#include "shell/SoundManager.h"
#include "shell/StringBagStorage.h"

namespace game {
namespace {

using LogType = battle::BattleLog::EventType;

constexpr int kPlayerSide = 1;

// Where texts come to rest, counted from the feet: numbers on the chest, the names of buffs over the head.
constexpr engine::Vec2 kNumberPlace{0, 100};
constexpr engine::Vec2 kNoticePlace{0, 185};

// The sounds of the usual hits. Their effects are scattered over the character that is hit.
constexpr std::pair<EffectType, SoundType> kHitSounds[] = {
    {EffectType::CutEffect, SoundType::Common_Hit_Cut_Melee},
    {EffectType::CutEffectCritical, SoundType::Common_Hit_Cut_Melee},
    {EffectType::CutEffectRanged, SoundType::Common_Hit_Cut_Range},
    {EffectType::CutEffectRangedCritical, SoundType::Common_Hit_Cut_Range},
    {EffectType::BlowEffect, SoundType::Common_Hit_Impact},
    {EffectType::BlowEffectCritical, SoundType::Common_Hit_Impact},
};

// The log keeps effect numbers in its floating-point value fields, so the fraction is cut off
// before the cast.
EffectType EffectOf(double value) { return static_cast<EffectType>(Truncate(value)); }

// The table decides both sound and place. A listed effect plays its sound and lands at a random
// point, roughly 48 to 64 above the given place and up to 64 to either side; an unlisted one
// appears exactly at the place, and no sound is played here.
void ShowHit(EffectType effect, engine::Vec2 place) {
  const auto dy = static_cast<float>(RandomUtility::GenerateRange(48, 64));
  const auto dx = static_cast<float>(RandomUtility::GenerateRange(-64, 64));
  const auto* usual =
      std::find_if(std::begin(kHitSounds), std::end(kHitSounds), [&](const auto& hit) { return hit.first == effect; });
  if (usual == std::end(kHitSounds)) {
    Effects().ShowEffect(effect, place);
    return;
  }
  SoundManager::Instance()->PlayBattleFX(usual->second);
  Effects().ShowEffect(effect, place + engine::Vec2{dx, dy});
}

}  // namespace

void BattleStage::PresentEvents() {
  battle::BattleLogger& log = *m_manager->BattleLogger;
  // An event counts as shown before it is shown: one that fails must not be shown again and again.
  while (static_cast<std::size_t>(log.lastCheckIndex) < log.battleLogs.size()) {
    // Copied rather than referenced, so the event stays intact even if the log grows while it is
    // presented. The loop asks for the size again on each pass, so an event added meanwhile is
    // shown in the same call.
    const Event event = log.battleLogs[static_cast<std::size_t>(log.lastCheckIndex++)];
    Present(event);
  }
  if (!Options.TrimsLog) return;
  log.battleLogs.clear();
  // Must go back to zero together with the emptied log. Left at 40, it would make the loop pass
  // over the next 40 events.
  log.lastCheckIndex = 0;
}

void BattleStage::Present(const Event& event) {
  struct Row {
    LogType Type;
    void (BattleStage::*Show)(const Event&, CharacterInstance&);
    bool IsAboutOther = false;  // whose view it needs: that of Value1, else the owner's
  };
  // Events that need a character's view. The flag picks whose: an Attack with OwnerID 3 and Value1
  // 7 goes to the view of 7, the one struck, while an AddBuff with OwnerID 3 goes to the view of
  // 3.
  static constexpr Row kWithView[] = {
      {LogType::Attack, &BattleStage::OnAttack, true},      {LogType::AttackCri, &BattleStage::OnAttack, true},
      {LogType::AttackMiss, &BattleStage::OnAvoid, true},   {LogType::AttackBlock, &BattleStage::OnAvoid, true},
      {LogType::AttackDoT, &BattleStage::OnDamageOverTime}, {LogType::Heal, &BattleStage::OnHeal, true},
      {LogType::HealHoT, &BattleStage::OnHealOverTime},     {LogType::CreateEffect, &BattleStage::OnCreateEffect},
      {LogType::AddBuff, &BattleStage::OnAddBuff},          {LogType::RemoveBuff, &BattleStage::OnRemoveBuff},
  };
  for (const Row& row : kWithView) {
    if (row.Type != event.Type) continue;
    const auto view = ViewOf(row.IsAboutOther ? Truncate(event.Value1) : event.OwnerID);
    // Without a view the event is dropped. The return below still ends the search, so a type
    // listed in the table never reaches the switch.
    if (view) (this->*row.Show)(event, *view);
    return;
  }
  switch (event.Type) {
    case LogType::UseManualSkill: return OnUseManualSkill(event);
    case LogType::DestroyEffect: return Effects().TurnOffEffect(EffectOf(event.Value1));
    case LogType::PauseForCutscene: return Freeze(true);
    case LogType::ResumeForCutscene: return Freeze(false);
    case LogType::ShakeCamera: return OnShakeCamera(Truncate(event.Value1));
    case LogType::StackByTotalDamageUpdate:
      if (OnBossDamage) OnBossDamage(event.Value3, Truncate(event.Value2));
      return;
    // Types found in neither the table nor the switch show nothing.
    default: return;
  }
}

// --- Hits and healing

void BattleStage::ShowNumber(EffectType type, const CharacterInstance& view, const Event& event) {
  if (!Options.ShowsNumbers) return;
  const auto number = Effects().ShowEffect(type);
  // No number is shown if the effect manager yields no effect, so the caller need not care.
  if (!number) return;
  // A burn's event belongs to the one who burns, that of a blow to the one who strikes.
  const bool isByPlayer = (event.OwnerSide == kPlayerSide) != (event.Type == LogType::AttackDoT);
  number->Part<DamageInstance>().SetNumber(isByPlayer, Truncate(event.Value2), event.Type == LogType::AttackCri,
                                           event.Type == LogType::AttackMiss, event.Type == LogType::AttackBlock);
  m_texts.Place(*number, view.GetNode().WorldPosition() + kNumberPlace, LifeBars());
}

// Gathered anew at each call, because views move and come and go. A weak entry whose view is gone
// is skipped, as is a view without bars.
std::vector<engine::Rect> BattleStage::LifeBars() const {
  std::vector<engine::Rect> bars;
  for (const auto& [battleId, view] : m_views) {
    if (view && view->HasBars()) bars.push_back(view->BarsRect());
  }
  return bars;
}

void BattleStage::OnAttack(const Event& event, CharacterInstance& view) {
  ShowNumber(EffectType::Damage, view, event);
  // Value4 holds the effect of the blow. It is shown, with its sound, even when numbers are
  // switched off.
  ShowHit(EffectOf(event.Value4), view.GetNode().WorldPosition());
}

void BattleStage::OnAvoid(const Event& event, CharacterInstance& view) {
  ShowNumber(EffectType::Damage, view, event);
  const EffectType effect = EffectOf(event.Value4);
  // A miss or block logged with one of these two plain hit effects shows just its number. Other
  // effects appear at the view's own position, without the scatter and sound of ShowHit.
  if (effect == EffectType::CutEffect || effect == EffectType::BlowEffect) return;
  Effects().ShowEffect(effect, view.GetNode().WorldPosition());
}

void BattleStage::OnDamageOverTime(const Event& event, CharacterInstance& view) {
  ShowNumber(EffectType::Damage, view, event);
}

void BattleStage::OnHeal(const Event& event, CharacterInstance& view) {
  if (view.IsFallen()) return;
  // Shares the rule that an amount of zero shows no number. The healing effect below is attached
  // even then.
  OnHealOverTime(event, view);
  view.AttachEffect(EffectOf(event.Value4), {});
}

void BattleStage::OnHealOverTime(const Event& event, CharacterInstance& view) {
  if (event.Value2 != 0) ShowNumber(EffectType::Heal, view, event);
}

// --- Skills

void BattleStage::OnUseManualSkill(const Event& event) const {
  // Cut-ins need three things at once: a character of the player's side, a battle that does not
  // skip cutscenes, and a stage that shows them.
  if (event.OwnerSide != kPlayerSide || m_manager->SkipCutscene || !Options.ShowsCutIns) return;
  if (OnManualSkill) OnManualSkill(event.OwnerID);
}

void BattleStage::OnCreateEffect(const Event& event, CharacterInstance& view) {
  const EffectType type = EffectOf(event.Value1);
  const auto effect = Effects().ShowEffect(type);
  if (!effect) return;
  engine::Node& holder = effect->Holder();
  const auto placement = static_cast<SkillEffectType>(Truncate(event.Value4));
  // For this effect Value4 is the number to display and not a placement, so it is handled before
  // the placement is looked at, and it is never mirrored here.
  if (type == EffectType::PunchMachine) {
    effect->Part<PunchMachineEffect>().SetText(Truncate(event.Value4));
    return holder.SetWorldPosition(view.GetNode().WorldPosition());
  }
  // Mirrored before the placement is decided, so that a centred effect is turned as well.
  if (event.Value3 != 1) holder.SetScale(engine::Vec2{-1, 1});
  if (placement == SkillEffectType::OnCenter) return;
  const auto owner = placement == SkillEffectType::OnTarget ? ViewOf(Truncate(event.Value5)) : &view;
  // An effect meant for a target whose view is gone keeps the position it was created with.
  if (owner) holder.SetWorldPosition(owner->GetNode().WorldPosition());
}

// --- Buffs

void BattleStage::OnAddBuff(const Event& event, CharacterInstance& view) {
  if (view.IsFallen()) return;  // that of the deadly blow comes after the fall
  const int id = Truncate(event.Value2);
  const int now = m_manager->ActualBattleFrame;
  if (Options.ShowsBuffs) {
    // The span is counted in battle frames: at frame 120 with a Value3 of 90 the buff is shown as
    // running from 120 to 210.
    view.AddBuffDisplayData(Truncate(event.Value1), id,
                            {now, now + Truncate(event.Value3), static_cast<float>(event.Value4)});
  }
  const auto buff = Data().BuffDataStorage()->GetBuffData(id);
  // The icon is already in place here, so a buff without a data record still has its icon, but
  // gets neither notice nor effect.
  if (!buff) return;
  if (Options.ShowsNumbers && !buff->Name.empty()) {
    if (const auto notice = Effects().ShowEffect(EffectType::BuffNoticeEffect)) {
      notice->Part<BuffNoticeInstance>().SetText(Texts().GetString(buff->Name), event.Value5 == 0);
      m_texts.Place(*notice, view.GetNode().WorldPosition() + kNoticePlace, LifeBars());
    }
  }
  // Attached whatever the options say; they govern the icon and the notice.
  view.AttachEffect(static_cast<EffectType>(buff->Effect),
                    {static_cast<float>(buff->BuffX), static_cast<float>(buff->BuffY)});
}

void BattleStage::OnRemoveBuff(const Event& event, CharacterInstance& view) {
  // Value1 is the key of this one buff on the character and finds its icon, while Value2 is the
  // kind of buff and finds its effect. Unlike adding, this is also done for a fallen character.
  view.RemoveBuffDisplayData(Truncate(event.Value1));
  const auto buff = Data().BuffDataStorage()->GetBuffData(Truncate(event.Value2));
  if (buff) view.DetachEffect(static_cast<EffectType>(buff->Effect));
}

// --- Camera

void BattleStage::OnShakeCamera(int number) {
  if (!Options.Shakes || number == 0 || CameraShakeTemplates.empty()) return;
  // Shakes are numbered from 1, so 2 picks index 1. A number beyond the list falls back to the
  // first template: with three templates, 4 gives index 3, which becomes 0. A negative number
  // wraps to a huge index and ends there too.
  const auto index = static_cast<std::size_t>(number - 1);
  // The running shake is stopped first, since two of them would set the same camera in turn.
  m_shake.Stop();
  m_shake = Start(ShakeCamera(CameraShakeTemplates[index < CameraShakeTemplates.size() ? index : 0]));
}

}  // namespace game
