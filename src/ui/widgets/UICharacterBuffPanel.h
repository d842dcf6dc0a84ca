#pragma once

#include <string>

#include "ui/kit/Kit.h"
#include "ui/widgets/SetBonus.h"

namespace game {

// Tells what one set bonus gives, a line for each tier, until the next tap. The tier that the party has is lit.
class UICharacterBuffPanel : public Component {
 public:
  void Read(Attributes& in) override;
  void Bind(Binder& b) override;
  // Hidden with its screen, so that it does not come back with it.
  void OnHide() override { Hide(); }

  // Fills the panel and shows it.
  void SetInfo(const SetBonus& bonus);

 private:
  void SetLine(std::size_t line, const SetBonus& bonus, const SynergyData& tier);
  Task HideAtNextTap();

  List<Weak<Label>> m_textNames;
  List<Weak<Label>> m_textValues;
  Color m_normalColor;
  Color m_activeColor;
  std::string m_activeAmountColor;  // written as a colour tag
};

}  // namespace game
