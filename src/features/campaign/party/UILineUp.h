#pragma once

#include "features/campaign/party/LineUp.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterItem;

// The five characters of a party as a row of icons, which take no taps.
class UILineUp : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const LineUp& lineUp);

 private:
  List<Weak<UICharacterItem>> m_uiCharacterItems;  // by slot
};

}  // namespace game
