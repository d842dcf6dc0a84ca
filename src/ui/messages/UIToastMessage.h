#pragma once

#include <string_view>

#include "engine/Geometry.h"
#include "ui/kit/Kit.h"

namespace game {

// A short text that shows up and fades by itself. A new one takes the place of the last. Ui().ShowToastMessage(key);
class UIToastMessage : public Component {
 public:
  void Bind(Binder& b) override;
  void ShowToast(std::string_view message, Vec2 position);

 private:
  Weak<Label> m_text;
};

}  // namespace game
