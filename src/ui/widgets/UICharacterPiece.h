#pragma once

#include "ui/kit/Kit.h"

namespace game {

// The picture of a character piece: the portrait in the frame of its grade. UIItemIcon shows it in place of an item's
// picture.
class UICharacterPiece : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(int characterID);

 private:
  Weak<Image> m_frameImage;
  Weak<Image> m_bgImage;
  Weak<Image> m_profileImage;
};

}  // namespace game
