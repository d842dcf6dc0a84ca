#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "engine/controls/ScrollView.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"

namespace game {

// Rows or cells of one kind in a view that scrolls. However many there are, only those in sight exist; they take the
// place and the content of others as it moves. Screens reach it through a PooledList<Item>. With centered="true"
// entries too few to fill a row stand in its middle.
//
//   <list id="m_friends" size="680 900" item="UIFriendItem" spacing="10" padding="0 20 0 20"/>
//   <list id="m_heroes" size="700 900" item="UIHeroCell" per-row="4" spacing="8"/>
//   <list id="m_rewards" size="600 140" item="UIRewardCell" axis="h"/>
class ListView : public engine::Component {
 public:
  struct Source {
    std::function<int()> Count;
    std::function<void(engine::Node& item)> Made;  // called once for each item that is made
    std::function<void(engine::Node& item, int index)> Show;
  };

  void Read(engine::Attributes& in) override;
  void OnCreate() override;
  void OnLayout() override;

  void SetSource(Source source) { m_source = std::move(source); }
  // Draws what is shown anew: call it after entries were added, removed or changed.
  void Refresh();
  void ScrollToStart();
  // For a list with one entry a row. Scrolls so that this entry is in sight: the first entry at the start of the view,
  // the last at its end.
  void ScrollTo(int index);

  // The item that shows this entry now; empty when the entry is out of sight.
  engine::Checked<engine::Node> ItemAt(int index) const;
  // The visible entries: the first, and one after the last.
  int Begin() const { return m_begin; }
  int End() const { return m_end; }
  engine::ScrollView& View() const { return *GetNode().Get<engine::ScrollView>(); }

 private:
  struct Slot {
    engine::Weak<engine::Node> Item;
    int Index = -1;
  };

  // A size along the axis on which the list scrolls, and across it.
  float Along(engine::Vec2 size) const { return m_lying ? size.X : size.Y; }
  float Across(engine::Vec2 size) const { return m_lying ? size.Y : size.X; }
  float ViewLength() const;
  float Scrolled() const;
  int RowCount() const;
  void MeasureItem();
  void FitContent();
  void Update();
  void Fill(int index);
  engine::Node& Make();
  void PutInPlace(engine::Node& item, int index) const;

  bool m_lying = false;
  int m_perRow = 1;
  bool m_isCentered = false;
  engine::Vec2 m_spacing;
  engine::Rect m_padding;  // at the left, bottom, right and top
  std::string m_itemName;
  engine::Weak<engine::Node> m_viewport;  // as long as the visible part, for a list inside another view
  engine::Weak<engine::Node> m_content;
  std::optional<engine::Vec2> m_itemSize;
  Source m_source;
  std::vector<Slot> m_slots;  // entry i is shown by slot i % size
  int m_begin = 0;
  int m_end = 0;
};

}  // namespace game
