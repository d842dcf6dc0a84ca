#pragma once

#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"

namespace game {

// Lets a developer grant the account an item or a character. The campaign screen leads here only with the setting
// "developer", and the server decides for itself whether it grants anything.
class UITempGetItemPopup : public Popup<UIType::kTempGetItem> {
 public:
  void Bind(Binder& b) override;

 private:
  void OnClickItem(bool isEquipItem);
  void OnClickCharacter();
  void OnClickReset();
  void GrantOne(protocol::RewardType type, const InputField& idInput, const InputField& gradeInput);

  Weak<InputField> m_itemInput;  // the id of a piece of equipment
  Weak<InputField> m_itemGradeInput;
  Weak<InputField> m_itemInput9;  // the id of a stackable item
  Weak<InputField> m_characterInput;
  Weak<InputField> m_characterGradeInput;
};

}  // namespace game
