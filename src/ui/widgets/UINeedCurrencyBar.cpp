/*
 * Shows up to three costs as labels and notes whether all of them can be paid. The overload for
 * costs reduces them to texts and hands these to the overload for strings, which fills the labels
 * and lays out the row.
 */
#include "ui/widgets/UINeedCurrencyBar.h"

namespace game {
namespace {

const RegisterClass<UINeedCurrencyBar> kClass;

}  // namespace

void UINeedCurrencyBar::Bind(Binder& b) { b("m_layoutGo", m_layoutGo)("m_textCurrency", m_textCurrency, 3); }

void UINeedCurrencyBar::SetInfo(const Cost& first, const Cost& second, const Cost& third) {
  const auto textOf = [](const Cost& cost) { return cost ? cost->Text : ""; };
  const auto isAbleOrAbsent = [](const Cost& cost) { return !cost || cost->IsEnough; };
  SetInfo(textOf(first), textOf(second), textOf(third));
  // The call above leaves the first label on even for an empty text, so a missing first cost has
  // to hide it here.
  m_textCurrency[0]->SetActive(first.has_value());
  IsAble = first && first->IsEnough && isAbleOrAbsent(second) && isAbleOrAbsent(third);
}

void UINeedCurrencyBar::SetInfo(const std::string& value1, const std::string& value2, const std::string& value3) {
  const std::string* values[] = {&value1, &value2, &value3};
  for (std::size_t i = 0; i < std::size(values); ++i) {
    m_textCurrency[i]->SetText(*values[i]);
    m_textCurrency[i]->SetActive(i == 0 || !values[i]->empty());
  }
  m_layoutGo->LayoutNow();
}

}  // namespace game
