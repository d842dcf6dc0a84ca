#pragma once

#include <optional>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Node.h"

namespace engine {

struct DrawItem {
  Node* Of = nullptr;
  Affine ToWorld;
  std::optional<Rect> Clip;
  float Alpha = 1;
  bool IsTouchable = true;
};

// Every visible node with components, from the back to the front: in the order of the tree, a parent before its
// children, but a node with a sort key goes to the place of that key with all that is on it. What is drawn by this
// list is touched by it too, from its end.
class DrawList {
 public:
  // The camera shifts all that is on no canvas.
  explicit DrawList(Node& root, Vec2 camera = {});

  const std::vector<DrawItem>& Items() const { return m_items; }
  // The node that a finger touches at this place; empty when there is none.
  Checked<Node> Hit(Vec2 place) const;

 private:
  struct Unit {
    SortKey Key;
    std::vector<DrawItem> Items;
  };
  void Walk(Node& node, const Rect& parent, DrawItem state, std::size_t unit);

  std::vector<Unit> m_units;
  std::vector<DrawItem> m_items;
  Vec2 m_camera;
};

}  // namespace engine
