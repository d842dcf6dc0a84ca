#pragma once

#include "core/Row.h"
#include "ui/kit/Kit.h"

namespace game {

class UIRewardItem;
struct PackageData;

// Shows a package's contents in a fixed row of cells. Entries that do not fit, or that RewardOf() cannot show, are left
// out.
class UIPackageRewardLayout : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(int packageID);
  void SetInfo(const List<Row<PackageData>>& packageDatas);
  // Puts the mark of a received reward on all that SetInfo() has shown, or takes it off.
  void SetChecked(bool isChecked);

 private:
  List<Weak<UIRewardItem>> m_uiRewardItems;
};

}  // namespace game
