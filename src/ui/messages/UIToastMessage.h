#pragma once

#include <string_view>

#include "engine/Component.h"
#include "engine/Geometry.h"
#include "engine/Weak.h"
#include "engine/controls/Label.h"

namespace game {

// A short text that shows up and fades by itself. A new one takes the place of the last. Ui().ShowToastMessage(key);
class UIToastMessage : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void ShowToast(std::string_view message, engine::Vec2 position);

 private:
  engine::Weak<engine::Label> m_text;
};

}  // namespace game
