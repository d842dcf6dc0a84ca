#pragma once

#include "engine/Component.h"

namespace game {

// Closes the popup, the panel in a popup or the screen that it stands in; nobody binds it.
class UICloseButton : public engine::Component {
 public:
  void OnCreate() override;

 private:
  void OnClick();
};

}  // namespace game
