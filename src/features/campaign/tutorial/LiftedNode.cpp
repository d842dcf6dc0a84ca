#include "features/campaign/tutorial/LiftedNode.h"

namespace game {
namespace {

// These lie between the two orders that UITutorial.xml uses.
constexpr engine::SortKey kLifted{engine::Layer::kTopMostUI, -2};
constexpr engine::SortKey kBehindLifted{engine::Layer::kTopMostUI, -3};

}  // namespace

LiftedNode::LiftedNode(engine::Node& node) {
  Lift(node, kLifted);
  LiftSortedBelow(node);
}

LiftedNode::~LiftedNode() {
  for (const auto& [node, sorting] : m_before) {
    if (node) sorting ? node->SetSorting(*sorting) : node->ClearSorting();
  }
}

Checked<engine::Node> LiftedNode::Shown() const {
  const auto& node = m_before.front().Lifted;
  return node && node->IsVisible() ? node.Get() : nullptr;
}

bool LiftedNode::Contains(const engine::Node& other) const {
  const auto& node = m_before.front().Lifted;
  return node && other.IsInside(*node);
}

void LiftedNode::Lift(engine::Node& node, engine::SortKey key) {
  m_before.push_back({node, node.Sorting() ? std::optional(*node.Sorting()) : std::nullopt});
  node.SetSorting(key);
}

// A part with a sort key of its own, such as the character on a party's placement, would stay behind the veil.
void LiftedNode::LiftSortedBelow(const engine::Node& node) {
  for (const auto& child : node.Children()) {
    if (child->Sorting()) Lift(*child, kBehindLifted);
    LiftSortedBelow(*child);
  }
}

}  // namespace game
