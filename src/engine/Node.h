#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/Row.h"
#include "engine/Component.h"
#include "engine/Geometry.h"
#include "engine/Task.h"
#include "engine/Weak.h"

namespace engine {

using game::Checked;

// The layers of the screen, from the back to the front.
enum class Layer { kBackground, kCharacter, kFrontCharacter, kUI, kFrontUI, kTopMostUI };

// Takes a node with all below it out of the order of the tree: what has a key is drawn by layer, then by order.
struct SortKey {
  Layer In = Layer::kUI;
  int Order = 0;
  auto operator<=>(const SortKey&) const = default;
};

// Where a node lies in its parent's rectangle. An anchor is a share of that rectangle, (0,0) its lower left corner;
// with both anchors equal the node has the size Size, else it stretches between them and Size is added.
struct Placement {
  Vec2 AnchorMin{0.5f, 0.5f};
  Vec2 AnchorMax{0.5f, 0.5f};
  Vec2 Pivot{0.5f, 0.5f};  // the point of the node that lies at Offset, and around which the node turns and scales
  Vec2 Offset;
  Vec2 Size;

  bool operator==(const Placement&) const = default;
};

// One thing on the screen: a widget, a character or an effect. The node has the place, its components give it a look
// and behaviour.
class Node final : public Watched {
 public:
  explicit Node(std::string name);
  ~Node();

  // --- the tree
  const std::string& Name() const { return m_name; }
  void Rename(std::string name) { m_name = std::move(name); }
  std::string Path() const;  // "UIMain/Top/Gold", for messages and for Find()
  Checked<Node> Parent() const { return m_parent; }
  // Destroyed children stay in the list until the frame ends, so a loop may destroy nodes as it goes.
  const std::vector<std::unique_ptr<Node>>& Children() const { return m_children; }
  Node& AddChild(std::string name);
  void SetParent(Node& parent);         // becomes the last child; keeps its placement, so it moves with the new parent
  void SetParentInPlace(Node& parent);  // the same, but the node stays where it is on the screen
  int SiblingIndex() const;
  void SetSiblingIndex(int index);  // clamped
  void SetAsFirstSibling() { SetSiblingIndex(0); }
  void SetAsLastSibling();
  bool IsInside(const Node& ancestor) const;  // true for the node itself too
  // Finds a node below this one by the names on the way, "Image/Text", hidden ones too. Empty when there is none.
  Checked<Node> Find(std::string_view path) const;
  // The node is freed at the end of the frame, but it is hidden and every Weak reads empty at once.
  void Destroy();
  void DestroyChildren();

  // --- components
  template <std::derived_from<Component> T, class... Args>
  T& Add(Args&&... args);
  template <class T>
  Checked<T> Get() const;  // the first component of that kind
  template <class T>
  Checked<T> GetInParents() const;  // the nearest one, beginning with this node
  template <class T>
  std::vector<T*> GetAllBelow() const;  // in the order of the tree, beginning with this node, hidden ones too
  const std::vector<std::unique_ptr<Component>>& Components() const { return m_components; }

  // --- shown and hidden
  bool IsActive() const { return m_active; }    // the node's own flag
  bool IsVisible() const { return m_visible; }  // the node and all above it are active
  void SetActive(bool active);
  void Show() { SetActive(true); }
  void Hide() { SetActive(false); }

  // --- place
  const Placement& Place() const { return m_place; }
  void SetPlace(const Placement& place);
  Vec2 Offset() const { return m_place.Offset; }
  void SetOffset(Vec2 offset);
  Vec2 Scale() const { return m_scale; }
  void SetScale(Vec2 scale) { m_scale = scale; }
  void SetScale(float scale) { m_scale = {scale, scale}; }
  float Rotation() const { return m_rotation; }  // degrees, counter-clockwise
  void SetRotation(float degrees) { m_rotation = degrees; }

  Vec2 Size() const;
  // Gives the node this size whatever its anchors are.
  void SetSize(Vec2 size);
  void SetWidth(float width);
  void SetHeight(float height);
  Rect LocalRect() const;  // around the pivot, in the node's own space
  // For loops that go down the tree and know the parent's size already.
  Vec2 SizeIn(Vec2 parentSize) const { return (m_place.AnchorMax - m_place.AnchorMin) * parentSize + m_place.Size; }
  Affine ToParentIn(const Rect& parent) const;
  Affine ToParent() const;
  Affine ToWorld() const;
  Vec2 WorldPosition() const { return ToWorld().Origin; }
  void SetWorldPosition(Vec2 position);
  Rect WorldRect() const { return ToWorld().Bounds(LocalRect()); }
  // The node's rectangle in the space of another node.
  Rect RectIn(const Node& other) const { return (other.ToWorld().Inverse() * ToWorld()).Bounds(LocalRect()); }

