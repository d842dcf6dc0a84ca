#include "features/characters/sheet/UICountingText.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Numbers.h"

namespace game {
namespace {

const RegisterClass<UICountingText> kClass;

constexpr float kSeconds = 0.18F;  // less than a held button needs for a level

}  // namespace

void UICountingText::Bind(Binder& b) {
  m_label = GetNode().Get<Label>().Get();
  b.Optional("m_gain", m_gain);
}

void UICountingText::Set(float value, const std::string& text) {
  m_to = value;
  m_text = text;
  Finish();
}

void UICountingText::CountTo(float value, const std::string& text) {
  if (value == m_to && text == m_text) return;  // the value is shown already, or the number runs to it
  const float before = m_to;
  Set(value, text);
  const std::int32_t gain = ToInt(value) - ToInt(before);
  if (gain <= 0) return;
  m_from = before;
  m_share = 0;
  if (const auto animator = GetNode().Get<Animator>()) animator->Play("Grown");
  if (!m_gain) return;
  m_gain->SetText(Format("+{0}", ToFormatString(gain)));
  m_gain->Hide();  // its flight begins anew
  m_gain->Show();
}

void UICountingText::OnUpdate(float seconds) {
  if (m_share >= 1) return;
  m_share = std::min(m_share + seconds / kSeconds, 1.0F);
  if (m_share >= 1) return Finish();
  m_label->SetText(ToFormatString(ToInt(m_from + (m_to - m_from) * m_share)));
}

void UICountingText::Finish() {
  m_share = 1;
  m_label->SetText(m_text);
}

}  // namespace game
