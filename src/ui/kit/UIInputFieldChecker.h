#pragma once

#include <string>

#include "ui/kit/Kit.h"
#include "ui/widgets/UINeedCurrencySingle.h"

namespace game {

// Validates a field into which the player types a name or a message. It shows the button `active` while the text is
// valid and the price can be paid, and the button `blocked` otherwise, so the handler has nothing to check:
//
//   <input id="m_name" class="UIInputFieldChecker" blocked="m_buttonOff" active="m_buttonOk" cost="m_cost"/>
//   m_name->SetInfo(2, 8, ItemID::Cash, 100);
//
// While the price can be paid, each change by the player that leaves the text unfit brings a toast. length-error="key"
// names another text for a wrong length.
class UIInputFieldChecker : public Component {
 public:
  void Read(Attributes& in) override;
  void OnCreate() override;

  // Sets the shortest and longest text allowed, and the price of confirming. Item 0 means that it is free.
  void SetInfo(int min, int max, int itemID = 0, int price = 0);
  const std::string& GetText() const { return Field().GetText(); }
  // Without a toast, since the player has not typed it.
  void SetText(std::string_view text);

 private:
  InputField& Field() const { return *GetNode().Get<InputField>(); }
  void OnChanged();
  // Returns the message that tells the player what is wrong with the text, or an empty string when it is valid.
  std::string FaultOf(const std::string& text) const;
  bool IsPayable() const { return !m_cost || !m_cost->IsActive() || m_cost->IsAble; }
  void ShowButton();

  Weak<Node> m_blocked;
  Weak<Node> m_active;
  Weak<UINeedCurrencySingle> m_cost;
  std::string m_lengthErrorKey = "ui_general_error_length";
  int m_min = 0;
  int m_max = 0;
};

}  // namespace game
