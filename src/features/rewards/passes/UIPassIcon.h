#pragma once

#include "features/rewards/passes/PassRules.h"
#include "ui/kit/Kit.h"

namespace game {

// A tier's marker on the gauge of a pass, with the piece of the gauge that leads down to the next marker.
class UIPassIcon : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const PassData& tier, int index);

 private:
  void ShowTexts(const PassData& tier, int index);

  Weak<Image> m_iconImage;
  Weak<Label> m_textNumber;
  Weak<Label> m_textLabel;
  Weak<Node> m_connector;
  Weak<Image> m_rectGaugebar;
};

}  // namespace game
