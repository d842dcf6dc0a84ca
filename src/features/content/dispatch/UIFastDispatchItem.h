#pragma once

#include "features/content/dispatch/DispatchRules.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterItem;
class UIItemIcon;

// A row of the fast dispatch: one mission with the characters that would go.
class UIFastDispatchItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const DispatchTeam& team);

 private:
  Weak<UIItemIcon> m_uiItemIcon;
  List<Weak<UICharacterItem>> m_uiCharacterItems;
  Weak<Label> m_textTitle;
  Weak<Label> m_textTimeValue;
};

}  // namespace game
