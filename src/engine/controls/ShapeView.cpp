/*
 * Builds a Shape from an element's attributes and draws the picture made of it. Read() takes that
 * picture from a store common to all views, and OnDraw() paints it over the node's rectangle.
 * Because the picture is shared, the tint is kept in each view and passed along when drawing.
 */
#include "engine/controls/ShapeView.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/draw/Painter.h"
#include "engine/draw/Shape.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

const RegisterElement<ShapeView> kShape("shape");

// Equal shapes share one picture, and thus one texture: a hundred soldiers have the same arm.
Picture Shared(const Shape& shape) {
  // Grows by one entry for each different shape and keeps the pictures until the program ends.
  static std::vector<std::pair<Shape, Picture>> known;
  for (const auto& [drawn, picture] : known) {
    if (drawn == shape) return picture;
  }
  return known.emplace_back(shape, std::make_shared<ShapePicture>(std::vector{shape}, Vec2{64, 64})).second;
}

}  // namespace

void ShapeView::Read(Attributes& in) {
  Shape shape;
  if (in.Has("kind") && !shape.SetKind(in.Text("kind")))
    in.Fail("kind is none of box, round, oval, glow, polygon, icon, path, line");
  for (const std::string_view attribute : Shape::kAttributes) {
    if (!in.Has(attribute)) continue;
    const std::string_view value = in.Text(attribute);
    // This word is not parsed as a colour: the shape keeps its default one, and the view is marked
    // for TintShapes().
    if (attribute == "color" && value == "tint") {
      m_takesTint = true;
    } else if (!shape.Set(attribute, value)) {
      in.Fail("cannot use " + std::string(attribute) + "=\"" + std::string(value) + "\"");
    }
  }
  in("tint", m_tint);
  m_picture = Shared(shape);
}

void ShapeView::OnDraw(Painter& painter) {
  if (m_picture) painter.Draw(*m_picture, GetNode().LocalRect(), {m_tint});
}

void TintShapes(Node& branch, Color tint) {
  for (ShapeView* shape : branch.GetAllBelow<ShapeView>()) {
    if (shape->TakesTint()) shape->SetTint(tint);
  }
}

}  // namespace engine
