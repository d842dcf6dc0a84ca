#pragma once

#include "ui/kit/Kit.h"

namespace game {

// A character's keepsake: its portrait in the frame of its grade, laid over an item's picture.
class UICharacterPiece : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(int characterID);

 private:
  Weak<Image> m_frameImage;
  Weak<Image> m_bgImage;
  Weak<Image> m_profileImsage;
};

}  // namespace game
