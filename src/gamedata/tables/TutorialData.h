#pragma once

#include <cstdint>
#include <string>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "gamedata/Table.h"

namespace game {

// A step of a tutorial.
struct TutorialData {
  std::int32_t index = 0;
  std::int32_t NextTutorial = 0;  // 0 ends it
  std::string RequireGameObject;  // must be on the screen before the step goes on
  std::int32_t StartType = 0;
  std::int32_t StartIndex = 0;
  bool TouchContinue = false;  // only a tap on the target moves on; else any tap does
  List<std::string> Paths;     // what the step points at
  std::int32_t TextPos = 0;    // 1 top, 2 bottom
  float WaitTime = 0;          // seconds
  std::string TextID;

  void Read(Columns& in);
};

class TutorialDataStorage : public Table<TutorialData> {
 public:
  static constexpr TableSource kSource{"TutorialData", "tutorialdata"};

  Row<TutorialData> GetTutorialData(std::int32_t id) const { return Find(id); }
  Row<TutorialData> GetTutorialData(std::int32_t startType, std::int32_t startIndex) const;
  // Seen tutorials are stored under this key, which differs from that of dialogues.
  static std::int32_t GetKey(std::int32_t startType, std::int32_t startIndex) {
    return startType * 10'000 + startIndex;
  }
  const Dict& TutorialDataDict() const { return m_rows; }

 private:
  void Enter(std::int32_t id, TutorialData& row) override;

  OrderedMap<std::int32_t, Row<TutorialData>> m_starts;
};

}  // namespace game
