#pragma once

#include <optional>

#include "features/campaign/tutorial/LiftedNode.h"
#include "gamedata/tables/TutorialData.h"
#include "ui/kit/Kit.h"

namespace game {

// What a lesson lays over the game: a veil with the step's targets in front of it, a text box, a finger and the skip
// button. TutorialManager opens it for a whole chain. Between two steps the veil is clear but still takes all taps, so
// the player cannot walk away from the screen that the next step points at.
class UITutorial : public Screen<UIType::kTutorial> {
 public:
  enum class TextBoxPos { None, Top, Bottom };

  void Bind(Binder& b) override;
  void OnAnimate(float seconds) override;
  void OnHide() override { HideStep(); }
  bool OnBackPressed() override { return true; }

  // A step is shown by these three calls, in this order; the first two only for targets that it has.
  void SetOverUI(Node& ui) { m_target.emplace(ui); }
  void SetCharacterObject(Node& view) { m_character.emplace(view); }
  void SetInfo(const TutorialData& step);
  // Puts the lifted targets back, and hides the text box and the finger.
  void HideStep();
  bool IsStepShown() const { return m_isStepShown; }

  // These hide the text box and the finger during an unlock animation, and bring them back.
  void DisableForTutorialContent() { m_hints->Hide(); }
  void ReturnForTutorialContent() { m_hints->Show(); }

  // The lifted button or list entry. It is empty when the step has none, or when that has gone from the screen.
  Checked<Node> Target() const { return m_target ? m_target->Shown() : nullptr; }
  // Whether only a tap on the target ends the step. Without a target that takes taps any tap does, or the player would
  // be locked in.
  bool NeedsTargetTap() const { return m_needsTargetTap; }
  // Whether the pointer's last press and release ended the step. Those on a message or the skip button never do.
  bool DidTapEndStep() const;

 protected:
  void OnOpen() override;

 private:
  void ShowText(const TutorialData& step);
  void FollowTarget();
  void SetNeedsTargetTap(bool needsTargetTap);
  Task LoopDrag(Vec2 from, Vec2 to);
  void OnClickSkip();

  std::optional<LiftedNode> m_target;
  std::optional<LiftedNode> m_character;
  bool m_isStepShown = false;
  bool m_needsTargetTap = false;
  TaskHandle m_dragLoop;

  Weak<Node> m_veil;
  Weak<Node> m_glow;
  Weak<Node> m_touchDisable;  // lies on the lifted targets while they are only to be looked at
  Weak<Node> m_hints;
  Weak<Animator> m_finger;
  Weak<Node> m_textBox;
  List<Weak<Node>> m_textBoxPlaces;  // for TextBoxPos::Top and Bottom
  Weak<Label> m_text;
  Weak<Node> m_tapAnywhere;
  Weak<Node> m_messageShade;
};

}  // namespace game
