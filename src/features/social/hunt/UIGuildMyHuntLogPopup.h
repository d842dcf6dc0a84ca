#pragma once

#include "features/social/hunt/UIGuildHuntItem.h"
#include "ui/kit/Kit.h"

namespace game {

// The player's own latest battles of the current hunt, as many as the look has rows.
class UIGuildMyHuntLogPopup : public Popup<UIType::kGuildMyHuntLog> {
 public:
  void Bind(Binder& b) override;

 protected:
  void OpenInit() override;

 private:
  List<Weak<UIGuildHuntItem>> m_huntItems;
  Weak<Node> m_emptyGo;
};

}  // namespace game
