#pragma once

#include <string_view>

#include "core/Signal.h"
#include "core/Singleton.h"
#include "engine/Geometry.h"
#include "engine/Node.h"
#include "engine/TapRow.h"
#include "engine/Task.h"
#include "engine/Touch.h"
#include "engine/Weak.h"

union SDL_Event;

namespace engine {

enum class TextKey { kBackspace, kDelete, kLeft, kRight, kUp, kDown, kHome, kEnd, kEnter };

// Something that the keyboard can write into.
class TextTarget {
 public:
  virtual ~TextTarget() = default;
  virtual void OnText(std::string_view letters) = 0;
  // Unfinished letters of an input method (Korean, Japanese, Chinese). They become text later, or vanish.
  virtual void OnCompose(std::string_view letters) = 0;
  virtual void OnKey(TextKey key) = 0;
  virtual void OnFocus(bool focused) = 0;
};

// One finger, or the mouse, and the keyboard.
class Input : public game::TMonoSingleton<Input> {
 public:
  // Handles what happened since the last frame.
  void Poll();

  // The pointer, in world units.
  Vec2 Position() const { return m_position; }
  bool IsHeld() const { return m_held; }
  bool WasReleased() const { return m_wasReleased; }  // in this frame
  // Whether the last press became a drag that some component took, so that it was no click.
  bool WasDrag() const { return m_dragging && m_dragTaker; }
  // The node that a finger would touch at this place.
  Checked<Node> NodeAt(Vec2 place) const;
  // The node on which the finger came down last.
  const Weak<Node>& Pressed() const { return m_pressed; }
  // The control that was pressed last; empty when the last press met none.
  const Weak<Node>& Selected() const { return m_selected; }

  // Whether the finger taps on so fast that the player may not have looked. See TapRow for this and what follows.
  bool IsTappingOn() const { return m_taps.GoesOn(); }
  // Waits until the finger has rested for so many seconds, so that no tap in haste meets what comes next. It waits
  // for 1.2 seconds at most, or whoever taps on would wait for ever.
  Wait Rest(double pause = TapRow::kPause) const;
  // From now on a tap is meant for what it meets, however soon it follows the last one.
  void EndTapRow() { m_taps.End(); }
  // Call it where the player knows what comes, such as before a tap beside a popup closes it: what lay there is spared
  // only from a double tap, but for what is Deliberate and for what opens next.
  void ForgetTapStart() { m_taps.ForgetStart(); }
  // Call it where something opens that a row of quick taps has not seen yet, though it may use the same controls: a
  // popup with the next question, the result of a battle.
  void ForgetTappedControl() { m_taps.ForgetControl(); }
  // Call it where the same button means another thing next, so that a double tap would do too much.
  void ForgetTappedLook() { m_taps.ForgetLook(); }

  // Lets the keyboard write into this field. Only one field has the focus, and pressing anything else ends it.
  void SetFocus(Weak<Component> field, const Rect& place);
  void ClearFocus();
  bool HasFocus(const Component& field) const { return m_focus == &field; }

  // Raised in each frame in which the back key of the phone, or Escape on a desktop, is down.
  game::Signal<> OnBack;
  // Raised when any other key goes down while no field is written into. The code of a digit or a small letter is its
  // character: '1'.
  game::Signal<int> OnKey;

  // How far a finger moves, in units, before it drags.
  static constexpr float kDragStart = 10;

 private:
  void Take(const SDL_Event& event);
  void TakeKey(int key, int modifiers);
  void PressBack();
  void Press();
  void Move(Vec2 position);
  void Release();
  void BeginDrag();
  void Turn(Vec2 steps);  // for the wheel of a mouse
  Weak<Component> TakerOf(Touch touch, Node* from) const;
  void Tell(const Weak<Component>& taker, Touch touch);
  template <class F>
  void WithField(F&& f);

  Vec2 m_position;
  Vec2 m_start;
  Vec2 m_moved;
  bool m_held = false;
  bool m_wasReleased = false;
  bool m_dragging = false;
  bool m_backHeld = false;
  bool m_backWasPressed = false;  // in this frame; the key may be up again already
  TapRow m_taps;
  Weak<Node> m_pressed;
  Weak<Node> m_under;
  Weak<Node> m_selected;
  Weak<Component> m_pressTaker;
  Weak<Component> m_clickTaker;
  Weak<Component> m_dragTaker;
  Weak<Component> m_focus;
};

}  // namespace engine
