#pragma once

#include "model/Item.h"
#include "ui/kit/Kit.h"

namespace game {

class UIInventory;
class UIItemIcon;

struct UIItemToggleData {
  Ref<game::Item> Item;
  bool Check = false;  // It is ticked for dismantling.
};

// One item in the inventory's grid. A tap opens its popup, or ticks it in the dismantle mode.
class UIItemToggle : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<UIItemToggleData>& data);

 private:
  void OnClickToggle();
  void OpenInfo() const;
  UIInventory& Inventory() const;

  Weak<Node> m_contentGo;
  Weak<UIItemIcon> m_icon;
  Weak<Node> m_goToggleOff;
  Weak<Node> m_goToggle;
  Weak<Node> m_noticeGo;
  Ref<UIItemToggleData> m_data;
};

}  // namespace game
