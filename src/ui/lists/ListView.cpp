/*
 * Shows a list of any length with a small pool of item nodes that are moved and redrawn as the
 * view scrolls. Refresh() measures one item, sizes the content for all entries and marks the slots
 * stale; Update() then finds the rows in sight, fills their slots and hides the rest. Scrolling
 * and layout go straight to Update(), which does nothing until an item has been measured, so the
 * source must be set and Refresh() called first.
 */
#include "ui/lists/ListView.h"

#include <algorithm>
#include <cmath>

#include "engine/Guard.h"

namespace game {

using engine::Node;
using engine::Vec2;

const engine::RegisterElement<engine::ScrollView, ListView> kList("list");

void ListView::Read(engine::Attributes& in) {
  in("axis", m_lying, {{"h", true}, {"v", false}})("per-row", m_perRow)("spacing", m_spacing)("padding", m_padding);
  in("centered", m_isCentered)("item", m_itemName).Link("viewport", m_viewport);
  if (!engine::HasBlueprint(m_itemName)) in.Fail("no blueprint " + m_itemName + " for the items");
  if (m_perRow < 1) in.Fail("per-row begins at 1");
  m_content = GetNode().AddChild("Content");
}

void ListView::OnCreate() {
  const Vec2 start = m_lying ? Vec2{0, 0.5F} : Vec2{0.5F, 1};
  // The pivot lies on the starting edge, so a change of length moves only the far end.
  m_content->SetPlace(
      {.AnchorMin = m_lying ? Vec2{0, 0} : Vec2{0, 1}, .AnchorMax = m_lying ? Vec2{0, 1} : Vec2{1, 1}, .Pivot = start});
  View().OnScroll = [this](Vec2) { Update(); };
}

// The view's size may have changed.
void ListView::OnLayout() { Update(); }

// --- Sizes

float ListView::ViewLength() const { return Along(m_viewport ? m_viewport->Size() : GetNode().Size()); }

// How far the list has scrolled from its start.
float ListView::Scrolled() const {
  const engine::Rect view = GetNode().LocalRect();
  const engine::Rect content = m_content->RectIn(GetNode());
  return m_lying ? view.Min.X - content.Min.X : content.Max.Y - view.Max.Y;
}

// Rounds up: 9 entries at 4 per row take 3 rows.
int ListView::RowCount() const { return (m_source.Count() + m_perRow - 1) / m_perRow; }

// All items are as large as the first.
void ListView::MeasureItem() {
  // The measured item stays as the first slot, so it is reused for an entry.
  m_slots.push_back({Make()});
  m_slots.front().Item->LayoutNow();
  m_itemSize = m_slots.front().Item->Size();
}

void ListView::FitContent() {
  const Vec2 padding = m_padding.Min + m_padding.Max;
  const int rows = RowCount();
  const float pitch = m_itemSize ? Along(*m_itemSize + m_spacing) : 0;
  // Each row counts with one gap, and the last gap is taken off again: 3 rows of 100 with spacing
  // 10 take 3 * 110 - 10 = 320, plus padding.
  const float length = Along(padding) + (rows > 0 ? static_cast<float>(rows) * pitch - Along(m_spacing) : 0);
  const Vec2 size = m_lying ? Vec2{length, 0} : Vec2{0, length};
  if (m_content->Place().Size == size) return;
  engine::Placement place = m_content->Place();
  place.Size = size;
  m_content->SetPlace(place);
}

// --- What is shown

void ListView::Refresh() {
  if (!m_itemSize && m_source.Count() > 0) MeasureItem();
  FitContent();
  // Without this, Fill() would skip slots whose index is unchanged, although their entries may
  // have changed.
  for (Slot& slot : m_slots) slot.Index = -1;
  Update();
}

void ListView::Update() {
  if (!m_itemSize) return;
  const float pitch = Along(*m_itemSize + m_spacing);
  // The extra row covers rows cut off at both ends: a view of 500 with a pitch of 110 gets 5 + 1 =
  // 6.
  const int inSight = static_cast<int>(std::ceil(ViewLength() / pitch)) + 1;
  const float before = Scrolled() - (m_lying ? m_padding.Min.X : m_padding.Max.Y);
  // The clamp keeps a full window when the view is pulled past an end: with 10 rows and 6 in
  // sight, `first` stays within 0 to 4.
  const int first = std::clamp(static_cast<int>(std::floor(before / pitch)), 0, std::max(RowCount() - inSight, 0));
  const auto size = static_cast<std::size_t>(inSight * m_perRow);
  if (m_slots.size() < size) {
    m_slots.resize(size);
    // The slot of an entry depends on the pool's size, so after growth the old assignments no
    // longer hold. The pool never shrinks.
    for (Slot& slot : m_slots) slot.Index = -1;
  }
  m_begin = first * m_perRow;
  m_end = std::min(m_source.Count(), (first + inSight) * m_perRow);
  for (int i = m_begin; i < m_end; ++i) Fill(i);
  for (Slot& slot : m_slots) {
    const bool isShown = slot.Index >= m_begin && slot.Index < m_end;
    if (isShown || !slot.Item) continue;
    // Forgetting the entry forces a redraw when it scrolls back into sight.
    slot.Index = -1;
    slot.Item->Hide();
  }
}

void ListView::Fill(int index) {
  // The visible range is never longer than the pool, so two visible entries cannot share a slot.
  Slot& slot = m_slots[static_cast<std::size_t>(index) % m_slots.size()];
  if (slot.Index == index) return;
  if (!slot.Item) slot.Item = Make();
  slot.Index = index;
  Node& item = *slot.Item;
  item.Show();
  PutInPlace(item, index);
  engine::Guard(&item, [&] { m_source.Show(item, index); });
}

Node& ListView::Make() {
  Node& item = engine::AnyBlueprint::Load(m_itemName).Build(*m_content);
  // Runs before the first Show for this item, so callbacks set here are in place when it is drawn.
  m_source.Made(item);
  return item;
}

// Rows are centred across the list. A last row that is not full leaves its places empty.
void ListView::PutInPlace(Node& item, int index) const {
  const Vec2 pitch = *m_itemSize + m_spacing;
  const auto row = static_cast<float>(index / m_perRow);
  const auto column = static_cast<float>(index % m_perRow);
  // When centred, 3 entries at 4 per row are laid out as a row of 3; from 4 entries on nothing
  // changes.
  const int columns = m_isCentered ? std::min(m_perRow, m_source.Count()) : m_perRow;
  const float rowWidth = static_cast<float>(columns) * Across(pitch) - Across(m_spacing);
  // Half of the leftover width goes before the first column: in a list 700 wide, 4 columns of 100
  // with spacing 10 take 430, so column 0 begins at 135 and column 1 at 245.
  const float side = (Across(GetNode().Size()) - rowWidth) / 2 + column * Across(pitch);
  const Vec2 corner =
      m_lying ? Vec2{m_padding.Min.X + row * pitch.X, side} : Vec2{side, m_padding.Max.Y + row * pitch.Y};
  // The corner is measured downwards from the top left while y points up, hence the minus. Half
  // the size leads from the corner to the item's centre.
  item.SetPlace({.AnchorMin = {0, 1},
                 .AnchorMax = {0, 1},
                 .Offset = Vec2{corner.X, -corner.Y} + *m_itemSize * Vec2{0.5F, -0.5F},
                 .Size = *m_itemSize});
}

engine::Checked<Node> ListView::ItemAt(int index) const {
  // Also keeps the modulo below from dividing by zero: while the pool is empty, both bounds are 0.
  if (index < m_begin || index >= m_end) return nullptr;
  return m_slots[static_cast<std::size_t>(index) % m_slots.size()].Item.Get();
}

// --- Movement

void ListView::ScrollToStart() {
  View().SetPosition({0, 1});
  Update();
}

void ListView::ScrollTo(int index) {
  const int last = m_source.Count() - 1;
  // Goes by index, not by distance: index 5 of 11 entries gives 0.5, the middle of the scroll
  // range. A single entry gives 0.
  const float share = last > 0 ? static_cast<float>(index) / static_cast<float>(last) : 0;
  // The vertical position runs from 1 at the top to 0 at the bottom, so the share is inverted.
  View().SetPosition({m_lying ? share : 0, m_lying ? 1 : 1 - share});
  Update();
}

}  // namespace game
