#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/Row.h"
#include "core/Singleton.h"
#include "gamedata/tables/DialogueData.h"
#include "ui/Story.h"

namespace game {

// Decides whether a dialogue starts at a moment of the game. Each is shown once on a device.
class DialogManager : public TMonoSingleton<DialogManager> {
 public:
  bool IsDialogScene = false;  // true in the preview, which marks no dialogue as seen

  // Returns true when a dialogue starts at this moment; it is then the current one. The preview also gets seen ones.
  bool CheckDialog(StartType dialogStartType, int index, bool isDialogScene);
  // The first record of the current dialogue.
  Row<game::DialogueData> DialogueData() const { return m_currentDialogueData; }
  // Marks the current dialogue as seen. One that the end of the program cuts short is therefore shown again.
  void EndDialog() const;

  // These return the picture for a name of the design data, or an empty name when there is no such picture.
  static std::string GetPortrait(std::string_view resource);
  static std::string GetCutscene(std::string_view resource);

 private:
  Row<game::DialogueData> m_currentDialogueData;
};

inline DialogManager& Dialogs() { return *DialogManager::Instance(); }

// Opens the dialogue screen and returns true when a dialogue starts at this moment. It is the hook behind
// PlayDialogue().
bool OpenDialogue(StartType type, int index, std::function<void()> then);

}  // namespace game
