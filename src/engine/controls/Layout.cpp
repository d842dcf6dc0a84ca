/*
 * Arranges the children of a node as a stack or a grid, fits the node to its content, and keeps
 * nodes off the unsafe edges of the screen. OnLayout() of Layout leads the first two: it collects
 * the children, lets Arrange() size them and note their places, fits the node, and places the
 * children last, since their alignment depends on the final size. SafeArea works apart from this
 * and moves only its own node.
 */
#include "engine/controls/Layout.h"

#include <algorithm>
#include <limits>

#include "engine/FrameLoop.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

const RegisterElement<Stack> kStack("stack");
const RegisterElement<Grid> kGrid("grid");
const RegisterTrait<Stack> kDirection("dir");
const RegisterTrait<Grid> kColumns("columns");
const RegisterTrait<Layout> kFit("fit");
const RegisterTrait<SafeArea> kSafe("safe");

constexpr float kNoLimit = std::numeric_limits<float>::infinity();

// A maximum of 0 means none. Infinity then lets std::min() pass any size.
Vec2 LimitOf(Vec2 max) { return {max.X > 0 ? max.X : kNoLimit, max.Y > 0 ? max.Y : kNoLimit}; }

// Places a child. The corner is counted downwards from the parent's upper left corner.
void PlaceAt(Node& node, Vec2 corner, Vec2 size) {
  Placement place = node.Place();
  place.AnchorMin = place.AnchorMax = {0, 1};
  place.Size = size;
  // The offset leads from the anchor to the pivot, with Y upwards. A child of 100 by 40 at the
  // corner 10, 20 with its pivot in the middle gets 10 + 50 = 60 and -20 - 20 = -40.
  place.Offset = {corner.X + place.Pivot.X * size.X, -corner.Y - (1 - place.Pivot.Y) * size.Y};
  node.SetPlace(place);
}

}  // namespace

// --- What all have in common

void Layout::Read(Attributes& in) {
  struct Axes {
    bool Width, Height;
  } fit{};
  in("fit", fit, {{"h", {true, false}}, {"v", {false, true}}, {"both", {true, true}}});
  m_fitsWidth = fit.Width;
  m_fitsHeight = fit.Height;
  in("spacing", m_spacing)("padding", m_padding)("min", m_min)("max", m_max);
  in.Corner("align", m_align);
}

std::vector<Node*> Layout::Arranged() const {
  std::vector<Node*> children;
  for (const auto& child : GetNode().Children()) {
    if (child->IsActive() && child->IsAlive() && !child->IgnoresLayout()) children.push_back(child.get());
  }
  return children;
}

void Layout::OnLayout() {
  const Vec2 frame = m_padding.Min + m_padding.Max;
  const std::vector<Node*> children = Arranged();
  Places places;
  const Vec2 content = Arrange(children, GetNode().Size() - frame, places);
  Fit(content + frame);

  // Taken from the size after Fit(). It is negative where a maximum or a fixed size is smaller
  // than the content, which then hangs over.
  const Vec2 rest = GetNode().Size() - frame - content;
  // Places count downwards but the alignment counts upwards, hence 1 - Y: at 1 the content begins
  // right below the upper padding.
  const Vec2 start = Vec2{m_padding.Min.X, m_padding.Max.Y} + rest * Vec2{m_align.X, 1 - m_align.Y};
  // Place i belongs to child i, so Arrange() has to add them in the order of the children. The
  // base version adds none, and then no child is moved.
  for (std::size_t i = 0; i < places.size(); ++i) PlaceAt(*children[i], start + places[i], children[i]->Size());
}

Vec2 Layout::Arrange(const std::vector<Node*>&, Vec2 room, Places&) {
  // Without children to arrange, the content is what the node itself shows.
  const float widest = m_fitsWidth ? LimitOf(m_max).X : room.X;
  Vec2 size;
  if (widest <= 0) return size;  // a stack around this node has still to say how wide it is
  for (const auto& component : GetNode().Components()) {
    const auto preferred = component->PreferredSize(widest);
    // Width and height are each the largest that a component asks for. One that returns nothing
    // does not count.
    if (preferred) size = {std::max(size.X, preferred->X), std::max(size.Y, preferred->Y)};
  }
  return size;
}

void Layout::Fit(Vec2 content) {
  const Vec2 max = LimitOf(m_max);
  Vec2 size = GetNode().Size();
  // The maximum comes last, so it wins over a larger minimum. An axis that is not fitted keeps its
  // size.
  if (m_fitsWidth) size.X = std::min(std::max(content.X, m_min.X), max.X);
  if (m_fitsHeight) size.Y = std::min(std::max(content.Y, m_min.Y), max.Y);
  GetNode().SetSize(size);
}

// --- Stack

