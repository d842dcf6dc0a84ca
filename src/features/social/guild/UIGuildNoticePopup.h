/*
 * Passes a notice and the length limits for notices on to a text form; the owner sets OnChosen to
 * receive the text that the player settles on.
 */
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include "features/social/guild/UIGuildTextForm.h"
#include "ui/kit/Kit.h"

namespace game {

// Asks for the guild's notice.
class UIGuildNoticePopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void OnCreate() override;
  void SetInfo(std::string_view notice) { m_form->SetInfo(kGuildNoticeLength, notice); }

  std::function<void(const std::string& notice)> OnChosen;

 private:
  Weak<UIGuildTextForm> m_form;
};

}  // namespace game
