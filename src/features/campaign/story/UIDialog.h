#pragma once

#include <cstddef>
#include <functional>

#include "features/campaign/story/UIDialogCutscene.h"
#include "features/campaign/story/UIDialogPortrait.h"
#include "gamedata/tables/DialogueData.h"
#include "ui/kit/Kit.h"

namespace game {

// Plays a dialogue, one line a tap. Each record of it shows two portraits or a cutscene, and a bubble for its lines.
class UIDialog : public Screen<UIType::kDialog> {
 public:
  void Bind(Binder& b) override;
  bool OnBackPressed() override { return true; }

  // Plays from this record on. `action` may be empty; it runs when the dialogue has ended or was skipped.
  void SetInfo(Row<DialogueData> dialogueData, std::function<void()> action);
  void OnClickScreen();
  void OnClickSkip();

 private:
  void Advance();
  Task PlayNextLine();
  Task PlayPortraits(const DialogueData& record);
  Task PlayCutscene(const DialogueData& record);
  void ForgetSpeakers();
  void ShowBubble(const DialogueData& record);
  void End();

  Weak<Image> m_background;
  Weak<Node> m_dialogObjects;
  Weak<UIDialogPortrait> m_left;
  Weak<UIDialogPortrait> m_right;
  Weak<UIDialogCutscene> m_cutsceneObjects;
  Weak<Node> m_bubbleGroup;
  List<Weak<Node>> m_dialogBubbles;
  List<Weak<Label>> m_dialogTexts;  // one for each bubble
  // Middle, left and right. The top tails serve a bubble that lies below its speaker.
  List<Weak<Node>> m_bubbleTails;
  List<Weak<Node>> m_topBubbleTails;

  Row<DialogueData> m_currentData;  // the record of the next line; empty after the last line
  std::size_t m_stringIndex = 0;    // the next line of that record
  Weak<Label> m_currentText;        // in the bubble that was shown last
  std::function<void()> m_endAction;
  TaskHandle m_line;
};

}  // namespace game
