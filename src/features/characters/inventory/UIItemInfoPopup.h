#pragma once

#include <cstdint>

#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"
#include "ui/routes/ItemRoutes.h"

namespace game {

class UIItemIcon;

// Describes an item. A usable item of the inventory can be used here, as often as the slider says. Others open it with
// an ItemInfoRoute.
class UIItemInfoPopup : public Popup<UIType::kItemInfo, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

 private:
  void SetInfo(const ItemInfoRoute& route);
  void ShowUsePanel();
  void SetUses(std::int64_t uses);
  std::int64_t CountToUse() const;
  void OnClickPlus();
  void OnClickMinus();
  void OnChangeValue(float value);
  void OnClickUse();
  void OnUsed(const Ref<protocol::RewardResultInfo>& reward);

  Weak<UIItemIcon> m_itemIcon;
  Weak<Label> m_textTitle;
  Weak<Label> m_textType;
  Weak<Label> m_textDescription;
  Weak<Node> m_usePanelGo;
  Weak<Slider> m_slider;
  Weak<Label> m_textUseCount;
  Weak<Node> m_getItemGo;
  Weak<Label> m_textGetItemText;

  Ref<Item> m_item;
  std::int64_t m_uses = 0;           // The slider only shows it: a float cannot hold every large count.
  std::int64_t m_useResultUnit = 0;  // what one voucher pays
};

}  // namespace game
