#pragma once

#include <string>

#include "ui/kit/Kit.h"

namespace game {

// A number that runs to its next value and says how much came on top, so that growth can be seen:
//
//   <text class="UICountingText" id="m_textAtk" anim="grown"><text id="m_gain" .../></text>
class UICountingText : public Component {
 public:
  void Bind(Binder& b) override;
  void OnHide() override { Finish(); }
  void OnUpdate(float seconds) override;

  // The value is shown as this text once the number has come to rest.
  void Set(float value, const std::string& text);
  void CountTo(float value, const std::string& text);
  void SetTint(Color color) { m_label->SetTint(color); }

 private:
  void Finish();

  Weak<Label> m_label;
  Weak<Label> m_gain;
  std::string m_text;
  float m_from = 0;
  float m_to = 0;
  float m_share = 1;  // of the way
};

}  // namespace game
