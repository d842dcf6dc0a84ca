#pragma once

#include "ui/kit/Kit.h"

namespace game {

// Closes the popup, the panel in a popup or the screen that it stands in; nobody binds it.
class UICloseButton : public Component {
 public:
  void OnCreate() override;

 private:
  void OnClick();
};

}  // namespace game
