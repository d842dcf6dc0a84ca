#pragma once

#include <cstdint>
#include <string>

#include "core/List.h"
#include "gamedata/Table.h"

namespace game {

// One reward of a package.
struct PackageData {
  std::int32_t PackageID = 0;  // rows with the same one form a package
  std::int32_t GroupID = 0;
  std::string PackageName;
  std::int32_t Type = 0;
  std::int32_t ReceiveMinCount = 0;
  std::int32_t ReceiveMaxCount = 0;
  std::int32_t ReceiveType = 0;   // 0 item, 1 buff, 2 character, 9999 none
  std::int32_t ReceiveParam = 0;  // least grade of a character
  std::int32_t ReceiveID = 0;     // item or character id
  std::int32_t Rate = 0;          // weight within the package
  std::int32_t MinValue = 0;      // the amount shown
  std::int32_t MaxValue = 0;
  std::string Icon;
  float realRate = 0;  // share of the package's weight in per cent

  void Read(Columns& in);
};

class PackageDataStorage : public GroupedTable<PackageData, &PackageData::PackageID> {
 public:
  static constexpr TableSource kSource{"PackageData", "packagedata"};
  // Packages stand in two files; one that both know has the rewards of both.
  static constexpr TableSource kSecondSource{"RewardData", "rewarddata"};

  // The rewards of a package; an empty list when there is none.
  const List<Row<PackageData>>& GetPackageDataList(std::int32_t id) const { return GroupIn(m_groups, id); }
  const RowGroups<std::int32_t, PackageData>& PackageDataDict() const { return m_groups; }

 private:
  void Finish(LoadedFrom from) override;
};

}  // namespace game
