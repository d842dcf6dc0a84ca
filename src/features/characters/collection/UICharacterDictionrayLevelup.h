#pragma once

#include "ui/kit/Kit.h"
#include "ui/widgets/UIStatusView.h"

namespace game {

// Celebrates a new level of the collection. Its bonuses count from the moment at which this screen opens.
class UICharacterDictionrayLevelup : public Screen<UIType::kCharacterDictionrayLevelUp> {
 public:
  void Bind(Binder& b) override;

 protected:
  void OnOpen() override;

 private:
  Weak<Label> m_textLevel;
  Weak<UIStatusView> m_bonuses;
};

}  // namespace game
