#pragma once

#include <string>

namespace game {

// The bar that shows how far a load is. The screen that draws it lies above this floor and hands itself down.
class LoadingGauge {
 public:
  virtual ~LoadingGauge() = default;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void SetValue(float value, const std::string& text) = 0;
};

}  // namespace game
