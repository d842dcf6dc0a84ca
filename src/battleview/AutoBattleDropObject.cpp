/*
 * Animates the items of a drop, with a separate task for each so that they move at the same time.
 * Every item jumps to a random landing place of its own, rests there and then flies to the given
 * box position.
 */
#include "battleview/AutoBattleDropObject.h"

#include "core/Numbers.h"
#include "core/RandomUtility.h"
#include "engine/animation/Tween.h"
#include "engine/look/Binder.h"

namespace game {
namespace {

const engine::RegisterClass<AutoBattleDropObject> kClass;

constexpr float kJumpSeconds = 0.4f;
constexpr float kRestSeconds = 1.6f;
constexpr float kFlySeconds = 0.3f;

}  // namespace

void AutoBattleDropObject::Bind(engine::Binder& b) { b("m_autoBattleDropItems", m_autoBattleDropItems); }

void AutoBattleDropObject::AciteItems(engine::Vec2 rewardBoxPos) {
  for (const auto& item : m_autoBattleDropItems) Start(StartAnimation(item, rewardBoxPos));
}

engine::Task AutoBattleDropObject::StartAnimation(engine::Weak<engine::Node> item, engine::Vec2 rewardBoxPos) {
  // The offset is cleared before WorldPosition is read, so the landing is measured from the item's
  // original place and not from where an earlier flight ended.
  item->SetOffset({});
  const float dx = RandomUtility::GenerateRange(-50.0f, 50.0f);
  const float dy = RandomUtility::GenerateRange(-5.0f, 20.0f);
  const engine::Vec2 landing = item->WorldPosition() + engine::Vec2{dx, dy};
  item->SetScale(engine::Vec2{dx > 0 ? 1.0f : -1.0f, 1});
  // The sorting order grows as the landing gets lower: Y -150 gives 150, Y -50 gives 50.
  item->SetSorting({engine::Layer::kCharacter, ToInt(-landing.Y)});
  co_await engine::JumpTo(item, landing, 50, kJumpSeconds, engine::Ease::kOutQuad);
  co_await engine::Seconds(kRestSeconds);
  item->SetSorting({engine::Layer::kFrontCharacter, 0});
  co_await engine::MoveTo(item, rewardBoxPos, kFlySeconds, engine::Ease::kInQuint);
}

}  // namespace game
