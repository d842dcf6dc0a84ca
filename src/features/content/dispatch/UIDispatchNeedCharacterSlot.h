#pragma once

#include "gamedata/tables/DispatchData.h"
#include "model/TempCharacterInfo.h"
#include "ui/kit/Kit.h"

namespace game {

class UICharacterItem;

// One slot of a mission in the staffing popup: the realm and grade that it asks for, or the character picked for it.
// Its node is a toggle, which chooses whose candidates the popup lists.
class UIDispatchNeedCharacterSlot : public Component {
 public:
  void Read(Attributes& in) override { in("slot", m_slotIndex); }
  void Bind(Binder& b) override;
  // `picked` is empty while the slot is free.
  void SetInfo(const DispatchSlot& slot, const Ref<TempCharacterInfo>& picked);

 private:
  void OnChangeToggle(bool isOn);

  int m_slotIndex = 0;
  Weak<UICharacterItem> m_uiCharacterItem;
  Weak<Image> m_backImage;
  Weak<Image> m_realmImage;
  Weak<Label> m_textGrade;
};

}  // namespace game
