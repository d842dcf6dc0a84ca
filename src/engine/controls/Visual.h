#pragma once

#include "engine/Color.h"
#include "engine/Component.h"

namespace engine {

// A component that is seen. Its colour multiplies that of its picture; animations and screens change it.
class Visual : public Component {
 public:
  Color Tint() const { return m_tint; }
  virtual void SetTint(Color tint) { m_tint = tint; }

 protected:
  Color m_tint;
};

}  // namespace engine
