#pragma once

#include <optional>
#include <vector>

#include "engine/Node.h"
#include "engine/Weak.h"

namespace game {

// Draws a node in front of the tutorial's veil, where it can be touched too, for as long as this object lives. Only
// sort keys change: the node keeps its parent and its place, so layouts and pooled lists notice nothing.
class LiftedNode {
 public:
  explicit LiftedNode(engine::Node& node);
  LiftedNode(const LiftedNode&) = delete;
  LiftedNode& operator=(const LiftedNode&) = delete;
  ~LiftedNode();

  // Empty when the node is hidden or destroyed.
  Checked<engine::Node> Shown() const;
  // Whether `other` is the lifted node or lies in it, also when both are hidden by now.
  bool Contains(const engine::Node& other) const;

 private:
  struct Before {
    engine::Weak<engine::Node> Lifted;
    std::optional<engine::SortKey> Sorting;
  };
  void Lift(engine::Node& node, engine::SortKey key);
  void LiftSortedBelow(const engine::Node& node);

  std::vector<Before> m_before;  // the node itself comes first
};

}  // namespace game
