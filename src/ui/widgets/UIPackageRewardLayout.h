#pragma once

#include "core/Row.h"
#include "ui/kit/Kit.h"

namespace game {

class UIRewardItem;
struct PackageData;

// What a package holds, in a fixed row of cells; rows beyond the last cell, and those that show nothing, are left out.
class UIPackageRewardLayout : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(int packageID);
  void SetInfo(const List<Row<PackageData>>& packageDatas);

 private:
  List<Weak<UIRewardItem>> m_uiRewardItems;
};

}  // namespace game
