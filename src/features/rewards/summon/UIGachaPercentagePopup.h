#pragma once

#include "gamedata/tables/PackageData.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"
#include "ui/lists/PooledList.h"

namespace game {

class UICharacterItem;

// One character of a shop, with the chance to draw it.
class UIGachaPercentageItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Row<PackageData>& packageData);

 private:
  Weak<Node> m_backGo;
  Weak<UICharacterItem> m_icon;
  Weak<Label> m_textName;
  Weak<Label> m_textRate;
};

// Lists who can be drawn in a character shop, and how likely.
class UIGachaPercentagePopup : public Popup<UIType::kGachaPercentage, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const List<Row<PackageData>>& packageDatas) { m_list.Initialize(packageDatas); }
  // The chance of one of the listed characters.
  float PercentOf(const PackageData& packageData) const;
  // Every second row has a ground, which guides the eye from the name to the rate.
  bool IsBackOn(const Row<PackageData>& packageData) const { return m_list.Entries().IndexOf(packageData) % 2 == 0; }

 private:
  PooledList<UIGachaPercentageItem> m_list;
};

}  // namespace game
