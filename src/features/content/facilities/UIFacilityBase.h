#pragma once

#include <vector>

#include "ui/kit/Kit.h"

namespace game {

class UIFacilityToggle;

// The perk toggles of one facility, of which at most one is on. The industry and the research use it as it is.
class UIFacilityBase : public Component {
 public:
  // Called once, when the scene has loaded.
  virtual void Initialize() {}
  void SetInfo();
  virtual void Select(const UIFacilityToggle& selected);
  virtual void Deselect();

 private:
  std::vector<UIFacilityToggle*> Toggles() const;
};

}  // namespace game
