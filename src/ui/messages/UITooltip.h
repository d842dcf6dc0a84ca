#pragma once

#include <string>

#include "engine/Component.h"
#include "engine/Geometry.h"
#include "engine/Task.h"
#include "engine/Weak.h"
#include "engine/controls/Label.h"

namespace game {

// A bubble with a text below a widget, until the next tap. Elements with the attribute tooltip="key" show it by
// themselves (UITooltipItem); code says Ui().ShowTooltip(text, place).
class UITooltip : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void OnUpdate(float seconds) override;

  // The place is its upper left corner, unless the screen ends before the bubble does. Hides it when it is there
  // already.
  void SetTooltip(std::string text, engine::Vec2 position);

 private:
  engine::Task ShowNextFrame(engine::Vec2 position);

  engine::Weak<engine::Label> m_textTooltip;
  engine::Vec2 m_prePos;
  engine::TaskHandle m_showing;
};

}  // namespace game
