#pragma once

#include "features/campaign/chapters/ChapterRules.h"
#include "ui/kit/Kit.h"

namespace game {

// The line that leads from one stage of the map to the next.
class UIStageLine : public Component {
 public:
  void Bind(Binder& b) override;
  // isAhead is true while the player has not cleared the stage that the line leaves.
  void Initialize(const PathStop& stop, bool isAhead);

 private:
  Weak<Image> m_imageLine;
};

}  // namespace game
