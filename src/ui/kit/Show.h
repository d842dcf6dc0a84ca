#pragma once

#include <cstdint>
#include <utility>

#include "core/List.h"
#include "engine/Node.h"
#include "engine/Weak.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "engine/look/Blueprint.h"

// Small helpers with which screens fill their looks.
namespace game {

// Shows the node at `index` and hides the others; an index outside the list hides all. Tabs use it:
//   ShowOnly(m_tabMarks, tab);
//   ShowOnly(m_panels, tab);
void ShowOnly(const List<engine::Weak<engine::Node>>& nodes, int index);

// Shows the first `count` nodes and hides the others, as a row of stars does.
void ShowFirst(const List<engine::Weak<engine::Node>>& nodes, int count);

// Shows one of two buttons: the usable one, or the grey one whose handler tells the player why it cannot be used.
void ShowTwin(engine::Weak<engine::Node> usable, engine::Weak<engine::Node> greyed, bool isUsable);

// Turns all pictures and texts of a branch grey, or gives them their colours back.
void SetGrey(engine::Node& branch, bool isGrey);

// Gives the image its picture's own size, scaled down if a side is longer than `side`.
void ShrinkInto(engine::Image& image, float side);
// Scales the image up or down, keeping its shape, so that its longer side is `side`.
void FitInto(engine::Image& image, float side);

enum class BoundCheck { kVertical = 1, kHorizontal = 2, kBoth = 3 };
// Moves a node along these axes just so far that it lies inside another. One that is too large for that is aligned with
// the left and bottom edges.
void SetBoundInRect(engine::Node& object, const engine::Node& base, BoundCheck axes);

// Returns part / whole within 0 to 1, for a gauge. A whole of 0 gives 1.
//   m_expGauge->SetValue(Share(exp, needed));
float Share(std::int64_t part, std::int64_t whole);

// Shows one row for each entry under `parent`, reusing the rows that are there. Long lists use PooledList instead.
//   ShowRows(*m_content, m_rowTemplate, info.Levels, [](UILevelRow& row, const auto& level) { row.Setup(level); });
template <class Row, class Entries, class Draw>
void ShowRows(engine::Node& parent, const engine::Blueprint<Row>& look, const Entries& entries, Draw&& draw) {
  auto rows = parent.GetAllBelow<Row>();
  std::erase_if(rows, [&parent](Row* row) { return row->GetNode().Parent().Get() != &parent; });
  std::size_t used = 0;
  for (const auto& entry : entries) {
    if (used == rows.size()) rows.push_back(&look.Spawn(parent));
    rows[used]->GetNode().Show();
    draw(*rows[used++], entry);
  }
  for (; used < rows.size(); ++used) rows[used]->GetNode().Hide();
}

}  // namespace game
