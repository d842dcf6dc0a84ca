#pragma once

#include "engine/Component.h"
#include "engine/Geometry.h"
#include "engine/look/Attributes.h"

namespace engine {

// Arranges the children of its node and fits the node to its content:
//
//   <stack dir="v" spacing="10" padding="20" align="top" fit="v">   one after another
//   <grid columns="4" cell="160 160" spacing="8">                   in rows
//   <text fit="v" max="600 0">                                      no arranging, only the size of its own content
//
// Hidden children and those with layout="ignore" take no place. The arranged ones are placed by their own sizes;
// stretch="true" makes those of a stack as wide (or, lying, as high) as it is.
class Layout : public Component {
 public:
  void Read(Attributes& in) override;
  void OnLayout() override;

 protected:
  // The corner of each child, counted from the upper left corner of what all of them fill together.
  using Places = std::vector<Vec2>;
  virtual Vec2 Arrange(const std::vector<Node*>& children, Vec2 room, Places& places);

  Vec2 Spacing() const { return m_spacing; }
  Vec2 Align() const { return m_align; }

 private:
  std::vector<Node*> Arranged() const;
  void Fit(Vec2 content);

  Vec2 m_spacing;
  Rect m_padding;      // at the left, bottom, right and top
  Vec2 m_align{0, 1};  // where the content lies in a larger node: at the left and the top
  bool m_fitsWidth = false;
  bool m_fitsHeight = false;
  Vec2 m_min;
  Vec2 m_max;  // (0, 0): no limit
};

// Places the children one after another, downwards or to the right.
class Stack : public Layout {
 public:
  void Read(Attributes& in) override;

 protected:
  Vec2 Arrange(const std::vector<Node*>& children, Vec2 room, Places& places) override;

 private:
  bool m_lying = false;
  bool m_stretch = false;
};

// Places the children in rows of equal cells.
class Grid : public Layout {
 public:
  void Read(Attributes& in) override;

 protected:
  Vec2 Arrange(const std::vector<Node*>& children, Vec2 room, Places& places) override;

 private:
  int m_columns = 1;
  Vec2 m_cell;  // (0, 0): the size of the first child
};

// Keeps its node clear of notches and rounded corners: safe="top", "bottom" or "all".
class SafeArea : public Component {
 public:
  void Read(Attributes& in) override;
  void OnCreate() override;
  void OnLayout() override;

 private:
  bool m_top = false;
  bool m_bottom = false;
  Placement m_place;  // the node's place on a screen without notches and round corners
};

}  // namespace engine
