#pragma once

#include "model/Item.h"
#include "ui/kit/Kit.h"

namespace game {

class UIEquipmentPopup;
class UIItemIcon;

// One piece in the grid of UIEquipmentPopup. A tap selects it; the selected one has a ring.
class UIEquipItemIcon : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<Item>& item);

 private:
  void OnClick();
  UIEquipmentPopup& Owner() const;

  Weak<UIItemIcon> m_icon;
  Weak<Node> m_toggleOnGo;
  Weak<Image> m_toggleOnImage;
};

}  // namespace game
