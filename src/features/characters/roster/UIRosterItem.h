#pragma once

#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterManagementItem.h"

namespace game {

// A character's icon in the roster, with a badge while the character could wear better equipment.
class UIRosterItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<UICharacterItemData>& character);
  UICharacterManagementItem& Icon() const { return *m_icon; }

 private:
  Weak<UICharacterManagementItem> m_icon;
  Weak<Node> m_noticeGo;
};

}  // namespace game
