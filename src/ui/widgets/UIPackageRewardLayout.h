#pragma once

#include "core/List.h"
#include "core/Row.h"
#include "engine/Component.h"

namespace game {

class UIRewardItem;
struct PackageData;

// What a package holds, in a fixed row of cells; rows beyond the last cell, and those that show nothing, are left out.
class UIPackageRewardLayout : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void SetInfo(int packageID);
  void SetInfo(const List<Row<PackageData>>& packageDatas);

 private:
  List<engine::Weak<UIRewardItem>> m_uiRewardItems;
};

}  // namespace game
