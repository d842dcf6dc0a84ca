#pragma once

#include <string>

namespace game {

// The bar that shows the progress of a load. A screen of a higher floor draws it.
class LoadingGauge {
 public:
  virtual ~LoadingGauge() = default;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void SetValue(float value, const std::string& text) = 0;
};

}  // namespace game
