#pragma once

#include "ui/kit/Kit.h"

namespace game {

// Lies beside the EntryButton of a tab or of a hub's card, so that a lesson can unlock it before the player's eyes.
class UITutorialContentItem : public Component {
 public:
  void Bind(Binder& b) override;
  // Shows the button in grey under a lock that bursts. Touches are blocked meanwhile.
  Task StartUnlockContentTutorial();

 private:
  Weak<Node> m_unlockEffect;
};

}  // namespace game
