#pragma once

#include "battleview/CharacterInstance.h"
#include "model/TempCharacterInfo.h"
#include "ui/kit/Kit.h"

namespace game {

// One of the five characters who set the centre's level: its figure and its level.
class UISyncCenterCharacterPlacement : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const TempCharacterInfo& character);
  // Hands the figure back to its pool and hides the place.
  void Clear();

 private:
  Weak<Node> m_place;
  Weak<Label> m_textLevel;
  Weak<CharacterInstance> m_figure;
};

}  // namespace game
