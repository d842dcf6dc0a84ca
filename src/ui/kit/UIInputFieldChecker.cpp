/*
 * Validates a text field on each change and swaps the active and blocked buttons to match. Edits
 * by the player go through OnChanged(), which may also show a toast, while SetInfo() and SetText()
 * only refresh the buttons. Until SetInfo() is called both limits are 0, so no text is valid.
 */
#include "ui/kit/UIInputFieldChecker.h"

#include "engine/look/Attributes.h"
#include "ui/kit/StringUtility.h"

namespace game {
namespace {

const RegisterClass<UIInputFieldChecker> kClass;

}  // namespace

void UIInputFieldChecker::Read(Attributes& in) {
  in("length-error", m_lengthErrorKey);
  in.Link("blocked", m_blocked).Link("active", m_active).Link("cost", m_cost);
}

void UIInputFieldChecker::OnCreate() {
  Field().OnChange = [this](const std::string&) { OnChanged(); };
}

void UIInputFieldChecker::SetInfo(int min, int max, int itemID, int price) {
  m_min = min;
  m_max = max;
  Field().SetLimit(max);
  if (m_cost) {
    // Hiding the cost is what makes a free action payable, since IsPayable() ignores an inactive
    // cost.
    m_cost->SetActive(itemID != 0);
    if (itemID != 0) m_cost->SetInfo(itemID, price);
  }
  ShowButton();
}

void UIInputFieldChecker::SetText(std::string_view text) {
  Field().SetSilently(text);
  ShowButton();
}

void UIInputFieldChecker::OnChanged() {
  std::string text = GetText();
  // Line breaks are dropped even from multiline fields. The checks below read the field again and
  // so see the cleaned text.
  if (std::erase(text, '\n') > 0) Field().SetSilently(text);
  ShowButton();
  const std::string fault = FaultOf(GetText());
  if (!fault.empty() && IsPayable()) Ui().ShowToastText(fault);
}

std::string UIInputFieldChecker::FaultOf(const std::string& text) const {
  // An empty text falls through to the length message.
  if (!text.empty() && !Field().IsMultiline() && !StringUtility::isSafeOneWordString(text)) {
    return Texts().GetString("ui_nickname_error_special");
  }
  const int length = engine::Utf16Length(text);
  // An empty text is unfit even when the minimum is 0.
  const bool isFit = !text.empty() && length >= m_min && length <= m_max;
  return isFit ? std::string() : Texts().GetString(m_lengthErrorKey, m_min, m_max);
}

void UIInputFieldChecker::ShowButton() { ShowTwin(m_active, m_blocked, IsPayable() && FaultOf(GetText()).empty()); }

}  // namespace game