void Stack::Read(Attributes& in) {
  Layout::Read(in);
  in("dir", m_lying, {{"v", false}, {"h", true}})("stretch", m_stretch);
}

Vec2 Stack::Arrange(const std::vector<Node*>& children, Vec2 room, Places& places) {
  Vec2 content;
  for (Node* child : children) {
    if (m_stretch) {
      m_lying ? child->SetHeight(room.Y) : child->SetWidth(room.X);
      child->LayoutNow();  // a text that got narrower gets higher
    }
    const Vec2 size = child->Size();
    // Adds up along the stack and takes the largest across it: children of 100 by 30 and 80 by 20,
    // one above the other, give 100 by 50.
    content = m_lying ? Vec2{content.X + size.X, std::max(content.Y, size.Y)}
                      : Vec2{std::max(content.X, size.X), content.Y + size.Y};
  }
  const Vec2 step = m_lying ? Vec2{Spacing().X, 0} : Vec2{0, Spacing().Y};
  // There is one gap less than children. Without the check, size() - 1 would wrap round to a huge
  // number for an empty stack.
  if (!children.empty()) content += step * static_cast<float>(children.size() - 1);

  Vec2 at;
  for (const Node* child : children) {
    const Vec2 size = child->Size();
    // The free space beside the child, shared out by the alignment: a child 80 wide in a content
    // of 100 is moved by 10 at 0.5.
    const Vec2 aside = (content - size) * Vec2{Align().X, 1 - Align().Y};
    places.push_back(m_lying ? Vec2{at.X, aside.Y} : Vec2{aside.X, at.Y});
    // Grows in both directions, but the places above use only the one along the stack.
    at += size + step;
  }
  return content;
}

// --- Grid

void Grid::Read(Attributes& in) {
  Layout::Read(in);
  in("columns", m_columns)("cell", m_cell);
  // Arrange() divides by the number of columns, so 0 must not get there.
  if (m_columns < 1) in.Fail("a grid needs a column");
}

Vec2 Grid::Arrange(const std::vector<Node*>& children, Vec2, Places& places) {
  // There is no first child to measure, and the sum at the end would give a negative spacing as
  // the size.
  if (children.empty()) return {};
  const Vec2 cell = m_cell == Vec2{} ? children.front()->Size() : m_cell;
  const int count = static_cast<int>(children.size());
  for (int i = 0; i < count; ++i) {
    children[static_cast<std::size_t>(i)]->SetSize(cell);
    // Fills row by row: with 3 columns, the child with index 4 comes to column 1 of row 1, both
    // counted from 0.
    const Vec2 place{static_cast<float>(i % m_columns), static_cast<float>(i / m_columns)};
    places.push_back(place * (cell + Spacing()));
  }
  const Vec2 used{static_cast<float>(std::min(count, m_columns)),
                  static_cast<float>((count + m_columns - 1) / m_columns)};
  // 7 children in 3 columns need (7 + 2) / 3 = 3 rows. Each cell is counted with a spacing, and
  // the one after the last is taken off.
  return used * (cell + Spacing()) - Spacing();
}

// --- Safe area

void SafeArea::Read(Attributes& in) {
  const std::string_view edges = in.Text("safe");
  m_top = edges == "top" || edges == "all";
  m_bottom = edges == "bottom" || edges == "all";
  if (!m_top && !m_bottom) in.Fail("safe is none of top, bottom, all");
}

// OnLayout() starts from this placement each time, so the insets do not add up when it runs again.
void SafeArea::OnCreate() { m_place = GetNode().Place(); }

void SafeArea::OnLayout() {
  const ScreenShape& screen = Frames().Screen();
  // The middle of the screen is 0. On a screen 1000 high, a safe area that ends at 460 leaves 500
  // - 460 = 40 at the top.
  const float top = m_top ? screen.Size.Y / 2 - screen.Safe.Max.Y : 0;
  const float bottom = m_bottom ? screen.Safe.Min.Y + screen.Size.Y / 2 : 0;
  Placement place = m_place;
  // An edge of the node that hangs on the screen's edge moves inwards. The node moves with it, or only its size
  // changes.
  const float upper = place.AnchorMax.Y == 1 ? -top : 0;
  const float lower = place.AnchorMin.Y == 0 ? bottom : 0;
  // With both anchors at one height the node hangs on one edge at most, so only one of the two
  // shifts can differ from 0.
  if (place.AnchorMin.Y == place.AnchorMax.Y) {
    place.Offset.Y += upper + lower;
  } else {
    place.Size.Y += upper - lower;
    // The pivot's share of the change in size keeps both edges right. With 40 at the top, 30 at
    // the bottom and the pivot at 0.5, the size changes by -70 and the offset by 30 - 35 = -5.
    place.Offset.Y += lower + (upper - lower) * place.Pivot.Y;
  }
  GetNode().SetPlace(place);
}

}  // namespace engine
