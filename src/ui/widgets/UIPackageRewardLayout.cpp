/*
 * Turns a package's entries into reward cells. SetInfo() hides all cells first, and Setup() shows
 * again those that get a reward, so nothing of an earlier package stays visible.
 */
#include "ui/widgets/UIPackageRewardLayout.h"

#include <algorithm>

#include "gamedata/Data.h"
#include "gamedata/tables/PackageData.h"
#include "ui/widgets/UIRewardItem.h"

namespace game {
namespace {

const RegisterClass<UIPackageRewardLayout> kClass;

}  // namespace

void UIPackageRewardLayout::Bind(Binder& b) { b("m_uiRewardItems", m_uiRewardItems); }

void UIPackageRewardLayout::SetInfo(int packageID) {
  SetInfo(Data().PackageDataStorage()->GetPackageDataList(packageID));
}

void UIPackageRewardLayout::SetInfo(const List<Row<PackageData>>& packageDatas) {
  for (const auto& cell : m_uiRewardItems) cell->Hide();
  for (std::size_t i = 0; i < std::min(packageDatas.size(), m_uiRewardItems.size()); ++i) {
    // Cell and entry share an index: if entry 1 gives no reward, cell 1 stays empty and entry 2
    // still goes to cell 2.
    if (const auto reward = RewardOf(*packageDatas[i])) m_uiRewardItems[i]->Setup(reward);
  }
}

void UIPackageRewardLayout::SetChecked(bool isChecked) {
  for (const auto& cell : m_uiRewardItems) {
    if (!cell->IsActive()) continue;
    cell->Data->SetCheck(isChecked);
    cell->Setup(cell->Data);
  }
}

}  // namespace game
