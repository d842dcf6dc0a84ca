/*
 * Keeps the tree of nodes: who owns whom, what is shown, where it lies and when its components are
 * called. A parent owns its children, and a child points back at its parent. Marks for layout and
 * for wanted work climb towards the root, while visibility, destruction and the layout itself go
 * down. Components are called through Guard() and may change the tree meanwhile, so the flags for
 * created and shown are set before the calls.
 */
#include "engine/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/Log.h"
#include "engine/FrameLoop.h"
#include "engine/Guard.h"

namespace engine {

Node::Node(std::string name) : m_name(std::move(name)) {}
Node::~Node() = default;

// --- The tree

std::string Node::Path() const {
  // The root's name is left out: "ok" in "menu" under the root gives "menu/ok". Only the root
  // itself answers with its own name.
  if (!m_parent || !m_parent->m_parent) return m_name;
  return m_parent->Path() + '/' + m_name;
}

Node& Node::AddChild(std::string name) {
  auto child = std::make_unique<Node>(std::move(name));
  // In a tree that already runs, Attach() must call OnCreate() at once; elsewhere the child waits
  // for CreateAll().
  child->m_created = m_created;
  Node& added = *child;
  Adopt(std::move(child));
  return added;
}

void Node::Adopt(std::unique_ptr<Node> child) {
  Node& added = *child;
  added.m_parent = this;
  // What joins a dead node is dead too.
  if (!IsAlive()) added.VanishAll();
  m_children.push_back(std::move(child));
  Spread(added.m_wantsBelow);
  MarkLayout();
  // Comes last, since it may call components, and they must find the child in its place.
  added.UpdateVisible();
}

// Needs a parent. The taken node still points at the old one until Adopt() gives it another.
std::unique_ptr<Node> Node::TakeFromParent() {
  auto& siblings = m_parent->m_children;
  const auto place = siblings.begin() + SiblingIndex();
  auto taken = std::move(*place);
  siblings.erase(place);
  m_parent->MarkLayout();
  return taken;
}

void Node::SetParent(Node& parent) {
  if (&parent == m_parent) return SetAsLastSibling();
  if (!m_parent || !IsAlive() || !parent.IsAlive()) return;
  // Checked before the node is taken out, so the tree is unchanged when this throws.
  if (parent.IsInside(*this)) throw std::invalid_argument("a node cannot lie in itself");
  parent.Adopt(TakeFromParent());
}

void Node::SetParentInPlace(Node& parent) {
  // Both are read before the move, since they depend on the old parent.
  const Affine world = ToWorld();
  const Vec2 size = Size();
  SetParent(parent);
  const Affine local = parent.ToWorld().Inverse() * world;
  constexpr float kDegrees = 180 / std::numbers::pi_v<float>;
  // True when the axes have changed their sense of turning. With X (-2, 0) and Y (0, 1), -2 < 0
  // holds: x becomes (2, 0), the rotation 0 and the scale (-2, 1).
  const bool mirrored = local.XAxis.X * local.YAxis.Y < local.XAxis.Y * local.YAxis.X;
  // A mirrored node keeps its rotation and its width is turned over.
  const Vec2 x = mirrored ? -local.XAxis : local.XAxis;
  m_rotation = std::atan2(x.Y, x.X) * kDegrees;
  m_scale = {mirrored ? -x.Length() : x.Length(), local.YAxis.Length()};
  SetSize(size);
  SetWorldPosition(world.Origin);
}

int Node::SiblingIndex() const {
  if (!m_parent) return 0;
  const auto& siblings = m_parent->m_children;
  const auto found =
      std::find_if(siblings.begin(), siblings.end(), [this](const auto& one) { return one.get() == this; });
  return static_cast<int>(found - siblings.begin());
}

void Node::SetSiblingIndex(int index) {
  if (!m_parent) return;
  auto& siblings = m_parent->m_children;
  const auto from = siblings.begin() + SiblingIndex();
  const auto to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
  if (from == to) return;
  // Moving A to 2 in A B C D gives B C A D; moving D to 1 gives A D B C. The others keep their
  // order.
  if (from < to) {
    std::rotate(from, from + 1, to + 1);
  } else {
    std::rotate(to, from, from + 1);
  }
  m_parent->MarkLayout();
}

void Node::SetAsLastSibling() {
  if (m_parent) SetSiblingIndex(static_cast<int>(m_parent->m_children.size()) - 1);
}

// A node counts as inside itself, which also keeps SetParent() from hanging it under itself.
bool Node::IsInside(const Node& ancestor) const {
  for (const Node* node = this; node; node = node->m_parent) {
    if (node == &ancestor) return true;
  }
  return false;
}

Checked<Node> Node::Find(std::string_view path) const {
  const auto slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (const auto& child : m_children) {
    // Destroyed nodes stay among the children for a while and must not be found. Hidden ones are
    // found.
    if (child->m_name != first || !child->IsAlive()) continue;
    if (slash == std::string_view::npos) return child.get();
    // Siblings may share a name; any of them may have the rest of the path.
    if (const auto found = child->Find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

// Frees nothing: the node is marked as gone with all below it and queued in the frame loop, while
// its parent still owns it. A second call does nothing, and neither does a call on the root.
void Node::Destroy() {
  if (!IsAlive() || !m_parent) return;
  Hide();                  // OnHide() still finds all parts
  if (!IsAlive()) return;  // OnHide() may have destroyed this node
  VanishAll();
  UpdateVisible();  // OnHide() may have shown it again
  Frames().m_destroyed.push_back(this);
}

void Node::DestroyChildren() {
  // By index, since OnHide() may add children and move the vector. Destroy() takes none out, so no
  // index shifts.
  for (std::size_t i = 0; i < m_children.size(); ++i) m_children[i]->Destroy();
}

void Node::VanishAll() {
  Vanish();
  for (const auto& component : m_components) component->Vanish();
  for (const auto& child : m_children) child->VanishAll();
}

// Children come first, so a component's OnDestroy() runs after those of the nodes below.
void Node::DestroyAll() {
  for (const auto& child : m_children) child->DestroyAll();
  for (const auto& component : m_components) {
    Guard(this, [&component] { component->OnDestroy(); });
  }
}

// --- Components

void Node::Attach(std::unique_ptr<Component> component, unsigned char wants) {
  Component& added = *component;
  added.m_node = this;
  m_components.push_back(std::move(component));
  m_wants |= wants;
  Spread(wants);
  MarkLayout();
  if (!m_created) return;
  Guard(this, [&added] { added.OnCreate(); });
  // A node that is shown already does not tell all its components again, so the new one is told
  // here.
  if (m_shown) TellShown(added);
}

void Node::Spread(unsigned char wants) {
  // Stops at the first node that has all these bits, since they have been spread from there to the
  // root before.
  for (Node* node = this; node && (node->m_wantsBelow & wants) != wants; node = node->m_parent) {
    node->m_wantsBelow |= wants;
  }
}

void Node::CreateAll() {
  // Children come first, so OnCreate() finds the parts below it created.
  for (std::size_t i = 0; i < m_children.size(); ++i) m_children[i]->CreateAll();
  if (m_created) return;
  m_created = true;
  // A component that is added during the loop is told by Attach(). The same holds for the loops below.
  const std::size_t count = m_components.size();
  for (std::size_t i = 0; i < count; ++i) {
    Guard(this, [&] { m_components[i]->OnCreate(); });
  }
}

// --- Shown and hidden

void Node::SetActive(bool active) {
  if (m_active == active) return;
  m_active = active;
  // The parent is marked by itself. A hidden node may have kept its own mark, because LayoutNow()
  // passes it by, and then MarkLayout() on it would stop at once.
  if (m_parent) m_parent->MarkLayout();
  MarkLayout();
  UpdateVisible();
}

void Node::UpdateVisible() {
  // Sets all flags before it calls anybody: the calls may change the tree and must find it as it will be.
  std::vector<Node*> hidden;
  std::vector<Node*> shown;
  const auto update = [&](Node& node, bool above, const auto& again) -> void {
    const bool visible = above && node.m_active && node.IsAlive();
    // m_visible is what holds now, m_shown what the components were last told. Where both agree
    // with the new state, nothing below can differ either. A node that is not yet created is
    // visible but not shown, so it is visited again.
    if (visible == node.m_visible && visible == node.m_shown) return;
    node.m_visible = visible;
    // Hiding tells a parent before its children; showing, below, tells the children first.
    if (!visible) hidden.push_back(&node);
    for (const auto& child : node.m_children) again(*child, visible, again);
    if (visible) shown.push_back(&node);
  };
  update(*this, !m_parent || m_parent->m_visible, update);
  for (Node* node : hidden) node->TellHidden();
  for (Node* node : shown) node->TellShown();
}

void Node::TellShown() {
  // Asks again, since a component told earlier in the same round may have hidden this node.
  if (m_shown || !m_visible || !m_created) return;
  m_shown = true;
  const std::size_t count = m_components.size();
  // Ends early when an OnShow() hides the node, so the remaining components are not told of a
  // state that is over.
  for (std::size_t i = 0; i < count && m_shown; ++i) TellShown(*m_components[i]);
}

void Node::TellShown(Component& component) {
  const bool first = !std::exchange(component.m_shownBefore, true);
  Guard(this, [&] { component.OnShow(first); });
}

void Node::TellHidden() {
  if (m_visible) return;
  // Comes before the check of m_shown: a visible node can start tasks before its components have
  // been told.
  if (std::exchange(m_hasTasks, false)) Frames().StopTasksOf(*this);
  if (!m_shown) return;
  m_shown = false;
  for (std::size_t i = 0; i < m_components.size(); ++i) {
    Guard(this, [&] { m_components[i]->OnHide(); });
  }
}

TaskHandle Node::Start(Task task) {
  if (m_visible) return Frames().StartTask(*this, std::move(task));
  game::LogWarning(Path() + " is hidden: its task does not start");
  return {};
}

// --- Place

void Node::SetPlace(const Placement& place) {
  // True when at most the offset, rather than any size, anchor or pivot, differs. Such a change
  // shifts the node and needs no layout.
  const bool moved = m_place.Size == place.Size && m_place.AnchorMin == place.AnchorMin &&
                     m_place.AnchorMax == place.AnchorMax && m_place.Pivot == place.Pivot;
  m_place = place;
  if (moved) return;
  MarkLayout();
  MarkStretchedBelow();
}

void Node::MarkStretchedBelow() {
  for (const auto& child : m_children) {
    // A child whose anchors coincide has a fixed size, so nothing changes for it or below it. The
    // marks are set directly, since SetPlace() has already marked the way up.
    if (child->m_place.AnchorMin == child->m_place.AnchorMax) continue;
    child->m_layoutDirty = true;
    child->MarkStretchedBelow();
  }
}

void Node::SetOffset(Vec2 offset) { m_place.Offset = offset; }

Vec2 Node::Size() const {
  if (m_place.AnchorMin == m_place.AnchorMax || !m_parent) return m_place.Size;
  return SizeIn(m_parent->Size());
}

void Node::SetSize(Vec2 size) {
  Placement place = m_place;
  const Vec2 stretch = place.AnchorMax - place.AnchorMin;
  // On a stretched axis the stored size is the difference to the stretch: 300 wide across the
  // whole of a parent of 400 is stored as -100.
  place.Size = stretch == Vec2{} || !m_parent ? size : size - stretch * m_parent->Size();
  SetPlace(place);
}

void Node::SetWidth(float width) { SetSize({width, Size().Y}); }
void Node::SetHeight(float height) { SetSize({Size().X, height}); }

// The pivot is the origin: 200 x 100 with the pivot (0.5, 0.5) reaches from (-100, -50) to (100,
// 50).
Rect Node::LocalRect() const {
  const Vec2 size = Size();
  const Vec2 corner = -(m_place.Pivot * size);
  return {corner, corner + size};
}

Affine Node::ToParentIn(const Rect& parent) const {
  // The pivot also picks the point between the anchors: from 0 to 1 with the pivot 0.5, the node
  // hangs on its parent's centre.
  const Vec2 anchor = m_place.AnchorMin + (m_place.AnchorMax - m_place.AnchorMin) * m_place.Pivot;
  const Vec2 origin = parent.Min + anchor * parent.Size() + m_place.Offset;
  if (m_rotation == 0) return {{m_scale.X, 0}, {0, m_scale.Y}, origin};
  const float radians = m_rotation * std::numbers::pi_v<float> / 180;
  const Vec2 x{std::cos(radians), std::sin(radians)};
  return {x * m_scale.X, Vec2{-x.Y, x.X} * m_scale.Y, origin};
}

Affine Node::ToParent() const { return ToParentIn(m_parent ? m_parent->LocalRect() : Rect{}); }

// The root's own place, rotation and scale do not count.
Affine Node::ToWorld() const { return m_parent ? m_parent->ToWorld() * ToParent() : Affine{}; }

void Node::SetWorldPosition(Vec2 position) {
  if (!m_parent) return;
  // The offset is in the parent's units, so the wanted place is brought there first and only the
  // difference is added.
  m_place.Offset += m_parent->ToWorld().Inverse()(position) - ToParent().Origin;
}

// --- Look, work and layout

void Node::SetSorting(SortKey key) {
  m_sortKey = key;
  m_sorted = true;
}

bool Node::IsOnRealTime() const {
  for (const Node* node = this; node; node = node->m_parent) {
    if (node->m_canvas) return true;
  }
  return false;
}

void Node::MarkLayout() {
  for (Node* node = this; node && !node->m_layoutDirty; node = node->m_parent) node->m_layoutDirty = true;
}

void Node::SetIgnoresLayout(bool ignores) {
  m_ignoresLayout = ignores;
  if (m_parent) m_parent->MarkLayout();
}

void Node::LayoutNow() {
  if (!m_layoutDirty) return;
  const auto layoutChildren = [this] {
    for (std::size_t i = 0; i < m_children.size(); ++i) {
      if (m_children[i]->m_active) m_children[i]->LayoutNow();
    }
  };
  // Children come first, so OnLayout() can go by their finished layout. In the second round those
  // without a new mark return at once.
  layoutChildren();
  if (m_wants & kWantsLayout) {
    for (const auto& component : m_components) {
      Guard(this, [&component] { component->OnLayout(); });
    }
    layoutChildren();  // children that were given another size
  }
  // Cleared last: a mark that the layout itself has set ends here, and does not ask for the same work in the next
  // frame.
  m_layoutDirty = false;
}

}  // namespace engine
