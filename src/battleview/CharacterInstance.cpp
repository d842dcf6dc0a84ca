/*
 * Draws one character: its figure and animation, the bars and buff icons over its head, and the
 * effects that hang on it. SetFigure comes first, since it builds the figure and finds the
 * animator that the animation calls use. Views are reused: Destroy hands the view back to the
 * manager, Park strips and hides it, and Unpark shows it again. ResetInstance restores the
 * defaults and counts up m_use, by which a fade-out still waiting can tell that the view has moved
 * on to another use.
 */
#include "battleview/CharacterInstance.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "battleview/CharacterInstanceManager.h"
#include "battleview/EffectManager.h"
#include "core/Numbers.h"
#include "engine/look/Binder.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const engine::RegisterClass<CharacterInstance> kClass;

// The figure of a character that has no look of its own.
constexpr std::string_view kStandIn = "CharacterStandIn";

constexpr engine::Color kPlayerHp{30, 236, 3, 255};
constexpr engine::Color kEnemyHp{245, 32, 32, 255};

// 50 of 200 on a bar of length 80 gives 20. A value or whole below 1 gives an empty bar, which
// also rules out a division by zero.
float BarLength(int value, int whole, float length) {
  if (value < 1 || whole < 1) return 0;
  return static_cast<float>(value) * length / static_cast<float>(whole);
}

// The figure's height, its hat included.
float HeightOf(const engine::Node& figure) {
  // Starts at zero, so a figure without images, or with images that lie wholly below its origin,
  // has no height.
  float height = 0;
  for (const auto* image : figure.GetAllBelow<engine::Image>()) {
    height = std::max(height, image->GetNode().RectIn(figure).Max.Y);
  }
  return height;
}

}  // namespace

void CharacterInstance::Bind(engine::Binder& b) {
  b("m_body", m_body)("m_pivot", m_pivot)("m_figure", m_figure)("m_overHead", m_overHead);
  b("m_hpRage", m_hpRage)("m_hpFillBar", m_hpFillBar)("m_rageFillBar", m_rageFillBar);
  b("m_buffRow", m_buffRow)("m_buffImage", m_buffImage);
  b("AttachedEffects", m_attachedEffectParent);
}

void CharacterInstance::SetFigure(std::string_view templateName) {
  m_templateName = templateName;
  const auto look = engine::AnyBlueprint::Load(engine::HasBlueprint(templateName) ? templateName : kStandIn);
  const engine::Node& figure = look.Build(*m_figure);
  m_animator = figure.Get<engine::Animator>().Get();
  // A figure without height leaves the bars where they were.
  if (const float height = HeightOf(figure); height > 0) m_overHead->SetOffset({0, height});
  // Comes last, because it plays the idle animation on the animator found above.
  ResetInstance();
}

// The animator begins anew with each show, so the animation is set again.
void CharacterInstance::OnShow(bool) {
  // Plays directly, because SetAnimation would see the same name and do nothing.
  if (IsPerson()) m_animator->Play(m_animation);
}

void CharacterInstance::OnUpdate(float) {
  const engine::SortKey* sorting = GetNode().Sorting();
  if (!AdjustSortingOrderByYPos || !sorting) return;
  // The order follows the height on the ground: a body at Y 40 gets -40 and one at 120 gets -120,
  // so the one further down has the higher order. The layer stays as it was.
  GetNode().SetSorting({sorting->In, ToInt(-m_body->WorldPosition().Y)});
}

// --- Animation

void CharacterInstance::SetAnimation(std::string_view name, bool force) {
  // An animation that is already set is not restarted unless forced, so this can be called in each
  // frame without holding it at its first pose.
  if (!IsPerson() || (!force && m_animation == name)) return;
  m_animation = name;
  m_animator->Play(name);
}

void CharacterInstance::SetAnimationTimeScale(float scale) {
  if (IsPerson()) m_animator->SetSpeed(scale);
}

