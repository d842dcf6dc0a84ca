#pragma once

#include "ui/kit/Kit.h"

namespace game {

// Sits on a tab or on a card of a hub, beside its EntryButton, so that a lesson can unlock it before the player's eyes.
class UITutorialContentItem : public Component {
 public:
  void Bind(Binder& b) override;
  // Shows the button grey under a lock that bursts, with touch blocked.
  Task StartUnlockContentTutorial();

 private:
  Weak<Node> m_unlockEffect;
};

}  // namespace game
