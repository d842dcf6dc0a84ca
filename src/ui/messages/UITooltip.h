#pragma once

#include <string>

#include "engine/Geometry.h"
#include "ui/kit/Kit.h"

namespace game {

// A bubble with a text below a widget, until the next tap. Elements with the attribute tooltip="key" show it by
// themselves (UITooltipItem); code says Ui().ShowTooltip(text, place).
class UITooltip : public Component {
 public:
  void Bind(Binder& b) override;
  void OnUpdate(float seconds) override;

  // Shows the text with the bubble's upper left corner at this position, moved aside where the screen ends. Hides the
  // bubble when it is shown there already.
  void SetTooltip(std::string text, Vec2 position);

 private:
  Task ShowNextFrame(Vec2 position);

  Weak<Label> m_textTooltip;
  Vec2 m_prePos;
  TaskHandle m_showing;
};

}  // namespace game
