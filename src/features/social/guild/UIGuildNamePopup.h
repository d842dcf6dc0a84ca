#pragma once

#include <functional>
#include <string>
#include <string_view>
#include "ui/kit/Kit.h"
#include "ui/kit/UIInputFieldChecker.h"

namespace game {

// Asks for the guild's name. The field shows the confirm button only for a fit name that can be paid.
class UIGuildNamePopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  // The price is in cash; one of 0 is not shown.
  void SetInfo(std::string_view name, int price);

  // It has to close this popup, since a new name may need the server's consent first.
  std::function<void(const std::string& name)> OnChosen;

 private:
  void OnClickOk();

  Weak<Label> m_textHint;
  Weak<UIInputFieldChecker> m_inputField;
};

}  // namespace game
