#pragma once

#include <string>

#include "engine/Component.h"
#include "engine/Node.h"
#include "engine/Weak.h"
#include "player/UICharacterItemData.h"

namespace game {

class UIItemIcon;

// One of the places for what a character wears:
//
//   <use blueprint="UICharacterItemSlot" id="m_uICharacterItemSlots[2]" place="2" picture="..."/>
class UICharacterItemSlot : public engine::Component {
 public:
  void Read(engine::Attributes& in) override;
  void Bind(engine::Binder& b) override;
  void SetInfo(const UICharacterItemData& character);

 private:
  void OnClick();

  int m_equipmentType = 0;  // an item's SubCategory
  std::string m_picture;    // of what belongs there
  engine::Weak<UIItemIcon> m_uIItemIcon;
};

}  // namespace game
