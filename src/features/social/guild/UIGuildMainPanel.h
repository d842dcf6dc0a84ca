#pragma once

#include "features/social/guild/UIGuildCard.h"
#include "ui/UIPanel.h"
#include "ui/kit/Kit.h"

namespace game {

// The first panel of UIGuild: the guild's emblem and name. The buttons on it belong to UIGuild.
class UIGuildMainPanel : public UIPanel {
 public:
  void Bind(Binder& b) override;
  void OnPanel() override;

 private:
  Weak<UIGuildCard> m_card;
};

}  // namespace game
