#pragma once

#include "ui/kit/Kit.h"

namespace game {

// The level of the player's collection, and how far it is to the next one.
class UICollectionLevel : public Component {
 public:
  void Bind(Binder& b) override;
  void Refresh();

 private:
  Weak<Label> m_textLevel;
  Weak<Label> m_textExp;
  Weak<Gauge> m_expBar;
};

}  // namespace game
