#pragma once

#include "engine/controls/Visual.h"
#include "engine/draw/Pictures.h"

namespace engine {

// One shape: what characters and effects are made of.
//
//   <shape kind="oval" size="44 44" color="#F2CFA8" stroke="#000000 2"/>
//
// Where the file says color="tint", the character's own colour comes in (see TintShapes()).
class ShapeView : public Visual {
 public:
  void Read(Attributes& in) override;
  void OnDraw(Painter& painter) override;

  const Picture& GetPicture() const { return m_picture; }
  bool TakesTint() const { return m_takesTint; }

 private:
  Picture m_picture;
  bool m_takesTint = false;
};

// Gives this colour to all shapes of the branch that have color="tint".
void TintShapes(Node& branch, Color tint);

}  // namespace engine
