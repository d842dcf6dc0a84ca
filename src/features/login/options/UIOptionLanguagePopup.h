#pragma once

#include "ui/kit/Kit.h"

namespace game {

class UIOptionToggle;

// Chooses the language. Each one is named in its own script, so that a player finds the way back from any other.
class UIOptionLanguagePopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void Open() override;

 private:
  void OnClickOK();

  Weak<Node> m_languages;
  Blueprint<UIOptionToggle> m_languageTemplate;
  SupportLanguage m_marked = SupportLanguage::kEnglish;
};

}  // namespace game
