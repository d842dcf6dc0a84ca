#pragma once

#include "ui/kit/Kit.h"

namespace game {

// A button that closes the nearest inner panel, popup or screen around it. It needs no id and no handler.
class UICloseButton : public Component {
 public:
  void OnCreate() override;

 private:
  void OnClick();
};

}  // namespace game
