#pragma once

#include <string>
#include "features/social/guild/UIGuildTextForm.h"
#include "ui/kit/Kit.h"

namespace game {

// Lets the player write on the guild's message board.
class UIGuildBoardMessagePopup : public Popup<UIType::kGuildBoardMessage> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

 protected:
  void OpenInit() override { m_form->SetInfo(kGuildBoardMessageLength); }

 private:
  void Send(const std::string& message);

  Weak<UIGuildTextForm> m_form;
};

}  // namespace game
