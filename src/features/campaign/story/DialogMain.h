#pragma once

#include "ui/Story.h"
#include "ui/kit/Kit.h"

namespace game {

// A scene for whoever writes dialogues: it plays one without a login, as often as its start button is pressed.
class DialogMain : public Component {
 public:
  StartType DialogStartType = StartType::kStageBattleBefore;
  int Index = 0;

  // Creates the few managers that a dialogue needs, opens the scene and plays. The looks must have been added.
  static void Open(StartType dialogStartType, int index);

  void Bind(Binder& b) override;
  void OnClickStartButton();

 private:
  Weak<Label> m_textDialogue;
};

}  // namespace game
