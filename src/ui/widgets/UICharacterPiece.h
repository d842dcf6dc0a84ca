#pragma once

#include "engine/Component.h"
#include "engine/controls/Image.h"

namespace game {

// A character's keepsake: its portrait in the frame of its grade, laid over an item's picture.
class UICharacterPiece : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void SetInfo(int characterID);

 private:
  engine::Weak<engine::Image> m_frameImage;
  engine::Weak<engine::Image> m_bgImage;
  engine::Weak<engine::Image> m_profileImsage;
};

}  // namespace game
