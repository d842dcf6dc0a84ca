#pragma once

#include <functional>

#include "protocol/battle/Arena.h"
#include "ui/kit/Kit.h"

namespace game {

// The card of an arena, with the player's rank and defence there and the time that its season has left.
class UIArenaMenuItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const Ref<protocol::ArenaInfo>& arena, std::function<void()> onSeasonEnd);

 private:
  void OnClick();

  Ref<protocol::ArenaInfo> m_arenaInfo;
  Weak<Label> m_textRemainTime;
  Weak<Label> m_textRank;
  Weak<Label> m_textCombatPower;
};

}  // namespace game
