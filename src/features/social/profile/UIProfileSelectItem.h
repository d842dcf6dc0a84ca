#pragma once

#include <functional>

#include "ui/kit/Kit.h"

namespace game {

struct UIProfileSelectData {
  int ID = 0;  // of the character
  bool Check = false;
};

// One portrait that the player can choose.
class UIProfileSelectItem : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const UIProfileSelectData& choice);

  std::function<void(int characterID)> OnCheck;

 private:
  void OnClick();

  UIProfileSelectData m_choice;
  Weak<Image> m_imageProfile;
  Weak<Node> m_checkGo;
};

}  // namespace game
