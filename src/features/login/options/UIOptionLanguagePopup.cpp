/*
 * Offers a row for each language in a table and remembers the marked one until OK. An unchanged
 * choice just closes the popup. A new one first stores the waiting options and then restarts from
 * the login scene.
 */
#include "features/login/options/UIOptionLanguagePopup.h"

#include <algorithm>

#include "features/login/options/BackToLogin.h"
#include "features/login/options/UIOptionPopup.h"
#include "features/login/options/UIOptionToggle.h"

namespace game {
namespace {

const RegisterClass<UIOptionLanguagePopup> kClass;

struct LanguageRow {
  SupportLanguage Language;
  std::string_view NameKey;
};
// The list shows the languages in this order, and one without a row cannot be chosen.
constexpr LanguageRow kRows[] = {
    {SupportLanguage::kEnglish, "ui_option_language_en"},    {SupportLanguage::kKorean, "ui_option_language_kr"},
    {SupportLanguage::kJapanese, "ui_option_language_jp"},   {SupportLanguage::kChineseTC, "ui_option_language_tw"},
    {SupportLanguage::kIndonesian, "ui_option_language_id"}, {SupportLanguage::kThai, "ui_option_language_th"},
    {SupportLanguage::kViet, "ui_option_language_vi"},
};

// A stored number that names no language is shown in English.
SupportLanguage ShownLanguage() {
  const auto* row = std::ranges::find(kRows, Texts().CurrentLanguage(), &LanguageRow::Language);
  return row == std::end(kRows) ? SupportLanguage::kEnglish : row->Language;
}

}  // namespace

void UIOptionLanguagePopup::Bind(Binder& b) {
  b("m_languages", m_languages)("m_languageTemplate", m_languageTemplate);
  b.On("OnClickOK", &UIOptionLanguagePopup::OnClickOK);
}

void UIOptionLanguagePopup::Open() {
  UIPopupInPopup::Open();
  // Set before the rows are built, because each compares its language with it to know whether it
  // starts marked.
  m_marked = ShownLanguage();
  ShowRows(*m_languages, m_languageTemplate, kRows, [this](UIOptionToggle& toggle, const LanguageRow& row) {
    toggle.Setup(row.NameKey, row.Language == m_marked, [this, row](bool isOn) {
      // A toggle that goes off must not take the mark from the one that went on.
      if (isOn) m_marked = row.Language;
    });
  });
}

void UIOptionLanguagePopup::OnClickOK() {
  // Compared with the shown language, not the stored number. If that number is unknown and English
  // stays marked, the popup closes and changes nothing.
  if (m_marked == ShownLanguage()) return Close();
  // The options popup still holds switches that are not stored, and the scene change would lose
  // them.
  Ui().Get<UIOptionPopup>()->ApplyOptions();
  ChangeLanguage(m_marked);
}

}  // namespace game
