#pragma once

#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterItem;

// A recruit on offer at a camp, with name, job and combat power.
class UIInstanceRecruit : public Component {
 public:
  void Bind(Binder& b) override;
  void Setup(const Ref<TempCharacterInfo>& recruit);

 private:
  Weak<UICharacterItem> m_icon;
  Weak<Image> m_job;
  Weak<Label> m_textName;
  Weak<Label> m_textTotalPower;
};

}  // namespace game
