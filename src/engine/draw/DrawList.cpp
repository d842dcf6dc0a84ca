/*
 * Flattens the node tree into one list for drawing and searches that list backwards for touches.
 * The constructor walks the tree once, handing place, alpha, clip and touchability down by value,
 * then joins the units by key. The items point at their nodes without owning them.
 */
#include "engine/draw/DrawList.h"

#include <algorithm>
#include <iterator>

namespace engine {

DrawList::DrawList(Node& root, Vec2 camera) : m_camera(camera) {
  m_units.push_back({});
  DrawItem state;
  state.ToWorld.Origin = -camera;
  Walk(root, root.LocalRect(), state, 0);
  // Stable, so units with equal keys stay in tree order.
  std::stable_sort(m_units.begin(), m_units.end(), [](const Unit& a, const Unit& b) { return a.Key < b.Key; });
  for (Unit& unit : m_units) m_items.insert(m_items.end(), unit.Items.begin(), unit.Items.end());
  m_units.clear();
}

void DrawList::Walk(Node& node, const Rect& parent, DrawItem state, std::size_t unit) {
  if (!node.IsAlive() || !node.IsActive()) return;
  // Takes back the constructor's -camera before the node's own place is applied.
  if (node.IsCanvas()) state.ToWorld.Origin += m_camera;
  state.Of = &node;
  state.ToWorld = state.ToWorld * node.ToParentIn(parent);
  state.Alpha *= node.Alpha();
  state.IsTouchable = state.IsTouchable && node.IsTouchable();
  if (const SortKey* key = node.Sorting()) {
    // An index, since push_back may move the units.
    unit = m_units.size();
    m_units.push_back({*key, {}});
  }
  if (!node.Components().empty()) m_units[unit].Items.push_back(state);
  // Sizes are handed down: a node that is asked for its own size asks all nodes above it.
  const Vec2 size = node.SizeIn(parent.Size());
  // A pivot of 0.5 and a width of 100 give -50 to 50.
  const Vec2 corner = -node.Place().Pivot * size;
  const Rect rect{corner, corner + size};
  // The node's own item is already stored, so its clip cuts only its children.
  if (node.Clips()) {
    const Rect own = state.ToWorld.Bounds(rect);
    state.Clip = state.Clip ? state.Clip->Intersection(own) : own;
  }
  for (const auto& child : node.Children()) Walk(*child, rect, state, unit);
}

Checked<Node> DrawList::Hit(Vec2 place) const {
  for (auto item = m_items.rbegin(); item != m_items.rend(); ++item) {
    if (!item->IsTouchable || (item->Clip && !item->Clip->Contains(place))) continue;
    const Vec2 inside = item->ToWorld.Inverse()(place);
    const auto& components = item->Of->Components();
    if (std::any_of(components.begin(), components.end(), [&](const auto& part) { return part->Covers(inside); })) {
      return item->Of;
    }
  }
  return nullptr;
}

}  // namespace engine
