#pragma once

#include <string>

#include "player/UICharacterItemData.h"
#include "ui/kit/Kit.h"

namespace game {

class UIItemIcon;

// One of the places for what a character wears:
//
//   <use blueprint="UICharacterItemSlot" id="m_uICharacterItemSlots[2]" place="2" picture="..."/>
class UICharacterItemSlot : public Component {
 public:
  void Read(Attributes& in) override;
  void Bind(Binder& b) override;
  void SetInfo(const UICharacterItemData& character);

 private:
  void OnClick();

  int m_equipmentType = 0;  // an item's SubCategory
  std::string m_picture;    // of what belongs there
  Weak<UIItemIcon> m_uIItemIcon;
};

}  // namespace game
