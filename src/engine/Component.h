#pragma once

#include <functional>
#include <optional>

#include "engine/Geometry.h"
#include "engine/Task.h"
#include "engine/Weak.h"

namespace engine {

class Attributes;
class Binder;
class Node;
class Painter;

// What a control calls, set by a blueprint or by code. It takes nothing, or the control's new value.
template <class... Args>
using Listener = std::function<void(Args...)>;

// Everything that sits on a node and gives it behaviour or a look. Screens, rows, buttons, pictures are components.
// The constructor does not know the node yet: begin in OnCreate(). An error thrown from one of the calls On...() is
// logged with the node's path, and the frame goes on.
class Component : public Watched {
 public:
  virtual ~Component() = default;

  // From a blueprint file: what the element's attributes say, then the fields and handlers of a class.
  virtual void Read(Attributes&) {}
  virtual void Bind(Binder&) {}

  // Once, after the whole blueprint is built and bound, also on a hidden node. Inner nodes come first, here and in
  // OnShow(), so that a screen finds its parts ready and has the last word.
  virtual void OnCreate() {}
  // Each time the node becomes visible: it and all above it are active.
  virtual void OnShow(bool /*first*/) {}
  virtual void OnHide() {}
  virtual void OnDestroy() {}

  // Each frame while visible, in seconds of the node's own clock: real time under a canvas, else game time.
  virtual void OnUpdate(float /*seconds*/) {}
  // Each 1/60 s of game time while visible.
  virtual void OnFixedUpdate() {}

  // Each frame while visible, after all updates and tasks, in seconds of the same clock.
  virtual void OnAnimate(float /*seconds*/) {}
  // Called before drawing when this node or one below it may have changed its size; inner nodes come first. A component
  // that arranges children, or fits its node to its content, does it here.
  virtual void OnLayout() {}

  // Draws in the node's own space. What lies on child nodes is drawn after it.
  virtual void OnDraw(Painter&) {}
  // Whether a finger at this place of the node's own space touches it.
  virtual bool Covers(Vec2 /*place*/) const { return false; }
  // The size that the component would like to have, for a layout on the same node. A text that breaks its lines needs
  // the width that it may have.
  virtual std::optional<Vec2> PreferredSize(float /*width*/) { return std::nullopt; }

  // The node on which the component sits, and shorter ways to what is asked of it most.
  Node& GetNode() const;
  void Show();
  void Hide();
  void SetActive(bool active);
  bool IsActive() const;
  bool IsVisible() const;
  void Destroy();
  TaskHandle Start(Task task);

 private:
  friend class Node;
  Node* m_node = nullptr;
  bool m_shownBefore = false;
};

}  // namespace engine
