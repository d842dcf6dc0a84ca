#pragma once

#include <functional>
#include "features/social/guild/UIGuildEmblemItem.h"
#include "ui/kit/Kit.h"

namespace game {

// All emblems, of which the player chooses one that the guild's level has opened.
class UIGuildEmblemPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  void SetInfo(int emblem, int guildLevel);

  std::function<void(int emblem)> OnChosen;

 private:
  void ShowEmblems();
  void OnCheck(int emblem);
  void OnClickOk();

  int m_currentIndex = 0;  // the emblem that is marked
  int m_guildLevel = 0;
  Weak<Node> m_content;
  Blueprint<UIGuildEmblemItem> m_itemTemplate;
};

}  // namespace game
