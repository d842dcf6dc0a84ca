#pragma once

#include <optional>

#include "engine/Component.h"
#include "engine/Touch.h"
#include "engine/look/Attributes.h"

namespace engine {

// A window on something larger, which follows the finger. The content is the element's only child, or the linked one.
//
//   <scroll size="700 900" axis="v" scroll="OnScroll"><stack dir="v" fit="v"> ... </stack></scroll>
class ScrollView : public Component, public TouchTarget {
 public:
  ~ScrollView() override;
  void Read(Attributes& in) override;
  void OnCreate() override;
  void OnShow(bool first) override;
  void OnHide() override;
  void OnUpdate(float seconds) override;
  bool Covers(Vec2 place) const override;
  bool Takes(Touch touch) const override;
  void OnTouch(Touch touch, const TouchEvent& event) override;

  // How far the view is scrolled, from 0 to 1: upwards 1 is the top, sideways 0 is the left end.
  Vec2 Position() const;
  void SetPosition(Vec2 position);
  void SetVerticalPosition(float position) { SetPosition({Position().X, position}); }

  // The part of a finger's way that the content follows.
  Vec2 Along(Vec2 way) const;
  // Scrolls by steps of a mouse's wheel.
  void Turn(Vec2 steps);
  bool IsEnabled() const { return m_enabled; }
  void SetEnabled(bool enabled);  // whether a finger moves the content
  Node& Content() const { return *m_content; }

  // Called once a frame, after the layout and before drawing, if the position differs from the one told last. Changes
  // by code count too, and so does the first position. A list puts its rows in place here.
  Listener<Vec2> OnScroll;

  // Calls OnScroll of all visible views; the frame loop runs it once a frame.
  static void TellAll();

 private:
  void Tell();
  Vec2 Excess() const;
  void MoveContent(Vec2 by);

  bool m_vertical = true;
  bool m_horizontal = false;
  bool m_enabled = true;
  Weak<Node> m_content;
  Listener<> m_handler;
  bool m_dragging = false;
  Vec2 m_startOffset;
  Vec2 m_lastOffset;
  Vec2 m_speed;  // units a second
  Vec2 m_contentSize;
  std::optional<Vec2> m_told;
};

}  // namespace engine
