#pragma once

#include "engine/Color.h"
#include "engine/Component.h"

namespace engine {

// Base of the components that are seen. The colour set here multiplies that of the picture; animations and screens
// change it.
class Visual : public Component {
 public:
  Color Tint() const { return m_tint; }
  virtual void SetTint(Color tint) { m_tint = tint; }

 protected:
  Color m_tint;
};

}  // namespace engine
