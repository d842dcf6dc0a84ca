#pragma once

#include "engine/Component.h"

namespace game {

// One of the plain panels between which a screen with tabs switches. A panel that has something to fill overrides
// OnPanel(), and calls this one first.
class UIPanel : public engine::Component {
 public:
  // For the screen around it to call once, from its own Initialize().
  virtual void Initalize() {}
  virtual void OnPanel() { Show(); }
  virtual void ClosePanel() { Hide(); }
};

}  // namespace game
