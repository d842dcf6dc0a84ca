#pragma once

#include <cstdint>
#include <string>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "gamedata/Table.h"

namespace game {

// A line of a story.
struct DialogueData {
  // A device remembers a seen dialogue by the ID of its first line, so an ID is never used again for another one.
  std::int32_t ID = 0;
  std::int32_t NextDialogue = 0;  // 0 ends it
  std::int32_t StartType = 0;     // what starts it; 0 for a line that follows another
  std::int32_t StartIndex = 0;    // as a rule the stage
  std::string PortraitLeft;
  std::string PortraitLeftName;
  std::int32_t PortraitLeftEmotion = 0;  // 0 none, 1 anger, 2 joy, 3 panic
  std::string PortraitRight;
  std::string PortraitRightName;
  std::int32_t PortraitRightEmotion = 0;
  std::int32_t SpeechType = 0;  // 1 left, 2 right speaker
  std::int32_t BubbleType = 0;
  List<std::string> SpeechText;  // text keys, one a tap
  std::string Cutscene;
  std::int32_t CutsceneType = 0;  // units 1: fades in; tens: the side it comes from; from 100: shakes
  float CutsceneDuration = 0;     // seconds
  std::string Background;

  void Read(Columns& in);
};

class DialogueDataStorage : public Table<DialogueData> {
 public:
  static constexpr TableSource kSource{"DialogueData", "dialoguedata"};

  Row<DialogueData> GetDialogueData(std::int32_t id) const { return Find(id); }
  Row<DialogueData> GetStartDialogueData(std::int32_t startType, std::int32_t startIndex) const;
  // The key of a dialogue's first line in StartDialogueDataDict().
  static std::int32_t GetStartTypeKey(std::int32_t startType, std::int32_t startIndex) {
    return startIndex + startType * 1'000'000;
  }
  const Dict& DialogueDataDict() const { return m_rows; }
  const OrderedMap<std::int32_t, Row<DialogueData>>& StartDialogueDataDict() const { return m_starts; }

 private:
  void Enter(std::int32_t id, DialogueData& row) override;

  OrderedMap<std::int32_t, Row<DialogueData>> m_starts;
};

}  // namespace game
