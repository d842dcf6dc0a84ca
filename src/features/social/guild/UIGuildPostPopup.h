#pragma once

#include <string>
#include "features/social/guild/UIGuildTextForm.h"
#include "ui/kit/Kit.h"

namespace game {

// Lets the leader or an elder write a mail to every member.
class UIGuildPostPopup : public Popup<UIType::kGuildPost> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

 protected:
  void OpenInit() override { m_form->SetInfo(kGuildMailLength); }

 private:
  void Send(const std::string& message);

  Weak<UIGuildTextForm> m_form;
};

}  // namespace game