  // --- look
  float Alpha() const { return m_alpha; }  // of the node and all below it
  void SetAlpha(float alpha) { m_alpha = alpha; }
  // When set, nothing below this node is drawn or touched outside its rectangle.
  bool Clips() const { return m_clips; }
  void SetClips(bool clips) { m_clips = clips; }
  // When false, neither the node nor anything below it can be touched.
  bool IsTouchable() const { return m_touchable; }
  void SetTouchable(bool touchable) { m_touchable = touchable; }
  // Empty for a node that is drawn in the order of the tree.
  const SortKey* Sorting() const { return m_sorted ? &m_sortKey : nullptr; }
  void SetSorting(SortKey key);
  void ClearSorting() { m_sorted = false; }
  // What lies on a canvas stays where it is when the camera moves, and its clock is real time.
  bool IsCanvas() const { return m_canvas; }
  void SetCanvas(bool canvas) { m_canvas = canvas; }
  bool IsOnRealTime() const;

  // --- work and layout
  // The first piece runs at once. Nothing starts on a hidden node.
  TaskHandle Start(Task task);
  // Asks for a new layout before the next drawing. Call LayoutNow() where sizes or places are needed in the same frame.
  void MarkLayout();
  void LayoutNow();
  // The node takes no place among arranged siblings.
  bool IgnoresLayout() const { return m_ignoresLayout; }
  void SetIgnoresLayout(bool ignores);

 private:
  friend class FrameLoop;
  friend class Builder;

  // The calls that some component here or below needs. A flag is never cleared, so it may be set without need.
  enum Want : unsigned char { kWantsUpdate = 1, kWantsFixedUpdate = 2, kWantsAnimate = 4, kWantsLayout = 8 };
  template <class T>
  static constexpr unsigned char WantsOf();

  void Attach(std::unique_ptr<Component> component, unsigned char wants);
  void Spread(unsigned char wants);
  void UpdateVisible();
  void TellShown();
  void TellShown(Component& component);
  void TellHidden();
  void VanishAll();
  void CreateAll();
  void DestroyAll();
  void MarkStretchedBelow();
  void Adopt(std::unique_ptr<Node> child);
  std::unique_ptr<Node> TakeFromParent();

  std::string m_name;
  Node* m_parent = nullptr;
  std::vector<std::unique_ptr<Node>> m_children;
  std::vector<std::unique_ptr<Component>> m_components;
  Placement m_place;
  Vec2 m_scale{1, 1};
  float m_rotation = 0;
  float m_alpha = 1;
  SortKey m_sortKey;
  bool m_sorted = false;
  bool m_active = true;
  bool m_visible = false;
  bool m_created = false;  // OnCreate() was called
  bool m_shown = false;    // OnShow() was called, OnHide() not yet
  bool m_clips = false;
  bool m_touchable = true;
  bool m_canvas = false;
  bool m_layoutDirty = true;
  bool m_ignoresLayout = false;
  bool m_hasTasks = false;
  unsigned char m_wants = 0;
  unsigned char m_wantsBelow = 0;
};

// Whether T overrides a call, and so needs it: only then &T::OnUpdate has another type than that of the base.
template <class T>
constexpr unsigned char Node::WantsOf() {
  using Timed = void (Component::*)(float);
  using Plain = void (Component::*)();
  unsigned char wants = 0;
  if (!requires { requires std::same_as<decltype(&T::OnUpdate), Timed>; }) wants |= kWantsUpdate;
  if (!requires { requires std::same_as<decltype(&T::OnFixedUpdate), Plain>; }) wants |= kWantsFixedUpdate;
  if (!requires { requires std::same_as<decltype(&T::OnAnimate), Timed>; }) wants |= kWantsAnimate;
  if (!requires { requires std::same_as<decltype(&T::OnLayout), Plain>; }) wants |= kWantsLayout;
  return wants;
}

template <std::derived_from<Component> T, class... Args>
T& Node::Add(Args&&... args) {
  auto made = std::make_unique<T>(std::forward<Args>(args)...);
  T& component = *made;
  Attach(std::move(made), WantsOf<T>());
  return component;
}

template <class T>
Checked<T> Node::Get() const {
  for (const auto& component : m_components) {
    if (auto* found = dynamic_cast<T*>(component.get())) return found;
  }
  return nullptr;
}

template <class T>
Checked<T> Node::GetInParents() const {
  for (const Node* node = this; node; node = node->m_parent) {
    if (const auto found = node->Get<T>()) return found;
  }
  return nullptr;
}

template <class T>
std::vector<T*> Node::GetAllBelow() const {
  std::vector<T*> found;
  const auto walk = [&found](const Node& node, const auto& again) -> void {
    if (!node.IsAlive()) return;
    for (const auto& component : node.m_components) {
      if (auto* one = dynamic_cast<T*>(component.get())) found.push_back(one);
    }
    for (const auto& child : node.m_children) again(*child, again);
  };
  walk(*this, walk);
  return found;
}

}  // namespace engine
