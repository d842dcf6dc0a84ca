#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "battleview/EffectController.h"
#include "core/ObjectPool.h"
#include "core/OrderedMap.h"
#include "engine/Component.h"
#include "engine/Node.h"
#include "engine/Weak.h"
#include "engine/animation/Animator.h"
#include "engine/controls/Image.h"
#include "engine/look/Blueprint.h"

namespace game {

// What is shown of a buff on its character.
struct BuffDisplayData {
  int ActiveFrame = 0;  // frames of fighting
  int EndFrame = 0;
  float Value = 0;
};

// One character as it is seen: its figure, its two bars, the icons of its buffs and the effects that hang on it. They
// come from the CharacterInstanceManager and go back there.
//
// The figure is the blueprint of its template's name. It is either a person, whose animations are set by name (Idle,
// Move, Attack ...) and who fades away with "Disappear", or a thing, an arrow, which plays by itself and ends with
// "Destroy". A state that is no loop holds its last pose.
class CharacterInstance : public engine::Component, public IObjectPool {
 public:
  static constexpr float kHpBarLength = 84;
  static constexpr float kRageBarLength = 82;

  void Bind(engine::Binder& b) override;
  void OnShow(bool first) override;
  void OnUpdate(float seconds) override;

  const std::string& TemplateName() const { return m_templateName; }
  // Builds the figure. The pool calls it once.
  void SetFigure(std::string_view templateName);

  // --- Animation; nothing on a thing
  // Begins it unless it is the current one.
  void SetAnimation(std::string_view name, bool force = false);
  // True also when the animation has come to its end.
  bool IsPlaying(std::string_view name) const { return IsPerson() && m_animation == name; }
  bool IsFallen() const { return IsPlaying("Death"); }
  void SetAnimationTimeScale(float scale);
  bool CanFadeOut() const { return IsPerson(); }
  // Back to the pool: now, or when the figure has faded or a thing has come to its end. Start that task on a node
  // which stays.
  void Destroy();
  static engine::Task DestroyAfterFadeOut(engine::Weak<CharacterInstance> view, float seconds);

  // --- Place and order
  bool AdjustSortingOrderByYPos = true;  // characters lower on the screen are drawn in front
  void SetSorting(std::optional<engine::SortKey> key);
  void SetSortingLayer(engine::Layer layer);
  void SetDirection(bool toRight);
  engine::Vec2 Aside;  // how far beside its place in the battle the figure is shown
  void SetLocalScale(float scale);
  void SetLevitation(float height);
  // Turns a projectile into its direction of flight.
  void SetHeading(engine::Vec2 way, bool faceRight);

  // --- Bars
  void SetHpRageActive(bool isActive, int side = 0);
  void SetHpRage(int curHp, int maxHp, int curRage, int maxRage);
  bool HasBars() const { return m_hpRage->IsVisible(); }
  // The place of the bars and the icons of the buffs, in world units.
  engine::Rect BarsRect() const;

  // --- Effects that hang on it
  void AttachEffect(EffectType type, engine::Vec2 offset);
  void DetachEffect(EffectType type);
  void DetachAllEffects(bool ignoreDestroyAnimation);

  // --- Buffs
  int CurrentBattleFrame = 0;
  const OrderedMap<int, BuffDisplayData>& BuffDisplayDatas() const { return m_buffDisplayDatas; }
  void AddBuffDisplayData(int buffUID, int buffID, const BuffDisplayData& data);
  void RemoveBuffDisplayData(int buffUID);
  void ShowBuffs(bool shown) { m_buffRow->SetActive(shown); }

  // --- For the pool. A hidden view may still be in use, as in the idle battle; only a parked one is free.
  void Park();
  void Unpark();
  bool isReusable() const override { return m_isParked; }

 private:
  // Resets everything for the next user.
  void ResetInstance();
  ObjectPool<engine::Weak<engine::Node>> MakeBuffIconPool();
  bool IsPerson() const { return m_animator && m_animator->Has("Disappear"); }

  std::string m_templateName;
  std::string m_animation = "Idle";
  int m_use = 0;  // how often the view has been given back to the pool
  bool m_isParked = false;
  engine::Weak<engine::Animator> m_animator;
  engine::Weak<engine::Node> m_body;
  engine::Weak<engine::Node> m_pivot;     // mirrored when the character faces left
  engine::Weak<engine::Node> m_figure;    // lifted while the character is in the air
  engine::Weak<engine::Node> m_overHead;  // keeps its size, whatever that of the figure
  engine::Weak<engine::Node> m_hpRage;
  engine::Weak<engine::Image> m_hpFillBar;
  engine::Weak<engine::Node> m_rageFillBar;
  engine::Weak<engine::Node> m_buffRow;
  engine::Blueprint<engine::Node> m_buffImage;
  ObjectPool<engine::Weak<engine::Node>> m_buffIcons = MakeBuffIconPool();
  engine::Weak<engine::Node> m_attachedEffectParent;
  std::vector<engine::Weak<EffectController>> m_attachedEffects;
  OrderedMap<int, BuffDisplayData> m_buffDisplayDatas;  // by the buff's UID
  OrderedMap<int, engine::Weak<engine::Node>> m_linkedBuffIcons;
};

}  // namespace game
