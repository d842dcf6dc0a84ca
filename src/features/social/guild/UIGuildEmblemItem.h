#pragma once

#include <functional>
#include "ui/kit/Kit.h"

namespace game {

// An emblem in UIGuildEmblemPopup, with the guild level that opens it.
class UIGuildEmblemItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(int emblem, int guildLevel, bool isChecked);

  // Runs at a tap, unless the emblem is locked.
  std::function<void(int emblem)> OnCheck;

 private:
  void OnClickEmblem() { OnCheck(m_index); }

  int m_index = 0;
  Weak<Image> m_emblem;
  Weak<Label> m_textLevel;
  Weak<Node> m_lockGo;
  Weak<Node> m_checkGo;
};

}  // namespace game
