#pragma once

#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"

namespace game {

// The health and the rage with which a character enters the next battle of a dungeon run.
class UIInstanceBars : public Component {
 public:
  static constexpr float kHpBarMaxSize = 117;
  static constexpr float kRageBarMaxSize = 116;

  void Bind(Binder& b) override;
  void Setup(const UIInstanceCharacterItemData& data);

 private:
  Weak<Node> m_hpBar;
  Weak<Node> m_rageBar;
};

}  // namespace game
