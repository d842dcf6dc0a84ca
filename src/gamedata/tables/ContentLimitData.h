#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "gamedata/Enums.h"
#include "gamedata/Table.h"
#include "gamedata/tables/StageInfoData.h"

namespace game {

class LogicDataManager;

struct ContentLimitData {
  std::int32_t ConditionValue = 0;  // the stage to be cleared; 0: open from the start, -1: closed for everybody

  void Read(Columns& in);
};

// What the check below asks of the floors above. Set once when the program starts.
struct ContentLimitServices {
  std::function<std::int32_t()> LastClearedStage;
  std::function<std::string(const std::string& key)> GetString;
  std::function<std::string(const StageInfoData& stage)> GetStageName;
  std::function<void(const std::string& text)> ShowToast;
};

// Which stage opens which content.
class ContentLimitDataStorage : public Table<ContentLimitData> {
 public:
  static constexpr TableSource kSource{"ContentLimitData", ""};
  static constexpr std::int32_t kPostLaunchDevelopmentIndex = -1;

  explicit ContentLimitDataStorage(const LogicDataManager& data) : m_data(data) {}

  static void SetServices(ContentLimitServices services);

  // Whether the content is still locked when stage index is the last one cleared; 0 stands for the player's own. A
  // content without a row is locked.
  bool IsLimitCondition(ContentLimitDataType type, std::int32_t index, bool isShowToast) const;
  // 0 for a content without a row.
  std::int32_t GetLimitStage(ContentLimitDataType type) const;

 private:
  void ShowWhyLocked(std::int32_t condition) const;

  const LogicDataManager& m_data;
};

}  // namespace game
