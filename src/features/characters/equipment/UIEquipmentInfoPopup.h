#pragma once

#include "ui/kit/Kit.h"
#include "ui/routes/ItemRoutes.h"

namespace game {

class UIEquipGradeBanner;
class UIEquipmentSummary;
class UINeedCurrencyBar;
class UIStatusView;

// Describes a piece of equipment. A piece that one of the player's characters wears can also be taken off, strengthened
// and changed here. Others open it with an EquipmentInfoRoute.
class UIEquipmentInfoPopup : public Popup<UIType::kEquipmentInfoPopup> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;

 private:
  void SetInfo(const EquipmentInfoRoute& route);
  void ShowValues();
  void ShowButtons();
  void OnClickRelease();
  void OnClickStrengthen();
  void OnClickDisabledStrengthen();
  void OnClickEquipmentChange();
  void OnClickDisabledChange();

  Weak<UIEquipGradeBanner> m_gradeBanner;
  Weak<UIEquipmentSummary> m_summary;
  Weak<Label> m_textItemType;
  Weak<Label> m_textItemJob;
  Weak<UIStatusView> m_uIStatusView;
  Weak<Label> m_textDescription;   // only in the read-only view
  Weak<Node> m_bottomCharacterGo;  // only in the owned view
  Weak<UINeedCurrencyBar> m_needCurrencyBar;
  Weak<Node> m_highestLevelGo;
  Weak<Node> m_goStrengthen;
  Weak<Node> m_goDisableStrengthen;
  Weak<Node> m_goChangeEquipment;
  Weak<Node> m_disableChangeEquipment;

  Ref<Item> m_item;
  Ref<UICharacterItemData> m_wearer;
  bool m_isCharacterSlotPopup = false;  // It was opened from a read-only slot.
};

}  // namespace game
