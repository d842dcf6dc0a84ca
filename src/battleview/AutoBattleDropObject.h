#pragma once

#include "core/List.h"
#include "engine/Component.h"
#include "engine/Node.h"

namespace game {

// The things that a monster of the idle battle leaves behind: they jump out, lie there for a moment and fly into the
// box.
class AutoBattleDropObject : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void AciteItems(engine::Vec2 rewardBoxPos);

 private:
  static engine::Task StartAnimation(engine::Weak<engine::Node> item, engine::Vec2 rewardBoxPos);

  List<engine::Weak<engine::Node>> m_autoBattleDropItems;
};

}  // namespace game