engine::Task CharacterInstance::DestroyAfterFadeOut(engine::Weak<CharacterInstance> view, float seconds) {
  // Read before the first wait, to recognise the same use afterwards. The view must exist when the
  // task begins; it is tested again only at the end.
  const int use = view->m_use;
  if (view->CanFadeOut()) {
    view->SetAnimation("Disappear", true);
    co_await engine::Seconds(seconds);
  } else if (view->m_animator && view->m_animator->Has("Destroy")) {
    co_await view->m_animator->PlayToEnd("Destroy");
  }
  // Meanwhile the view may have been given back, and may serve another character.
  if (view && view->m_use == use) view->Destroy();
}

void CharacterInstance::Destroy() { Characters().Return(*this); }

void CharacterInstance::Park() {
  // Effects go back at once, without their closing animation, since a hidden view could not show
  // it. ResetInstance does not return them.
  DetachAllEffects(true);
  Hide();
  ResetInstance();
  m_isParked = true;
}

void CharacterInstance::Unpark() {
  m_isParked = false;
  // Showing the node replays the current animation through OnShow, which after Park is the idle
  // one.
  Show();
}

void CharacterInstance::ResetInstance() {
  ++m_use;
  GetNode().Rename(m_templateName);
  CurrentBattleFrame = 0;
  AdjustSortingOrderByYPos = true;
  // Sets a key even if SetSorting had removed it, because OnUpdate leaves a node without a key
  // alone.
  SetSorting(engine::SortKey{engine::Layer::kCharacter, 0});
  if (m_animator) m_animator->Show();
  SetAnimation("Idle", true);
  SetAnimationTimeScale(1);
  SetLevitation(0);
  Aside = {};
  GetNode().SetRotation(0);
  m_buffDisplayDatas.Clear();
  m_linkedBuffIcons.Clear();
  // Hiding an icon is what gives it back to the pool, so after this each of them can be used
  // again.
  for (const auto& icon : m_buffIcons.Objects()) icon->Hide();
  ShowBuffs(true);
}

// --- Place and order

void CharacterInstance::SetSorting(std::optional<engine::SortKey> key) {
  if (!key) return GetNode().ClearSorting();
  GetNode().SetSorting(*key);
}

void CharacterInstance::SetSortingLayer(engine::Layer layer) {
  const engine::SortKey* sorting = GetNode().Sorting();
  GetNode().SetSorting({layer, sorting ? sorting->Order : 0});
}

void CharacterInstance::SetDirection(bool toRight) {
  const engine::Vec2 scale{toRight ? 1.0f : -1.0f, 1};
  // The node's own scale is left to SetLocalScale, so the mirroring is put on the pivot and on the
  // parent of the effects.
  m_pivot->SetScale(scale);
  m_attachedEffectParent->SetScale(scale);
}

void CharacterInstance::SetLocalScale(float scale) {
  GetNode().SetScale(scale);
  // The inverse keeps the bars at their usual size: a character scaled by 2 has them scaled by
  // 0.5. Zero has no inverse and is skipped.
  if (scale != 0) m_overHead->SetScale(1 / scale);
}

void CharacterInstance::SetLevitation(float height) { m_figure->SetOffset({0, height}); }

void CharacterInstance::SetHeading(engine::Vec2 way, bool faceRight) {
  constexpr float kDegrees = 180 / std::numbers::pi_v<float>;
  const bool moves = way.Length() > 0.00001f;
  // A way of (0, 1) turns the node by 90 degrees, or by 270 when it does not face right. A way too
  // short to have a direction counts as 0 degrees.
  GetNode().SetRotation((moves ? std::atan2(way.Y, way.X) * kDegrees : 0) + (faceRight ? 0.0f : 180.0f));
}

// --- Bars

void CharacterInstance::SetHpRageActive(bool isActive, int side) {
  m_hpRage->SetActive(isActive);
  // A side other than 1 or 2 keeps the tint that the bar has.
  if (side == 1) m_hpFillBar->SetTint(kPlayerHp);
  if (side == 2) m_hpFillBar->SetTint(kEnemyHp);
}

