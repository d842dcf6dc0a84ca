#pragma once

#include <algorithm>
#include <string_view>

#include "core/Signal.h"
#include "core/Singleton.h"
#include "engine/Geometry.h"
#include "engine/Node.h"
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

  // --- Taps in haste
  // A press is hasty when it follows the last touch this soon (seconds): the player may not have looked.
  static constexpr double kHaste = 0.6;
  static constexpr double kNews = 1.2;
  static constexpr double kNext = 0.7;   // for a button that now does the next thing
  static constexpr double kMenu = 0.25;  // nobody who taps twice within this time means two things
  // Call it where something opens or changes its meaning under the finger: for so many seconds hasty taps in the same
  // place press nothing. What is deliberate="true" is spared from them as long as they go on.
  void Spare(double seconds = kNews) {
    // A popup may close after it has opened the news that follows.
    m_sparedUntil = std::max(m_sparedUntil, Now() + seconds);
    m_tapped = nullptr;  // the same control may ask the next question
    m_beganBeside = false;
  }
  // Call it after a popup has opened that the player expects: it is spared only from a double tap.
  void SpareDoubleTap() { m_sparedUntil = Now() + kMenu; }
  // Call it when a layer has gone that only kept the taps away: whoever tapped on it may tap on at once.
  void Uncover(const Node& layer) {
    if (m_ground == &layer) m_ground = NodeAt(m_tappedAt).Get();
  }
  bool IsTappingOn() const { return m_isHasty && Now() - m_lastTouch < kHaste; }
  // Waits until the finger has rested for so many seconds, but never longer than kNews.
  Wait Rest(double pause = kHaste) const;
  // The player has looked: the next press counts.
  void Look() { m_lastTouch = -kNews; }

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
  static constexpr float kDragStart = 16;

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
  static double Now();
  bool IsMissed(const Weak<Component>& control);
  void Tell(const Weak<Component>& taker, Touch touch);
  template <class F>
  void WithField(F&& f);

  Vec2 m_position;
  Vec2 m_start;
  bool m_held = false;
  bool m_wasReleased = false;
  bool m_dragging = false;
  bool m_backHeld = false;
  bool m_backWasPressed = false;  // in this frame; the key may be up again already
  double m_handledUntil = 0;      // every press before this time has been handled
  double m_lastTouch = -kNews;
  double m_sparedUntil = 0;
  bool m_isHasty = false;
  bool m_isInRow = false;    // the last press was hasty, and near the one before
  Weak<Component> m_tapped;  // took the last press that counted
  Vec2 m_tappedAt;
  // The last press that counted met no control, and nothing has opened in its row of quick taps.
  bool m_beganBeside = false;
  Weak<Node> m_ground;  // what that press met instead
  Weak<Node> m_pressed;
  Weak<Node> m_under;
  Weak<Node> m_selected;
  Weak<Component> m_pressTaker;
  Weak<Component> m_clickTaker;
  Weak<Component> m_dragTaker;
  Weak<Component> m_focus;
};

}  // namespace engine
