#pragma once

#include <functional>
#include <string>
#include <string_view>
#include "model/GuildRules.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIInputFieldChecker.h"

namespace game {

// A field for free text with its confirm button, for the guild's notice, its mail and a board message.
class UIGuildTextForm : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(TextLength length, std::string_view text);
  // Keeps what was typed, since a tap beside a popup closes it.
  void SetInfo(TextLength length) { SetInfo(length, std::string(m_inputField->GetText())); }

  // Runs at a tap on the button, which is there only while the text has a fit length.
  std::function<void(const std::string& text)> OnConfirm;

 private:
  void OnClickOk() { OnConfirm(m_inputField->GetText()); }

  Weak<Label> m_textHint;
  Weak<UIInputFieldChecker> m_inputField;
};

}  // namespace game
