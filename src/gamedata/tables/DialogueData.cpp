#include "gamedata/tables/DialogueData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void DialogueData::Read(Columns& in) {
  in.Id(ID);
  in("NextDialogue", NextDialogue);
  in("StartType", StartType);
  in("StartIndex", StartIndex);
  in("PortraitLeft", PortraitLeft);
  in("PortraitLeftName", PortraitLeftName);
  in("PortraitLeftEmotion", PortraitLeftEmotion);
  in("PortraitRight", PortraitRight);
  in("PortraitRightName", PortraitRightName);
  in("PortraitRightEmotion", PortraitRightEmotion);
  in("SpeechType", SpeechType);
  in("BubbleType", BubbleType);
  in("SpeechText", SpeechText);
  in("Cutscene", Cutscene);
  in("CutsceneType", CutsceneType);
  in("CutsceneDuration", CutsceneDuration);
  in("Background", Background);
}

Row<DialogueData> DialogueDataStorage::GetStartDialogueData(std::int32_t startType, std::int32_t startIndex) const {
  return FindIn(m_starts, GetStartTypeKey(startType, startIndex));
}

void DialogueDataStorage::Enter(std::int32_t, DialogueData& row) {
  if (row.StartType != 0) m_starts.Add(GetStartTypeKey(row.StartType, row.StartIndex), &row);
}

ADD_LOAD_STEPS(DialogueDataStorage);

}  // namespace game