void CharacterInstance::SetHpRage(int curHp, int maxHp, int curRage, int maxRage) {
  m_hpFillBar->GetNode().SetWidth(BarLength(curHp, maxHp, kHpBarLength));
  m_rageFillBar->SetWidth(BarLength(curRage, maxRage, kRageBarLength));
}

engine::Rect CharacterInstance::BarsRect() const {
  const engine::Rect bars = m_hpRage->WorldRect();
  // With icons showing, the rectangle reaches up to the top of their row but keeps the width of
  // the bars.
  return m_linkedBuffIcons.IsEmpty() ? bars : engine::Rect{bars.Min, {bars.Max.X, m_buffRow->WorldRect().Max.Y}};
}

// --- Effects

void CharacterInstance::AttachEffect(EffectType type, engine::Vec2 offset) {
  // Ended effects are returned before a new one is attached, so the list does not grow with each
  // buff or healing. An entry whose effect no longer exists is merely dropped.
  std::erase_if(m_attachedEffects, [](const auto& effect) {
    const bool isOver = !effect || !effect->Holder().IsActive();
    if (isOver && effect) Effects().Return(*effect, true);
    return isOver;
  });
  const auto effect = Effects().AttachEffect(type, *m_attachedEffectParent);
  if (!effect) return;
  effect->Holder().SetOffset(offset);
  m_attachedEffects.emplace_back(effect.Get());
}

void CharacterInstance::DetachEffect(EffectType type) {
  // Takes the first match alone: if two buffs brought the same effect, the end of one leaves the
  // other's in place.
  const auto found = std::find_if(m_attachedEffects.begin(), m_attachedEffects.end(),
                                  [type](const auto& effect) { return effect && effect->Type() == type; });
  if (found == m_attachedEffects.end()) return;
  Effects().Return(**found, false);
  m_attachedEffects.erase(found);
}

void CharacterInstance::DetachAllEffects(bool ignoreDestroyAnimation) {
  // The list is emptied before the loop, so nothing that Return sets off can alter the entries
  // being walked.
  for (const auto& effect : std::exchange(m_attachedEffects, {})) {
    if (effect) Effects().Return(*effect, ignoreDestroyAnimation);
  }
}

// --- Buffs

ObjectPool<engine::Weak<engine::Node>> CharacterInstance::MakeBuffIconPool() {
  using Icon = engine::Weak<engine::Node>;
  // The pool takes a hidden icon as free, so nobody has to hand icons back; Hide is enough.
  const auto isHidden = [](const Icon& icon) { return !icon->IsActive(); };
  const auto build = [this]() -> Icon { return m_buffImage.Spawn(*m_buffRow); };
  return {0, isHidden, build, [](const Icon& icon) { icon->Show(); }, [](const Icon& icon) { icon->Destroy(); }};
}

void CharacterInstance::AddBuffDisplayData(int buffUID, int buffID, const BuffDisplayData& data) {
  // A buff may be added again under the same key. Without this its old icon would stay visible
  // with nothing left that refers to it.
  RemoveBuffDisplayData(buffUID);
  m_buffDisplayDatas.Add(buffUID, data);
  const std::string picture = Sprites().GetBuffIconSprite(buffID);
  // A buff without a picture keeps its display data but takes no icon.
  if (picture.empty()) return;
  const auto icon = m_buffIcons.PopObject();
  icon->Get<engine::Image>()->SetPicture(picture);
  m_linkedBuffIcons.Add(buffUID, icon);
}

void CharacterInstance::RemoveBuffDisplayData(int buffUID) {
  m_buffDisplayDatas.Remove(buffUID);
  // An unknown key is fine and hides nothing, as happens each time a new buff is added.
  if (const auto* icon = m_linkedBuffIcons.Find(buffUID)) (*icon)->Hide();
  m_linkedBuffIcons.Remove(buffUID);
}

}  // namespace game
