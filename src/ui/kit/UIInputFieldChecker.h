#pragma once

#include <string>

#include "ui/kit/Kit.h"
#include "ui/widgets/UINeedCurrencySingle.h"

namespace game {

// Watches a field into which the player types a name or a message. The confirm button can be used only while the text
// is fit and its price can be paid, so its handler has nothing to check:
//
//   <input id="m_name" class="UIInputFieldChecker" blocked="m_buttonOff" active="m_buttonOk" cost="m_cost"/>
//   m_name->SetInfo(2, 8, ItemID::Cash, 100);
//
// Each change by the player that leaves the text unfit brings a toast. length-error="key" names another text for a
// wrong length.
class UIInputFieldChecker : public Component {
 public:
  void Read(Attributes& in) override;
  void OnCreate() override;

  // The lengths that are allowed, and what confirming costs: nothing for item 0.
  void SetInfo(int min, int max, int itemID = 0, int price = 0);
  const std::string& GetText() const { return Field().GetText(); }
  // Without a toast, since the player has not typed it.
  void SetText(std::string_view text);

 private:
  InputField& Field() const { return *GetNode().Get<InputField>(); }
  void OnChanged();
  // What is wrong with it, for the player to read; empty for a fit text.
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
