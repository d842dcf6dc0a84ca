#pragma once

#include <cstdint>
#include <utility>

#include "core/List.h"
#include "engine/Node.h"
#include "engine/Weak.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"
#include "engine/look/Blueprint.h"

// How screens show what they know.
namespace game {

// One of several, none for a number outside the list: tabs with their marks and panels, pictures to choose from.
//   ShowOnly(m_tabMarks, tab);
//   ShowOnly(m_panels, tab);
void ShowOnly(const List<engine::Weak<engine::Node>>& nodes, int index);

// A button that can be used, or its greyed twin, which says why not.
void ShowTwin(engine::Weak<engine::Node> usable, engine::Weak<engine::Node> greyed, bool isUsable);

// Pictures and texts of a branch without their colours, and with them again.
void SetGrey(engine::Node& branch, bool isGrey);

// A picture as large as it is, made smaller where a side is longer than this.
void ShrinkInto(engine::Image& image, float side);
// The same, and a small one made larger.
void FitInto(engine::Image& image, float side);

enum class BoundCheck { kVertical = 1, kHorizontal = 2, kBoth = 3 };
// Moves a node along these axes just so far that it lies inside another. One that is too large for that is aligned with
// the left and bottom edges.
void SetBoundInRect(engine::Node& object, const engine::Node& base, BoundCheck axes);

// What a gauge shows, 0 to 1. Nothing needed is all done.
//   m_expGauge->SetValue(Share(exp, needed));
float Share(std::int64_t part, std::int64_t whole);

// A row for each entry, for lists so short that all rows may exist; a long one is a PooledList.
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
