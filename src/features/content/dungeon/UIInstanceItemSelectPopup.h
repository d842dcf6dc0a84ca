#pragma once

#include "features/content/dungeon/DungeonRules.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UICharacterManagementItem.h"

namespace game {

class UIInstanceItem;

// Offers the items of a won battle and shows whom the chosen one would help. It closes only when one has been taken.
class UIInstanceItemSelectPopup : public Popup<UIType::kInstanceItemSelect> {
 public:
  void Bind(Binder& b) override;
  bool OnBackPressed() override { return true; }
  bool CheckBackgroundClose() override { return false; }

 private:
  enum Info { kCharacters, kFrontRow, kRearRow, kHint, kNobody };

  void OpenInit() override;
  void Choose(int index);  // -1: none
  void ShowTargets(const protocol::InstanceItemnInfo& item);
  void OnClickItem(int index);
  void OnClickOk();
  void OnClickDisabledOk() { Refuse("ui_instance_item_hint"); }

  List<Weak<Node>> m_offers;
  List<Weak<UIInstanceItem>> m_uiInstanceItems;
  List<Weak<Node>> m_checks;
  List<Weak<Node>> m_infos;  // by Info
  UICharacterManagementGridController m_uiCharacterManagementGridController;
  List<Weak<Node>> m_buttons;  // the grey one and the usable one
  DungeonItems m_items;
  int m_toggleOnIndex = -1;
};

}  // namespace game
